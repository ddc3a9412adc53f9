namespace Veloria.Server;

partial class Session
{
    Told told = new();

    /// <summary>Pushes what has changed since the client last heard of it.</summary>
    public void Tell(bool heroes = true)
    {
        if (!IsLoggedIn) return;
        player.Rest(server.Now); // what has just been spent begins to come back
        int level = told.Value(PlayerValue.Level), stamina = told.Value(PlayerValue.Stamina);
        int maxStamina = told.Value(PlayerValue.MaxStamina), maxHeroLevel = told.Value(PlayerValue.MaxHeroLevel);
        var push = new PBRefreshPlayer { pid = player.Pid, money = told.Money(player), other = told.Values(player) };
        if (push.money.Count > 0 || push.other.Count > 0) Send(push);
        if (player.Level > level && level > 0) Send(new PBPlayerUpLevelResponse
        {
            level = level,
            n_level = player.Level,
            cur_power = stamina,
            n_cur_power = player.Stamina.Count,
            max_power = maxStamina,
            n_max_power = told.Value(PlayerValue.MaxStamina),
            hero_max_level = maxHeroLevel,
            n_hero_max_level = told.Value(PlayerValue.MaxHeroLevel),
        });
        // Clients drop the dots of tasks while the player is too young for them.
        if (player.Level > level) shining = null;
        TellBag(player);
        if (heroes && told.Heroes(player) is { Count: > 0 } changed) Send(new PBRefreshHero { bInfo = changed });
        List<PBTaskInfo> tasks = [], dailyTasks = [];
        if (player.TasksAreOpen) (tasks, dailyTasks) = ([.. player.Tasks()], [.. player.DailyTasks()]);
        TellDots(player, tasks, dailyTasks);
        if (told.Tasks(tasks) is { Count: > 0 } news) Send(new PBTaskRefreshResponse { type = Ordinary, tasks = news });
        if (told.DailyTasks(dailyTasks) is { Count: > 0 } dailyNews) Send(new PBTaskRefreshResponse { type = Daily, tasks = dailyNews });
    }

    void TellBag(Player player)
    {
        var push = new PBRefreshItem { infos = told.Items(player), jewels = told.Jewels(player) };
        if (push.infos.Count > 0 || push.jewels.Count > 0) Send(push);
        if (told.LostJewels(player) is { Count: > 0 } lost) Send(new PBReMoveItem { jewels = lost });
    }
}
