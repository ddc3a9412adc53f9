using static Veloria.Tables.OpenUILevel;

namespace Veloria.Client;

/// <summary>A small hub of the four ways that lead to other players. No button opens it: the challenge hub has them all.</summary>
public sealed class PVPChallengeUI : ChallengeHub<PVPChallengeUI>
{
    const int BarDepth = -1800, SlideDepth = -700, HomeBarDepth = -100;

    static readonly OpenUILevel[] gates = [PVP, JEWEL_GRAB, MYSTICAL, FRIEND_BOSS];

    [FromLayout] UISprite[] PVPChild = [], JewelChild = [], MysticalChild = [], BossChild = [];
    [FromLayout] SceneObject[] Lock = [];
    [FromLayout] UILabel[] DungeonName = [];
    [FromLayout] UISprite pvpRedPoint = null!, jewelRedPoint = null!, mysticalRedPoint = null!, bossRedPoint = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;
    [FromLayout] SceneObject parentObj = null!;

    static readonly PressTable<PVPChallengeUI> releases = new PressTable<PVPChallengeUI>()
        .On("CloseUI", static ui => ui.CloseUI())
        .On("pvpBtn", static ui => ui.EnterArena())
        .On("jewelGrabBtn", static ui => ui.EnterJewelGrab())
        .On("mysticalBtn", static ui => ui.DelayEnterMysticalUI(() => ui.parentObj.Active = false))
        .On("friendBossBtn", static ui =>
        {
            if (Gates.Pass(FRIEND_BOSS)) ui.GoTo(UIName.BOSS_UI);
        });

    UISprite[][] Entries => [PVPChild, JewelChild, MysticalChild, BossChild];

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        ResetPVPChallengeUIInterface();
        IsShowLock();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        parentObj.Active = true;
        ChallengeDots.CheckMysticalRedPoint();
        ChallengeDots.CheckBossRedPoint();
        var dots = RedPointManager.Instance.ClientRedPointList;
        (mysticalRedPoint.Enabled, bossRedPoint.Enabled) = (dots[(int)ClientRedPointType.MYSTICSL], dots[(int)ClientRedPointType.FRIENDBOSS]);
        if (!ComesBack) dragPanel.ResetPosition();
        ReportOpened();
    }

    public void ResetPVPChallengeUIInterface()
    {
        for (var entry = 0; entry < gates.Length; entry++) ShowEntry(entry, open: false);
        pvpRedPoint.Enabled = jewelRedPoint.Enabled = mysticalRedPoint.Enabled = bossRedPoint.Enabled = false;
    }

    /// <summary>Unlocks the entries up to the first that the player hasn't reached.</summary>
    void IsShowLock()
    {
        for (var entry = 0; entry < gates.Length && Gates.IsOpen(gates[entry]); entry++) ShowEntry(entry, open: true);
    }

    void ShowEntry(int entry, bool open)
    {
        foreach (var sprite in Entries[entry]) sprite.color = open ? Color.White : sprite.Owner.Name == "bg" ? Color.Grey : Obstacles.LockedIcon;
        Lock[entry].Active = !open;
        DailyChallengeUI.ColourName(DungeonName[entry], open);
    }

    void EnterArena()
    {
        if (!Gates.PassTo(PVP)) return;
        Client.OpenPVPUI(PVPUIOpenState.PVP_OpenRefresh);
        CloseSelf();
        Record(false);
    }

    void EnterJewelGrab()
    {
        if (!Gates.Pass(JEWEL_GRAB)) return;
        JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage, needSlideBtn: true);
        GoTo(UIName.JEWEL_COMBINE_UI);
    }

    void CloseUI()
    {
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, HomeBarDepth);
        CloseAndBack();
    }
}
