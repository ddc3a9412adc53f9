using System.Numerics;

namespace Veloria.Client;

/// <summary>The catalogue's page of one hero, whether the player has that hero or not.</summary>
public sealed class PlayerGuideInfoUI : UIBase<PlayerGuideInfoUI>, IWheelTarget
{
    /// <summary>The <see cref="openType"/> of a page without browsing and soul stones.</summary>
    public const int Preview = 1;

    const int AskTraining = 411, Cooldown = 1533, FateLine = 3000;

    [FromLayout] SceneObject leftArrow = null!, rightArrow = null!, skill = null!, getSoulObj = null!, fateItem = null!;

    /// <summary>Stands in the place of the soul stones in a preview.</summary>
    [FromLayout] SceneObject lanternNote = null!;
    [FromLayout] UILabel heroNameLabel = null!, heroGrowupLabel = null!, hpLabel = null!, attackLabel = null!, defenseLabel = null!;
    [FromLayout] UILabel soulProgressLabel = null!, introduceLabel = null!;
    [FromLayout] UISprite heroQualitySprite = null!, vocationSprite = null!;
    [FromLayout] UIFilledSprite soulProgressSprite = null!;
    [FromLayout] ItemBase soulBase = null!;
    [FromLayout] ShowModel heroModelObj = null!;
    [FromLayout] UIGrid skillGrid = null!;
    [FromLayout] UITable fateTable = null!, table = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;
    [FromLayout] Color fateActiveColor = new(0, 1, 0), fateUnactiveColor = new(1, 0, 0);
    [FromLayout] UITips skillExplainTips = null!;
    [FromLayout] UILabel skillNameLabel = null!, skillCdLabel = null!, skillExplainLabel = null!, skillAppendLabel = null!;

    readonly Swipe swipe = new();
    WheelPages wheel;
    int index;

    sealed class Choice
    {
        public int Hero, OpenType;
    }

    static readonly PressTable<PlayerGuideInfoUI> releases = new PressTable<PlayerGuideInfoUI>()
        .On("CloseUI", static ui => ui.Leave())
        .On("ArrowLeftBtn", static ui => ui.ChangeHero(-1))
        .On("ArrowRightBtn", static ui => ui.ChangeHero(1))
        .On("TrainBtn", static _ => Dialogs.Confirm(Dialogs.Text(AskTraining), StartTraining))
        .On("getSoulBtn", static ui => ui.GetHeroBtn())
        .OnPrefix("skill", static (ui, _) => HeldTips.Release(ui.skillExplainTips.Owner));

    static readonly PressTable<PlayerGuideInfoUI> presses = new PressTable<PlayerGuideInfoUI>()
        .OnPrefix("skill", static (ui, id) => ui.ExplainSkill(id));

    public static ref int heroId => ref Registry.Current.Get<Choice>().Hero;
    public static ref int openType => ref Registry.Current.Get<Choice>().OpenType;

