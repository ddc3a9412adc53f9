namespace Veloria.Client;

/// <summary>Celebrates a pet that has just been called. The opener sets <see cref="petInfo"/> first.</summary>
public sealed class GetPetUI : Celebration<GetPetUI>
{
    const int CheerStep = 21, FirstLesson = 1;

    public ShowPetModel model = null!;
    public UILabel NameLab = null!, description = null!;
    public UISprite qualitySpr = null!, TypeSpr = null!;

    [Fresh] public PetInfo? petInfo;

    bool bPlay;
    int playtime;

    static readonly PressTable<GetPetUI> releases = new PressTable<GetPetUI>().On("CloseUIBtn", static ui => ui.GoOn());

    protected override WindowModel Figure => model;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        (bPlay, playtime, GameClient.Instance.NewHeroID) = (true, 0, 0);
        if (petInfo == null) return;
        (NameLab.text, description.text, TypeSpr.spriteName) = (petInfo.mName, petInfo.mDes, Digits(petInfo.mId));
        qualitySpr.SetQuality(petInfo.GetQualityName());
    }

    protected override void ShowFigure() => model.AddShowModel(petInfo?.mId ?? 0, true);

    protected override void FixedStep()
    {
        if (!bPlay || ++playtime < CheerStep || model.ModelObj == null) return;
        bPlay = false;
        _LevelRoleUIPlayAnim();
    }

    void GoOn()
    {
        Leave();
        if (GameClient.Instance.PlayerInfo.guide_point != FirstLesson) return;
        GuidManager.Instance.SetCheckGuid();
        GuidManager.Instance.CheckGuidStart();
    }
}
