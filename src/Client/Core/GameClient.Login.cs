namespace Veloria.Client;

// Enters the game from the login window, and returns there.
partial class GameClient
{
    const int TrainingHero = 835, WholeGameBit = 2, BeforeTutorial = -4;

    /// <summary>Some editions show nothing but a training fight until the server opens the rest.</summary>
    public bool IsTrainingOnly => !Global.GetIntValue(mOpenCliendFunc, WholeGameBit)
        && Platform is PlatformType.LomenAndroid or PlatformType.MirshAndroid or PlatformType.NevaAndroid or PlatformType.RukoAndroid;

    /// <summary>The player's data has come: loads what the home screen needs and goes there.</summary>
    public void EnterGame()
    {
        if (IsTrainingOnly)
        {
            StartTrain(TrainingHero);
            return;
        }
        UIManager.Instance.UICamera?.SeveralTouches = false;
        if (PlayerInfo is { guide_point: BeforeTutorial, nick_name: "" })
        {
            GuidManager.Instance.SetCheckGuid();
            StartGuidFight();
            return;
        }
        LoadRoom(StartGame);
    }

    /// <summary>Shows the home screen, or asks a new player for a name first.</summary>
    public void StartGame()
    {
        var windows = UIManager.Instance;
        windows.CloseUI(UIName.LOADING_UI);
        // The way here takes some frames, in which the player may have been sent back.
        if (mGameState == GameState.GameState_Login) return;
        qelModule?.EnterGame(GetSDKJsonString());
        if (PlayerInfo.nick_name == "")
        {
            windows.OpenUI(UIName.CREATE_NAME_UI);
            return;
        }
        OpenHome();
        if (GuidManager.Instance.MainGuid == null) windows.OpenUI(UIName.LOGIN_AD_UI);
    }

    static void OpenHome()
    {
        UIManager.Instance.OpenUI(UIName.MAIN_UI);
        UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
        MusicManager.Instance.PlayMusic(MusicType.Misic_Room, false);
        GuidManager.Instance.SetCheckGuid();
        GuidManager.Instance.CheckGuidStart();
    }

    /// <summary>Adds the window models of the player's heroes, and for new players of those whom they meet first.</summary>
    public void addStartRes(LoadList list)
    {
        foreach (var hero in m_HeroData.Values) Add(hero.hid);
        if (PlayerInfo.guide_point > LastMeeting) return;
        foreach (var role in firstMet) Add(role);

        void Add(int role)
        {
            if (RoleTable.Instance.getRoleData(role) is not { } row) return;
            var model = "RoleUI/" + row.mModelRes;
            list.TryAdd(model, new() { bSaveRes = true, DownLoadPath = model });
        }
    }

    const int LastMeeting = 40;
    static readonly int[] firstMet = [2125, 2812, 2126, 301, 103, 102];

    public void BackToLogin()
    {
        BackLogin(1);
        TcpConnect.Instance.NetDrop();
    }

    /// <summary>Ends the session on this side and opens the login window.</summary>
    /// <param name="type">1 when the player comes back from the game: the platform then waits with its login.</param>
    public void BackLogin(int type)
    {
        mGameState = GameState.GameState_Login;
        LoginUI.Existing?.LoginType = type;
        // Before the windows, whose closing may be what a guide waits for.
        GuidManager.Instance.ClearAll();
        UIManager.Instance.CloseAllUI();
        UIManager.Instance.OpenUI(UIName.LOGIN_UI);
        FightRender.Instance.DungeonOver();
        RecordViewRender.Instance.VDungeonOver();
        ForgetSession();
        // One of their own presses may have led here.
        World.Current.Scheduler.Soon(UIManager.Instance.Remake);
        MusicManager.Instance.PlayMusic(MusicType.Misic_Login, false);
        World.Current.Time.Scale = 1;
    }

    // Clears only what the next login doesn't replace anyway.
    void ForgetSession()
    {
        mTcpMes.Clear();
        mChangeNumList.Clear();
        UIManager.Instance.RecordUIList.Clear();
        ForgetRegeneration();
        AdUrl = "";
        mReLogin = mRenewing = false;
        mSysTime = 0;
        mSendPingTime = 0;
        Raise(SessionEvent.LoggedOut);
    }
}
