namespace Veloria.Client;

/// <summary>Hides an object until the fight in front of it is won.</summary>
public sealed class WonLight : FxScript
{
    [FromLayout] SceneObject? Object;

    protected override void FirstFrame() => Object?.Active = false;

    protected override void Frame()
    {
        if (FightRender.Instance.Win) Object?.Active = true;
    }
}
