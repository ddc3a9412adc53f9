using System.Globalization;

namespace Veloria.Client;

/// <summary>A layer of a battle scene. It follows the camera by a part of its way, and so seems far or near.</summary>
public sealed record SceneMoveInfo(SceneObject Obj, float moveSpeed);

/// <summary>Holds the scene behind a fight or a replay.</summary>
public sealed class SceneManager
{
    const string Layer = "Layer_";

    public static SceneManager Instance => Registry.Current.Get<SceneManager>();

    public SceneObject? SceneObj { get; private set; }

    /// <summary>In the order in which the scene holds them.</summary>
    public List<SceneMoveInfo> MoveObjList { get; } = [];

    /// <summary>Shows a copy of the battle scene that the loader has kept under this name.</summary>
    public void LoadScene(string SceneName)
    {
        ClearScene();
        if (DownloadManager.Instance.getObj(SceneName) is not SceneObject scene)
        {
            Log.WarnOnce($"The battle scene '{SceneName}' is not loaded.");
            return;
        }
        SceneObj = scene.Copy();
        ResetSpeed();
    }

    public void ClearScene()
    {
        MoveObjList.Clear();
        SceneObj?.Destroy();
        SceneObj = null;
    }

    /// <summary>To be called when layers of the scene have got other names.</summary>
    public void ResetSpeed()
    {
        MoveObjList.Clear();
        foreach (var layer in SceneObj?.Children ?? [])
            if (SpeedOf(layer.Name) is { } speed) MoveObjList.Add(new(layer, speed));
    }

    /// <summary>A layer's name ends with its part of the way: Layer_Back_0.5.</summary>
    public static float? SpeedOf(string name)
    {
        if (!name.StartsWith(Layer, StringComparison.Ordinal)) return null;
        if (name.Split('_') is [_, _, var speed, ..] && float.TryParse(speed, CultureInfo.InvariantCulture, out var part)) return part;
        Log.WarnOnce($"The scene layer '{name}' doesn't say how far it moves.");
        return null;
    }
}
