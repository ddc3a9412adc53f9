namespace Veloria.Client;

/// <summary>The cell of a player, with the frame that the player has chosen.</summary>
public sealed class PlayerHead : Component
{
    [FromLayout] UILabel lvLabel = null!;
    [FromLayout] UISprite headIcon = null!, headFrame = null!;
    [FromLayout] SceneObject lvGo = null!;

    public void SetHeadIcon(int head, int frame, int lv)
    {
        lvLabel.text = Digits(lv);
        Pictures.SetPortrait(headIcon, headFrame, head, frame);
        SetLvActive(true);
    }

    public void SetLvActive(bool active) => lvGo.Active = active;
}
