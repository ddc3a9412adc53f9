using static Veloria.Client.EliteProgress;

namespace Veloria.Client;

// The panel of the chosen dungeon: enemies, drops, star conditions, attempts, sweeps and the way into the fight.
partial class GrimholdDungeonUI
{
    const int StarNumber = 5300, FirstConditionText = 5301, ConditionKinds = 3, FallenHeroes = 1, NoFallenText = 30001;

    [FromLayout] SceneObject readyPanel = null!, enemyTemplate = null!, dropTemplate = null!, buyNumBtn = null!;
    [FromLayout] UILabel titleLabel = null!, explainLabel = null!, tiliLabel = null!, expLabel = null!, goldLabel = null!, numInfo = null!;
    [FromLayout] UILabel sweepTimesLabel = null!, sweepObstacle = null!;
    [FromLayout] MobUIClickButton fightButton = null!, SaodangBtn = null!, SaodangBtn10 = null!;
    [FromLayout] UITable enemyTable = null!;
    [FromLayout] UIGrid dropGrid = null!;
    [FromLayout] ShowModel foeModel = null!;
    public UISprite[] starSprites = [];
    [FromLayout] UILabel[] conditionLabels = [];
    [FromLayout] Color metColor = new(0, 1, 0);

    DungeonInfo dungeon = new();
    List<RoleData> enemies = [];

    /// <summary>How many sweeps the second button makes.</summary>
    int SaoNum;

    static readonly PressTable<GrimholdDungeonUI> panelPresses = new PressTable<GrimholdDungeonUI>()
        .OnPrefix<int>("EnemyInfo_", static (ui, index, cell) =>
            TipsMesManager.Instance.OpenHeroTips(ui.enemies[index].mID, ui.dungeon.mID, cell, TipsUIType.T_TipsDef));

    static readonly PressTable<GrimholdDungeonUI> panelReleases = new PressTable<GrimholdDungeonUI>()
        .On("CloseReadyToFightPanel", static ui => ui.CloseReadyPanel())
        .On("StartDungeon", static ui => ui.StartFight())
        .On("SaodangBtn", static ui => ui.Sweep(1))
        .On("SaodangBtn10", static ui => ui.Sweep(ui.SaoNum))
        .On("BuyNumBtn", static ui => StageAttempts.ResetSdNum(ui.Progress))
        .OnPrefix("EnemyInfo_", static (_, _) => Dialogs.ReleaseTips());

    public SweepSeries Sweeps { get; } = new();

    /// <summary>The chosen dungeon's stars before its fight.</summary>
    public int OrignalDungeonStarNum { get; private set; }

    public static int DungeonDetailID => Target.GrimholdDetailID;

    static FightTarget Target => Client.FightTarget;

    PBFuBenInfo? Progress => GetCurrentDungeonInfo(dungeon.mID);

    void InitDungeonReadyPanel(int detailId)
    {
        if (EliteChapters.Detail(detailId) is not { } detail || DungeonInfoTable.Instance.getDungeonInfo(detail.mDungeonID) is not { } row) return;
        dungeon = row;
        readyPanel.Active = true;
        Target.NeedOpenFightReadyUI = true;
        Client.SelDungeonID = row.mID;
        Client.mReadyType = ReadyType.Ready_Grimhold;
        titleLabel.text = row.mDungeonTitle;
        explainLabel.text = row.mDungeonExplain;
        tiliLabel.text = Digits(row.mUseVitality);
        SetEnemy();
        foeModel.AddShowModel(detail.mHeadID, "RoleUI/", 0);
        dropGrid.Fill(dropTemplate, row.mDropItemList, static (cell, drop) => cell.Get<RewardCell>()!.Show(drop.mID, 0, drag: false),
            static drop => $"awardShow_{drop.mID}");
        foreach (var (index, condition) in detail.mGetStarCondition.Index()) SetStarCondition(index, condition);
        ShowStars(starSprites, row.mID);
        OrignalDungeonStarNum = GetDungeonStarNum(row.mID);
        SetReadyFightBtnState();
    }

    public void CloseReadyPanel() => readyPanel.Active = Target.NeedOpenFightReadyUI = false;

    void SetEnemy() => enemies = DungeonInfoUI.ShowEnemies(enemyTable, enemyTemplate, dungeon);

    void SetStarCondition(int index, GetStarCondition condition)
    {
        var label = conditionLabels[index];
        label.text = Dialogs.Text(StarNumber, ("#", index + 1)) + condition switch
        {
            { type: FallenHeroes, condition: 0 } => Dialogs.Text(NoFallenText),
            { type: >= 0 and < ConditionKinds } => Dialogs.Text(FirstConditionText + condition.type, ("#", condition.condition)),
            _ => "",
        };
        label.color = GetStarState(dungeon.mID, index) ? metColor : Color.White;
    }

    /// <summary>Shows what changes with attempts, stamina and level.</summary>
    public void SetReadyFightBtnState()
    {
        if (!readyPanel.Active) return;
        var left = Progress?.num ?? dungeon.mEnterCount;
        SaoNum = StageAttempts.ShowSweeps(sweepTimesLabel, dungeon, Progress?.num ?? 0);
        SweepSeries.ShowObstacle(
            left < 1, GetDungeonStarNum(dungeon.mID), SweepSeries.NeedsThreeStars, sweepObstacle, fightButton, SaodangBtn, SaodangBtn10);
        numInfo.text = $"{left}/{dungeon.mEnterCount}";
        buyNumBtn.Active = left < 1;
        expLabel.text = Digits(Campaign.Experience(dungeon, Client.PlayerInfo.level));
        goldLabel.text = Digits(Campaign.Gold(dungeon, Client.PlayerInfo.level));
    }

    void StartFight()
    {
        if (StageAttempts.HasAttempt(Progress) && HasStamina(1)) GoTo(UIName.SET_ROLE_READY_UI);
    }

    void Sweep(int times)
    {
        if (!Sweeps.IsAwaitingReply && SweepSeries.CheckSD(GetDungeonStarNum(dungeon.mID)) && StageAttempts.HasAttempt(Progress) && HasStamina(times))
            Sweeps.Begin(dungeon.mID, times);
    }

    bool HasStamina(int clears)
    {
        if (Client.PlayerInfo.curPower >= clears * dungeon.mUseVitality) return true;
        Client.OpenQuickBuyPower(false);
        return false;
    }

    public void PBFubenSweepResponse(PBFubenSweepResponse reply)
    {
        Sweeps.Receive(reply, this);
        SetReadyFightBtnState();
    }

    public void BuyFubenResponse(PBBuyFubenResponse reply)
    {
        StageAttempts.Receive(reply);
        SetReadyFightBtnState();
    }
}
