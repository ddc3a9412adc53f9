namespace Veloria.Client;

// The page of goods that a goal unlocks.
partial class ShopUI
{
    const int Goals = 1270, AlreadyBought = 1668;

    [FromLayout] UIGrid achievementGrid = null!;
    [FromLayout] UIDraggablePanel achievementDragPanel = null!;
    [FromLayout] SceneObject achievemenItemObj = null!, achievementShopRedPoint = null!;

    /// <summary>
    /// The goods in the order in which the page opened; empty for a page that is about to open. What is bought keeps its place: in
    /// the place of another one, the next press would buy that.
    /// </summary>
    List<int> achievementOrder = [];

    /// <summary>What can be bought comes first, what has been bought last.</summary>
    public static IEnumerable<PBIntIntEntry> achievementListSort(IEnumerable<PBIntIntEntry> info) => info
        .OrderBy(static entry => entry.value != (int)AchievementStatus.Buyable).ThenBy(static entry => entry.value).ThenBy(static entry => entry.key);

    public void AchievementShopResponse(PBAchievementShopResponse response)
    {
        if (response.type != (int)m_ShopType) return;
        InitShopLabel();
        if (currentPage == CurrentPage.Achievement) SetAchievementShopGrid(response);
    }

    public void ReceiveAchievementShopBuyResponse(PBAchievementShopBuyResponse response)
    {
        if (AchievementOf(response.id) is { } row) showrewardPanels.Show(Owner, new ActiveTaskReward(row.waresId, row.waresType, row.waresNum));
        if (Cache.mAchievementShopDic.TryGetValue(m_ShopType, out var states)) AchievementShopResponse(states);
    }

    void OpenAchievements()
    {
        OpenPage(CurrentPage.Achievement);
        achievementOrder = [];
        if (Cache.mAchievementShopDic.TryGetValue(m_ShopType, out var states)) SetAchievementShopGrid(states);
        else Dialogs.Ask(server => server.AchievementShopRequest((int)m_ShopType));
    }

    void BuyAchievement(int id)
    {
        if (AchievementOf(id) is not { } row) return;
        var status = Cache.mAchievementShopDic.GetValueOrDefault(m_ShopType)?.info.Find(ware => ware.key == id)?.value;
        if (status == (int)AchievementStatus.Bought) Dialogs.Tip(Wares.BoughtBefore);
        else if (status == (int)AchievementStatus.Locked) MessageBoxManager.Instance.AddShowTips(GoalOf(row));
        else Dialogs.Ask(server => server.AchievementShopBuyRequest(id));
    }

    static string GoalOf(AchievementShop row) => Dialogs.Text(Goals + row.conditionType, ("$", row.conditionValue));

    AchievementShop? AchievementOf(int id) => AchievementShopTable.Instance.GetAchievementShop(m_ShopType)?.FirstOrDefault(row => row.mID == id);

    void SetAchievementShopGrid(PBAchievementShopResponse states)
    {
        var opens = achievementOrder.Count == 0;
        if (opens) achievementOrder = [.. achievementListSort(states.info).Select(static entry => entry.key)];
        var wares = from entry in states.info.OrderBy(entry => achievementOrder.IndexOf(entry.key))
                    let row = AchievementOf(entry.key)
                    where row != null
                    select (Row: row, Status: (AchievementStatus)entry.value);
        achievementGrid.Fill(achievemenItemObj, wares, static (place, ware) =>
        {
            var cell = place.Get<GoodsCell>()!;
            var row = ware.Row;
            cell.Show(RewardCell.Of(row.waresId, row.waresNum), row.mID, new(0, (mMoneyType)row.moneyType, row.moneyNum), null);
            GoodsHints.Show(cell.goods, row.waresId);
            cell.buyBtn.ShowObstacle(ware.Status == AchievementStatus.Buyable ? "" : GoalOf(row));
            cell.buyLimitLab.text = ware.Status == AchievementStatus.Bought ? Dialogs.Text(AlreadyBought) : GoalOf(row);
        }, static ware => "achievementObj" + Digits(ware.Row.waresId));
        achievementDragPanel.Settle(toStart: opens);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "achievement");
    }
}
