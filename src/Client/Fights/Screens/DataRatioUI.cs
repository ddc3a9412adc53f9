namespace Veloria.Client;

public enum DataFightType { D_PVEFightData = 1, D_PVPFightData = 2 }

/// <summary>Who dealt how much damage in a fight: a row for each hero of both sides.</summary>
public sealed class DataRatioUI : UIBase<DataRatioUI>
{
    const int OwnTeam = 529, TheirTeam = 530, OwnHeroes = 531, TheirSide = 532;

    /// <summary>Whole bars a second.</summary>
    const float Growth = 0.5f;

    /// <summary>A bar and the share at which it stops.</summary>
    readonly record struct FightValue(UIFilledSprite Bar, float AddLastFightAmount);

    [FromLayout] SceneObject MineHeroObj = null!, EnemyHeroObj = null!, theirSide = null!;
    [FromLayout] UIGrid MineHeroGrid = null!, EnemyHeroGrid = null!, sides = null!;
    [FromLayout] UILabel SelfTeamLab = null!, EnemyTeamLab = null!;

    readonly List<FightValue> HeroFightValueLit = [];
    long HeroMaxHurt;
    float mAddFightVal = 1;

    static readonly PressTable<DataRatioUI> releases = new PressTable<DataRatioUI>()
        .On("CloseDataRatioUI", ui => ui.CloseSelf())
        .On("BG", ui => ui.CloseSelf());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        MineHeroObj.Active = EnemyHeroObj.Active = false;
    }

    /// <summary>Opens the window with both sides' damage.</summary>
    public static void Show(List<PBPVPHeroLog> mine, List<PBPVPHeroLog> enemy, DataFightType type)
    {
        var window = Instance;
        UIManager.Instance.OpenUI(UIName.DATA_RATIO_UI);
        window.SetRoleDataInitInfo(mine, enemy, type);
    }

    public void SetRoleDataInitInfo(List<PBPVPHeroLog> MineheroInfo, List<PBPVPHeroLog> EnemyheroInfo, DataFightType dataFightType)
    {
        var mine = GetRoleDataSortList(MineheroInfo);
        var enemy = GetRoleDataSortList(EnemyheroInfo);
        HeroMaxHurt = mine.Concat(enemy).Select(log => log.hurt).Append(0).Max();
        // In a real-time fight only the blows of elites and bosses are counted.
        theirSide.Active = enemy.Count > 0;
        sides.maxPerLine = theirSide.Active ? 2 : 1;
        sides.Reposition();
        mAddFightVal = 0;
        HeroFightValueLit.Clear();
        SetDataLab(dataFightType);
        Fill(MineHeroGrid, MineHeroObj, "MineHero_", mine, marksBosses: false);
        Fill(EnemyHeroGrid, EnemyHeroObj, "EnemyHero_", enemy, marksBosses: dataFightType == DataFightType.D_PVEFightData);
    }

    /// <summary>From the front of the team to its back, without heroes that the tables lack.</summary>
    public static List<PBPVPHeroLog> GetRoleDataSortList(List<PBPVPHeroLog> heroDataList) =>
    [
        .. heroDataList.Where(log => RoleOf(log) != null).OrderBy(
            log => new _HeroInfoDun(log.hid, RoleOf(log)!.mKeepDis, log.hid), Comparer<_HeroInfoDun>.Create(Client.SortByKeepDis)),
    ];

    public void SetDataLab(DataFightType mDataFightType)
    {
        if (!Enum.IsDefined(mDataFightType)) return;
        var players = mDataFightType == DataFightType.D_PVPFightData;
        SelfTeamLab.text = Dialogs.Text(players ? OwnTeam : OwnHeroes);
        EnemyTeamLab.text = Dialogs.Text(players ? TheirTeam : TheirSide);
    }

    /// <summary>Says who fought, where neither side need be the player's.</summary>
    public void NameSides(string left, string right) =>
        (SelfTeamLab.text, EnemyTeamLab.text) = (PlayerText.Escape(left), PlayerText.Escape(right));

    static RoleData? RoleOf(PBPVPHeroLog log) => RoleTable.Instance.getRoleData(log.hid);

    void Fill(UIGrid grid, SceneObject template, string prefix, List<PBPVPHeroLog> logs, bool marksBosses)
    {
        grid.Fill(template, logs, (row, log) => FillRow(row, log, marksBosses), log => prefix + Digits(log.hid));
        grid.Owner.GetAbove<UIDraggablePanel>()?.ResetPosition();
    }

    void FillRow(SceneObject row, PBPVPHeroLog log, bool marksBosses)
    {
        var role = RoleOf(log)!;
        var hurt = Math.Max(log.hurt, 0);
        row.SetText("nameLab", role.mName);
        row.SetText("levellab", Digits(log.level));
        row.SetText("PowerLabel", Digits(hurt));
        row.FindDeep("heroeSprite")!.Get<UISprite>()!.SetHead(role.mHeadID);
        UIManager.Instance.SetHeroBG(log.step, row.FindDeep("HeadBack")!.Get<UISprite>()!);
        row.Show("BossSpr", marksBosses && role.mRoleType is RoleFightType.RoleFight_Boss or RoleFightType.RoleFight_WorldBoss);
        var bar = row.GetBelow<UIFilledSprite>(inactive: true)!;
        bar.fillAmount = 0;
        HeroFightValueLit.Add(new(bar, hurt == 0 ? 0 : hurt / (float)HeroMaxHurt));
    }

    protected override void Frame()
    {
        if (mAddFightVal == 1) return;
        // Replays open it while their time stands still.
        mAddFightVal = MathF.Min(mAddFightVal + Time.RealDelta * Growth, 1);
        foreach (var (bar, share) in HeroFightValueLit) bar.fillAmount = MathF.Min(mAddFightVal, share);
    }
}
