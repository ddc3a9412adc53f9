namespace Veloria.Client;

/// <summary>What every scene of the game has: two cameras, the loader and the start.</summary>
public static class StartScene
{
    const int Windows = 1 << WindowSpace.Layer;

    /// <summary>The layer of the bosses' cut-ins, which bring their own camera.</summary>
    const int CutIns = 1 << 21;

    /// <summary>The fight camera, made on first use.</summary>
    public static Camera MainCamera => World.Current.ExistingService<Camera>() ?? MakeMainCamera();

    // The rig shakes, the camera below it follows the fight: it runs along z, to the right, and is seen from +x.
    static Camera MakeMainCamera()
    {
        var rig = new SceneObject("CameraRig");
        var main = new SceneObject("MainCamera", rig) { Position = new(8000, 0, 0), Rotation = new(0, 270, 0) }.Add<Camera>();
        main.OrthoSize = Global.orthographicSize;
        main.Layers = ~(Windows | CutIns);
        main.Background = Color.Black;
        World.Current.SetService(main);
        return main;
    }

    public static void MakeCameras()
    {
        _ = MainCamera;
        var windows = new SceneObject("UICamera").Add<Camera>();
        windows.OrthoSize = Global.UIscreenHeight / 2;
        windows.Layers = Windows;
        windows.Order = 1;
    }

    /// <summary>Makes the scene in a world that has its assets; the game begins with the next frame.</summary>
    public static InitGame Make(StartSettings settings)
    {
        MakeCameras();
        var start = new SceneObject("Start");
        start.Add<DownloadManager>();
        start.Add<GameObjPool>();
        return (InitGame)start.Add(new InitGame { Settings = settings });
    }
}
