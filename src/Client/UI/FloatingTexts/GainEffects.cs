namespace Veloria.Client;

/// <summary>Light and a word over what has just grown.</summary>
public sealed class GainEffects
{
    const float Seconds = 2;

    SceneObject? latest;

    public bool IsPlaying => latest is { Alive: true, ActiveInScene: true };

    public static void Play(SceneObject template, SceneObject parent) => World.Current.Service<GainEffects>().Put(template, parent);

    void Put(SceneObject template, SceneObject parent)
    {
        latest = template.Copy(parent);
        latest.Position = default;
        latest.Active = true;
        latest.Destroy(Seconds);
    }
}
