namespace Veloria.Client;

/// <summary>A unit that decides for itself while <see cref="Auto"/> is on.</summary>
public class NpcActor : Actor
{
    public NpcActor(SceneObject owner) : base(owner) => Ai = new(this);

    public bool Auto => m_bAuto;
}
