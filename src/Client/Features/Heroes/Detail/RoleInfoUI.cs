using System.Numerics;

namespace Veloria.Client;

public enum TagPage { Detail, Fate, Foster, Practice, StepUp }

public enum HeroListType { OwnList, FormationList }

/// <summary>One hero with all that makes it stronger: the figure and what it wears on the left, a page on the right.</summary>
public sealed partial class RoleInfoUI : UIBase<RoleInfoUI>
{
    const int BarDepth = -600;

    [FromLayout] LeftMapInfo leftMapInfo = null!;
    public LeftDetialInfo leftDetialInfo = null!;
    public LeftSkillInfo leftSkillInfo = null!;
    [FromLayout] HeroFate heroFateInfo = null!;
    [FromLayout] RadioButtonGroup tagBtnGroup = null!;
    [FromLayout] SceneObject fateTips = null!;

    [Fresh] public HeroListType heroListType;

    readonly Swipe swipe = new();
    WheelPages wheel;
    TagPage currentPage, oldPage;
    int heroId, hidIndex;
    List<int> heroList = [];
    (int Hero, int Skill)? askedSkill;

    static readonly PressTable<RoleInfoUI> presses = new PressTable<RoleInfoUI>()
        .On("practiceRoleBtn", static ui => ui.StartPractice())
        .OnPrefix<int>("IntroduceItem_", static (ui, trait, pressed) => ui.ShowTrait(trait, pressed))
        .OnPrefix<int>("hero_", static (ui, hid, pressed) => ui.SetFateHeroTips(hid, pressed));

    static readonly PressTable<RoleInfoUI> releases = new PressTable<RoleInfoUI>()
        .On("propertyBtn", static ui => ui.LeaveFor(TagPage.Detail))
        .On("skillBtn", static ui => ui.LeaveFor(TagPage.Fate))
        .On("fosterBtn", static ui => { if (Gates.Pass(OpenUILevel.ROLE_FOSTER)) ui.LeaveFor(TagPage.Foster); })
        .On("practiceBtn", static ui => { if (Gates.Pass(OpenUILevel.ROLE_PROCTICE)) ui.OpenLeftPage(TagPage.Practice); })
        .On("ArrowLeftBtn", static ui => ui.LeavePracticeTag(LeavePracticeType.RoleLeftChange))
        .On("ArrowRightBtn", static ui => ui.LeavePracticeTag(LeavePracticeType.RoleRightChange))
        .On("CloseUI", static ui => ui.LeavePracticeTag(LeavePracticeType.Close))
        .OnPrefix("IntroduceItem_", static (ui, _) => HeldTips.Release(ui.HideTrait))
        .OnPrefix("get_hero_", static (ui, hid) => Client.ShowWayTo(hid, ui))
        .OnPrefix("hero_", static (ui, _) => HeldTips.Release(ui.fateTips));

    public int HeroID { get => heroId; set => heroId = value; }

    /// <summary>Set before opening, it is the page that the window opens with. The step panel opens only on a way back.</summary>
    public TagPage CurrentPage { get => currentPage; set => currentPage = value; }

    static TextAnimationManager FloatingTexts => TextAnimationManager.Instance;

    // Looked up each time, since a push replaces the record.
    PBBaseHeroInfo Hero => Client.HeroData[heroId];

