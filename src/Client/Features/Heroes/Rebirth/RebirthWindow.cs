using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// Base of the rebirth windows: the choice of what is reset, its look before and after, the refund, the confirmation and the result.
/// </summary>
public abstract partial class RebirthWindow<TSelf> : UIBase<TSelf> where TSelf : RebirthWindow<TSelf>, new()
{
    const int PlaceholderHead = 100, ChooseHeroFirst = 1508;
    const int CellsALine = 5, Few = 4;
    const float FewScale = 1.2f;

    [FromLayout] UILabel nameLabel = null!, warningNameLabel = null!;
    [FromLayout] protected UILabel tipsLabel = null!;
    [FromLayout] UILabel[] reliveCostNum = [];
    [FromLayout] SceneObject spriteArrow = null!, heading = null!, emptyPage = null!, leftGlowAni = null!, reliveResultObj = null!;
    [FromLayout] protected SceneObject nirvanaWarningObj = null!;
    [FromLayout] SceneObject headObjParent = null!, headObjParent1 = null!, headObjParent2 = null!, warningObjParent1 = null!, warningObjParent2 = null!;
    [FromLayout] SceneObject grid1Prefab = null!;

    /// <summary>Where the chosen hero stands, and what has no figure lies as a large cell.</summary>
    public ShowModel figure = null!;
    [FromLayout] SceneObject exhibit = null!;

    /// <summary>Missing in a window that takes no pets.</summary>
    [FromLayout] protected ShowPetModel? petFigure;
    [FromLayout] ButtonEffect rightGlowAni = null!;

    /// <summary>Missing in a window whose candidates are listed by another.</summary>
    [FromLayout] RoleSelectUI? candidates;
    [FromLayout] UIGrid rewardGrid1 = null!, resultGrid1 = null!;
    [FromLayout] UIDraggablePanel reliveDragpanel = null!, resultDragpanel = null!;

    /// <summary>-1 while no hero is chosen.</summary>
    protected int heroId = -1;

    int price;
    Refund refund = new();

    protected RoleSelectUI selectPanel => candidates!;

    /// <summary>The start of a window's press table: the ways out of the question and the result.</summary>
    protected static PressTable<TSelf> CommonPresses() => new PressTable<TSelf>()
        .On("relivePromptBg", static ui => ui.nirvanaWarningObj.Active = false)
        .On("closePromptBtn", static ui => ui.nirvanaWarningObj.Active = false)
        .On("resultOkBtn", static ui => ui.CloseResult())
        .On("resultBg", static ui => ui.CloseResult());

