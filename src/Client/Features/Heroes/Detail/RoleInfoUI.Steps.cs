namespace Veloria.Client;

partial class RoleInfoUI
{
    const int LevelTooLow = 1510, ShortOfStones = 1507, ShortOfSouls = 1506, OnTopStep = 1532;

    public StepUpInfo stepupInfo = null!;
    [FromLayout] SceneObject stepUpRedPoint = null!;

    bool setUpActive;

    /// <summary>A step was taken; the next attributes are those after it.</summary>
    bool isStepUpOver;
    int askedStep;
    List<int> stepUpPreAttrs = [];

    static readonly PressTable<RoleInfoUI> stepReleases = new PressTable<RoleInfoUI>()
        .On("stepUpBtn", static ui => { if (Gates.Pass(OpenUILevel.ROLE_STEPUP)) ui.OpenLeftPage(TagPage.StepUp); })
        .On("stepUpCancelBtn", static ui => ui.CloseStepPanel(ui.oldPage))
        .On("stepUpOkBtn", static ui => ui.StepUpRequest())
        .On("needpropItem1", static ui => ui.ShowSources(Global.roleStepItemId))
        .On("needSoulStoneItem1", static ui => ui.ShowSources(HeroGrowth.SoulOf(ui.heroId)))
        .On("needGoldItem", static _ => Client.OpenQuickBuymoney(true));

    public void CheckStepUp() =>
        stepUpRedPoint.Active = Gates.IsOpen(OpenUILevel.ROLE_STEPUP) && HeroGrowth.ObstacleToStep(Hero, Client.Holds) == StepObstacle.None;

    public void SetStepUpData()
    {
        if (Hero.Step() >= HeroGrowth.MaxStep(heroId))
        {
            Dialogs.Tip(OnTopStep);
            return;
        }
        stepupInfo.Owner.Active = true;
        stepupInfo.SetStepUpInfo(heroId);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "SetStepOpen");
    }

    void CloseStepPanel(TagPage page)
    {
        stepupInfo.Owner.Active = setUpActive = false;
        currentPage = page;
    }

    public void StepUpRequest()
    {
        if (ReasonOf(HeroGrowth.ObstacleToStep(Hero, Client.Holds)) is not "" and var reason)
        {
            MessageBoxManager.Instance.AddShowTips(reason);
            return;
        }
        askedStep = Hero.Step() + 1;
        Dialogs.Ask(server => server.ReqStepUp(heroId), delay: 0);
    }

    public static string ReasonOf(StepObstacle obstacle) => obstacle == StepObstacle.None ? "" : Dialogs.Text(obstacle switch
    {
        StepObstacle.Level => LevelTooLow,
        StepObstacle.Material => ShortOfStones,
        StepObstacle.Souls => ShortOfSouls,
        StepObstacle.TopStep => OnTopStep,
        _ => Texts.NotEnoughGold,
    });

    public void StepUpResponse(PBStepUpResponse reply)
    {
        if (!Client.HeroData.TryGetValue(reply.hid, out var hero)) return;
        // Set, not counted up: the hero's push may have brought the step already.
        hero.bases[1] = Math.Max(hero.Step(), askedStep);
        if (!isOpen || hero.hid != heroId) return;
        CloseStepPanel(TagPage.Detail);
        isStepUpOver = true;
        ShowDetails(withStepPanel: false);
        CheckAwakening();
        leftMapInfo.UpdateStep(heroId);
    }

    void KeepStepAttributes(List<int> attrs)
    {
        if (!isOpen) return;
        if (setUpActive) SetStepUpData();
        if (!isStepUpOver)
        {
            stepUpPreAttrs = attrs;
            return;
        }
        isStepUpOver = false;
        Celebrate().SetStepUpInfo(stepUpPreAttrs, attrs, StepUpInfo.SkillOfStep(heroId, Hero.Step()));
    }

    LevelRoleUI Celebrate()
    {
        var window = LevelRoleUI.Instance;
        window.Present(Hero);
        UIManager.Instance.OpenUI(UIName.LEVEL_ROLE_UI);
        return window;
    }
}
