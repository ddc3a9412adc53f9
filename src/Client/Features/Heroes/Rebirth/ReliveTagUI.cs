namespace Veloria.Client;

public enum TagOfRelive { Role, Jewel, Fashion, Pet }

/// <summary>Returns a hero, jewel, costume or pet to its beginning, for diamonds, and gives back what was spent on it.</summary>
public sealed class ReliveTagUI : RebirthWindow<ReliveTagUI>
{
    const int TrainingRestarts = 1082, ChoosePetFirst = 2538;

    [FromLayout] RadioButtonGroup radioBtnGroup = null!;
    [FromLayout] SceneObject PetBtn = null!, PetItem = null!;
    [FromLayout] UILabel titleLabel = null!, leftTipsLabel = null!, warningTitleLabel = null!, okTipsLabel = null!;
    [FromLayout] UILabel warningTipsLabel = null!, selectTipsLabel = null!;

    Page page = pages[0];
    int petId;

    /// <summary>A tab: its price, its help, the ids of its texts, and what its buttons do.</summary>
    sealed record Page(
        TagOfRelive Tag, GlobalValueType Price, HelpType Help, int Hint, int Title, int Done, int Warning, int Choose, int ListTitle,
        Action<ReliveTagUI> List, Action<ReliveTagUI> Check, Action<ReliveTagUI> Send);

    /// <summary>In the order of the tab strip.</summary>
    static readonly Page[] pages =
    [
        new(TagOfRelive.Role, GlobalValueType.Global_HeroReliveCost, HelpType.Relive, 1058, 1147, 1150, 1149, 294, 1186,
            static ui => ui.ListHeroes(), static ui => ui.AskToConfirm(ui.heroId >= 0), static ui => ui.SendHero()),
        new(TagOfRelive.Jewel, GlobalValueType.Global_JewelReliveCost, HelpType.JewelRelive, 1059, 2431, 2434, 2435, 2432, 2432,
            static ui => ui.ListJewels(), static ui => ui.PromptForJewel(), static ui => ui.SendJewel()),
        new(TagOfRelive.Fashion, GlobalValueType.Global_FashionReliveCost, HelpType.FashionRelive, 2515, 2514, 2518, 2519, 2516, 2515,
            static ui => ui.ListCostumes(), static ui => ui.ConfirmCostume(), static ui => ui.SendCostume()),
        new(TagOfRelive.Pet, GlobalValueType.Global_PetRelive, HelpType.PetRelive, 2534, 2533, 2535, 2536, 2537, 2534,
            static ui => ui.ListPets(), static ui => ui.AskToConfirm(ui.petId > 0, ChoosePetFirst),
            static ui => Dialogs.Ask(server => server.RequestPetRelive(ui.petId), delay: 0)),
    ];

    static readonly PressTable<ReliveTagUI> releases = CommonPresses("selectListBg")
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("HeroBtn", static ui => ui.ChooseTab(TagOfRelive.Role))
        .On("JewelBtn", static ui => ui.ChooseJewelTab())
        .On("FashionBtn", static ui => ui.ChooseTab(TagOfRelive.Fashion, OpenUILevel.FASHION))
        .On("PetBtn", static ui => ui.ChooseTab(TagOfRelive.Pet, OpenUILevel.PET))
        .On("HeadObj", static ui => ui.page.List(ui))
        .On("helpBtn", static ui => HelpUI.Show(ui.page.Help))
        .On("nirvanaBtn", static ui => ui.page.Check(ui))
        .On("OKBtn", static ui => ui.page.Send(ui))
        .OnPrefix("Role", static (ui, id) => ui.SetSelectedHeroInfo(id))
        .OnPrefix("FashionItem", static (ui, id) => ui.SetSelectedFashionInfo(id))
        .OnPrefix("PetItem", static (ui, id) => ui.SetSelectedPetInfo(id));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        PetItem.Active = false;
        PetBtn.Active = GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetOpen) != -1;
        OpenRightPage(TagOfRelive.Role);
    }

    void ChooseTab(TagOfRelive tag, OpenUILevel? gate = null)
    {
        if (tag != page.Tag && (gate is not { } feature || Gates.Pass(feature))) OpenRightPage(tag);
    }

    void ChooseJewelTab()
    {
        if (page.Tag == TagOfRelive.Jewel || !Gates.Pass(OpenUILevel.JEWEL)) return;
        if (Client.IsReachJewelCountLimit()) Dialogs.Tip(Texts.JewelCaseFull);
        else OpenRightPage(TagOfRelive.Jewel);
    }

    void OpenRightPage(TagOfRelive tag)
    {
        var index = Array.FindIndex(pages, tab => tab.Tag == tag);
        page = pages[index];
        radioBtnGroup.SelectIndex(index);
        SetPrice(page.Price);
        titleLabel.text = warningTitleLabel.text = Dialogs.Text(page.Title);
        tipsLabel.text = Dialogs.Text(page.Hint);
        leftTipsLabel.text = Dialogs.Text(page.Choose);
        selectTipsLabel.text = Dialogs.Text(page.ListTitle);
        okTipsLabel.text = Dialogs.Text(page.Done);
        warningTipsLabel.text = Dialogs.Text(page.Warning);
        Reset();
    }

    protected override void Reset()
    {
        base.Reset();
        if (page.Tag == TagOfRelive.Jewel) ResetJewel();
        petId = 0;
        if (page.Tag == TagOfRelive.Fashion) ResetCostume();
        if (page.Tag == TagOfRelive.Pet) ShowChoice<PetHeadBase>("PetHead", "", static head => head.SetEmpty(), null);
    }

    void SendHero()
    {
        if (Client.HeroData.GetValueOrDefault(heroId)?.levels is [_, { curExp: > 0 }, ..]) Dialogs.Confirm(Dialogs.Text(TrainingRestarts), ReliveSaveRequest);
        else ReliveSaveRequest();
    }

    void ListPets() => selectPanel.Show(
        PetItem,
        [.. Client.PetData.Values.Where(static pet => pet.bases is [>= Rebirth.LeastLevel, ..] && PetTable.Instance.GetPetInfoById(pet.id) != null)],
        static (cell, pet) => cell.GetBelow<PetHeadBase>(inactive: true)!.Init(pet, PetTable.Instance.GetPetInfoById(pet.id)!, false, false),
        static (PBPetInfo pet) => (pet.id, PetTable.Instance.GetPetInfoById(pet.id)?.mName));

    void SetSelectedPetInfo(int id)
    {
        if (!Client.PetData.TryGetValue(id, out var pet) || PetTable.Instance.GetPetInfoById(id) is not { } row) return;
        petId = id;
        ShowChoice<PetHeadBase>("PetHead", row.mName, head => head.Init(pet, row, false, false),
            head => head.Init(new() { id = id, bases = [1, 0] }, row, false, false), hasFigure: true);
        petFigure!.AddShowModel(id, false);
        ShowRefund(Rebirth.OfPet(pet, row));
    }

    /// <summary>An answer that comes late may find no pet chosen.</summary>
    public void PetReliveResponse()
    {
        if (petId > 0) ShowResult();
    }
}
