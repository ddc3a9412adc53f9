namespace Veloria.Client;

// The guild shop's page of discounted goods, whose stock all members share.
partial class ShopUI
{
    const int BuyCaption = 1157, InStock = 1745;

    /// <summary>Steps between two requests, should the server go on naming a time that has passed.</summary>
    const int RenewalPause = 100;

    [FromLayout] UIGrid shareShopGrid = null!;
    [FromLayout] SceneObject shareShopItem = null!, shareShopRedPoint = null!;

    PBGuildRandResponse? guildRandResponse;
    PBGuildRandShop? beingBought;
    bool waitRefresh, isHaveHero;
    int stepsToNextRenewal;

    public void GuildRandResponse(PBGuildRandResponse response)
    {
        guildRandResponse = response;
        waitRefresh = false;
        Client.guildShopRefrensh = false;
        Client.guildShopRefrenshTime = response.refresh;
        if (!isOpen || currentPage != CurrentPage.Share) return;
        refreshTime = response.refresh;
        if (isRefresh) FadeToNewList(shareShopGrid);
        else SetShareShopItemGrid();
    }

    public void GuildRandBuyResponse()
    {
        TcpSendBuf.Instance.GuildRandRequest();
        if (!isOpen || beingBought is not { } ware) return;
        beingBought = null;
        if (RewardCell.KindOf(ware.itemID) != RewardItemType.Hero) showrewardPanels.Show(Owner, RewardCell.Of(ware.itemID, ware.itemNum));
        else
        {
            var (fragment, count) = isHaveHero ? ShopRules.FragmentsOf(ware.itemID) : default;
            GetRoleUI.Present(ware.itemID, fragment, count);
        }
    }

    void OpenGuildOffers()
    {
        Client.guildShopRefrensh = isRefresh = false;
        refreshTime = 0;
        OpenPage(CurrentPage.Share);
        TcpSendBuf.Instance.GuildRandRequest();
    }

    void SetShareShopItemGrid() => shareShopGrid.Fill(shareShopItem, (guildRandResponse?.randShop ?? []).Index(), static (row, entry) =>
    {
        var (position, ware) = entry;
        var goods = row.GetBelow<RewardCell>()!;
        var bought = ware.minebuy == 1;
        var reward = RewardCell.Of(ware.itemID, ware.itemNum);
        goods.ShowWare(reward, tips: true, drag: true);
        GoodsHints.Show(goods, ware.itemID);
        var name = RewardCell.NameOf(reward);
        row.SetText("nameLabel", reward.mType == (int)RewardItemType.Hero ? name : WithAmount(name, ware.itemNum));
        row.GetBelow<OfferPrice>()!.Show(ware.itemOldMoney, ware.itemMoney);
        row.SetText("surplusCountLabel", Dialogs.Text(InStock, ("$", ware.itemCount)));
        row.SetText("caption", Dialogs.Text(bought ? AlreadyBought : BuyCaption));
        var button = row.FindDeep("buyShareItemBtn")!;
        button.Name += Digits(position);
        button.Get<MobUIClickButton>()!.ShowObstacle(bought ? Dialogs.Text(AlreadyBought) : ware.itemCount < 1 ? Dialogs.Text(Wares.SoldOut) : "");
    }, static entry => "shareShop" + Digits(entry.Index));

    void GuildRandBuyRequest(int position)
    {
        if (guildRandResponse?.randShop.ElementAtOrDefault(position) is not { } ware) return;
        if (ware.minebuy == 1) Dialogs.Tip(Wares.BoughtBefore);
        else if (ware.itemCount <= 0) Dialogs.Tip(Wares.SoldOut);
        else
        {
            ConfirmPurchase(ware.itemID, ware.itemNum, Cost.Of(Currencies.Diamonds, ware.itemMoney), () =>
            {
                // The request names only a position, and the list may have been renewed while the question stood.
                if (guildRandResponse?.randShop.ElementAtOrDefault(position)?.itemID != ware.itemID || HasRunOut)
                {
                    Dialogs.Tip(Texts.OffersChanged);
                    return;
                }
                beingBought = ware;
                isHaveHero = Client.HeroData.ContainsKey(ware.itemID);
                Dialogs.Ask(server => server.GuildRandBuyRequest(position));
            });
        }
    }

    /// <summary>The shown list is out of date, and the next one is on its way.</summary>
    bool HasRunOut => refreshTime > 0 && refreshTime <= Client.GetSynNowTime();

    void StepRenewal()
    {
        if (stepsToNextRenewal > 0) stepsToNextRenewal--;
        if (!HasRunOut) return;
        if (currentPage == CurrentPage.Share)
        {
            if (waitRefresh || stepsToNextRenewal > 0) return;
            waitRefresh = true;
            isRefresh = true;
            stepsToNextRenewal = RenewalPause;
            TcpSendBuf.Instance.GuildRandRequest();
        }
        else if (m_ShopType == ShopType.guild_shop && !Client.guildShopRefrensh)
        {
            Client.guildShopRefrensh = true;
            InitShopLabel();
        }
    }
}
