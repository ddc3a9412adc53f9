using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// The heroes' portraits, and taking over another hero by them.
partial class RoleControl
{
    const float HealTextSeconds = 2;

    /// <summary>The part of their life that heroes regain between waves.</summary>
    const int HealShare = 10;

    [FromLayout] PlayerInfoSetItem m_PlayerCtrl = null!;
    [FromLayout] UIGrid m_NPCGrid = null!, m_EnemysGrid = null!;
    [FromLayout] SceneObject m_PlayerTemp = null!, m_EnemyTemp = null!, m_NPCRootBG = null!;
    public SceneObject m_EnemysRootBG = null!;
    [FromLayout] HpbarTweenColor hpbarTweenColor = new();

    /// <summary>Any living teammate may be picked at any time, not only when the steered hero is down.</summary>
    [FromLayout] bool switchFree;

    /// <summary>By <see cref="BattleUnit.TmpID"/>.</summary>
    readonly Dictionary<int, PlayerInfoSetItem> PlayerList = [];
    readonly List<int> npcListKey = [];

    /// <summary>The hero that the player may exchange for another.</summary>
    static PlayerActor? Exchangeable => Fight.IsPvp || Fight.FightType == FightType_GUID ? null : Hero;

    /// <summary>Asked anew each time: the lead can change between a frame and a step.</summary>
    static bool bStartChange => Exchangeable?.NowHP <= 0;

    public void AddPlayer(Actor act)
    {
        mBossType = BossType.Heroes;
        if (act.TmpID != Hero?.TmpID) AddEnemyPlayer(act);
        else
        {
            AddNPCPlayer(act);
            npcListKey.Add(act.TmpID);
        }
    }

    public void AddNPCPlayer(Actor act) => AddPortrait(act, m_NPCGrid, m_PlayerTemp);

    public void AddEnemyPlayer(Actor act) => AddPortrait(act, m_EnemysGrid, m_EnemyTemp);

    void AddPortrait(Actor act, UIGrid row, SceneObject template)
    {
        var cell = row.AddChildFromTemplate(template, "item" + Digits(act.RoleData.mID), forcecreate: true);
        StartPortrait(cell.Get<PlayerInfoSetItem>()!, act, row.Owner, canClick: false);
        row.Reposition();
    }

    void StartPortrait(PlayerInfoSetItem portrait, Actor act, SceneObject parent, bool canClick)
    {
        PlayerList[act.TmpID] = portrait;
        portrait.StartInfo(act, parent, hpbarTweenColor, canClick);
        portrait.UpdateInfo();
    }

    public void InitPlayerCtrlandNPC()
    {
        ChangeEnemy();
        ChangeCtrl();
    }

    /// <summary>Builds the own portraits anew around the steered hero.</summary>
    public void ChangeCtrl()
    {
        ResetPlayerandNPC();
        npcListKey.Clear();
        foreach (var cell in m_NPCGrid.Owner.Children) npcListKey.Add(cell.Get<PlayerInfoSetItem>()!.actor!.TmpID);
    }

    public void ResetPlayerandNPC()
    {
        EmptyRow(m_NPCGrid);
        if (Hero is not { } hero) return;
        Forget(m_PlayerCtrl);
        StartPortrait(m_PlayerCtrl, hero, m_PlayerCtrl.Owner.Parent!, canClick: true);
        m_PlayerCtrl.HeadIconbgActive(true);
        foreach (var teammate in hero.m_NpcCtrl)
            if (teammate != null) AddNPCPlayer(teammate);
    }

    public void ChangeEnemy() => EmptyRow(m_EnemysGrid);

    public void ClearAllEnemy() => ChangeEnemy();

    public void Showm_EnemysRootBG() => m_EnemysRootBG.Active = PlayerList.Values.Any(static portrait => portrait.actor is { Mine: false });

    /// <summary>Lets the shade behind the own portraits end where their row does, or puts it back.</summary>
    public void SetPlayerBGPosition(bool reset) => m_NPCRootBG.Position = reset ? new(180, -75, 0)
        : m_NPCRootBG.Position with { X = m_NPCGrid.Owner.Position.X + m_NPCGrid.Owner.Children.Count * m_NPCGrid.cellWidth };

    void EmptyRow(UIGrid row)
    {
        foreach (var cell in row.Owner.Children) Forget(cell.Get<PlayerInfoSetItem>()!);
        row.ClearActivedChildImmediate();
    }

    void Forget(PlayerInfoSetItem portrait)
    {
        if (portrait.actor is { } unit && PlayerList.GetValueOrDefault(unit.TmpID) == portrait) PlayerList.Remove(unit.TmpID);
        portrait.RemoveAllStates();
        portrait.actor = null;
    }

    void ClearPortraits()
    {
        EmptyRow(m_NPCGrid);
        EmptyRow(m_EnemysGrid);
        Forget(m_PlayerCtrl);
        m_PlayerCtrl.setActive(false);
    }

    public void ChangePlayerHp(int tmpId) => PlayerList.GetValueOrDefault(tmpId)?.UpdateInfo();

    public void AddState(int tmpId, StateInfo sinfo) => PlayerList.GetValueOrDefault(tmpId)?.AddState(sinfo);

    /// <summary>Tells what the heroes regain on their way to the next wave.</summary>
    public void ShowAddHp()
    {
        foreach (var portrait in PlayerList.Values)
            if (portrait.CanBeSteered) portrait.SetAddHp("+" + Digits(portrait.actor!.MaxHP / HealShare));
        Schedule(SwitchAddHp, HealTextSeconds);
    }

    void SwitchAddHp()
    {
        foreach (var portrait in PlayerList.Values) portrait.SetAddHp("");
    }

    /// <summary>Decides which portraits answer a tap, and which of them answers the key.</summary>
    public void SwitchCtrlPlayer()
    {
        var hero = Exchangeable;
        var open = hero != null && (switchFree || bStartChange);
        var next = open ? NextHero(hero!.TmpID) : null;
        foreach (var (id, portrait) in PlayerList)
        {
            var offered = open && id != hero!.TmpID && portrait.CanBeSteered;
            portrait.SetIconClick(offered);
            portrait.SetArrow(offered && bStartChange);
            portrait.SetKey(id == next);
        }
    }

    /// <summary>The living teammate that follows a hero, round the team.</summary>
    int? NextHero(int after)
    {
        int? first = null, next = null;
        foreach (var (id, portrait) in PlayerList)
        {
            if (id == after || !portrait.CanBeSteered) continue;
            if (first == null || id < first) first = id;
            if (id > after && (next == null || id < next)) next = id;
        }
        return next ?? first;
    }

    void PromptChange()
    {
        var asked = !bStartChange;
        foreach (var id in npcListKey)
        {
            if (!PlayerList.TryGetValue(id, out var portrait)) continue;
            portrait.SetChangeInfotext(!asked && portrait.CanBeSteered);
            asked |= portrait.CanBeSteered;
        }
    }

    void PickHero(int tmpId)
    {
        if (Fight.isFight() && PlayerList.GetValueOrDefault(tmpId) is { CanBeSteered: true }) ChangeCtrlPlayer(tmpId);
    }

    public void ChangeCtrlPlayer(int tmpId)
    {
        Fight.ChangePlayer(tmpId);
        ChangeCtrl();
        UpdateRoleAtkBtn();
        LoadFace(Hero!.RoleData.mID);
        setControlBtn(true);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "ChangePlayer");
    }
}
