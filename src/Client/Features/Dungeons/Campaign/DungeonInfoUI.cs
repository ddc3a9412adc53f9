using System.Numerics;
using static Veloria.Client.ReadyType;
using static Veloria.Tables.RoleFightType;

namespace Veloria.Client;

/// <summary>One stage before its fight: who waits there, what it costs and what it brings.</summary>
public sealed partial class DungeonInfoUI : UIBase<DungeonInfoUI>
{
    const float MinionSize = 0.8f;

    [FromLayout] UILabel TitleLabel = null!, ExplainLabel = null!, TiLiLabel = null!, goldLabel = null!, expLabel = null!;
    [FromLayout] UISprite[] StarGroup = [];
    [FromLayout] SceneObject StarObj = null!, tiliObj = null!, costsNothing = null!, rewardObj = null!, doubleMark = null!;
    [FromLayout] UITable EnemyTable = null!;
    [FromLayout] UIGrid ItemGrid = null!;
    [FromLayout] UIDraggablePanel ItemDrag = null!;
    [FromLayout] SceneObject EnemyBase = null!, ItemBaseObj = null!;

    /// <summary>The strongest of the enemies, as a figure.</summary>
    [FromLayout] ShowModel foeModel = null!;

    [Fresh] public DungeonInfo? mSelDungeon;

    Vector3 tiliObjVec3;
    List<RoleData> enemies = [];

    static readonly PressTable<DungeonInfoUI> presses = new PressTable<DungeonInfoUI>()
        .OnPrefix<int>("EnemyInfo_", static (ui, index, cell) =>
            TipsMesManager.Instance.OpenHeroTips(ui.enemies[index].mID, ui.Dungeon.mID, cell, TipsUIType.T_TipsDef))
        .OnPrefix<int>("Item_", static (ui, index, cell) => OpenDropTips(ui.Dungeon.mDropItemList[index].mID, cell));

    static readonly PressTable<DungeonInfoUI> releases = new PressTable<DungeonInfoUI>()
        .On("CloseUI", static ui => ui.CloseSelf())
        .On("StartDungeon", static ui => ui.StartDungeon())
        .On("SaodangBtn", static ui => ui.Sweep(1))
        .On("SaodangBtn10", static ui => ui.Sweep(ui.SaoNum))
        .On("BuyNumBtn", static ui => StageAttempts.ResetSdNum(ui.Progress))
        .OnPrefix("EnemyInfo_", static (_, _) => Dialogs.ReleaseTips())
        .OnPrefix("Item_", static (_, _) => Dialogs.ReleaseTips());

    DungeonInfo Dungeon => mSelDungeon ??= new();

    /// <summary>Stars and attempts of the shown stage; trials and daily fights have none here.</summary>
    PBFuBenInfo? Progress => Client.mReadyType == Ready_PVE && Campaign.Holds(Dungeon.mID) ? Client.RecordOf(Dungeon) : null;

