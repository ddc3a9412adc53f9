namespace Veloria.Client;

// A frame that the player lacks leads to where it is won, and from there back to the frames.
partial class RoleSettingUI
{
    void Leave(string window)
    {
        GoTo(window);
        UIManager.Instance.CloseUI(UIName.MAIN_BTN_UI);
    }

    void LeaveIf(OpenUILevel feature, string window)
    {
        if (!Gates.PassTo(feature)) return;
        if (feature == OpenUILevel.PVP) PVPUI.Instance.P_PVPUIOpenState = PVPUIOpenState.PVP_OpenRefresh;
        Leave(window);
    }

    void LeaveToJewelGrab()
    {
        if (!Gates.Pass(OpenUILevel.JEWEL_GRAB)) return;
        JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage, needSlideBtn: true);
        Leave(UIName.JEWEL_COMBINE_UI);
    }

    void LeaveToMarket(MarketType page)
    {
        MarketUI.Instance.CurrentPage = page;
        Leave(UIName.MARKET_UI);
    }

    void LeaveToTrader()
    {
        if (!ShopUI.MayEnter(ShopType.mystical_shop)) return;
        ShopUI.Instance.ShopType = ShopType.mystical_shop;
        Leave(UIName.SHOP_UI);
    }

    void LeaveToCampaign()
    {
        DungeonMapUI.PrepareFromHome();
        Leave(UIName.DUNGEON_MAP_UI);
    }

    void LeaveToHero()
    {
        if (Client.FormationList.Count > 0) Client.SelRoleID = Client.FormationList[0];
        RoleInfoUI.Instance.OpenType(HeroListType.FormationList);
        Leave(UIName.ROLE_INFO_UI);
    }
}
