using System.Numerics;

namespace Veloria.Client;

/// <summary>One piece of a hero's gear on the left, and a page that raises it on the right. Openers set the hero and the slot.</summary>
public sealed partial class EquipIntensifyUI : UIBase<EquipIntensifyUI>
{
    public const int StrengthenPage = 1, StepPage = 2, RefinePage = 3, StarPage = 4;

    const int BarDepth = -1100;
    const int StepSuit = 1542, RelicAsleep = 1084, NeedsRedStep = 6413;

    static readonly Color Gold = new(0.9882353f, 0.80784315f, 0.13333334f), Dimmed = new(0.75f, 0.70f, 0.66f);

    public LeftEquipInfoLabels equipLeftInfoLabels = null!;
    [FromLayout] EquipIntensifyInfoLabels equipIntensifyInfoLabels = null!;
    [FromLayout] EquipStepInfoLabels stepInfoLabels = null!;
    [FromLayout] EquipRefineInfoLabels equipRefineInfoLabels = null!;
    public EquipUpStarInfo equipUpStarInfo = null!;
    [FromLayout] EquipArtifactsLabels artifactsLabels = null!;
    [FromLayout] RadioButtonGroup pageTabs = null!;
    [FromLayout] SceneObject suitBtn = null!, UpStarBtn = null!, ArtifactsBtn = null!;
    [FromLayout] SceneObject stepUpRedPoint = null!, stepUpBtnRedPoint = null!, starLock = null!;
    [FromLayout] UILabel suitRewardTypeLabel = null!, ArtifactsNameLabel = null!, ArtifactsLab = null!;

    int heroId, equipIndex;

    readonly Swipe swipe = new();
    WheelPages wheel;
    int currentState = StrengthenPage;

    /// <summary>The set bonus that belongs to the page.</summary>
    SuitIntensifyType suit;

    static readonly PressTable<EquipIntensifyUI> presses = new PressTable<EquipIntensifyUI>()
        .OnPrefix("refineItem_", static (ui, mate) => ui.refineHold.Press(_ => ui.PropsRefineRequest(mate)));

    static readonly PressTable<EquipIntensifyUI> releases = new PressTable<EquipIntensifyUI>()
        .On("CloseBtn", static ui => ui.Close())
        .On("SuitBtn", static ui => EquipIntensifyInfoUI.Open(ui.heroId, ui.suit))
        .On("IntensifyBtn", static ui => ui.OpenRightPage(StrengthenPage))
        .On("StepBtn", static ui => { if (Gates.Pass(OpenUILevel.EQUIP_STEPUP)) ui.OpenRightPage(StepPage); })
        .On("RefineBtn", static ui => ui.OpenRefinePage())
        .On("UpStarBtn", static ui => ui.OpenStarPage())
        .On("ArrowLeftBtn", static ui => ui.TurnSlot(-1))
        .On("ArrowRightBtn", static ui => ui.TurnSlot(1))
        .On("Intensify1Btn", static ui => ui.PropsStrengthRequest(1))
        .On("Intensify5Btn", static ui => ui.PropsStrengthRequest(5))
        .On("StepUPBtn", static ui => ui.PropsStepUpRequest())
        .On("refineupBtn", static ui => ui.RefineUp())
        .On("upstarBtn", static ui => ui.equipUpStarInfo.UpStar())
        .On("ArtifactsBtn", static ui => ui.SetArtifactsPageData())
        .On("ArtifactsCloseBtn", static ui => ui.ArtifactsWindowObj.Active = false)
        .OnPrefix("refineItem_", static (ui, _) => ui.refineHold.Release())
        .OnPrefix("stepUpItem", static (ui, item) => Client.GetItemWay(item, ui))
        .OnPrefix("radioButton", static (ui, option) => ui.equipUpStarInfo.Choose(option));

    /// <summary>The page that the next opening shows.</summary>
    public int CurrentState { set => currentState = value; }

    // Looked up each time, since a push replaces the record.
    public ShownGear Gear => new(heroId, equipIndex);

    SceneObject ArtifactsWindowObj => artifactsLabels.Owner;

    static TextAnimationManager FloatingTexts => TextAnimationManager.Instance;

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    /// <summary>Says whose piece is shown.</summary>
    public void Choose(int hero, int slot)
    {
        heroId = hero;
        equipIndex = slot;
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        expUpFX.Active = SuccessObj.Active = ArtifactsWindowObj.Active = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        if (!Gear.Exists)
        {
            Log.Warn($"Piece {equipIndex} of hero {heroId} can't be shown: the player doesn't have it.");
            return;
        }
        isRefineResult = equipUpStarInfo.hasServerReturn = true;
        refineHold.Release();
        ArtifactsWindowObj.Active = false;
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        ShowSlot();
        EquipIntensifyInfoUI.Instance.parentUI = this;
        ReportOpened();
        SweepGuid.Instance.Guid2();
    }

    /// <summary>The piece may have grown by a request whose reply was lost.</summary>
    public void RefreshAfterReconnect()
    {
        if (!Gear.Exists) return;
        isRefineResult = equipUpStarInfo.hasServerReturn = true;
        ShowSlot();
    }

    public override void CloseWindow()
    {
        refineHold.Release();
        equipUpStarInfo.Reset();
        if (isOpen) ClearResults();
        base.CloseWindow();
    }

