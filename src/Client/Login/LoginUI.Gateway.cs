using System.Collections;

namespace Veloria.Client;

// The gateway turns a password into a token, and the token into the list of servers.
partial class LoginUI
{
    /// <summary>A server with this number hides all others.</summary>
    const int OnlyServer = 999;

    /// <summary>Nobody has read a question sooner. Two quick presses fit in, since a button that has just appeared ignores the first.</summary>
    const double ReadingTime = 1;

    const int NoAccount = 112, NoPassword = 117, Asking = 119, TooOld = 154, PlaceInQueue = 527, NewGame = 7113, BackToForm = 7114;

    public UIInput AccountInput = null!, PasswordInput = null!;
    [FromLayout] SceneObject LoginObj = null!, SDKLoginBtnObj = null!, vipWaiter = null!, PreTeamObj = null!;

    /// <summary>Account and token, with a colon between them.</summary>
    string loginToken = "";

    /// <summary>What the platform wants the gateway to know besides.</summary>
    string loginOther = "";

    /// <summary>What the gateway says of a closed server.</summary>
    string stopStr = "";

    /// <summary>Grows with each question: an answer counts only until the next is asked or the window opens anew.</summary>
    int question;

    /// <param name="shownAfter">Fixed steps until the waiting box can be seen.</param>
    void Ask<TRequest, TReply>(TRequest request, Action<TReply> answered, int shownAfter = 0) where TRequest : new() where TReply : class
    {
        // Runs on the world's scheduler, since this window can be hidden by the time the answer comes.
        World.Scheduler.Start(Exchange());

        IEnumerator Exchange()
        {
            var own = ++question;
            MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(Asking), shownAfter);
            var answer = Gateway.Ask<TRequest, TReply>(request);
            yield return Wait.For(answer);
            if (own != question) yield break;
            UIManager.Instance.CloseUI(UIName.WAITING_UI);
            if (answer.Result is { } reply) answered(reply);
            else Dialogs.Tip(NoAnswer);
        }
    }

    void Login()
    {
        var (account, password) = (AccountInput.text, PasswordInput.text);
        if (account == "" || password == "")
        {
            Dialogs.Tip(account == "" ? NoAccount : NoPassword);
            SelectEmptyField();
            return;
        }
        // What is typed while the answer is awaited is the next attempt.
        PasswordInput.Suggest(password);
        PasswordInput.SelectAll();
        sendlogin(account, password);
    }

    /// <param name="isNew">The player has said that a new account is meant.</param>
    void sendlogin(string account, string password, bool isNew = false)
    {
        var request = new PBPreLoginRequest { account = account, pwd = password, is_new = isNew };
        Ask(request, (PBPreLoginResponse reply) =>
        {
            // A refusal with a token is a question.
            if (reply is { result: not "", token: not "" }) AskIfNew(reply.result, account, password);
            else if (Dialogs.IsRefused(reply.result))
            {
                if (PasswordInput.text != password) return; // the next attempt has begun
                offered = "";
                if (!AccountInput.selected) PasswordInput.SelectAll();
            }
            else
            {
                Kept?.Set(KeptAccount, account);
                Kept?.Flush();
                RememberPassword(account, password);
                loginToken = $"{account}:{reply.token}";
                ReqServerList();
            }
        });
    }

    /// <summary>Asks whether a new account is meant: whoever has one may have mistyped its name.</summary>
    /// <param name="since">When it was first asked: who presses on and on comes back to the form, never to a new account.</param>
    void AskIfNew(string text, string account, string password, double? since = null)
    {
        AccountInput.selected = PasswordInput.selected = false; // the question lies over them
        var askedAt = Time.Real;
        var firstAskedAt = since ?? askedAt;
        MessageBoxManager.Instance.OpenMessageBox(text, MessageBoxType.MessageBox_OkNO, isNew =>
        {
            // A press so soon was meant for the field below.
            if (Time.Real - (isNew ? askedAt : firstAskedAt) <= ReadingTime) AskIfNew(text, account, password, firstAskedAt);
            else if (isNew) sendlogin(account, password, isNew);
            else
            {
                AccountInput.Suggest(account);
                AccountInput.SelectAll();
            }
        }, Dialogs.Text(NewGame), Dialogs.Text(BackToForm));
    }

    /// <summary>The platform has logged the player in: token, platform and, where it has one, another text, with semicolons between them.</summary>
    public void LoginOver(string jsonString)
    {
        if (jsonString.Split(';') is not [var token, var platform, .. var rest]) return;
        loginToken = token;
        Client.mPlatFrom = platform;
        if (rest.Length > 0) loginOther = rest[0];
        ReqServerList();
    }

    void ReqServerList()
    {
        var parts = loginToken.Split(':');
        var request = new PBPreVerifyRequest
        {
            version = InitGame.Instance?.Version ?? 0, platform = Client.mPlatFrom, uid = parts[0], token = parts.ElementAtOrDefault(1) ?? "", other = loginOther,
        };
        Ask(request, (PBPreVerifyResponse reply) =>
        {
            if (reply.error == 0) Accept(reply);
            else if (reply.error == 1)
                MessageBoxManager.Instance.OpenMessageBox(Dialogs.Text(TooOld), MessageBoxType.MessageBox_Ok, _ =>
                {
                    if (reply.info != "") Browser.Instance.Open(reply.info);
                });
            else MessageBoxManager.Instance.AddShowTips(Dialogs.TextOr(reply.info, NoAnswer));
        });
    }

    void Accept(PBPreVerifyResponse reply)
    {
        PasswordInput.text = "";
        Client.mToken = reply.info;
        Client.mAccount = reply.account;
        Client.AdeKey = reply.stat;
        Client.PTTitle = reply.title;
        TakeServers(reply.list.Find(server => server.area == OnlyServer) is { } only ? [only] : reply.list, reply.note);
        if (InitGame.Instance is { Settings.checkUpdate: true }) StartUpdate();
        if (Client.Platform < PlatformType.RukoAndroid) UIManager.Instance.OpenUI(UIName.LOGIN_NOTE_UI);
    }

    /// <summary>Asks for the player's place in the queue before the chosen server, and goes in when there is none.</summary>
    public void PreTeamRequest()
    {
        if (Chosen is not { } server) return;
        Ask(new PBPreTeamRequest { account = Client.mPlatFrom, server = server.area }, (PBPreTeamResponse reply) =>
        {
            if (reply.result == "") EnterGame();
            else SetPreTeamInfo(reply.index);
        });
    }

    public void SetPreTeamInfo(int PreTeamNum)
    {
        PreTeamObj.Active = true;
        PreTeamObj.SetText("PreTemLab", Dialogs.Text(PlaceInQueue, ("_PreTeamLab", PreTeamNum)));
    }
}
