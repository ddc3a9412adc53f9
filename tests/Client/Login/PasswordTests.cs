using protobuf;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Login;

/// <summary>What the login form offers of the last login, with a keyring that a test can hold up.</summary>
public sealed class PasswordTests : LoginGame
{
    readonly Keyring keyring = new();

    public PasswordTests() => Game.World.SetService<ISecretStore>(keyring);

    static (string, string) Form => (LoginUI.Instance.AccountInput.text, LoginUI.Instance.PasswordInput.text);

    static void Write(string account) => LoginUI.Instance.AccountInput.text = account;

    void Return()
    {
        Client.BackToLogin();
        Game.Step(25);
    }

    [Fact]
    public void The_last_login_stands_in_the_form_and_enters_by_itself()
    {
        Open();
        Assert.Equal(("", ""), Form);
        Submit("Ann", "old");
        CloseNews();
        Return();
        Submit("Ann", "new");
        CloseNews();
        Return();
        Assert.Equal(("Ann", "new"), Form);
        Game.Press("LoginBtn");
        Game.StepUntil(() => Game.Exists("StartBtn"));
    }

    [Theory]
    [InlineData("AccountInput", "Bob", "")]
    [InlineData("PasswordInput", "Ann", "Bob")]
    public void What_is_typed_after_a_press_replaces_what_was_remembered(string field, string account, string password)
    {
        Arrive();
        Return();
        Game.Press($"LoginUI/{field}");
        Game.Type("Bob");
        Assert.Equal((account, password), Form);
    }

