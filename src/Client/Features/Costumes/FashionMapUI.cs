using System.Collections;
using System.Numerics;

namespace Veloria.Client;

/// <summary>The suits of costumes, one at a time: their wearers on a stage, and what owning more of them gives.</summary>
public sealed class FashionMapUI : UIBase<FashionMapUI>
{
    const int Pieces = 2509, TierOf = 2510, MoreToCome = 2522, NoBonusYet = 23002, BarDepth = -1800;
    const float MiddleSize = 1.2f, SmallerBy = 0.1f, DepthOfSize = 400, Flat = 0.1f;

    /// <summary>The distance between two figures, and how their line bends.</summary>
    [FromLayout] float gap = 150, parabola = 0.0005f;
    [FromLayout] SceneObject modelGo = null!, showModelGrid = null!;
    [FromLayout] UILabel[] suitAttrsLabeels = [];
    [FromLayout] UIGrid tiers = null!;
    [FromLayout] SceneObject fashionSuitPrefab = null!, leftArrow = null!, rightArrow = null!, suitActivateAttrGo = null!;
    [FromLayout] UIDraggablePanel fashionSuitDragpanel = null!;
    [FromLayout] UIGrid fashionSuitGrid = null!;
    [FromLayout] RadioButtonGroup raidoBtnGroup = null!;
    [FromLayout] UILabel suitAppendLabel = null!;

    IReadOnlyList<FashionSuit> suitList = [];
    int suitIndex, heroId;
    Routine? entrance;

    /// <summary>Letters on the pale plate of a tier that isn't reached, as the layout has them.</summary>
    Color onPale;

    static readonly PressTable<FashionMapUI> releases = new PressTable<FashionMapUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("activateBtn", static ui => ui.suitActivateAttrGo.Active = true)
        .On("closeactivatePanel", static ui => ui.suitActivateAttrGo.Active = false)
        .On("activatePanelBg", static ui => ui.suitActivateAttrGo.Active = false)
        .On("ArrowRightBtn", static ui => ui.ChangeSuitIndex(1))
        .On("ArrowLeftBtn", static ui => ui.ChangeSuitIndex(-1))
        .OnPrefix("suitBtn", static (ui, index) => ui.SetSuitFashion(index))
        .OnPrefix("fashion", static (ui, id) => ui.ShowSources(id));

    /// <summary>Set before opening, it keeps the list to the suits of this hero.</summary>
    public int HeroId { set => heroId = value; }

