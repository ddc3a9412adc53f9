namespace Veloria.Client;

/// <summary>The set bonuses of a hero: the one reached, the next, and how far each piece is from it.</summary>
public sealed class EquipIntensifyInfoUI : UIBase<EquipIntensifyInfoUI>
{
    const int OfTheSet = 1369;

    public UILabel additionLabel = null!;
    [FromLayout] UILabel nextAdditionLabel = null!, tipsLabel = null!, progressLabel = null!, skipTipsLabel = null!;
    [FromLayout] UIGrid equipGrid = null!;
    [FromLayout] RadioButtonGroup radioBtnGroup = null!;
    [FromLayout] SceneObject equipTemplete = null!, jewelTemplete = null!, noBonusHint = null!, highestBonus = null!;

    int heroId;
    [Fresh] public SuitIntensifyType Type;

    static readonly PressTable<EquipIntensifyInfoUI> releases = new PressTable<EquipIntensifyInfoUI>()
        .On("CloseBtn", static ui => ui.CloseSelf())
        .OnPrefix("suitBtn", static (ui, type) => ui.Choose(type))
        .OnPrefix("equipBase_", static (ui, slot) => ui.GoToPiece(slot))
        .OnPrefix("jewelBase", static (ui, uid) => ui.GoToJewel(uid));

    /// <param name="type">Without one the window shows what it showed last.</param>
    public static void Open(int hero, SuitIntensifyType? type = null)
    {
        Instance.heroId = hero;
        Instance.Type = type ?? Instance.Type;
        UIManager.Instance.OpenUI(UIName.EQUIP_INTENSIFY_INFO_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        equipTemplete.Active = jewelTemplete.Active = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetEquipSuitInfo();
    }

    public override void Record(bool childState) => RecordSelf(childState ? parentUI : null);

    public override Action Remember()
    {
        var (hero, type) = (heroId, Type);
        return () => (heroId, Type) = (hero, type);
    }

    void Choose(int type)
    {
        if (SuitMeasure.All[type].Gate is { } gate && !Gates.Pass(gate)) return;
        Type = (SuitIntensifyType)type;
        SetEquipSuitInfo();
    }

    void SetEquipSuitInfo()
    {
        radioBtnGroup.SelectIndex((int)Type);
        if (Client.HeroData.GetValueOrDefault(heroId) is not { } hero) return;
        var measure = SuitMeasure.All[(int)Type];
        var level = measure.LevelOf(heroId);
        var nextLv = measure.NextLevel(level);
        additionLabel.text = measure.BonusText(level, heroId);
        nextAdditionLabel.text = measure.BonusText(nextLv, heroId);
        noBonusHint.Active = additionLabel.text == "";
        highestBonus.Active = nextLv == level;
        tipsLabel.text = Dialogs.Text(measure.Need, ("$", nextLv));
        skipTipsLabel.text = Dialogs.Text(measure.Hint);
        progressLabel.text = Dialogs.Text(measure.Title) + Dialogs.Text(OfTheSet);
        if (Type >= SuitIntensifyType.JewelStr) ShowJewels(hero, measure, nextLv);
        else ShowPieces(hero, measure, nextLv);
    }

    void ShowPieces(PBBaseHeroInfo hero, SuitMeasure measure, int need)
    {
        equipGrid.maxPerLine = GearMath.Pieces;
        equipGrid.Fill(equipTemplete, measure.Levels(hero).Index(), (cell, slot) =>
        {
            if (GearMath.Piece(heroId, slot.Index) is not { } row) return;
            var icon = cell.GetBelow<EquipBaseUI>()!;
            icon.Init(slot.Item, row, hero.props[slot.Index].step, 0);
            icon.SetSpecialLabelText(SuitMeasure.Progress(slot.Item, need));
        }, static slot => "equipBase_" + Digits(slot.Index));
    }

    void ShowJewels(PBBaseHeroInfo hero, SuitMeasure measure, int need)
    {
        equipGrid.maxPerLine = 2;
        equipGrid.Fill(jewelTemplete, SuitMeasure.Jewels(hero).Zip(measure.Levels(hero)), (cell, slot) =>
        {
            var icon = cell.GetBelow<JewelBase>()!;
            if (slot.First is { } jewel && jewel.Row() is { } row) icon.Init(jewel, row, needTips: false, needDrag: false);
            else icon.SetEmpty(canFill: false);
            icon.SetSpecialLabelText(SuitMeasure.Progress(slot.Second, need));
        }, static slot => "jewelBase" + Digits(slot.First?.uid ?? 0));
    }

    void GoToPiece(int slot)
    {
        EquipIntensifyUI.Instance.Choose(heroId, slot);
        EquipIntensifyUI.Instance.CurrentState = EquipIntensifyUI.StrengthenPage + (int)Type;
        LeaveFor(LeavePracticeType.EquipSuit, UIName.EQUIP_INTENSIFY_UI, UIName.JEWEL_UI);
    }

    void GoToJewel(int uid)
    {
        if (!Gates.Pass(OpenUILevel.JEWEL) || uid < 1) return;
        Client.heroId = heroId;
        Client.jewelId = uid;
        (JewelUI.Instance.CurrentPage, JewelUI.Instance.changeJewelShow) = (Type - SuitIntensifyType.JewelStr, true);
        LeaveFor(LeavePracticeType.JewelSuit, UIName.JEWEL_UI, UIName.EQUIP_INTENSIFY_UI);
    }

    void LeaveFor(LeavePracticeType way, string next, string other)
    {
        if (RoleInfoUI.Opened is { } heroWindow)
        {
            heroWindow.LeavePracticeTag(way);
            return;
        }
        UIManager.Instance.OpenUI(next);
        UIManager.Instance.CloseUI(other);
        CloseSelf();
    }
}
