using System.Diagnostics;

namespace Veloria.Client;

/// <summary>What many parts of the game share: sizes, times, prices and small helpers.</summary>
public static partial class Global
{
    /// <summary>Height of the fight view, whatever the screen has.</summary>
    public const float screenHeight = 1080;

    /// <summary>Half the height of what the fight camera sees.</summary>
    public const float orthographicSize = screenHeight / 2;

    static WindowSpace Space => World.Current.Service<WindowSpace>();

    public static float screenWidth => screenHeight * Space.Aspect;

    /// <summary>Window units for each pixel of the screen.</summary>
    public static float ZoomVal => Space.Zoom;

    /// <summary>Size of the window space, which is 640 high, on narrow screens 768.</summary>
    public static float UIscreenWidth => Space.Width;
    public static float UIscreenHeight => Space.Height;

    /// <summary>The styles that labels take by number; none when their asset is missing.</summary>
    public static FontColorManager? getFontColorManager => AssetStore.Find<SceneObject>("Prefabs/FontColor")?.Get<FontColorManager>();

    // --- words of flags: their bits are counted modulo 32 ---

    public static int SetIntValue(int IntValue, int index) => IntValue | 1 << index;

    public static bool GetIntValue(int IntValue, int index) => (IntValue & 1 << index) != 0;

    public static void changeLayerIncludeChildren(SceneObject? obj, int layer) => obj?.SetLayer(layer);

    // --- lines for the developer, in development builds only ---

    [Conditional("DEBUG")]
    public static void DebugLog(object? message) => Log.Info($"{message}");

    [Conditional("DEBUG")]
    public static void DebugLogWarning(object? message) => Log.Warn($"{message}");

    [Conditional("DEBUG")]
    public static void DebugLogError(object? message) => Log.Error($"{message}");
}