    public void OpenType(HeroListType type) => heroListType = type;

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || leaveReleases.Run(pressed)
        || mapReleases.Run(pressed) || salveReleases.Run(pressed) || stepReleases.Run(pressed) || practiceReleases.Run(pressed)
        || fosterReleases.Run(pressed) || guardReleases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        LevelUpObj.Active = leftFosterInfo.SuccessObj.Active = false;
        practiceItemNameLabel.text = ItemInfoTable.Instance.getItemData(Global.rolePracticeItemId)?.mItemName ?? "";
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        heroId = Client.SelRoleID;
        if (!Client.HeroData.ContainsKey(heroId))
        {
            Log.Warn($"Hero {heroId} can't be shown: the player doesn't have it.");
            return;
        }
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        CloseOverlays();
        ShowFosterNum();
        fashionGo.Active = Gates.IsOpen(OpenUILevel.FASHION);
        petProtectGo.Active = Gates.IsOpen(OpenUILevel.PET);
        EquipIntensifyInfoUI.Instance.parentUI = this;
        ListHeroes();
        SetMapSide();
        // What was raised in a window that was opened from here is told now, and only now.
        if (ComesBack) FloatingTexts.PlayRecordRoleAttrInfoAnimation();
        else FloatingTexts.ClearRecordAnimation();
        IsFosterResponse = IsStepUpResponse = false;
        // Left for another window, the step panel would open at the next hero.
        if (currentPage == TagPage.StepUp && !ComesBack) currentPage = TagPage.Detail;
        OpenLeftPage(currentPage);
        ReportOpened();
        SweepGuid.Instance.Guid1();
    }

    public override void CloseWindow()
    {
        practiceHold.Release();
        base.CloseWindow();
    }

    // Gold can be bought or spent while the price of a step, and the dots that depend on it, are shown.
    public override void SetPlayerInfo()
    {
        if (!isOpen || !Client.HeroData.ContainsKey(heroId)) return;
        if (stepupInfo.Owner.Active) stepupInfo.SetStepUpInfo(heroId);
        CheckStepUp();
        CheckAwakening();
    }

    public override void Record(bool childState) => RecordSelf(childState ? GetStarSPUI.Instance : null);

    public override Action Remember()
    {
        var (hero, page, list) = (heroId, currentPage, heroListType);
        return () => (Client.SelRoleID, currentPage, heroListType) = (hero, page, list);
    }

    public override Action? RememberChoice() => UseExpActive ? SetLeftUseExpSalve : null;

    /// <summary>A request whose reply was lost may have been carried out, so no choice made before it is offered again.</summary>
    public void RefreshAfterReconnect()
    {
        practiceHold.Release();
        isParcitceResult = true;
        if (setUpActive) CloseStepPanel(TagPage.Detail);
        ShowHero();
    }

    void CloseOverlays()
    {
        CloseSalvePanel();
        HideTrait();
        petProtectedInfo.Hide();
        stepupInfo.Owner.Active = leavePracticeObj.Active = selectFosterNumObj.Active = fateTips.Active = false;
        setUpActive = isStepUpOver = false;
        isParcitceResult = true;
    }

    void ListHeroes()
    {
        var order = ComesBack ? heroList : [];
        formationList = [.. Client.FormationList];
        heroList = heroListType == HeroListType.FormationList
            ? formationList.FindAll(Client.HeroData.ContainsKey)
            : OwnHeroes(RoleListUI.Existing?.selPage ?? 0);
        if (!heroList.Contains(heroId)) heroList = OwnHeroes(0);
        // Whoever has grown meanwhile stays where the arrows had them.
        if (heroListType == HeroListType.OwnList) heroList = [.. heroList.OrderBy(hero => order.Contains(hero) ? order.IndexOf(hero) : order.Count)];
        hidIndex = heroList.IndexOf(heroId);

        static List<int> OwnHeroes(int type) => Client.SortHeroList(type).ConvertAll(static hero => hero.hid);
    }

    public void OpenLeftPage(TagPage page)
    {
        currentPage = page;
        if (page != TagPage.StepUp) oldPage = page;
        tagBtnGroup.SelectIndex((int)oldPage);
        leftDetialInfo.Owner.Active = page is TagPage.Detail or TagPage.StepUp;
        heroFateInfo.Owner.Active = page == TagPage.Fate;
        leftFosterInfo.Owner.Active = page == TagPage.Foster;
        leftPracticeInfo.Owner.Active = page == TagPage.Practice;
        switch (page)
        {
            case TagPage.Fate: heroFateInfo.SetFate(heroId); break;
            case TagPage.Foster: EducateHomeRequest(); break;
            case TagPage.Practice: SetLeftPracticeData(); break;
            default: ShowDetails(withStepPanel: page == TagPage.StepUp); break;
        }
    }

    void ShowDetails(bool withStepPanel)
    {
        HeroFullRequest();
        setUpActive = withStepPanel;
        if (withStepPanel) SetStepUpData();
        leftDetialInfo.SetRoleDetailInfo(heroId);
        CheckStepUp();
    }

    public void OnPress(bool down)
    {
        if (down) swipe.Press();
        else AskToPage(swipe.Release());
    }

    public void OnDrag(Vector2 by) => swipe.Drag(by);

    public void OnWheel(float notches) => AskToPage(wheel.Turn(notches));

    void AskToPage(int by)
    {
        if (by != 0) LeavePracticeTag(by < 0 ? LeavePracticeType.RoleLeftChange : LeavePracticeType.RoleRightChange);
    }

    /// <summary>With the step panel open, heroes on their top step are passed over; if all others are, the hero stays.</summary>
    void Page(int by)
    {
        for (var tried = 0; tried < heroList.Count; tried++)
        {
            hidIndex = (hidIndex + by + heroList.Count) % heroList.Count;
            Client.SelRoleID = heroId = heroList[hidIndex];
            if (!setUpActive || Hero.Step() < HeroGrowth.MaxStep(heroId)) break;
        }
        isStepUpOver = false;
        ShowHero();
    }

    void ShowHero()
    {
        SetMapSide();
        OpenLeftPage(currentPage);
        RefreshGuards();
        if (!UseExpActive) return;
        ClearLevelUp();
        SetLeftUseExpSalve();
    }

    public void HeroFullRequest() => TcpSendBuf.Instance.ReqRoleInfo(heroId);

    public void HeroFullResponse(PBHeroFullResponse reply)
    {
        if (reply.info is not { attrs: [_, _, _, ..] } heroFull || heroFull.hid != heroId || !Client.HeroData.ContainsKey(heroId)) return;
        leftDetialInfo.HeroFullResponse(heroFull);
        stepupInfo.HeroFullResponse(heroFull);
        leftUseExpSalveInfo.HeroFullResponse(heroFull);
        KeepStepAttributes(heroFull.attrs);
    }

    /// <summary>The reply names no hero, and the player may have paged on when it comes.</summary>
    public void ExpectSkillUp(int hid, int skillIndex) => askedSkill = (hid, skillIndex);

    public void SkillUpResponse(PBSkillUpResponse reply)
    {
        if (Dialogs.IsRefused(reply.result) || askedSkill is not var (hid, skill) || skill != reply.sid) return;
        UpdateSkillLevel(hid, skill, reply.level);
    }

    static void UpdateSkillLevel(int hid, int skillIndex, int level)
    {
        if (Client.HeroData.GetValueOrDefault(hid)?.skills is { } skills && (uint)skillIndex < skills.Count) skills[skillIndex] = level;
    }

    void ShowTrait(int trait, SceneObject icon)
    {
        if (CharacteristicInfoTable.Instance.GetCharacteristicData(trait) is { } row)
            leftDetialInfo.ShowTips(true, new(icon.WorldPosition.X - 150, icon.WorldPosition.Y + 60), row.mIntroduce);
    }

    void HideTrait() => leftDetialInfo.ShowTips(false, default, "");

    void SetFateHeroTips(int hid, SceneObject head)
    {
        if (RoleTable.Instance.getRoleData(hid) is not { } role) return;
        fateTips.Active = true;
        fateTips.WorldPosition = fateTips.WorldPosition with { Y = head.WorldPosition.Y };
        fateTips.SetText("nameLab", role.mName);
        fateTips.SetText("TipsInfoLab", role.mInfo);
        fateTips.FindDeep("SpritItem")?.Get<UISprite>()?.SetHead(role.mHeadID);
    }

    void ShowSources(int item) => Client.GetItemWay(item, this, DropType.Other);
}