    int LootMultiple => Progress != null ? ActiveUI3.Multiple(ActivityType.TYPE_DOUBLEDUNGEON) : 1;

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed)
    {
        releases.Run(pressed);
        SweepGuid.Instance.GuidOver();
    }

    public override void InitUI()
    {
        base.InitUI();
        tiliObjVec3 = tiliObj.Position;
    }

    public override void OpenWindow()
    {
        Sweeps.StopWaiting();
        base.OpenWindow();
        Client.SelDungeonID = Dungeon.mID;
        ShowDungeon();
        ReportOpened();
        Client.FightTarget.FirstClear = Client.mReadyType switch
        {
            Ready_PVE => Campaign.Holds(Dungeon.mID) && Client.StarsOf(Dungeon.mID) < 1,
            Ready_Daily => false,
            Ready_PVP => true,
            _ => Client.FightTarget.FirstClear,
        };
        ShowAttempts();
        SlideBtnUI.Instance.ChildSourcUI = this;
        SweepGuid.Instance.Guid6();
    }

    public override void CloseWindow()
    {
        Sweeps.CancelRest();
        if (isOpen) SweepGuid.Instance.GuidOver();
        base.CloseWindow();
    }

    public override Action Remember()
    {
        var (stage, mode, opener) = (mSelDungeon, Client.mReadyType, parentUI);
        return () => (mSelDungeon, Client.mReadyType, parentUI) = (stage, mode, opener);
    }

    void ShowDungeon()
    {
        // Locks and tasks name stages by their numbers.
        TitleLabel.text = Campaign.Holds(Dungeon.mID) ? $"{Dungeon.mDungeonTitle2}  {Dungeon.mDungeonTitle}" : Dungeon.mDungeonTitle;
        ExplainLabel.text = Dungeon.mDungeonExplain;
        TiLiLabel.text = $"{Dungeon.mUseVitality}";
        var daily = Client.mReadyType == Ready_Daily;
        // Gold and experience go by the stamina spent, and a trial takes none.
        var free = Dungeon.mUseVitality < 1;
        costsNothing.Active = free;
        tiliObj.Active = !free;
        rewardObj.Active = !free && !daily;
        tiliObj.Position = daily ? rewardObj.Position : tiliObjVec3;
        RewardObj.Active = daily;
        if (daily) ShowRuleRewards();
        StarObj.Active = Progress != null;
        for (var i = 0; i < StarGroup.Length; i++) StarGroup[i].spriteName = i < Progress?.star ? "X-liang" : "X-an";
        ShowEnemies();
        ShowPay();
    }

    /// <summary>A day of double loot may begin or end while the window is open.</summary>
    public void ShowPay()
    {
        doubleMark.Active = LootMultiple > 1;
        ShowDrops();
        SetExpGoldReward();
    }

    void ShowEnemies()
    {
        enemies = ShowEnemies(EnemyTable, EnemyBase, Dungeon);
        ShowStrongestFoe(foeModel, Dungeon);
    }

    /// <summary>Answers the enemies in the order of their cells.</summary>
    public static List<RoleData> ShowEnemies(UITable table, SceneObject template, DungeonInfo dungeon)
    {
        List<RoleData> shown = [.. dungeon.mShowEnemyList.Select(RoleTable.Instance.getRoleData).OfType<RoleData>()];
        table.Fill(template, shown.Index(), (cell, enemy) => ShowEnemy(cell, enemy.Item, dungeon), static enemy => $"EnemyInfo_{enemy.Index}");
        return shown;
    }

    public static void ShowStrongestFoe(ShowModel model, DungeonInfo dungeon)
    {
        var foes = dungeon.mShowEnemyList.Select(RoleTable.Instance.getRoleData).OfType<RoleData>();
        var strongest = foes.OrderBy(static role => role.mRoleType != RoleFight_Normal).LastOrDefault()?.mID ?? 0;
        model.AddShowModel(dungeon.mBossModel > 0 ? dungeon.mBossModel : strongest, "RoleUI/", 0);
    }

    public static void ShowEnemy(SceneObject cell, RoleData role, DungeonInfo dungeon)
    {
        var head = cell.GetBelow<RoleHeadBase>()!;
        head.SetRelivedHead(role.mID, dungeon.mEnemyLevel, 0, dungeon.mEnemyStep, false, false);
        head.QuailtyActive(false);
        cell.Show("Boss", role.mRoleType is RoleFight_Boss or RoleFight_WorldBoss);
        if (role.mRoleType == RoleFight_Normal) head.Owner.Scale *= new Vector3(MinionSize, MinionSize, 1);
    }

    void ShowDrops()
    {
        var drops = Dungeon.mDropItemList.Index()
            .Where(static drop => IsJewel(drop.Item.mID) || ItemInfoTable.Instance.getItemData(drop.Item.mID) != null);
        ItemGrid.Fill(ItemBaseObj, drops,
            (cell, drop) => cell.GetBelow<RewardCell>()!.Show(drop.Item.mID, drop.Item.mNum * LootMultiple, tips: false, drag: false),
            static drop => $"Item_{drop.Index}");
        ItemDrag.ResetPosition();
    }

    public void SetExpGoldReward()
    {
        expLabel.text = $"{Campaign.Experience(Dungeon, Client.PlayerInfo.level)}";
        goldLabel.text = $"{Campaign.Gold(Dungeon, Client.PlayerInfo.level) * LootMultiple}";
    }

    static bool IsJewel(int id) => RewardCell.KindOf(id) == RewardItemType.Jewel;

    static void OpenDropTips(int id, SceneObject cell)
    {
        if (IsJewel(id)) TipsMesManager.Instance.OpenJewelTips(id, cell, TipsUIType.T_TipsDef);
        else TipsMesManager.Instance.OpenItemTips(id, cell, TipsUIType.T_TipsDef);
    }

    void StartDungeon()
    {
        if (!StageAttempts.HasAttempt(Progress) || !IsPowerFull(1)) return;
        var windows = UIManager.Instance;
        windows.OpenUI(UIName.SET_ROLE_READY_UI);
        windows.CloseUI(UIName.DUNGEON_MAP_UI);
        windows.CloseUI(UIName.DAILY_CHALLENGE_UI);
        windows.CloseUI(UIName.TRY_TRAIN_UI);
        CloseSelf();
        parentUI?.Record(true);
    }

    /// <summary>Where stamina is short, soup is offered, and over it stamina for diamonds.</summary>
    bool IsPowerFull(int clears)
    {
        if (Client.PlayerInfo.curPower >= clears * Dungeon.mUseVitality) return true;
        TcpSendBuf.Instance.BuyPowerHomeRequest();
        Client.OpenQuickBuyPower(false);
        return false;
    }
}
