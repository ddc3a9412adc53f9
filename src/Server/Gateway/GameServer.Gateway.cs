using System.Security.Cryptography;

namespace Veloria.Server;

// The login sequence: a password gives a token, the token gives the list of servers and another token for them.
partial class GameServer
{
    const int Area = 1, MaxName = 32, MaxPassword = 128;

    readonly TokenStore gatewayTokens = new();

    /// <summary>Half of the key that enciphers logins and results; the other half is a text of the game.</summary>
    internal byte[] KeySource { get; } = RandomNumberGenerator.GetBytes(SessionKey.SourceLength);

    internal TokenStore GameTokens { get; } = new();

    /// <summary>Answers one message to the gateway, as a post to its address does.</summary>
    public byte[] Exchange(byte[] message)
    {
        var request = Program.GetInfo<PBMessage>(message);
        return request.cmd switch
        {
            101 => Reply(new PBGameListResponse { list = { ThisServer } }),
            102 => Reply(Login(Program.GetInfo<PBPreLoginRequest>(request.content))),
            104 => Reply(new PBPreTeamResponse { server = Area }),
            105 => Reply(Verify(Program.GetInfo<PBPreVerifyRequest>(request.content))),
            108 => Reply(new PBPreSettingsResponse { flag = UpdateFiles().Any() ? 1 : 0 }),
            _ => throw new WireException($"The gateway has no answer to message {request.cmd}"),
        };
    }

    static byte[] Reply<T>(T record) => Program.SetInfo(new PBMessage { cmd = Commands.Of<T>(), content = Program.SetInfo(record) });

    PBGameInfo ThisServer => new() { name = "Lantern Road", host = "127.0.0.1", port = GamePort, host_id = Area, area = Area };

    PBPreLoginResponse Login(PBPreLoginRequest request)
    {
        var name = request.account.Trim();
        if (name is "" or { Length: > MaxName } || name.Any(letter => letter == ':' || char.IsControl(letter)))
            return new() { result = $"An account name has 1 to {MaxName} letters and no colon." };
        if (request.pwd is "" or { Length: > MaxPassword }) return new() { result = $"A password has 1 to {MaxPassword} letters." };
        var known = Run(() => Realm.Find(name)?.Secret);
        // Whoever presses Tab and Space to log in has typed a blank over the new password.
        if (known == null && string.IsNullOrWhiteSpace(request.pwd)) return new() { result = "The password is blank. Please type it again." };
        // Whoever has a game here and mistypes its name would get a new one. The token tells the client that this is a question.
        if (Options.ConfirmsNewAccounts && !request.is_new && Run(() => Realm.Accounts.Count > 0 && Realm.Find(name) == null))
            return new() { result = $"{PlayerText.Escape(name)} has no game here yet. Begin one?", token = name };
        // Trying a password takes long on purpose; the game goes on meanwhile.
        var matches = known?.Matches(request.pwd) ?? true;
        var secret = known ?? PasswordHash.Of(request.pwd, Options.PasswordRounds);
        return Run(() =>
        {
            var account = Realm.Find(name);
            if (account == null) Realm.Accounts.Add(account = new() { Name = name, Secret = secret });
            account.Secret ??= secret;
            // Two first logins at once: the account belongs to the one that came through.
            if (!matches || account.Secret != secret)
                return new PBPreLoginResponse { result = $"This isn't {PlayerText.Escape(account.Name)}'s password. Forgotten? See README." };
            return new() { token = gatewayTokens.Issue(account) };
        });
    }

    PBPreVerifyResponse Verify(PBPreVerifyRequest request) => Run(() =>
    {
        if (Realm.Find(request.uid) is not { } account || !gatewayTokens.Contains(account, request.token))
            return new PBPreVerifyResponse { error = 2, info = Session.LoginExpired };
        return new()
        {
            info = GameTokens.Issue(account),
            list = { ThisServer },
            last_host = Area,
            title = "Veloria",
            note = "The server is closed for a moment.",
            account = account.Name,
            stat = KeySource,
        };
    });
}