    static Dictionary<int, PBSuitsInfo> Owned => Client.TcpMessage.fashionDic;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        onPale = suitAttrsLabeels[0].color;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, BarDepth);
        suitActivateAttrGo.Active = modelGo.Active = false;
        SetSuitGrid();
        Refresh();
        RevealTab();
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        ClearStage();
        suitList = [];
        suitIndex = 0;
        heroId = 0;
    }

    public override Action Remember()
    {
        var (hero, suit) = (heroId, suitIndex);
        return () => (heroId, suitIndex) = (hero, suit);
    }

    public void Refresh()
    {
        SetSuitFashion(suitIndex);
        SetAllSuitAttr();
    }

    void SetSuitGrid()
    {
        suitList = heroId > 0 ? [.. FashionSuitTable.Instance.GetSuitListByHeroId(heroId).Distinct()] : FashionSuitTable.Instance.SuitList;
        leftArrow.Active = rightArrow.Active = suitList.Count > 1;
        raidoBtnGroup.ClearRadioButtonList();
        fashionSuitGrid.Fill(fashionSuitPrefab, Enumerable.Range(0, suitList.Count + 1), FillTab, static index => $"suitBtn{index}");
        fashionSuitDragpanel.ResetPosition();
    }

    /// <summary>The strip ends with an empty tab, whose index is that after the last suit.</summary>
    void FillTab(SceneObject tab, int index)
    {
        var suit = suitList.ElementAtOrDefault(index);
        var radio = tab.Get<RadioButton>()!;
        radio.index = index;
        radio.Selected(false, false);
        tab.SetText("label", suit?.mName ?? Dialogs.Text(MoreToCome));
        if (suit != null) raidoBtnGroup.Add(radio);
        else tab.Get<MobUIClickButton>()!.clickEnabled = false;
    }

    void ChangeSuitIndex(int by)
    {
        if (suitList.Count == 0) return;
        SetSuitFashion((suitIndex + by + suitList.Count) % suitList.Count);
        RevealTab();
    }

    void RevealTab()
    {
        if (fashionSuitGrid.Owner.Child($"suitBtn{suitIndex}") is { } tab) fashionSuitDragpanel.Reveal(tab);
    }

    void SetSuitFashion(int index)
    {
        ClearStage();
        foreach (var label in suitAttrsLabeels) label.Owner.Parent!.Active = false;
        if (suitList.ElementAtOrDefault(index) is not { } suit) return;
        suitIndex = index;
        raidoBtnGroup.SelectRadioByList(index);
        entrance = StartRoutine(FillStage(suit.mFashionIds));
        var owned = suit.mFashionIds.Count(Owned.ContainsKey);
        var shown = suitAttrsLabeels.Zip(CostumeMath.Tiers(suit)).ToList();
        foreach (var (label, tier) in shown)
        {
            var card = label.Owner.Parent!;
            card.Active = true;
            var reached = tier.Key <= owned;
            card.Show("reached", reached);
            label.color = reached ? Color.White : onPale;
            label.text = Client.GetLabelEnoughColor(tier.Key, owned) + Dialogs.Text(TierOf, ("$", tier.Key)) + Client.AttributeList(tier.Value, heroId);
        }
        tiers.maxPerLine = Math.Max(shown.Count, 1);
        tiers.Reposition();
    }

    // One figure a frame: building all six at once would show as a stutter.
    IEnumerator FillStage(IReadOnlyList<int> costumes)
    {
        foreach (var (place, id) in costumes.Index())
        {
            AddStand(id, PlaceOnStage(place, costumes.Count, gap, parabola));
            yield return Wait.Frame;
        }
    }

    void ClearStage()
    {
        entrance?.Stop();
        foreach (var stand in showModelGrid.Children.ToArray()) stand.Destroy();
    }

    /// <summary>Toward the middle the figures stand lower, nearer and larger.</summary>
    public static (Vector3 Position, float Size) PlaceOnStage(int place, int count, float gap, float parabola)
    {
        var fromMiddle = place - (count - 1) / 2f;
        var x = fromMiddle * gap;
        var size = MiddleSize - MathF.Floor(MathF.Abs(fromMiddle)) * SmallerBy;
        return (new(x, parabola * x * x, (1 - size) * DepthOfSize), size);
    }

    void AddStand(int id, (Vector3 Position, float Size) place)
    {
        var stand = modelGo.Copy(showModelGrid);
        (stand.Active, stand.Position, stand.Scale) = (true, place.Position, new(place.Size, place.Size, Flat));
        // All names in letters of one size.
        stand.FindDeep("caption")!.Scale = new(1 / place.Size, 1 / place.Size, 1);
        var model = stand.GetBelow<ShowModel>()!;
        var owned = Owned.ContainsKey(id);
        model.bGray = model.bModelBlack = !owned;
        model.clickPlayAni = owned;
        model.AddShowModel(id / 100, "RoleUI/", id);
        model.Owner.Name = $"fashion{id}";
        if (FashionTable.Instance.GetFashionById(id) is not { } costume) return;
        stand.SetText("name", costume.mName);
        stand.SetText("state", owned ? Dialogs.Text(Texts.Owned) : Dialogs.Text(Pieces) + GameClient.PiecesFor(costume).OwnOfNeed());
        stand.Show("ready", Client.CanSew(costume));
    }

    void SetAllSuitAttr()
    {
        var bonuses = CostumeMath.SuitBonuses(FashionSuitTable.Instance.SuitList, Owned.ContainsKey);
        suitAppendLabel.text = bonuses.Count == 0
            ? Dialogs.Text(NoBonusYet)
            : string.Join('\n', bonuses.Select(bonus => Client.GetAttrStr(bonus.key, bonus.value, false, heroId, true)));
    }

    void ShowSources(int id)
    {
        if (!Owned.ContainsKey(id) && FashionTable.Instance.GetFashionById(id) is { } costume) Client.GetItemWay(costume.mPatchId, this, DropType.Fashion);
    }
}
