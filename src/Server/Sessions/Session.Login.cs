namespace Veloria.Server;

partial class Session
{
    /// <summary>Bits of the word that switches features of the client on.</summary>
    const int PurchasesSwitch = 1 << 1, CodesSwitch = 1 << 2;

    internal const string LoginExpired = "Your login has run out. Please log in again.";

    PBLoginResponse Answer(PBLoginRequest request)
    {
        if (server.Realm.Find(request.account) is not { } account || !server.GameTokens.Contains(account, request.token))
            throw new Refusal(LoginExpired);
        var isNew = account.Player == null;
        account.Player ??= NewPlayer.Create(server);
        account.Player.CatchUpGuides();
        Enter(account.Player, request.token);
        // This reply and those to the first requests bring the whole state.
        MarkAsSent(PushChanges);
        return new()
        {
            info = Player.Record(),
            fight = Player.Team,
            aidInfo = Player.AidTeam,
            pet = Player.FollowingPet(),
            max_level = PlayerGrowth.MaxLevel,
            isNew = isNew ? 1 : 0,
            power = Player.Power(),
            flags = PurchasesSwitch | CodesSwitch,
            // Anything but 0 makes the client ask before it pays for a new name.
            editNameCD = Player.HasRenamed ? 1 : 0,
        };
    }

    PBReLoginResponse Answer(PBReLoginRequest request)
    {
        var account = server.Realm.Accounts.Find(known => known.Player?.Pid == request.pid);
        if (account?.Player == null || !server.GameTokens.Contains(account, request.token)) throw new Refusal(LoginExpired);
        var lastDay = account.Player.Day.Date;
        Enter(account.Player, request.token);
        // Midnight has passed while the connection was down. The client still holds yesterday's attempts and events.
        if (Player.Day.Date != lastDay) Send(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_0AM, time = server.Now });
        // The old one stays good: the answer that brings the new one can be lost.
        token = server.GameTokens.Issue(account);
        // Pushes may have been lost with the old connection, so everything is sent again; the bag as a whole, since only
        // that tells what is gone.
        Send(Answer(new PBItemListRequest()));
        MarkAsSent(PushBag);
        Send(new PBVIPRechargeResponse { vip = Player.Vip, recharge = Player.Recharged });
        return new() { token = token };
    }

    void Enter(Player entering, string loginToken)
    {
        foreach (var older in server.SessionsOf(entering))
            if (older != this) older.CloseForNewLogin(loginToken);
        waitForLogin?.Dispose();
        player = entering;
        token = loginToken;
        entering.LastLogin = server.Now;
        reader!.MaxBodyLength = Frame.MaxBodyLength;
        ApplyElapsedTime();
        snapshot = new();
        shownDots = null;
    }

    /// <summary>The account has been opened elsewhere, unless it is the same client that has lost its connection.</summary>
    void CloseForNewLogin(string loginToken)
    {
        var account = server.Realm.Accounts.Find(account => account.Player == player);
        if (token != loginToken && account != null) server.GameTokens.Revoke(account, token);
        Send(new PBMaintainNotice { info = "Your account has been opened in another window. This one closes.", stop = 1 });
        Close();
    }

    PBPingResponse Answer(PBPingRequest _) => new() { system_time = server.Now };
}
