namespace Veloria.Server;

partial class Session
{
    const string ValuesTopic = "values";

    static readonly Action<Session>[] pushHooks = Hooks<PushesAttribute>.InOrder<Action<Session>>(typeof(Session));
    static readonly SortedList<int, Func<Session, int>> pushedValues =
        Hooks<PushedValueAttribute>.ByKey<Func<Session, int>>(typeof(Session));

    ClientSnapshot snapshot = new();

    /// <summary>While set, nothing is sent.</summary>
    bool muted;

    /// <summary>Pushes what has changed since the client last heard of it.</summary>
    public void PushChanges()
    {
        if (!IsLoggedIn) return;
        player.Regenerate(server.Now); // what has just been spent begins to come back
        PushPlayer();
        foreach (var push in pushHooks) push(this);
        if (!muted) PushRedDots();
    }

    /// <summary>Brings the snapshot up to date without sending: for state that reaches the client in a reply.</summary>
    void MarkAsSent(Action push)
    {
        muted = true;
        try { push(); }
        finally { muted = false; }
    }

    void PushPlayer()
    {
        var level = SentValue(PlayerValue.Level);
        int maxStamina = SentValue(PlayerValue.MaxStamina), maxHeroLevel = SentValue(PlayerValue.MaxHeroLevel);
        var push = new PBRefreshPlayer
        {
            pid = Player.Pid,
            money = snapshot.ChangedNumbers("money", Player.Money.Select(amount => ((int)amount.Key, amount.Value))),
            other = snapshot.ChangedNumbers(ValuesTopic, pushedValues.Select(value => (value.Key, value.Value(this)))),
        };
        if (push.money.Count > 0 || push.other.Count > 0) Send(push);
        if (Player.Level <= level) return;
        // Clients drop the dots of features that the level hasn't opened yet.
        shownDots = null;
        if (level > 0) Send(new PBPlayerUpLevelResponse
        {
            level = level,
            n_level = Player.Level,
            // Without what the levels gave back. What was sent last doesn't know yet what the fights have cost.
            cur_power = Player.Stamina.Count - Enumerable.Range(level + 1, Player.Level - level).Sum(PlayerGrowth.StaminaOf),
            n_cur_power = Player.Stamina.Count,
            max_power = maxStamina,
            n_max_power = SentValue(PlayerValue.MaxStamina),
            hero_max_level = maxHeroLevel,
            n_hero_max_level = SentValue(PlayerValue.MaxHeroLevel),
        });
    }

    int SentValue(PlayerValue value) => snapshot.Number(ValuesTopic, (int)value);
}
