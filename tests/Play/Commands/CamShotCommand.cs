using Veloria.Engine;
using Veloria.Engine.Raylib;

namespace Veloria.Play;

sealed class CamShotCommand : ICommand
{
    public string Name => "camshot";

    public string Usage => """
        camshot FIGURE ... --pictures DIR [--clip bruise01]
            Writes a cut-out picture of each figure (hero_101), a second into the clip, to DIR/Resources/RolePNG.
        """;

    public int Run(Arguments arguments)
    {
        if (arguments.Names.Count == 0 || arguments.Pictures is not { } folder) throw new UsageException("camshot needs figures and --pictures.");
        ConsoleLog.ShowWarnings();
        if (!VirtualDisplay.Ready()) return 1;
        using var game = new Game(playerFolder: null, seed: 1);
        using var window = new GameWindow(game.World, "Veloria", visible: false);
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.OrthoSize, camera.Background) = (CamShot.ScreenHeight / 2, new(1, 0, 1));
        var shot = new CamShot { DataFolder = folder, ReadScreen = () => window.Painter.Photograph(CamShot.ScreenWidth, CamShot.ScreenHeight) };
        (shot.bShot, shot.act) = (true, arguments.Text("--clip") ?? shot.act);
        camera.Owner.Add(shot);
        foreach (var name in arguments.Names)
        {
            if (!game.Figures.Looks.Looks.ContainsKey(name)) throw new UsageException($"There is no figure '{name}'.");
            var model = game.Assets.Load<SceneObject>("Role/" + name)!.Copy(camera.Owner);
            // All in one size, with their feet near the lower edge of the square.
            (model.Position, model.Rotation, model.Scale) = (new(-32, -52, 500), new(0, 90, 0), new(0.85f));
        }
        while (game.World.Time.Game < arguments.Names.Count * CamShot.SecondsPerModel)
        {
            game.World.Frame(GameWindow.UsualStep);
            shot.AfterRender();
        }
        shot.Written.ForEach(Console.WriteLine);
        return 0;
    }
}
