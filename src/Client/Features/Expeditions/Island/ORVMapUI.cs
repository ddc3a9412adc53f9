using System.Globalization;

namespace Veloria.Client;

/// <summary>The island: twelve fights, each followed by a box, with wounds that last from one to the next.</summary>
public sealed partial class ORVMapUI : UIBase<ORVMapUI>
{
    const int TitleText = 457, RestartsLeftText = 416, RestartQuestion = 432, GateFirst = 29007;
    const int BarDepth = -1800, FarthestScroll = 2140;
    const float CloudsGoneAfter = 2, CloudsBackAfter = 0.5f;

    /// <summary>The node from which each area of clouds is clear.</summary>
    static readonly int[] cloudLimits = [4, 8, 12, 18];

    [FromLayout] FullScreenView mMapDrag = null!;
    [FromLayout] SceneObject chapterObj = null!, selObj = null!, mMapWindow = null!, mHasPlayerTips = null!, mNoPassTips = null!;
    [FromLayout] SceneObject CZButton = null!, crossed = null!;

    /// <summary>
    /// Covers the screen while a tip is open whose answer came after the node was released; a press on it closes the tip.
    /// </summary>
    [FromLayout] SceneObject TispBlackBG = null!;

    [FromLayout] SceneObject[] cloudArea = [];
    [FromLayout] UILabel remainTimesLab = null!, mNoPassTipsLab = null!;
    [FromLayout] SetLab titleLab = null!;
    [FromLayout] ChildUICtrl mRuleWindow = null!;
    [FromLayout] OrvPlayerTips mTips = null!;
    [FromLayout] OrvBossTips mBossTips = null!;
    [FromLayout] float delayReqBoxTime = 0.4f;

    readonly Dictionary<int, SceneObject> nodes = [];
    int point = 1, remainTimes, fullNum;
    bool isEnd, isBoxEnd = true;

    static readonly PressTable<ORVMapUI> releases = new PressTable<ORVMapUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("CZButton", static _ => AskToStartAgain())
        .On("DHButton", static ui => ui.OpenShop())
        .On("BoxOKButton", static ui => ui.mBoxResultWindow.Close(true))
        .On("RuleButton", static ui => ui.mRuleWindow.Open(true))
        .On("CloseRuleBtn", static ui => ui.mRuleWindow.Close(true))
        .On("TispBlackBG", static ui => ui.CloseTips())
        .OnPrefix<string>("Dungeon_", static (ui, rest) => ui.ReleaseNode(NodeNumber(rest)));

    static readonly PressTable<ORVMapUI> presses = new PressTable<ORVMapUI>()
        .OnPrefix<string>("Dungeon_", static (ui, rest) => ui.PressNode(NodeNumber(rest)))
        .OnPrefix<string>("ResultDoor_", static (ui, door) => ui.ShowDoorTips(door));

    /// <summary>The node that the run stands on.</summary>
    public int currentPoint => IslandRules.NodeOf(point, Target.IslandPassed);

    public bool CanStartAgain => remainTimes > 0;

