using System.Globalization;

namespace Veloria.Client;

/// <summary>A line of a layout patch: an object of a window, by the names that lead to it, and its new place.</summary>
public sealed record UIPathInfo(string uiPath, float uiPosX, float uiPosY, float uiPosZ);

/// <summary>Moves objects of a window as an updated patch file says: "Window/child/child x y z", a line for each; the window may be left out.</summary>
public sealed class CheckUIUpdateInfo
{
    public readonly List<UIPathInfo> mUIPathInfo = [];

    public static CheckUIUpdateInfo Instance => Registry.Current.Get<CheckUIUpdateInfo>();

    public void CheckUIUpIf(SceneObject obj, string mText)
    {
        mUIPathInfo.Clear();
        loadUIinfoTable(mText);
        foreach (var info in mUIPathInfo)
            if (Target(obj, info.uiPath) is { } moved) moved.Position = new(info.uiPosX, info.uiPosY, info.uiPosZ);
    }

    static SceneObject? Target(SceneObject window, string path)
    {
        var own = window.Name + "/";
        return window.Find(path) ?? (path.StartsWith(own, StringComparison.Ordinal) ? window.Find(path[own.Length..]) : null);
    }

    /// <summary>Adds the lines of a text; those that can't be read are left out.</summary>
    public void loadUIinfoTable(string szText)
    {
        foreach (var line in szText.Split('\n', StringSplitOptions.TrimEntries))
            if (line.Split(' ') is [var path, var x, var y, var z] && Number(x) is { } toX && Number(y) is { } toY && Number(z) is { } toZ)
                mUIPathInfo.Add(new(path, toX, toY, toZ));

        static float? Number(string text) =>
            float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : null;
    }
}
