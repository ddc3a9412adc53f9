using static Veloria.Client.TypeOfDiamondDungeon;

namespace Veloria.Client;

// The panels over the book: a stage before its fight, the diamonds of a first win, and a page's reward.
partial class DiamondDungeonUI
{
    const int NoSecondReading = 5509, NoAttempts = 5511;

    /// <summary>What the server says of a cleared stage.</summary>
    const int MayRepeat = 0, MayNotRepeat = 1;

    [FromLayout] ReadyToFightInfo readyToFight = null!;
    [FromLayout] SceneObject rewardPanel = null!, gotAwardBtn = null!, itemBase = null!;
    [FromLayout] UIGrid rewards = null!;
    [FromLayout] ClaimLook canGetAwardBtn = null!;
    [FromLayout] ChildUICtrl firstRewardpanel = null!;
    [FromLayout] RewardCell diamondItem = null!;

    readonly RewardStrips showrewardPanels = new();
    IReadOnlyList<ActiveTaskReward> PageRewardList = [];
    int rewardPage, firstDiamonds;

    static readonly PressTable<DiamondDungeonUI> presses = new PressTable<DiamondDungeonUI>()
        .OnPrefix<int>("enemyInfo_", static (_, role, head) => TipsMesManager.Instance.OpenHeroTips(role, Client.SelDungeonID, head, TipsUIType.T_TipsDef));

    static readonly PressTable<DiamondDungeonUI> stageReleases = new PressTable<DiamondDungeonUI>()
        .OnPrefix("enemyInfo_", static (_, _) => Dialogs.ReleaseTips())
        .OnPrefix("leftEnemy", static (ui, number) => ui.ChooseStage(ui.indexOfBookPage - 1, number - 1))
        .OnPrefix("rightEnemy", static (ui, number) => ui.ChooseStage(ui.indexOfBookPage, number - 1))
        .On("BOSSModel_left", static ui => ui.ChooseStage(ui.indexOfBookPage - 1, BookDungeon.BossStage))
        .On("BOSSModel_right", static ui => ui.ChooseStage(ui.indexOfBookPage, BookDungeon.BossStage))
        .On("StartDungeon", static ui => ui.StartFight())
        .On("CloseReadyFightUI", static ui => ui.readyToFight.Owner.Active = Target.IsOnDungeonReadyUI = false)
        .On("awardShowBtn_left", static ui => ui.AwardShow(ui.indexOfBookPage - 1))
        .On("awardShowBtn_right", static ui => ui.AwardShow(ui.indexOfBookPage))
        .On("getBtn", static ui => ui.Claim())
        .On("CloseBoxDetialUI", static ui => ui.rewardPanel.Active = false)
        .On("CloseFirstRewardPanel", static ui => ui.CloseFirstReward());

    static FightTarget Target => Client.FightTarget;

    static DungeonInfo? Chosen => DungeonInfoTable.Instance.getDungeonInfo(Target.BookDungeon);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    void ChooseStage(int page, int stage)
    {
        if (lastNum < 1) Dialogs.Tip(NoAttempts);
        else if (progress.CheckDungeonType(page, stage) == UNCOMPLETE_LOCKED || BookDungeon.DungeonOf(page, stage) is not { } dungeon)
            StageLocks.ShowTip();
        else
        {
            Target.BookPage = page;
            Target.BookStage = stage;
            Target.BookDungeon = dungeon.mID;
            InitReadyToFightUI();
        }
    }

    void InitReadyToFightUI()
    {
        if (Chosen is not { } dungeon) return;
        Client.SelDungeonID = dungeon.mID;
        readyToFight.Owner.Active = Target.IsOnDungeonReadyUI = true;
        readyToFight.Show(dungeon, isFirst: progress.CheckDungeonType(Target.BookPage, Target.BookStage) != COMPLETED);
    }

