namespace Veloria.Client;

partial class EffectObj
{
    BulletView? view;

    protected override void PlaceModels()
    {
        var caster = ((Actor)m_Actor).View;
        shift = new(caster.Root.Position.X - place.X, caster.Raised, 0);
        Position = place;
        view = new(Owner, m_FlyInfo, m_Left, m_MyHeight + caster.Raised, caster);
        view.PlaceModels();
    }

    protected override void ShowTilt(float degrees) => view?.Tilt(degrees);

    protected override void CreateDropEffect() => view?.CreateDropEffect();

    /// <summary>Takes the bullet out of the scene.</summary>
    public void Destroy() => view?.Remove();
}
