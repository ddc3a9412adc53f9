using System.Globalization;
using Veloria.Client;
using Veloria.Engine.Raylib;
using Veloria.Rules;

namespace Veloria.Play;

sealed class FightCommand : ICommand
{
    const float LongestFight = 300, UsualInterval = 2, AfterTheEnd = 1.5f;

    public string Name => "fight";

    public string Usage => """
        fight [HERO ...] [--stage 10101] [--enemies 2011,2011/2035/3002] [--map map_0001] [--pet 6001] [--costume 1]
              [--boss] [--type PVP] [--island 1,2] [--auto] [--seed 1] [--size 1136x640] [--pictures DIR [--at 4,4.2] [--by-hand]]
            A fight without login, in which the led hero's skills need no rest. The first hero is the led one. Enemies are up
            to three waves in place of a stage, where a boss needs --boss and the last wave; --type PVP takes the first wave as the
            other team, --island a chain of stages. In a window the fight starts again when it is over.
            With --pictures it runs on auto, or is steered as by an attentive player, and is photographed every two seconds, or at
            the given ones.
        """;

    public int Run(Arguments arguments)
    {
        var settings = Settings(arguments);
        if (arguments.Pictures == null && Display.Problem is { } problem)
        {
            Console.Error.WriteLine($"{problem} Or ask for --pictures DIR.");
            return 1;
        }
        if (!VirtualDisplay.Ready()) return 1;
        ConsoleLog.ShowWarnings();
        var size = arguments.Size ?? GameWindow.UsualSize;
        using var simulation = new Simulation(arguments.Number("--seed") ?? 1, size);
        new Engine.SceneObject("ActorManager").Add(settings);
        GameClient.Instance.mGameSetting.bAuto = arguments.Has("--auto") || arguments.Pictures != null && !arguments.Has("--by-hand");
        do simulation.Frame();
        while (DownloadManager.Instance.Open > 0);
        if (Director.PlayerCtrl == null)
        {
            Console.Error.WriteLine("No fight came about: the tables lack the stage or the heroes.");
            return 1;
        }
        if (arguments.Pictures is { } folder) Photograph(simulation, folder, arguments.Moments, arguments.Has("--by-hand") ? new SteeringPlayer() : null);
        else Show(simulation, settings, size);
        return 0;
    }

    static FightRender Director => FightRender.Instance;

    // No server answers a test fight, so its slow motion is its end.
    static bool IsDecided => Director.FightState == FightState.FightState_SlowPlay;

    static ActorManager Settings(Arguments arguments)
    {
        var heroes = arguments.Names.Count > 0 ? Numbers(string.Join(',', arguments.Names)) : [101, 102, 103];
        var waves = (arguments.Text("--enemies") ?? "").Split('/').Select(Numbers).ToArray();
        var island = Numbers(arguments.Text("--island") ?? "");
        if (heroes.Length is 0 or > 4 || waves.Length > Global.MaxEnemyGroup) throw new UsageException("A fight has 1 to 4 heroes and at most 3 waves.");
        if (!Enum.TryParse<eFightType>($"FightType_{arguments.Text("--type") ?? (island.Length > 0 ? "ORV" : "PVE")}", true, out var type))
            throw new UsageException("There is no such type of fight.");
        return new()
        {
            FightType = type,
            playerID = heroes[0],
            npcList = heroes[1..],
            petId = arguments.Number("--pet") ?? 0,
            playerFashionID = arguments.Number("--costume") ?? 0,
            EnemyList = waves[0],
            EnemyList2 = waves.ElementAtOrDefault(1) ?? [],
            EnemyList3 = waves.ElementAtOrDefault(2) ?? [],
            DungeonID = waves[0].Length > 0 ? 0 : arguments.Number("--stage") ?? 10101,
            DungeonMap = arguments.Text("--map") ?? "",
            AddBoss = arguments.Has("--boss"),
            ORVDungeonList = island,
        };
    }

    static int[] Numbers(string text) =>
    [
        .. text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static word =>
            int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : throw new UsageException($"'{word}' is no id.")),
    ];

    static void Photograph(Simulation simulation, string folder, float[]? moments, SteeringPlayer? player)
    {
        var world = simulation.Game.World;
        var begun = world.Time.Real;
        using var album = new Album(world, folder);
        foreach (var moment in moments ?? Enumerable.Range(1, (int)(LongestFight / UsualInterval)).Select(static i => i * UsualInterval))
        {
            while (world.Time.Real - begun < moment)
            {
                player?.Act(world.Time.Real);
                simulation.Frame();
            }
            album.Add(moment.ToString("0.00", CultureInfo.InvariantCulture));
            if (moments == null && IsDecided) break;
        }
        Console.WriteLine(!IsDecided ? "undecided" : Director.Win ? "won" : "lost");
    }

    static void Show(Simulation simulation, ActorManager scene, (int Width, int Height) size)
    {
        var world = simulation.Game.World;
        using var window = new GameWindow(world, "Veloria", size);
        var sinceTheEnd = 0f;
        window.EachFrame += () =>
        {
            window.FrameCap = simulation.FrameCap;
            sinceTheEnd = IsDecided ? sinceTheEnd + world.Time.RealDelta : 0;
            if (sinceTheEnd < AfterTheEnd) return;
            Director.DungeonOver();
            UIManager.Instance.CloseUI("ControlUI");
            if (scene.DungeonCount >= scene.ORVDungeonList.Length) scene.DungeonCount = 0;
            scene.Begin();
        };
        window.Run();
    }
}
