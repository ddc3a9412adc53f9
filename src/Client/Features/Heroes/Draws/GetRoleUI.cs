namespace Veloria.Client;

public delegate void GetRoleCall();

/// <summary>Celebrates a hero or a costume that has just been obtained.</summary>
public sealed class GetRoleUI : UIBase<GetRoleUI>
{
    const float QuietMusic = 0.3f;

    /// <summary>Under a denser flash nobody can read the name yet, and it keeps presses from the button.</summary>
    const float DensestToRead = 0.75f;

    const int RareQuality = 4, HeroAgain = 271, CostumeAgain = 491, CostumeSuffix = 2523;

    [FromLayout] UITable NameTable = null!;
    [FromLayout] UILabel NameLab = null!;
    [FromLayout] UISprite qualitySpr = null!, TypeSpr = null!, BG = null!;
    [FromLayout] ShowModel model = null!;
    [FromLayout] TweenAlpha WhiteBG = null!;
    [FromLayout] AudioSource mAudioSource = null!;
    public SceneObject SwitchItemObj = null!;

    /// <summary>What only the highest grades bring with them.</summary>
    [FromLayout] SceneObject rareObj = null!;
    [FromLayout] SetRand confetti = null!;

    /// <summary>The colour of the light, by quality from 1.</summary>
    [FromLayout] Color[] lights = [];

    /// <summary>Set by the opener when the player had the hero already.</summary>
    [Fresh] public RewardHeroInfo? mRewardHeroInfo;
    GetRoleCall? GetRoleBackCall;

    readonly NewcomerShow show = new();
    int fashionID;

    static readonly PressTable<GetRoleUI> releases = new PressTable<GetRoleUI>().On("CloseUIBtn", static ui => ui.GoOn());

    public int FashionID { set => fashionID = value; }

    /// <param name="id">A hero or a costume.</param>
    /// <param name="switchItem">The item that it was turned into because the player had it already; 0 if it is new.</param>
    public static void Present(int id, int switchItem = 0, int switchCount = 0, GetRoleCall? whenClosed = null)
    {
        var window = Instance;
        var costume = Client.IsFashion(id);
        (Client.NewHeroID, window.FashionID) = costume ? (id / 100, id) : (id, 0);
        window.mRewardHeroInfo = new() { RewardHeroID = id, HeroSwitchItem = switchItem, SwitchItemCount = switchCount };
        window.GetRoleBackCall = whenClosed;
        UIManager.Instance.OpenUI(UIName.GET_ROLE_UI);
    }

    /// <param name="hadAlready">The hero has turned into the soul stones that would have called it.</param>
    public static void PresentHero(int hero, bool hadAlready)
    {
        var (souls, count) = hadAlready ? ShopRules.FragmentsOf(hero) : default;
        Present(hero, souls, count);
    }

    public Color LightOf(int quality) => lights[Math.Clamp(quality - 1, 0, lights.Length - 1)];

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        if (Client.Platform is >= PlatformType.NevaAndroid and <= PlatformType.RukoCard)
        {
            NameLab.effectStyle = UILabel.Effect.Outline;
            NameLab.effectDistance = new(2, 2);
        }
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        WhiteBG.Replay();
        setInfo(Client.NewHeroID);
        show.Begin();
        SwitchItemObj.Active = false;
        mAudioSource.Play();
        MusicManager.Instance.SetVolume(QuietMusic);
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        mAudioSource.Stop();
        MusicManager.Instance.SetVolume(1);
        var callback = GetRoleBackCall;
        fashionID = 0;
        GetRoleBackCall = null;
        mRewardHeroInfo = null;
        callback?.Invoke();
    }

    public void setInfo(int RoleId)
    {
        Client.NewHeroID = 0;
        if (RoleTable.Instance.getRoleData(RoleId) is not { } role) return;
        var plain = qualitySpr.Owner.Active = TypeSpr.Owner.Active = fashionID < 1;
        NameLab.text = plain ? role.mName : role.mName + Dialogs.Text(CostumeSuffix);
        qualitySpr.SetQuality(role);
        TypeSpr.SetRow(role.mHeroType);
        NameTable.Reposition();
        NameTable.Owner.Position = NameTable.Owner.Position with { X = -Bounds.OfWidgets(NameTable.Owner).Size.X / 2 };
        BG.color = LightOf(role.mQualityID);
        rareObj.Active = plain && role.mQualityID >= RareQuality;
        confetti.SetSprRand();
        model.AddShowModel(role.mID, "RoleUI/", fashionID);
    }

    protected override void Frame() => WhiteBG.Get<BoxCollider>()!.Enabled = WhiteBG.Get<UISprite>()!.alpha > DensestToRead;

    protected override void FixedStep() => show.Step(model);

    void GoOn()
    {
        if (mRewardHeroInfo is { HeroSwitchItem: > 0 }) CheckGetRole();
        else CloseSelf();
        NewcomerShow.ResumeGuide();
    }

    public void CheckGetRole()
    {
        if (mRewardHeroInfo is { } again && ItemInfoTable.Instance.getItemData(again.HeroSwitchItem) is { } item)
        {
            SwitchItemObj.Active = true;
            SwitchItemObj.GetBelow<UILabel>()!.text = Dialogs.Text(fashionID < 1 ? HeroAgain : CostumeAgain, ("_", again.SwitchItemCount)) + item.mItemName;
        }
        mRewardHeroInfo = null;
    }
}
