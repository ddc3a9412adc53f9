namespace Veloria.Server;

partial class Session
{
    internal const string RunOut = "Your login has run out. Please log in again.";

    PBLoginResponse Answer(PBLoginRequest request)
    {
        if (server.Realm.Find(request.account) is not { } account || !server.GameTickets.Holds(account, request.token))
            throw new Refusal(RunOut);
        var isNew = account.Player == null;
        account.Player ??= Newcomer.Make(server.Realm.NextPlayer++, server.Now, server.Today);
        Enter(account.Player, request.token);
        told.TakeAll(Player);
        return new()
        {
            info = Player.Record(),
            fight = Player.Team,
            max_level = PlayerGrowth.MaxLevel,
            isNew = isNew ? 1 : 0,
            power = Player.Power(),
            // Anything but 0 makes the client ask before it pays for a new name.
            editNameCD = Player.Name == "" ? 0 : 1,
        };
    }

    PBReLoginResponse Answer(PBReLoginRequest request)
    {
        var account = server.Realm.Accounts.Find(known => known.Player?.Pid == request.pid);
        if (account?.Player == null || !server.GameTickets.Holds(account, request.token)) throw new Refusal(RunOut);
        Enter(account.Player, request.token);
        // The old one stays good: the answer that brings the new one can be lost.
        token = server.GameTickets.Issue(account);
        // Pushes may have been lost with the old connection, so everything is told again; the bag as a whole, since only
        // that tells what is gone.
        Send(Answer(new PBItemListRequest()));
        told.TakeBag(Player);
        return new() { token = token };
    }

    void Enter(Player entering, string ticket)
    {
        foreach (var older in server.SessionsOf(entering))
            if (older != this) older.GiveWay(ticket);
        (player, token) = (entering, ticket);
        Player.Rest(server.Now);
        Player.BeginDay(server.Today);
        (told, shining) = (new(), null);
    }

    /// <summary>The account has been opened elsewhere, unless it is the same client that has lost its connection.</summary>
    void GiveWay(string ticket)
    {
        var account = server.Realm.Accounts.Find(account => account.Player == player);
        if (token != ticket && account != null) server.GameTickets.Revoke(account, token);
        Send(new PBMaintainNotice { info = "Your account has been opened in another window. This one closes.", stop = 1 });
        Close();
    }
}
