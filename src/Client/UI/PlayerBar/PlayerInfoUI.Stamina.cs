namespace Veloria.Client;

// The box that tells about stamina. The layout's buttons show and hide it.
partial class PlayerInfoUI
{
    const int BoughtToday = 14000;

    [FromLayout] SceneObject tiliRoot = null!;
    public UITips tiliTips = null!;

    /// <summary>The line about today's purchases. It shows once the server has told of them.</summary>
    [FromLayout] UILabel hasBuy = null!;

    bool IsRep;
    [Fresh] public int _hasBuy;

    public void SetTiliInfo()
    {
        tiliRoot.Active = true;
        ShowPurchases();
    }

    public void HideTiliInfo() => tiliRoot.Active = false;

    public void PowerTipsResponse(PBPowerTipsResponse reply)
    {
        IsRep = true;
        _hasBuy = reply.num;
        ShowPurchases();
    }

    public void BuyPowerResponse()
    {
        _hasBuy++;
        ShowPurchases();
    }

    void ShowPurchases()
    {
        hasBuy.Owner.Parent!.Active = IsRep;
        hasBuy.text = Dialogs.Text(BoughtToday, ("_Num", _hasBuy));
        tiliTips.Reposition();
    }
}
