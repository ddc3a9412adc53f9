namespace Veloria.Client;

/// <summary>The cell of a frame for the player's portrait: to be put on, or with the way to where it is won.</summary>
public sealed class PlayerIcoBoxInfo : Component
{
    const int Everyones = -1;

    static readonly string[] ways =
    [
        "GoToDungeon", "GoToTower", "GoToRoleInfo", "GoToMarketBox", "GoToMarketBox", "GoToRecharge", "GoToPVP", "GoToJewelGrab",
        "GoToBoss", "GoToBoss", "GoToMysticalShop",
    ];

    [FromLayout] UISprite headBoader = null!;

    /// <summary>The face inside the frame.</summary>
    public UISprite wearer = null!;
    [FromLayout] UILabel description = null!;
    [FromLayout] SceneObject gotoGetBtn = null!, selectBoaderBtn = null!;

    public void InitIcoBoader(PlayerIcoBoaderInfo info, bool hasGet)
    {
        headBoader.spriteName = $"head_frame_{info.mID}";
        description.text = info.mDescription;
        // The window tells by the name where the button leads.
        if (info.mType >= 0 && info.mType < ways.Length) gotoGetBtn.Name = ways[info.mType];
        ChangeBoaderState(hasGet || info.mType == Everyones);
    }

    public void ChangeBoaderState(bool hasGet)
    {
        gotoGetBtn.Active = !hasGet;
        selectBoaderBtn.Active = hasGet;
    }
}
