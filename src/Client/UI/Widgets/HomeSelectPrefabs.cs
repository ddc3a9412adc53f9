namespace Veloria.Client;

/// <summary>A page of the daily dungeons.</summary>
public sealed class HomeSelectPrefabs : Component
{
    /// <summary>The mark of a page that is done.</summary>
    public SceneObject? completeShowObj;
}