    /// <summary>The same for a window with a list of candidates.</summary>
    /// <param name="besideList">The name of a press beside the list.</param>
    protected static PressTable<TSelf> CommonPresses(string besideList) => CommonPresses()
        .On(besideList, static ui => ui.selectPanel.Owner.Active = false)
        .On("closeListBtn", static ui => ui.selectPanel.Owner.Active = false);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, -1800);
        nirvanaWarningObj.Active = reliveResultObj.Active = false;
        candidates?.Owner.Active = false;
        FashionItem?.Active = false;
    }

    protected void SetPrice(GlobalValueType key)
    {
        price = GlobalValueTable.Instance.GetGlobalValue(key);
        foreach (var label in reliveCostNum) label.text = Digits(price);
    }

    /// <summary>Forgets the choice.</summary>
    protected virtual void Reset()
    {
        heroId = -1;
        ShowChoice<RoleHeadBase>("RoleHead", "", static head => head.SetRelivedHead(PlaceholderHead, 0, 0, 0, false, false), null);
    }

    /// <summary>The chosen one may have been reborn by a request whose reply was lost.</summary>
    public void ForgetChoice()
    {
        nirvanaWarningObj.Active = false;
        if (!reliveResultObj.Active) Reset();
    }

    /// <param name="reborn">Null while nothing is chosen; <paramref name="present"/> then draws an empty cell.</param>
    /// <param name="hasFigure">The caller shows the chosen one as a figure.</param>
    protected void ShowChoice<TCell>(string prefab, string name, Action<TCell> present, Action<TCell>? reborn, bool hasFigure = false)
        where TCell : IconCell
    {
        var chosen = reborn != null;
        nameLabel.text = warningNameLabel.text = name;
        Put(headObjParent, present);
        Put(exhibit, chosen && !hasFigure ? present : null);
        figure.AddShowModel(0, "", 0);
        petFigure?.AddShowModel(0, false);
        foreach (var place in (ReadOnlySpan<SceneObject>)[headObjParent1, warningObjParent1]) Put(place, chosen ? present : null);
        foreach (var place in (ReadOnlySpan<SceneObject>)[headObjParent2, warningObjParent2]) Put(place, reborn);
        spriteArrow.Active = heading.Active = chosen;
        emptyPage.Active = leftGlowAni.Active = !chosen;
        candidates?.Owner.Active = false;
        rightGlowAni.SetHideShow(chosen);
        rightGlowAni.Get<MobUIClickButton>()!.ShowObstacle(chosen ? "" : Dialogs.Text(ChooseHeroFirst));
        ShowRefund(new());

        void Put(SceneObject place, Action<TCell>? fill)
        {
            foreach (var old in place.Children.ToArray()) old.Destroy();
            if (fill != null && AssetStore.Find<SceneObject>("Prefabs/" + prefab)?.Copy(place).Get<TCell>() is { } cell) fill(cell);
        }
    }

    protected void ShowRefund(Refund coming)
    {
        refund = coming;
        Draw(rewardGrid1, reliveDragpanel);
    }

    void Draw(UIGrid grid, UIDraggablePanel view)
    {
        var goods = refund.All.ToList();
        // Where there is room, they are larger and have their names.
        var areFew = goods.Count <= Few;
        grid.Owner.Scale = areFew ? new(FewScale, FewScale, 1) : Vector3.One;
        grid.maxPerLine = Math.Clamp(goods.Count, 1, CellsALine);
        grid.Fill(grid1Prefab, goods, (cell, amount) =>
        {
            cell.GetBelow<RewardCell>(inactive: true)!.Show(amount.Key, 0);
            cell.SetText("des", $" X {amount.Value}");
            cell.SetText("goodsName", RewardCell.NameOf(RewardCell.Of(amount.Key, 0)));
            cell.Show("goodsName", areFew);
        });
        view.ShowFromStart();
    }

    protected void AskToConfirm(bool chosen, int chooseFirst = ChooseHeroFirst)
    {
        if (!chosen) Dialogs.Tip(chooseFirst);
        else if (Client.Holds(Currencies.Diamonds) < price) Client.BuyDiamond();
        else nirvanaWarningObj.Active = true;
    }

    /// <summary>The result is the preview that was on the screen.</summary>
    protected void ShowResult()
    {
        nirvanaWarningObj.Active = false;
        reliveResultObj.Active = true;
        Draw(resultGrid1, resultDragpanel);
    }

    void CloseResult()
    {
        reliveResultObj.Active = false;
        Reset();
    }

    protected void ListHeroes() => selectPanel.SetRoleList(Client.SiftHeroListByLevel(Rebirth.LeastLevel));

    protected void SetSelectedHeroInfo(int id)
    {
        if (!Client.HeroData.TryGetValue(id, out var hero) || RoleTable.Instance.getRoleData(id) is not { } role) return;
        heroId = id;
        ShowChoice<RoleHeadBase>("RoleHead", role.mName, head => head.SetHead(hero),
            head => head.SetRelivedHead(id, 1, role.mQualityID, 0, false, false), hasFigure: true);
        figure.AddShowModel(id, "RoleUI/", hero.suits);
        TcpSendBuf.Instance.ReqReliveHome(id);
    }

    protected void ReliveSaveRequest() => Dialogs.Ask(server => server.ReqReliveSave(heroId), delay: 0);

    /// <summary>An answer that comes late may be about a hero who is no longer chosen.</summary>
    public void ReliveHomeResponse(PBReliveHomeResponse reply)
    {
        if (reply.hid == heroId && Client.HeroData.TryGetValue(heroId, out var hero)) ShowRefund(Rebirth.OfHero(hero, reply));
    }

    public void ReliveSaveResponse(PBReliveSaveResponse reply)
    {
        if (reply.hid == heroId) ShowResult();
    }
}