    /// <summary>Whom the arrows go through: those whom the hero list last showed as not yet summonable.</summary>
    static List<PBHeroSP> Browsed => openType == Preview ? [] : RoleListUI.Existing?.spList3 ?? [];

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, -1800);
        skillExplainTips.Owner.Active = false;
        if (Browsed.FindIndex(static souls => souls.bid == heroId) is >= 0 and var found) index = found;
        ShowHero();
    }

    public override void Record(bool childState) => RecordSelf(childState ? GetStarSPUI.Instance : null);

    public override Action Remember()
    {
        var (hero, type) = (heroId, openType);
        return () => (heroId, openType) = (hero, type);
    }

    void Leave()
    {
        openType = 0;
        CloseAndBack();
    }

    static void StartTraining()
    {
        Client.StartTrain(heroId);
        Client.uiType = 0;
    }

    void GetHeroBtn() => Client.ShowWayTo(heroId, this);

    public void ChangeHero(int num)
    {
        if (Browsed is not { Count: > 0 } heroes) return;
        index = index + num < 0 ? heroes.Count - 1 : index + num >= heroes.Count ? 0 : index + num;
        heroId = heroes[index].bid;
        ShowHero();
    }

    public void OnPress(bool isDown)
    {
        if (isDown) swipe.Press();
        else if (swipe.Release() is not 0 and var page) ChangeHero(page);
    }

    public void OnDrag(Vector2 by) => swipe.Drag(by);

    public bool Wheel(float notches)
    {
        if (wheel.Turn(notches) is not 0 and var page) ChangeHero(page);
        return true;
    }

    void ShowHero()
    {
        if (RoleTable.Instance.getRoleData(heroId) is not { } role) return;
        SetRoleModelInfo(role);
        SetRoleDetailInfo(role);
    }

    void SetRoleModelInfo(RoleData role)
    {
        heroModelObj.AddShowModel(role.mID, "RoleUI/", 0);
        heroNameLabel.text = role.mName;
        heroGrowupLabel.text = Digits(role.mGrow);
        heroQualitySprite.SetQuality(role);
        vocationSprite.SetRow(role.mHeroType);
        List<SkillDetailInfo> skills = [.. role.mSkillAtkInfo.Select(SkillDetailInfoTable.Instance.getSkillDetailData).OfType<SkillDetailInfo>()];
        skillGrid.maxPerLine = Math.Max(skills.Count, 1);
        skillGrid.Fill(
            skill,
            skills,
            static (cell, row) => cell.FindDeep("icon")!.Get<UISprite>()!.SetPicture(row.mAtlas, Digits(row.mID)),
            static row => $"skill{row.mID}");
    }

    void SetRoleDetailInfo(RoleData role)
    {
        introduceLabel.text = role.mInfo;
        hpLabel.text = $"{HeroMath.Base(role.mID, RoleATTR.ATTR_LIFE)}";
        attackLabel.text = $"{HeroMath.Base(role.mID, RoleATTR.ATTR_ATTACK)}";
        defenseLabel.text = $"{HeroMath.Base(role.mID, RoleATTR.ATTR_DEFEND)}";
        (getSoulObj.Active, lanternNote.Active) = (openType != Preview, openType == Preview);
        leftArrow.Active = rightArrow.Active = Browsed.Count > 0;
        soulBase.ItemBaseInit(ItemInfoTable.Instance.getItemData(role.mSPID), 0, false, false);
        var have = Client.GetItemNum(role.mSPID);
        var need = role.SoulsToSummon();
        soulProgressSprite.fillAmount = have >= need ? 1 : (float)have / need;
        soulProgressLabel.text = $"{have}/{need}";
        fateTable.Fill(fateItem, Fates.Of(role.mID), SetFate);
        table.Reposition();
        dragPanel.ResetPosition();
    }

    void SetFate(SceneObject row, FateInfo fate)
    {
        var partners = Fates.Partners(fate).Select(RoleTable.Instance.getRoleData).OfType<RoleData>()
            .Select(static role => $"{(Client.HeroData.ContainsKey(role.mID) ? "[00ff00]" : "[aec8ae]")}{role.mName}[-]");
        row.SetText("title", fate.FateName);
        var content = row.FindDeep("content")!.Get<UILabel>()!;
        content.text = Dialogs.Text(FateLine, ("$", string.Join(HeroTexts.Separator, partners))) + HeroTexts.FateBonus(fate);
        content.color = Fates.IsComplete(fate, Client.HeroData) ? fateActiveColor : fateUnactiveColor;
    }

    void ExplainSkill(int id)
    {
        if (SkillDetailInfoTable.Instance.getSkillDetailData(id) is not { } row) return;
        skillExplainTips.Owner.Active = true;
        skillNameLabel.text = row.mSkillName;
        skillExplainLabel.text = row.mSkillDescript;
        skillCdLabel.text = Dialogs.Text(Cooldown, ("$", row.mSkillCD));
        skillAppendLabel.text = HeroTexts.SkillBonus(row, 1);
        skillExplainTips.Reposition();
    }
}
