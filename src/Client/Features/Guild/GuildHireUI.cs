namespace Veloria.Client;

/// <summary>Shows the heroes whom the members have placed at the guild's service. It sends nothing.</summary>
public sealed class GuildHireUI : UIBase<GuildHireUI>
{
    const int OwnPage = 1, GuildPage = 2;
    const float UnselectedZ = 30;

    [FromLayout] List<UISprite> CheckGroup = [];
    [FromLayout] List<UILabel> CheckLabGroup = [];

    /// <summary>They lend colour and outline to the selected tab and to the others.</summary>
    [FromLayout] UILabel PressLab = null!, ONPressLab = null!;
    [FromLayout] SceneObject MyGuildHireObj = null!, AllGuildHireObj = null!, HireGetMoneyObj = null!, noHeroes = null!;
    [FromLayout] SceneObject MyHireInfoBase = null!, RoleInfoBase = null!;
    [FromLayout] UIGrid MyHireGrid = null!;
    [FromLayout] VirtualGrid RoleInfoGrid = null!;

    static readonly PressTable<GuildHireUI> releases = new PressTable<GuildHireUI>()
        .On("CloseGuildHireUI", static ui => ui.CloseSelf())
        .On("GoTeamObj", static ui => ui.HireGetMoneyObj.Active = true)
        .On("HireGetMoneyBG", static ui => ui.HireGetMoneyObj.Active = false)
        .OnPrefix("Page", static (ui, page) => ui.SelCheck(page));

    public OrderedDictionary<string, PBLabor> MyLaborDic { get; } = [];

    public OrderedDictionary<string, PBLabor> AllLaborDic { get; } = [];

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        HireGetMoneyObj.Active = MyHireInfoBase.Active = RoleInfoBase.Active = false;
        SelCheck(OwnPage);
    }

    /// <summary>Replaces the entries. Of several with one key the first counts.</summary>
    public void SetLabors(IEnumerable<PBLabor> labors)
    {
        MyLaborDic.Clear();
        AllLaborDic.Clear();
        foreach (var labor in labors) (labor.hero == Client.PlayerInfo.pid ? MyLaborDic : AllLaborDic).TryAdd(labor.hero, labor);
    }

    void SelCheck(int selPage)
    {
        foreach (var (index, tab) in CheckGroup.Index())
        {
            var selected = index + 1 == selPage;
            (tab.spriteName, tab.depth) = selected ? ("AN-biaoqian1", 2) : ("AN-biaoqian2", 0);
            tab.Owner.Position = new(0, 0, selected ? 0 : UnselectedZ);
            var look = selected ? PressLab : ONPressLab;
            (CheckLabGroup[index].color, CheckLabGroup[index].effectStyle) = (look.color, look.effectStyle);
        }
        if (selPage is not (OwnPage or GuildPage)) return;
        (MyGuildHireObj.Active, AllGuildHireObj.Active) = (selPage == OwnPage, selPage == GuildPage);
        noHeroes.Active = (selPage == OwnPage ? MyLaborDic : AllLaborDic).Count == 0;
        if (selPage == OwnPage) SetMyGuildHireInfo();
        else SetAllGuildHireInfo();
    }

    void SetMyGuildHireInfo() => MyHireGrid.Fill(MyHireInfoBase, MyLaborDic.Values, static (row, labor) =>
    {
        ShowHero(row, labor);
        row.SetText("heroName", RoleTable.Instance.getRoleData(labor.bid)?.mName ?? "");
        row.SetText("moneyNumLab", Digits(labor.state));
        row.SetText("timeLab", UIManager.Instance.GetTimeOrDay(labor.start));
    }, static labor => "OneHireInfo/" + labor.hero);

    void SetAllGuildHireInfo() => RoleInfoGrid.Fill<PBLabor>(RoleInfoBase, [.. AllLaborDic.Values], static (row, labor) =>
    {
        row.Name = "RoleInfo/" + labor.hero;
        ShowHero(row, labor);
        row.SetText("guildRolelab", PlayerText.Escape(labor.master));
    });

    static void ShowHero(SceneObject row, PBLabor labor)
    {
        var role = RoleTable.Instance.getRoleData(labor.bid);
        row.FindDeep("Head")!.Get<UISprite>()!.SetHead(role?.mHeadID ?? 0);
        UIManager.Instance.SetHeroBG(labor.step, row.FindDeep("HeadFront")!.Get<UISprite>()!);
        row.SetText("LevelLabel", Digits(labor.level));
        row.GetBelow<SetStar>(inactive: true)!.SetHeroStar(labor.star);
    }
}
