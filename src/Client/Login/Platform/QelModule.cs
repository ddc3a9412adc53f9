namespace Veloria.Client;

/// <summary>
/// The way to the publisher's platform and back. The platform answers with messages to the object "QelModule", each of
/// which carries a text.
/// </summary>
public sealed class QelModule : Component
{
    /// <summary>The player's account, as the platform tells it.</summary>
    public event Action<string>? OnLogin;

    /// <summary>The platform is ready.</summary>
    public event Action? OnInitOK;

    /// <summary>The player shall log in with the game's own form.</summary>
    public event Action? OnOpenLogin;

    [Fresh] public Action? OnStartGame, OnLogout, OnFBShare, OnFBLike, OnBindAccount;
    Action OnExit = static () => Environment.Exit(0);

    /// <summary>Accounts are the game's own, not the platform's.</summary>
    public bool localLogin;

    /// <summary>The key that leads back out of the game.</summary>
    protected override void Frame()
    {
        if (World.ExistingService<Keyboard>()?.WentDown(Key.Escape) == true) exitDialog();
    }

    void Call(string operation, params object[] arguments) => World.ExistingService<IPlatform>()?.Call(operation, arguments);

    // --- to the platform ---

    public void startup(string jsonOption) => Call("applicationStartup", jsonOption);

    public void login(string options)
    {
        if (localLogin) OnOpenLogin?.Invoke();
        else Call("authLogin", options, nameof(_OnLogin));
    }

    public void StartGame() => Call("authStartGame");
    public void Logout() => Call("authLoginOut");
    public void exitDialog() => Call("exitDialog");
    public void OpenKF(string jsonOption) => Call("openKF", jsonOption);

    public void EnterGame(string jsonString) => Call("playerEnterGame", jsonString);
    public void LevelUp(string jsonString) => Call("playerLevelUp", jsonString);
    public void ChangeName(string nameString) => Call("onCreateRoleName", nameString);
    public void Install() => Call("install");
    public void Registration() => Call("registration");
    public void PassLevel() => Call("passLevel");

    public void ShareFB() => Call("shareFB");
    public void LikeFB() => Call("likeFB");
    public void BindAccount() => Call("bindAccount");

    /// <summary>Tells what the player has paid.</summary>
    public void Purchase(float money) => Call("purchase", money);

    public void buyProduct(string orderSerial) => Call("iapBuyProduct", orderSerial);
    public void buyWebProduct(string orderSerial) => Call("iapWebBuyProduct", orderSerial);

    /// <summary>Asks for the store's own names and prices of what is on sale.</summary>
    public void getProductInfo(string jsonString) => Call("iapGetProductInfo", jsonString, "_OnGetProductInfo");

    // --- from the platform ---

    public void OnQelApplicationLoaded(string text) => OnInitOK?.Invoke();
    public void _OnLogin(string result) => OnLogin?.Invoke(result);
    public void _OnStartGame(string text) => OnStartGame?.Invoke();
    public void _OnLogout(string text) => OnLogout?.Invoke();
    public void _OnFBShare(string text) => OnFBShare?.Invoke();
    public void _OnFBLike(string text) => OnFBLike?.Invoke();
    public void _BindAccount(string text) => OnBindAccount?.Invoke();
    public void _OnExit(string text) => OnExit();
}
