namespace Veloria.Client;

/// <summary>The catalogue of all heroes, by their place in the line. Those who haven't joined are shadows.</summary>
public sealed class PlayerGuideUI : UIBase<PlayerGuideUI>
{
    [FromLayout] VirtualGrid front = null!, middle = null!, rear = null!;
    [FromLayout] SceneObject RoleBase = null!;

    static readonly PressTable<PlayerGuideUI> releases = new PressTable<PlayerGuideUI>()
        .On("CloseUI", static ui => ui.GoHome())
        .OnPrefix("Role", static (ui, hero) => ui.ShowHero(hero));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, 0);
        ResetList();
    }

    public void ResetList()
    {
        var heroes = Client.mSPlist.Select(static souls => souls.bid).Union(Client.HeroData.Keys).Order()
            .Select(RoleTable.Instance.getRoleData).OfType<RoleData>().ToLookup(static role => role.mHeroType);
        VirtualGrid[] sections = [front, middle, rear];
        foreach (var (index, grid) in sections.Index()) grid.SetEntries(RoleBase, [.. heroes[index + 1]], AddItem, static (RoleData role) => $"Role{role.mID}");
        VirtualGrid.Stack(sections, toStart: !ComesBack);
    }

    static void AddItem(SceneObject cell, RoleData role)
    {
        var head = cell.GetBelow<RoleHeadBase>(inactive: true)!;
        head.SetRoleOrShadow(role);
        cell.SetText("1LabelName", role.mName);
    }

    void ShowHero(int hero)
    {
        Client.SelRoleID = UIManager.Instance.GetIid(hero);
        PlayerGuideInfoUI.heroId = hero;
        RoleListUI.Instance.SortSouls(page: 0);
        GoTo(UIName.PLAYER_GUIDE_INFO_UI);
    }

    void GoHome()
    {
        UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
        CloseSelf();
    }
}
