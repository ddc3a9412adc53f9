namespace Veloria.Client;

// The page of VIP gifts, one for each level.
partial class MarketUI
{
    const int PreviewedLevels = 2;

    [FromLayout] SceneObject vipGiftItemObj = null!, noGifts = null!;
    [FromLayout] UIGrid vipGiftGrid = null!;
    [FromLayout] UIDraggablePanel vipGiftDragPanel = null!;

    bool refreshVipGift = true;

    readonly Dictionary<int, SceneObject> VipGiftDic = [];

    /// <summary>Set to have the page rebuilt when it is next shown.</summary>
    public bool RefreshVipGift { get => refreshVipGift; set => refreshVipGift = value; }

    public void ReceiveVipGiftResponse(PBVipGiftResponse response)
    {
        if (Cache.mRechargeHome is { } home) home.gifts = Global.SetIntValue(home.gifts, response.gift);
        if (VipGiftDic.Remove(response.gift, out var row))
        {
            row.DestroyNow();
            vipGiftGrid.Reposition();
            vipGiftDragPanel.PullBack();
            noGifts.Active = VipGiftDic.Count == 0;
        }
        vipGiftRedPoint.Active = Client.HasVipGift;
        if (VIPGiftTable.Instance.GetVipGiftByLevel(response.gift) is { } gift)
            ShowRewardUI.Instance.ShowRewardPanel([.. gift.mGiftList], "", null, "", true, false);
    }

    /// <summary>The diamond shop may lie over the gifts.</summary>
    public void ShowNewVipLevel()
    {
        vipGiftRedPoint.Active = Client.HasVipGift;
        if (currentPage == MarketType.VipReward) ShowGifts();
    }

    void ShowGifts()
    {
        if (refreshVipGift)
        {
            // Until the server has said which gifts are bought, the page is rebuilt at each showing.
            refreshVipGift = Cache.mRechargeHome == null;
            VipGiftDic.Clear();
            vipGiftGrid.Fill(vipGiftItemObj, Client.UnboughtVipGifts(Client.PlayerInfo.vip + PreviewedLevels), ShowGift);
            noGifts.Active = VipGiftDic.Count == 0;
        }
        vipGiftDragPanel.PullBack();
    }

    void ShowGift(SceneObject row, VIPGift gift)
    {
        VipGiftDic[gift.mId] = row;
        var contents = row.GetBelow<UIGrid>()!;
        foreach (var reward in gift.mGiftList) RewardCell.Make(contents.Owner, reward);
        contents.Reposition();
        row.GetBelow<OfferPrice>()!.Show(gift.mOldPrice, gift.mNowPrice);
        row.SetText("nameLabel", gift.mName);
        var reached = Client.PlayerInfo.vip >= gift.mId;
        row.Show("goRechargeBtn", !reached);
        var buy = row.FindDeep("buyGiftBtn")!;
        buy.Name += Digits(gift.mId);
        buy.Active = reached;
        buy.Get<ButtonEffect>()?.SetHideShow(reached);
    }

    static void BuyGift(int level)
    {
        if (VIPGiftTable.Instance.GetVipGiftByLevel(level) is not { } gift) return;
        Dialogs.ConfirmPurchase(Texts.BuyFor, gift.mName, Cost.Of(Currencies.Diamonds, gift.mNowPrice),
            () => Dialogs.Ask(server => server.VIPGiftRequest(level)), type: MessageBoxType.MessageBox_SystemOkNO);
    }
}
