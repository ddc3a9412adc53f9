namespace Veloria.Client;

/// <summary>The contest's entry: which of its two sections is open, and for how long.</summary>
public sealed class COSHomeUI : ContestWindow<COSHomeUI>
{
    const int OpensIn = 2602, OverForNow = 2603, EndsIn = 2623, WarOpensIn = 2624, WarEndsIn = 2625;
    const int PointsClosed = 2631, WarClosed = 2632, NotOffered = 2637, RankedOnly = 2225;

    static readonly Color OpenBack = new(101 / 255f, 126 / 255f, 13 / 255f);

    [FromLayout] UISprite pointRedpoint = null!, warRedpoint = null!, pointBG = null!, warBG = null!;
    [FromLayout] UILabel pointTipLab = null!, warTipLab = null!;
    [FromLayout] SceneObject pointLock = null!, warLock = null!;
    [FromLayout] UISprite[] pointIco = [], warIco = [];

    /// <summary>The next phase has been asked for, or there is none.</summary>
    bool isSendMsg;

    static readonly PressTable<COSHomeUI> releases = CommonPresses(HelpType.CombatOfServer)
        .On("pointGo", static ui => ui.EnterPoints())
        .On("battlefieldGo", static ui => ui.EnterWar());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        // If a phase has ended while the window was closed, this request already asks for the next one.
        isSendMsg = true;
        AskForHome();
    }

    public void SetSpanHomeInfo(PBSpanHomeResponse response)
    {
        isSendMsg = response.Phase() == ContestPhase.Over && response.SecondsLeft() < 0;
        if (IsKnown(response))
        {
            var point = response.opentype != Contest.NoSection && response.Phase() == ContestPhase.Points;
            var war = response.opentype == Contest.BothSections && response.Phase() == ContestPhase.War;
            pointLock.Active = !point;
            warLock.Active = !war;
            SetHomeInfoColor(point, war);
            ShowTime(response);
        }
        CheckRedPoint(response);
    }

    public void SetHomeInfoColor(bool point, bool war)
    {
        Colour(pointIco, pointBG, point);
        Colour(warIco, warBG, war);

        static void Colour(UISprite[] icons, UISprite back, bool open)
        {
            foreach (var icon in icons) icon.color = open ? Color.White : Obstacles.LockedIcon;
            back.color = open ? OpenBack : Color.Grey;
        }
    }

    protected override void ShowTime(PBSpanHomeResponse home, string left)
    {
        if (!IsKnown(home)) return;
        var (point, war) = home.Phase() switch
        {
            ContestPhase.Before => (OpensIn, OverForNow),
            ContestPhase.Points => (EndsIn, OverForNow),
            ContestPhase.Pause => (OverForNow, WarOpensIn),
            ContestPhase.War => (OverForNow, WarEndsIn),
            _ => (OverForNow, OverForNow),
        };
        pointTipLab.text = Dialogs.Text(home.opentype == Contest.NoSection ? NotOffered : point, ("$", left));
        warTipLab.text = Dialogs.Text(home.opentype == Contest.BothSections ? war : NotOffered, ("$", left));
    }

    protected override void FixedStep()
    {
        if (Contest.Home is { opentype: not Contest.NoSection, state: <= (int)ContestPhase.Over }) base.FixedStep();
    }

    protected override void PhaseEnded(PBSpanHomeResponse home)
    {
        if (isSendMsg) return;
        isSendMsg = true;
        AskForHome();
    }

    static bool IsKnown(PBSpanHomeResponse home) =>
        home.opentype is Contest.PointsOnly or Contest.NoSection || home.opentype == Contest.BothSections && Enum.IsDefined(home.Phase());

    void CheckRedPoint(PBSpanHomeResponse home)
    {
        var waits = RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.COSBAT];
        (pointRedpoint.Enabled, warRedpoint.Enabled) = (waits && home.Phase() == ContestPhase.Points, waits && home.Phase() == ContestPhase.War);
    }

    void EnterPoints()
    {
        if (Contest.Home is not { } home) return;
        if (home.opentype == Contest.NoSection) Dialogs.Tip(NotOffered);
        else if (home.Phase() == ContestPhase.Points) GoTo(UIName.COS_POINT_PVP_UI);
        else Dialogs.Tip(PointsClosed);
    }

    void EnterWar()
    {
        if (Contest.Home is not { } home) return;
        if (home.opentype != Contest.BothSections) Dialogs.Tip(NotOffered);
        else if (home.Phase() == ContestPhase.Over) COSRankUI.Instance.OpenPage(COSRankType.WarEndShowRank);
        else if (home.Phase() != ContestPhase.War) Dialogs.Tip(WarClosed);
        else if (home.rank < 1) Dialogs.Tip(RankedOnly);
        else GoTo(UIName.COS_WAR_PVP_UI);
    }
}
