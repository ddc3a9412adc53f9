namespace Veloria.Client;

// The box that tells about stamina. The layout's buttons show and hide it.
partial class PlayerInfoUI
{
    public SceneObject tiliRoot = null!;
    public UITips tiliTips = null!;

    public void SetTiliInfo()
    {
        tiliRoot.Active = true;
        tiliTips.Reposition();
    }

    public void HideTiliInfo() => tiliRoot.Active = false;
}