    [Fact]
    public void Tab_leads_from_a_typed_password_to_an_empty_name()
    {
        Open();
        Game.Press("LoginUI/PasswordInput");
        Game.Type("secret", Key.Tab);
        Game.Type("Ann");
        Assert.Equal(("Ann", "secret"), Form);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Name_and_password_can_be_typed_as_at_the_first_start(bool hasKeyring)
    {
        Arrive();
        if (!hasKeyring) keyring.Secrets.Clear();
        Return();
        Game.Type("Ann", Key.Tab);
        Game.Type("typed");
        Assert.Equal(("Ann", "typed"), Form);
        // From an empty field the way leads to the name, for whoever wants another.
        LoginUI.Instance.PasswordInput.text = "";
        Game.Type("", Key.Tab);
        Game.Type("Bob");
        Assert.Equal("Bob", Form.Item1);
    }

    [Fact]
    public void A_refused_password_is_not_remembered_and_the_next_one_typed_replaces_it()
    {
        Web.Answer((PBPreLoginRequest _) => new PBPreLoginResponse { result = "Wrong password" });
        Open();
        Submit();
        Assert.Empty(keyring.Secrets);
        Game.StepUntil(() => LoginUI.Instance.PasswordInput.selected);
        Game.Type("right");
        Assert.Equal(("Ann", "right"), Form);
    }

    [Fact]
    public void What_is_typed_before_the_refusal_comes_is_the_next_attempt()
    {
        Web.Answer((PBPreLoginRequest _) => new PBPreLoginResponse { result = "Wrong password" });
        Open();
        Web.Gate = new();
        Submit();
        Game.Type("ri");
        Web.Gate.SetResult();
        Game.StepUntil(() => Tip == "Wrong password");
        Game.Type("ght");
        Assert.Equal(("Ann", "right"), Form);
    }

    [Theory]
    [InlineData("OKBtn", 2)]
    [InlineData("1NOBtn", 1)]
    public void Only_a_yes_begins_a_game_with_a_new_name(string answer, int logins)
    {
        Web.Answer((PBPreLoginRequest login) => new PBPreLoginResponse { result = "A new one?", token = login.account });
        Open();
        Submit("Annn");
        Game.StepUntil(() => Game.Exists("MessageBoxUI"));
        Game.Type("ignored", Key.Enter);
        Game.Press($"MessageBoxUI/{answer}"); // too soon to be meant
        Game.Step(25);
        Assert.Equal("A new one?", Game.TextOf("MessageBoxUI/mTips"));
        Game.Press($"MessageBoxUI/{answer}");
        Game.Step(5);
        Assert.Equal(logins, Web.Commands.Count(ScriptedServer.IdOf<PBPreLoginRequest>().Equals));
        if (logins > 1) return;
        Game.Type("Ann");
        Assert.Equal(("Ann", "secret"), Form);
    }

    [Theory]
    [InlineData("OKBtn", 5, true)] // every second press falls on a button that is too new to answer
    [InlineData("OKBtn", 8, true)]
    [InlineData("1NOBtn", 5, false)]
    [InlineData("1NOBtn", 8, false)]
    public void Pressing_on_and_on_leads_back_to_the_form_but_never_to_a_new_game(string answer, int rhythm, bool isAsked)
    {
        Web.Answer((PBPreLoginRequest login) => new PBPreLoginResponse { result = "A new one?", token = login.account });
        Open();
        Submit("Annn");
        Game.StepUntil(() => Game.Exists("MessageBoxUI"));
        var button = Screen.PlaceOf(Screen.Shown(answer).Single());
        for (var i = 0; i < 12 && Game.Exists("MessageBoxUI"); i++)
        {
            Game.Tap(button);
            Game.Step(rhythm);
        }
        Assert.Equal((isAsked, 1), (Game.Exists("MessageBoxUI"), Web.Commands.Count(ScriptedServer.IdOf<PBPreLoginRequest>().Equals)));
    }

    [Fact]
    public void A_password_typed_after_a_stray_press_replaces_the_refused_one()
    {
        Web.Answer((PBPreLoginRequest _) => new PBPreLoginResponse { result = "Wrong password" });
        Open();
        Submit();
        Game.StepUntil(() => LoginUI.Instance.PasswordInput.selected);
        LoginUI.Instance.PasswordInput.selected = false;
        Game.Type("right");
        Assert.Equal(("Ann", "right"), Form);
    }

    [Fact]
    public void Enter_logs_in_without_a_focus()
    {
        Open();
        (LoginUI.Instance.AccountInput.text, LoginUI.Instance.PasswordInput.text) = ("Ann", "secret");
        LoginUI.Instance.PasswordInput.selected = LoginUI.Instance.AccountInput.selected = false;
        var keys = new HeldKeys();
        Game.World.Service<Keyboard>().Source = keys;
        keys.Down(Key.Enter);
        Game.Step();
        keys.Up(Key.Enter);
        Game.StepUntil(() => Game.Exists("StartBtn"));
    }

    [Fact]
    public void Tab_never_leads_from_a_typed_password_to_a_typed_name()
    {
        Open();
        Game.Type("Ann", Key.Tab);
        Game.Type("typo", Key.Tab);
        Game.Type("secret");
        Assert.Equal(("Ann", "secret"), Form);
    }

    [Theory]
    [InlineData("Ann")]
    [InlineData("Bob")]
    public void After_a_refused_attempt_the_remembered_login_is_still_offered(string account)
    {
        Arrive();
        Return();
        Web.Answer((PBPreLoginRequest _) => new PBPreLoginResponse { result = "Wrong password" });
        Submit(account, "wrong");
        Game.StepUntil(() => LoginUI.Instance.PasswordInput.selected);
        Write("Ann");
        Game.Step(2);
        Assert.Equal(("Ann", "secret"), Form);
    }

    [Fact]
    public void Another_account_is_not_offered_the_password_of_the_last()
    {
        Arrive();
        Return();
        Write("Anna");
        Game.Step(2);
        Assert.Equal(("Anna", ""), Form);
        Write("Ann");
        Game.Step(2);
        Assert.Equal(("Ann", "secret"), Form);
        // Also while the keyring is asked again.
        keyring.Silence = new();
        LoginUI.Instance.StartLoginInit();
        Game.Step(2);
        Write("Bob");
        Game.Step(2);
        Assert.Equal(("Bob", ""), Form);
        keyring.Silence.SetResult();
        Write("Ann");
        Game.Step(3);
        Assert.Equal(("Ann", "secret"), Form);
        // What the player has typed stays.
        LoginUI.Instance.PasswordInput.text = "mine";
        Write("Bob");
        Game.Step(2);
        Assert.Equal(("Bob", "mine"), Form);
    }

    [Fact]
    public void Each_of_the_last_accounts_keeps_its_password()
    {
        foreach (var account in (string[])["Ann", "Bob", "Ann ", "Cid", "Dee", "Eve", "Fay"])
        {
            Open();
            Submit(account, account + "'s");
            CloseNews();
            Return();
        }
        foreach (var (account, password) in (ReadOnlySpan<(string, string)>)[("ann", "Ann 's"), ("Bob", ""), ("Fay", "Fay's")])
        {
            Write(account);
            Game.Step(2);
            Assert.Equal(password, Form.Item2);
        }
    }

    [Theory]
    [InlineData("gateway")]
    [InlineData("folder")]
    public void Password_is_not_offered_for_another_gateway_or_folder(string other)
    {
        using var elsewhere = new TempFolder();
        Arrive();
        if (other == "folder") Game.World.SetService(new UserFiles(elsewhere.Path));
        else InitGame.Instance!.Settings = InitGame.Instance.Settings with { LoginUrl = "https://veloria.example/" };
        Return();
        Assert.Equal(("Ann", ""), Form);
    }

    [Fact]
    public void A_keyring_that_does_not_answer_holds_up_no_login_and_replaces_nothing_typed()
    {
        Arrive();
        keyring.Silence = new();
        Return();
        Assert.Equal(("Ann", ""), Form);
        LoginUI.Instance.PasswordInput.text = "typed";
        keyring.Silence.SetResult();
        Game.Step(5);
        Assert.Equal(("Ann", "typed"), Form);
        keyring.Silence = new();
        Game.Press("LoginBtn");
        Game.StepUntil(() => Game.Exists("StartBtn"));
    }

    sealed class Keyring : ISecretStore
    {
        public Dictionary<string, string> Secrets { get; } = [];
        public TaskCompletionSource? Silence { get; set; }

        public async Task<string?> Read(string name)
        {
            if (Silence != null) await Silence.Task;
            return Secrets.GetValueOrDefault(name);
        }

        public Task Write(string name, string secret)
        {
            Secrets[name] = secret;
            return Task.CompletedTask;
        }
    }
}
