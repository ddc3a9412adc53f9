namespace Veloria.Client;

/// <summary>What the stars of a chapter unlock, in the campaign or in a Grim Castle.</summary>
public sealed class DungeonStarRewardUI : UIBase<DungeonStarRewardUI>
{
    public enum DungeonType { NorMalDungeon, GrimholdDungeon }

    const int StarsMissing = 25002;

    [FromLayout] UIDraggablePanel dragPanel = null!;
    [FromLayout] UIGrid rewardGrid = null!;
    [FromLayout] SceneObject rewardItemObj = null!;
    [FromLayout] UILabel starsWon = null!;

    DungeonType dungeonType;
    int chapterId, chapterStars;

    readonly Dictionary<int, SceneObject> rows = [];
    readonly RewardStrips showrewardpanels = new(depth: -1700);

    static readonly PressTable<DungeonStarRewardUI> releases = new PressTable<DungeonStarRewardUI>()
        .On("CloseUI", static ui => ui.CloseSelf())
        .OnPrefix("getRewardBtn", static (ui, id) => ui.AskFor(id));

    bool IsCampaign => dungeonType == DungeonType.NorMalDungeon;

    /// <summary>The rewards of the chapter that the campaign map shows.</summary>
    public static void OpenForCampaign()
    {
        Instance.dungeonType = DungeonType.NorMalDungeon;
        UIManager.Instance.OpenUI(UIName.DUNGEON_STARREWARD_UI);
    }

    public static void OpenForEliteChapter(int chapter, int stars)
    {
        var window = Instance;
        window.dungeonType = DungeonType.GrimholdDungeon;
        window.chapterId = chapter;
        window.chapterStars = stars;
        UIManager.Instance.OpenUI(UIName.DUNGEON_STARREWARD_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        if (IsCampaign)
        {
            // The count may still be that of the chapter which the map is sliding away from.
            DungeonMapUI.Instance.CheckRewardBox();
            (chapterId, chapterStars) = (DungeonMapUI.Instance.GetDungeonChapterId(), DungeonMapUI.Instance.ChapterStarNum);
        }
        var ids = IsCampaign
            ? DungeonChapterTable.Instance.GetStarRewardList(chapterId)
            : GrimholdTable.Instance.GetGrimholdInfo(chapterId)?.mStarRewardID;
        starsWon.text = $"{chapterStars}";
        rows.Clear();
        rewardGrid.Fill(rewardItemObj, (ids ?? []).Select(DungeonStarRewardTable.Instance.GetRewardsInfo).OfType<DungeonStarReward>(), FillRow);
        dragPanel.ResetPosition();
        ReportOpened();
    }

    public override void CloseWindow()
    {
        showrewardpanels.Clear();
        base.CloseWindow();
    }

    void FillRow(SceneObject row, DungeonStarReward reward)
    {
        rows[reward.mId] = row;
        row.SetText("starCount", $"{reward.mStarNum}");
        row.FindDeep("getRewardBtn")!.Name = $"getRewardBtn{reward.mId}";
        var cells = row.GetBelow<UIGrid>()!;
        foreach (var gift in reward.rewardList) RewardCell.Make(cells.Owner, gift);
        cells.Reposition();
        ShowState(row, reward);
    }

    void ShowState(SceneObject row, DungeonStarReward reward)
    {
        var claimable = Client.CanClaimStarReward(reward.mId, chapterStars);
        var lacksStars = chapterStars < reward.mStarNum;
        var claimed = !claimable && !lacksStars;
        row.Show("redPoint", claimable);
        row.GetBelow<ClaimLook>()!.Show(claimed ? Texts.Claimed : Texts.Claim, claimable, claimed, saysWhy: lacksStars);
    }

    string Missing(DungeonStarReward reward) => Dialogs.Text(StarsMissing, ("$", reward.mStarNum - chapterStars));

    void AskFor(int rewardId)
    {
        if (DungeonStarRewardTable.Instance.GetRewardsInfo(rewardId) is not { } reward) return;
        if (reward.mStarNum > chapterStars) MessageBoxManager.Instance.AddShowTips(Missing(reward));
        else if (IsCampaign) Dialogs.Ask(server => server.FBStarRewardRequest(rewardId, chapterId));
        else Dialogs.Ask(server => server.ORVStarRewardRequest(rewardId, chapterId));
    }

    public void ReceiveStarRewardResponse(int rewardId)
    {
        Client.DungeonRewardList.Add(rewardId);
        if (IsCampaign && DungeonMapUI.Existing is { } map)
        {
            map.CheckRewardBox();
            map.CheckChapterRed(map.mMaptype);
        }
        if (isOpen && rows.TryGetValue(rewardId, out var row) && DungeonStarRewardTable.Instance.GetRewardsInfo(rewardId) is { } reward)
        {
            ShowState(row, reward);
            showrewardpanels.Show(Owner, reward.rewardList);
        }
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "GetDungeonStarReward");
    }
}
