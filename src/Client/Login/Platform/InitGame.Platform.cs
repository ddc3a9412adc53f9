namespace Veloria.Client;

// On a phone the publisher's platform has to be ready before anything is loaded.
partial class InitGame
{
    const string KeptInstall = "Install";

    static GameClient Client => GameClient.Instance;

    void OpenPlatform()
    {
        var bridge = Client.qelModule = new SceneObject(nameof(QelModule)).Add<QelModule>();
        bridge.OnOpenLogin += Client.onOpenLogin;
        bridge.OnInitOK += LoadTable;
        bridge.startup("");
        if (platformType is PlatformType.KaravAndroid or PlatformType.KaravIOS) ReportInstall(bridge);
        if (platformType is < PlatformType.LomenAndroid or > PlatformType.NevaCard) return;
        bridge.OnFBShare = () => Reward(ref Client.FBShare, 0);
        bridge.OnFBLike = () => Reward(ref Client.FBLike, 1);
        bridge.OnBindAccount = () => Reward(ref Client.BindAccount, 2);
    }

    void ReportInstall(QelModule bridge)
    {
        if (World.ExistingService<Settings>() is not { } kept || kept.Has(KeptInstall)) return;
        bridge.Install();
        kept.Set(KeptInstall, 1);
        kept.Flush();
    }

    /// <summary>Asks for what the server owes; it is asked again until the answer clears the flag.</summary>
    static void Reward(ref bool owed, int type)
    {
        owed = true;
        TcpSendBuf.Instance.SendFackbookReward(type);
    }

    /// <summary>The login window is there: the platform's logins lead to it from now on.</summary>
    static void JoinLogin(QelModule bridge)
    {
        bridge.OnLogin += static account => LoginUI.Instance.LoginOver(account);
        bridge.OnStartGame = static () => LoginUI.Instance.StartGame();
        bridge.OnLogout = Client.BackToLogin;
    }
}
