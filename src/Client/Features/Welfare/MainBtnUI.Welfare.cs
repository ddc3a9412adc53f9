namespace Veloria.Client;

partial class MainBtnUI
{
    public UISprite limitTimeSellSpr = null!;

    /// <summary>Shows the buttons of the events that run. The server may tell of them before this window is made.</summary>
    public void CheckEventButtons()
    {
        var cache = Client.TcpMessage;
        redPacketBtn.Active = cache.redPacketsRun;
        MonthFundBtn.Active = cache.monthFundRuns;
        teamBuyBtn.Active = cache.teamBuyingRuns;
        LimitTimeSellBtn.Active = Client.FavourableIsOpen;
        limitTimeSellSpr.Enabled = cache.discountGiftWaits;
        RedPointManager.Instance.SetMonthFundSpr();
        topBtnGrid.Reposition();
    }
}