    // Gold and diamonds can be bought while their prices are shown.
    public override void SetPlayerInfo()
    {
        if (!Gear.Exists) return;
        equipIntensifyInfoLabels.SetPrice(Gear);
        if (equipUpStarInfo.Owner.Active) equipUpStarInfo.ShowCosts();
    }

    public override void Record(bool childState) => RecordSelf(childState ? GetStarSPUI.Instance : null);

    public override Action Remember()
    {
        var (hero, slot, page) = (heroId, equipIndex, currentState);
        return () => (heroId, equipIndex, currentState) = (hero, slot, page);
    }

    protected override void FixedStep()
    {
        PlayUpfx();
        refineHold.Step();
    }

    void Close()
    {
        currentState = StrengthenPage;
        CloseAndBack();
    }

    void SetArtifactsPageData()
    {
        ArtifactsWindowObj.Active = true;
        ArtifactsLab.text = Dialogs.Text(Gear.IsRed ? Texts.RelicPowers : RelicAsleep);
        artifactsLabels.awakeHint.Active = Gear.IsRed;
        artifactsLabels.asleepHint.Active = !Gear.IsRed;
        artifactsLabels.SetArtifactsLabels(Gear);
    }

    // --- slots ---

    public void OnPress(bool down)
    {
        if (down) swipe.Press();
        else TurnSlot(swipe.Release());
    }

    public void OnDrag(Vector2 by) => swipe.Drag(by);

    public void OnWheel(float notches) => TurnSlot(wheel.Turn(notches));

    void TurnSlot(int by)
    {
        if (by == 0) return;
        equipUpStarInfo.Reset();
        equipIndex = (equipIndex + by + GearMath.Pieces) % GearMath.Pieces;
        ShowSlot();
    }

    void ShowSlot()
    {
        SetEquipInfo();
        OpenRightPage(currentState);
    }

    void SetEquipInfo()
    {
        ArtifactsBtn.Active = UpStarBtn.Active = GearMath.RedStep < GearGrowth.MaxStep;
        equipLeftInfoLabels.EquipInfo(Gear);
        var red = Gear.IsRed;
        starLock.Active = !red;
        ArtifactsBtn.GetBelow<UISprite>(inactive: true)!.color = red ? Color.White : Dimmed;
        ArtifactsNameLabel.color = red ? Gold : Dimmed;
        if (!red && currentState == StarPage) currentState = StrengthenPage;
        stepUpBtnRedPoint.Active = LeftMapInfo.CheckEquipStepUp(Gear.Row, Gear.Piece);
    }

    // --- pages ---

    void OpenRefinePage()
    {
        if (!Gates.Pass(OpenUILevel.EQUIP_REFINE)) return;
        OpenRightPage(RefinePage);
        isRefineResult = true;
    }

    void OpenStarPage()
    {
        // A reply that was lost with the connection would keep the page locked.
        equipUpStarInfo.hasServerReturn = true;
        if (Gear.IsRed) OpenRightPage(StarPage);
        else Dialogs.Tip(NeedsRedStep);
    }

    void OpenRightPage(int page)
    {
        ClearResults();
        refineHold.Release();
        currentState = page;
        pageTabs.SelectIndex(page - 1);
        equipIntensifyInfoLabels.Owner.Active = page == StrengthenPage;
        stepInfoLabels.Owner.Active = page == StepPage;
        equipRefineInfoLabels.Owner.Active = page == RefinePage;
        equipUpStarInfo.Owner.Active = page == StarPage;
        stepUpRedPoint.Active = stepUpBtnRedPoint.Active && page != StepPage;
        if (page == RefinePage) equipRefineInfoLabels.SetRefineItemGrid(Gear);
        FillPage();
        (suit, var caption) = page switch
        {
            StrengthenPage => (SuitIntensifyType.Strong, Texts.StrengtheningBonus),
            StepPage => (SuitIntensifyType.Step, StepSuit),
            _ => (SuitIntensifyType.Refine, Texts.RefiningBonus),
        };
        suitRewardTypeLabel.text = Dialogs.Text(caption);
        if (page != StepPage) return;
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "EquipStepOpen");
        SweepGuid.Instance.Guid3();
    }

    void FillPage()
    {
        if (equipIntensifyInfoLabels.Owner.Active) equipIntensifyInfoLabels.SetintensifyInfo(Gear);
        if (stepInfoLabels.Owner.Active) stepInfoLabels.SetStepInfo(Gear);
        Colour(btnList, Gear.Piece.strLevel < GearGrowth.MaxLevel(Client.PlayerInfo.level));
        Colour(stepBtn, GearGrowth.CanStepUp(Gear.Row, Gear.Piece.step, Client.GetItemNum));
        if (equipRefineInfoLabels.Owner.Active) equipRefineInfoLabels.SetRefineInfo(Gear);
        if (equipUpStarInfo.Owner.Active) equipUpStarInfo.SetUpStar();
    }

    // Grey at the limit and without materials, where a press only brings the reason.
    static void Colour(List<SceneObject> buttons, bool canGrow)
    {
        foreach (var button in buttons) button.SetSprite("back", canGrow ? "btn-gold" : "btn-grey");
    }
}
