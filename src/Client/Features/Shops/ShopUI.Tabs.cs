namespace Veloria.Client;

// The tab strip that lists all shops.
partial class ShopUI
{
    [FromLayout] UIGrid btnGridList = null!;
    [FromLayout] SceneObject buttonLabelPrefabs = null!;
    [FromLayout] RadioButtonGroup shopTabs = null!;
    [FromLayout] UIDraggablePanel pageLabDragPanel = null!;

    /// <summary>The heights between which the selected tab is kept.</summary>
    [FromLayout] float maxPosY = -84, minPosY;

    /// <summary>The player has not looked into that shop since the login.</summary>
    [Fresh] public bool GrimholdShopRed = true, PetShopRed = true;

    void InitShopLabel()
    {
        var level = Client.PlayerInfo.level;
        shopTabs.ClearRadioButtonList();
        btnGridList.Fill(buttonLabelPrefabs, ShopTable.Instance.GetShopList().Where(shop => shop.mUnOpenShow || level >= shop.mOpenLevel),
            (tab, shop) =>
            {
                tab.SetText("title", shop.mName);
                tab.SetSprite("ico", shop.mIco);
                tab.FindDeep("ico")!.Get<UISprite>()!.color = level >= shop.mOpenLevel ? Color.White : Obstacles.LockedIcon;
                tab.Show("redPoint", HasDot(shop));
                var radio = tab.Get<RadioButton>()!;
                radio.index = shop.mSort;
                shopTabs.Add(radio);
            }, static shop => $"Button_{Digits(shop.mOpenLevel)}_{Digits(shop.mId)}");
        SelectIndexByShopType();
        achievementShopRedPoint.Active = Cache.HasAchievementToBuy(m_ShopType);
        shareShopRedPoint.Active = Client.guildShopRefrensh;
    }

    void SelectIndexByShopType()
    {
        var index = ShopTable.Instance.GetShopById((int)m_ShopType)?.mSort ?? 0;
        shopTabs.SelectRadioByList(index);
        if (shopTabs.GetRadioButtonByIndex(index) is not { } tab) return;
        var height = tab.Owner.WorldPosition.Y;
        if (height < maxPosY) pageLabDragPanel.MoveBy(new(0, maxPosY - height, 0));
        else if (height > minPosY) pageLabDragPanel.MoveBy(new(0, minPosY - height, 0));
        pageLabDragPanel.PullBack();
    }

    /// <summary>Whether something waits in the shop.</summary>
    bool HasDot(Shop shop) => Client.PlayerInfo.level >= shop.mOpenLevel && (ShopType)shop.mId switch
    {
        ShopType.mystical_shop => MainBtnUI.Existing?.ShopTipsSpr.Enabled == true,
        ShopType.grimhold_shop => GrimholdShopRed,
        ShopType.pet_shop => PetShopRed,
        ShopType.boss_shop => false,
        ShopType.guild_shop when Client.PlayerInfo.guild == "" => false,
        ShopType.guild_shop when Client.guildShopRefrensh => true,
        var other => Cache.HasAchievementToBuy(other),
    };

    void ChooseTab(string levelAndShop)
    {
        if (levelAndShop.Split('_') is not [_, var id] || !int.TryParse(id, out var number)) return;
        var shop = (ShopType)number;
        if (shop == m_ShopType || !MayEnter(shop)) return;
        m_ShopType = shop;
        OpenWindow();
    }

    void ClearDotOfNewGoods()
    {
        switch (m_ShopType)
        {
            case ShopType.mystical_shop: MainBtnUI.Existing?.MarkTraderGoods(false); break;
            case ShopType.grimhold_shop: GrimholdShopRed = false; break;
            case ShopType.pet_shop: PetShopRed = false; break;
        }
    }

    /// <summary>For presses that lead to a shop: where it is closed to the player, a tip says why.</summary>
    public static bool MayEnter(ShopType shop)
    {
        if (ShopTable.Instance.GetShopById((int)shop) is not { } row) return false;
        if (Client.PlayerInfo.level < row.mOpenLevel) Dialogs.Tip(Texts.OpensAtLevel, ("_Level", row.mOpenLevel));
        else if (shop == ShopType.guild_shop && Client.PlayerInfo.guild == "") Dialogs.Tip(Texts.JoinGuildFirst);
        else return true;
        return false;
    }
}
