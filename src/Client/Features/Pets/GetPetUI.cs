namespace Veloria.Client;

/// <summary>Celebrates a pet that has just been called.</summary>
public sealed class GetPetUI : Celebration<GetPetUI>
{
    [FromLayout] ShowPetModel model = null!;
    [FromLayout] UILabel NameLab = null!, description = null!;
    [FromLayout] UISprite qualitySpr = null!, TypeSpr = null!;

    PetInfo? petInfo;

    readonly NewcomerShow show = new();

    static readonly PressTable<GetPetUI> releases = new PressTable<GetPetUI>().On("CloseUIBtn", static ui => ui.GoOn());

    protected override WindowModel Figure => model;

    public static void Open(PetInfo pet)
    {
        Instance.petInfo = pet;
        UIManager.Instance.OpenUI(UIName.GET_PET_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        show.Begin();
        Client.NewHeroID = 0;
        if (petInfo == null) return;
        NameLab.text = petInfo.mName;
        description.text = petInfo.mDes;
        TypeSpr.spriteName = Digits(petInfo.mId);
        qualitySpr.SetQuality(petInfo.GetQualityName());
    }

    protected override void ShowFigure() => model.AddShowModel(petInfo?.mId ?? 0, true);

    protected override void FixedStep() => show.Step(model);

    void GoOn()
    {
        Leave();
        NewcomerShow.ResumeGuide();
    }
}