    /// <summary>The fight reads and writes both sides' wounds there, and whether the point is passed.</summary>
    static FightTarget Target => Client.FightTarget;

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || doorReleases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        foreach (var node in chapterObj.Children) nodes[NodeNumber(node.Name["Dungeon_".Length..])] = node;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        isEnd = false;
        isBoxEnd = true;
        ShowMap();
        mBoxResultWindow.Close(false);
        mRuleWindow.Close(false);
        Dialogs.Ask(static server => server.ReqIslandHomeRequest(), Texts.GettingReady, 0);
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.Instance.SourcUIOBJ = this;
        SlideBtnUI.Instance.DefaultZindex();
        DungeonInfoUI.Existing?.parentUI = this;
        UIManager.Instance.OpenUI(UIName.SLIDE_BTN_UI);
        titleLab.LabInfo = Dialogs.Text(TitleText);
        titleLab.bReset = true;
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        // A box that was still to be asked for stays shut until the next visit.
        CancelScheduled();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
    }

    public void ReceiveIslandHomeRequest(PBIslandHomeResponse home)
    {
        remainTimes = home.num;
        fullNum = home.full_num;
        point = home.point;
        Target.IslandPassed = home.pass;
        isEnd = home.isEnd != 0;
        Target.IslandHeroes.Clear();
        foreach (var hero in home.heroes) Target.IslandHeroes[hero.hid] = hero;
        ShowRun(scroll: true);
        SetClouds();
    }

    public void ReceiveIslandBuyResponse()
    {
        remainTimes--;
        point = 1;
        Target.IslandPassed = false;
        isEnd = false;
        Target.IslandHeroes.Clear();
        Target.IslandTeam = [];
        stat_array = [];
        ShowRun(scroll: true);
        Schedule(SetClouds, CloudsBackAfter);
    }

    /// <summary>Who stood at a point that has been passed.</summary>
    public void ReceiveIslandPointResponse(PBIslandPointResponse passed)
    {
        CloseTips();
        TispBlackBG.Active = true;
        switch ((ORVFightType)passed.stat)
        {
            case ORVFightType.player: mTips.SetInfo(passed.heroes, passed.player ?? new(), isDead: true); break;
            case ORVFightType.boss: mBossTips.SetInfo(passed.fid, null, isDeath: true); break;
            case ORVFightType.pass: mHasPlayerTips.Active = true; break;
        }
    }

    /// <summary>Of "7", "8_SBOX" or "12_LBOX".</summary>
    static int NodeNumber(string name) => int.Parse(name.Split('_')[0], CultureInfo.InvariantCulture);

    static bool IsFightNode(int node) => node % 2 == 1;

    void ShowMap()
    {
        mMapWindow.Active = true;
        mChooseWindow.Active = false;
        mFXWindow.Active = false;
        mResultWindow.Active = false;
        CloseTips();
        ShowRun(scroll: false);
    }

    void ShowRun(bool scroll)
    {
        remainTimesLab.text = Dialogs.Text(RestartsLeftText, ("_T", remainTimes));
        var obstacle = IslandRules.RestartObstacle(remainTimes, point, Target.IslandPassed && !isEnd, hasFought: Target.IslandHeroes.Count > 0);
        CZButton.SetSprite("back", obstacle == null ? "small-gold" : "small-grey");
        crossed.Active = currentPoint > IslandRules.LastNode;
        foreach (var (number, node) in nodes)
        {
            node.Get<BoxCollider>()!.Enabled = number < currentPoint ? IsFightNode(number) : !isEnd;
            node.Show("waiting", number >= currentPoint);
            node.Show("passed", number < currentPoint);
        }
        if (!(selObj.Active = nodes.TryGetValue(currentPoint, out var present) && !isEnd)) return;
        selObj.Show("lamp", IsFightNode(currentPoint));
        selObj.Position = present!.Position with { Z = selObj.Position.Z };
        if (scroll) mMapDrag.ScrollTo(Math.Clamp(present.Position.X, 0, FarthestScroll));
    }

    /// <summary>Clouds fade out where the run has come, and in again after a restart.</summary>
    void SetClouds()
    {
        foreach (var (area, limit) in cloudArea.Zip(cloudLimits))
        {
            var isCovered = currentPoint < limit;
            var fade = area.Get<TweenAlpha>()!;
            area.Active |= isCovered;
            fade.Play(forward: !isCovered);
        }
        CancelScheduled(nameof(HideClearedClouds));
        Schedule(nameof(HideClearedClouds), CloudsGoneAfter);
    }

    public void HideClearedClouds()
    {
        foreach (var (area, limit) in cloudArea.Zip(cloudLimits)) area.Active = currentPoint < limit;
    }

    void PressNode(int node)
    {
        if (node < currentPoint && IsFightNode(node)) TcpSendBuf.Instance.ReqIslandPointRequest(IslandRules.PointOf(node));
        else if (node > currentPoint && !IsFightNode(node))
            (mNoPassTips.Active, mNoPassTipsLab.text) = (true, $"{IslandRules.BoxWorth(currentPoint, Client.PlayerInfo.level, fullNum)}+");
    }

    void ReleaseNode(int node)
    {
        // Who stood at a passed point comes with an answer, mostly after a click, and lies over the map until the next press.
        if (node < currentPoint && World.Service<PointerEvents>().Click != null) return;
        HeldTips.Release(CloseTips);
        if (node > currentPoint && IsFightNode(node)) Dialogs.Tip(Target.IslandPassed ? IslandRules.BoxFirst : GateFirst);
        if (node != currentPoint) return;
        if (IsFightNode(node)) Dialogs.Ask(static server => server.ReqIslandInRequest());
        else if (isBoxEnd)
        {
            isBoxEnd = false;
            Schedule(RequestBox, delayReqBoxTime);
        }
    }

    void CloseTips()
    {
        mTips.CloseTips();
        mBossTips.CloseTips();
        mHasPlayerTips.Active = mNoPassTips.Active = TispBlackBG.Active = false;
    }

    static void AskToStartAgain() =>
        Dialogs.Confirm(Dialogs.Text(RestartQuestion), static () => Dialogs.Ask(static server => server.ReqIslandBuyRequest()));

    void OpenShop()
    {
        ShopUI.Instance.ShopType = ShopType.grimhold_shop;
        Client.IsShopRefresh = false;
        if (TcpMessageManage.Instance.mFarFightHome?.next > Client.GetSynNowTime()) CloseAndGoTo(UIName.SHOP_UI);
        else Dialogs.Ask(static server => server.ShopFarFightHomeRequest(0), Texts.OneMoment);
    }
}
