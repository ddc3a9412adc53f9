namespace Veloria.Client;

/// <summary>What every scene of the game has: two cameras, the loader and the start.</summary>
public static class StartScene
{
    const int Windows = 1 << WindowSpace.Layer;

    /// <summary>Makes the scene in a world that has its assets; the game begins with the next frame.</summary>
    public static InitGame Make(StartSettings settings)
    {
        // The rig shakes, the camera below it follows the fight: it runs along z, to the right, and is seen from +x.
        var main = new SceneObject("MainCamera", new SceneObject("CameraRig")) { Position = new(8000, 0, 0), Rotation = new(0, 270, 0) }.Add<Camera>();
        main.OrthoSize = Global.orthographicSize;
        main.Layers = ~Windows;
        main.Background = Color.Black;

        var windows = new SceneObject("UICamera").Add<Camera>();
        windows.OrthoSize = Global.UIscreenHeight / 2;
        windows.Layers = Windows;
        windows.Order = 1;

        var start = new SceneObject("Start");
        start.Add<DownloadManager>();
        start.Add<GameObjPool>();
        return (InitGame)start.Add(new InitGame { Settings = settings });
    }
}
