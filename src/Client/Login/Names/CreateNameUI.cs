namespace Veloria.Client;

/// <summary>The window in which a new player chooses a name. A host comes in and asks for it.</summary>
public sealed partial class CreateNameUI : UIBase<CreateNameUI>
{
    const int Host = 2812;

    /// <summary>Seconds in which Enter, which has led here, has to rest before it takes the proposed name.</summary>
    const float LeastTime = 1.5f;

    const int Greeting = 188, Question = 189, Praise = 190, Farewell = 191, Prompt = 197;

    public UIInput nickNameInput = null!;
    [FromLayout] SceneObject NpcObj = null!, ShareObj = null!, SayObj = null!, NameObj = null!;
    [FromLayout] UILabel SayLab = null!, nameLimit = null!;
    [FromLayout] AudioSource Music = null!;
    [FromLayout] ShowModel figure = null!;

    double waitsSince;

    static readonly PressTable<CreateNameUI> presses = new PressTable<CreateNameUI>()
        .On("NextBG", ui => ui.SetNext())
        .On("ReqName", ui => ui.ReqNameOK());

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        nickNameInput.submitted = _ =>
        {
            if (Time.Real - waitsSince >= LeastTime) ReqNameOK();
            else if (nickNameInput.IsSuggestion || nickNameInput.text == "") waitsSince = Time.Real;
        };
        SetStart();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        moveState = -1;
        PlayerNames.ShowLimit(nameLimit);
        MusicManager.Instance.StopPlay();
        Music.clip = AssetStore.Find<SoundClip>("Music/Win");
        Music.Play();
        figure.AddShowModel(Host, "RoleUI/", 0);
    }

    void SetStart()
    {
        SayLab.text = "";
        MisicPlayTime = 0;
        NameObj.Active = SayObj.Active = ShareObj.Active = false;
        NpcObj.Position = StartPos;
        NpcObj.Scale = NpcScale = new(2);
        ShareObj.Position = ShareStartPos;
        nickNameInput.defaultText = Dialogs.Text(Prompt);
        bPlayMisic = true;
    }

    public override void CloseWindow()
    {
        var open = isOpen;
        base.CloseWindow();
        SetStart();
        // Who is sent back to the login has no home to go to, and the scene's own end has led there already.
        if (!open || Client.mGameState != GameState.GameState_Room || MainBtnUI.Opened != null) return;
        MusicManager.Instance.PlayMusic(MusicType.Misic_Room, false);
        if (TcpConnect.Instance.CurNetState != eNetState.net_working) return;
        UIManager.Instance.OpenUI(UIName.MAIN_UI);
        UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
        GuidManager.Instance.CheckGuidStart();
    }

    void RandomNameBtn() => PlayerNames.Propose(nickNameInput);

    void ReqNameOK()
    {
        var name = PlayerNames.Clean(nickNameInput.text);
        if (PlayerNames.Fits(name) && Client.PlayerInfo.nick_name == "") TcpSendBuf.Instance.ReqEditNickNameRequest(name);
    }

    /// <summary>The server has taken the name, perhaps with a change.</summary>
    public void SetNameOver(PBEditNickNameResponse editNickNameResponse)
    {
        var name = editNickNameResponse.nickname;
        Client.PlayerInfo.guide_point = 1;
        TcpSendBuf.Instance.SendPlayerGuide();
        Client.PlayerInfo.nick_name = name;
        NameObj.Active = false;
        Say(6, Dialogs.Text(Praise, ("$Name", name)));
    }
}