    void StartFight()
    {
        var status = progress.Entry(Target.BookPage)?.status.ElementAtOrDefault(Target.BookStage) ?? MayRepeat;
        if (Client.PlayerInfo.curPower < Chosen?.mUseVitality) Client.OpenQuickBuyPower(true);
        else if (progress.CheckDungeonType(Target.BookPage, Target.BookStage) == UNCOMPLETE_LOCKED) StageLocks.ShowTip();
        else if (status == MayNotRepeat) Dialogs.Tip(NoSecondReading);
        else if (status == MayRepeat)
        {
            Client.mReadyType = ReadyType.Ready_DiamondDungeon;
            Target.FirstClear = false;
            GoTo(UIName.SET_ROLE_READY_UI);
        }
    }

    /// <summary>The diamonds are shown when the book is next drawn.</summary>
    public void AnnounceFirstReward(int diamonds) => firstDiamonds = diamonds;

    void ShowFirstReward()
    {
        if (firstDiamonds < 1) return;
        firstRewardpanel.Open(true);
        diamondItem.Show(Currencies.Diamonds, firstDiamonds);
    }

    void CloseFirstReward()
    {
        firstRewardpanel.Close(true);
        firstDiamonds = 0;
        turnInvitation.Active = Target.BookPage % 2 == 1 && Target.BookStage == BookDungeon.BossStage;
    }

    void AwardShow(int page)
    {
        if (Page(page) is not { } row) return;
        rewardPage = page;
        rewardPanel.Active = true;
        rewards.Fill(itemBase, row.mAwardList.Where(static reward => reward.mType != (int)RewardItemType.Hero),
            static (cell, reward) => cell.Get<RewardCell>()!.Show(reward, drag: false), static reward => $"reward_{reward.mId}");
        var finished = progress.IsFinished(page);
        var waits = progress.HasReward(page);
        gotAwardBtn.Active = finished && !waits;
        canGetAwardBtn.Owner.Active = !gotAwardBtn.Active;
        canGetAwardBtn.Show(finished);
    }

    void Claim()
    {
        PageRewardList = Page(rewardPage)?.mAwardList ?? [];
        Dialogs.Ask(server => server.BookGetRewardRequest(rewardPage));
    }

    public void ShowClaimed()
    {
        rewardPanel.Active = false;
        showrewardPanels.Show(Owner, PageRewardList);
    }
}

/// <summary>A stage of the book before its fight.</summary>
public sealed class ReadyToFightInfo : Component
{
    [FromLayout] UILabel titleLabel = null!, descriptionLabel = null!;

    /// <summary>The guards of the exploration cost nothing and bring only their drops.</summary>
    [FromLayout] UILabel? powerCost, firstAwardLabel, expShowLab, coinShowLab;
    [FromLayout] SceneObject? firstAward;
    [FromLayout] ShowModel? foeModel;

    [FromLayout] SceneObject EnemyBasePre = null!, dropCell = null!;
    [FromLayout] UIGrid EnemyTable = null!, completeAward = null!;

    public void Show(DungeonInfo dungeon, bool isFirst)
    {
        var level = GameClient.Instance.PlayerInfo.level;
        powerCost!.text = $"{dungeon.mUseVitality}";
        expShowLab!.text = $"{Campaign.Experience(dungeon, level)}";
        coinShowLab!.text = $"{Campaign.Gold(dungeon, level)}";
        (firstAward!.Active, firstAwardLabel!.text) = (isFirst, $"{BookDungeon.FirstClearDiamonds}");
        ShowFoesAndDrops(dungeon);
    }

    public void ShowFoesAndDrops(DungeonInfo dungeon)
    {
        titleLabel.text = dungeon.mDungeonTitle;
        descriptionLabel.text = dungeon.mDungeonExplain;
        if (foeModel != null) DungeonInfoUI.ShowStrongestFoe(foeModel, dungeon);
        EnemyTable.Fill(EnemyBasePre, dungeon.mShowEnemyList.Select(RoleTable.Instance.getRoleData).OfType<RoleData>(),
            (cell, role) => DungeonInfoUI.ShowEnemy(cell, role, dungeon), static role => $"enemyInfo_{role.mID}");
        completeAward.Fill(dropCell, dungeon.mDropItemList,
            static (cell, drop) => cell.Get<RewardCell>()!.Show(drop.mID, drop.mNum, drag: false), static drop => $"awardShow_{drop.mID}");
    }
}
