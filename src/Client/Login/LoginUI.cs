namespace Veloria.Client;

/// <summary>
/// The login window: takes the account, offers the servers and enters the chosen one. A step that fails shows its reason and leaves the
/// window as it was, so that it can be tried again. Each step has a file of its own.
/// </summary>
public sealed partial class LoginUI : UIBase<LoginUI>
{
    /// <summary>Fixed steps until the buttons of a newly made window answer.</summary>
    const int OpeningSteps = 21;

    const string KeptAccount = "LastLogin", KeptServer = "LastServer";
    const int NoAnswer = 118, AccountPrompt = 7101, PasswordPrompt = 7102, NewHere = 7110;

    [FromLayout] UILabel localHint = null!;

    /// <summary>1 when the player comes back from the game.</summary>
    [Fresh] public int LoginType;

    /// <summary>No start is under way.</summary>
    [Fresh] public bool CanSendLogin = true;

    /// <summary>The account form has been shown, or isn't wanted.</summary>
    bool bShow;

    /// <summary>The buttons answer.</summary>
    bool bStart;
    int StartAniTime;

    static readonly PressTable<LoginUI> presses = new PressTable<LoginUI>()
        .On("LoginBtn", ui => ui.Login())
        .On("SDKLoginBtn", ui => Client.qelModule?.login(""))
        .On("PlayAnitBtn", ui => FilmUI.Play("Opening", behind: ui.Owner, whenOver: ui.SelectEmptyField))
        .On("vipWaiter", ui => Client.qelModule?.OpenKF(TcpSendBuf.Instance.Device.Model))
        .On("StartBtn", ui => ui.Enter())
        .On("SpriteBG", ui => ui.OpenChooser())
        .On("LastServer", ui => ui.ChooseLast())
        .On("BesideServers", ui => ui.CloseTextAnim())
        .On("CloseServers", ui => ui.CloseTextAnim())
        .OnPrefix("ServerGroupObj_", (ui, group) => ui.ChooseGroup(group))
        .OnPrefix("ServerObj_", (ui, index) => ui.Choose(index))
        .On("PreTeamBG", ui => ui.PreTeamObj.Active = false)
        .On("ClostNoteBtn", ui => ui.OpenNoteInfo(""));

    static Settings? Kept => World.Current.ExistingService<Settings>();

    public override void OnGetPressMessageOver(SceneObject pressed)
    {
        if (bStart) presses.Run(pressed);
    }

    public override void InitUI()
    {
        base.InitUI();
        vipWaiter.Active = Client.HasService;
        (AccountInput.defaultText, PasswordInput.defaultText) = (Dialogs.Text(AccountPrompt), Dialogs.Text(PasswordPrompt));
        // The server that comes with the game opens an account for whoever asks.
        if (Uri.TryCreate(InitGame.Instance?.LoginUrl, UriKind.Absolute, out var gateway) && gateway.IsLoopback) localHint.text = Dialogs.Text(NewHere);
        // Enter doesn't log in from here: a later start begins in the other field, so that a password may have been typed into this one.
        AccountInput.submitted = _ => PasswordInput.SelectAll();
        PasswordInput.submitted = _ => { if (bStart) Login(); };
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        WindowScale.Enabled = TextAnim.Enabled = false;
        foreach (var part in (SceneObject[])[LoginObj, SDKLoginBtnObj, SelectServerObj, ServerGroupObj, ServerObj, ServerListObj, PreTeamObj]) part.Active = false;
        NoteObj.Close(false);
        // Answers to requests from before the window was reopened are ignored.
        question++;
        bConnect = bStop = false;
        CanSendLogin = true;
        Time.Scale = 1;
        if (bStart)
        {
            OpenSet();
            return;
        }
        bShow = Client.IsMob;
        StartAniTime = 0;
    }

    protected override void FixedStep()
    {
        if (!bShow)
        {
            bShow = true;
            StartLogin();
        }
        FollowAccount();
        FollowConnection();
        if (!bStart && ++StartAniTime >= OpeningSteps)
        {
            bStart = true;
            OpenSet();
        }
        WatchClosedServer();
    }

    /// <summary>Asks for the account: the platform's where there is one, otherwise by the form.</summary>
    void OpenSet()
    {
        // A player who has just logged out may want another account, so the platform's login waits for a press.
        var returns = LoginType == 1;
        LoginType = 0;
        bShow = Client.IsMob;
        if (!Client.IsMob) return;
        LoginObj.Active = false;
        SDKLoginBtnObj.Active = true;
        if (!returns) Client.qelModule?.login("");
    }

    /// <summary>Shows the account form with the next step.</summary>
    public void StartLoginInit() => bShow = false;

    void StartLogin()
    {
        // Showing the open form again would take the focus from the field in which the player is typing.
        if (LoginObj.Active) return;
        LoginObj.Active = true;
        AccountInput.Suggest(AccountInput.text == "" && Kept is { } kept ? kept.GetText(KeptAccount) : AccountInput.text);
        SelectEmptyField();
        RecallPasswords();
    }

    void SelectEmptyField()
    {
        if (LoginObj.Active) (AccountInput.text == "" ? AccountInput : PasswordInput).selected = true;
    }
}
