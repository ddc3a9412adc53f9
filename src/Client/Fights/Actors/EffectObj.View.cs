namespace Veloria.Client;

partial class EffectObj
{
    BulletView? view;

    protected override void PlaceModels()
    {
        var caster = ((Actor)m_Actor).View;
        view = new(Owner, this, m_bMine, FightRender.Instance.Lanes, caster, caster);
    }

    protected override void ShowTilt(float degrees) => view?.Tilt(degrees);

    protected override void CreateDropEffect() => view?.CreateDropEffect();

    /// <summary>Takes the bullet out of the scene.</summary>
    public void Destroy() => view?.Remove();
}
