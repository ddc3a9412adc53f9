namespace Veloria.Client;

partial class EffectObj
{
    BulletView? view;

    protected override void PlaceModels()
    {
        view = new(Owner, m_FlyInfo, m_Left, m_MyHeight, ((Actor)m_Actor).View);
        view.PlaceModels();
    }

    protected override void ShowTilt(float degrees) => view?.Tilt(degrees);

    protected override void CreateDropEffect() => view?.CreateDropEffect();

    /// <summary>Takes the bullet out of the scene.</summary>
    public void Destroy() => view?.Remove();
}
