using System.Runtime.InteropServices;

namespace Veloria.Server;

/// <summary>
/// What a client knows of its player. The server compares after each request and pushes what differs, so that no change
/// can be forgotten by whoever makes it.
/// </summary>
sealed class Told
{
    readonly Dictionary<int, int> money = [], values = [], items = [];
    readonly Dictionary<int, byte[]> heroes = [], jewels = [], tasks = [], dailyTasks = [];

    public List<PBIntIntEntry> Money(Player player) => News(money, player.Money.Select(amount => ((int)amount.Key, amount.Value)));

    public List<PBIntIntEntry> Values(Player player) => News(values, player.Values());

    /// <summary>Items that are gone come with the number 0.</summary>
    public List<PBItemInfo> Items(Player player)
    {
        var gone = items.Where(item => item.Value > 0 && !player.Items.ContainsKey(item.Key)).Select(item => (item.Key, 0)).ToList();
        var news = News(items, gone.Concat(player.Items.Select(item => (item.Key, item.Value))));
        return [.. news.Select(item => new PBItemInfo { bid = item.key, num = item.value })];
    }

    public List<PBJewelInfo> Jewels(Player player) => News(jewels, player.JewelRecords(), jewel => jewel.uid);

    public List<int> LostJewels(Player player)
    {
        List<int> lost = [.. jewels.Keys.Where(jewel => !player.Jewels.ContainsKey(jewel))];
        foreach (var jewel in lost) jewels.Remove(jewel);
        return lost;
    }

    public List<PBBaseHeroInfo> Heroes(Player player) => News(heroes, player.HeroRecords(), hero => hero.hid);

    public List<PBTaskInfo> Tasks(List<PBTaskInfo> now) => News(tasks, now, task => task.tid);

    public List<PBTaskInfo> DailyTasks(List<PBTaskInfo> now) => News(dailyTasks, now, task => task.tid);

    /// <summary>Takes all as told: the answers to a login and its first requests bring it.</summary>
    public void TakeAll(Player player)
    {
        Money(player);
        Values(player);
        TakeBag(player);
        Heroes(player);
        Tasks([.. player.Tasks()]);
        DailyTasks([.. player.DailyTasks()]);
    }

    public void TakeBag(Player player)
    {
        Items(player);
        Jewels(player);
    }

    /// <summary>A value as the client knows it.</summary>
    public int Value(PlayerValue value) => values.GetValueOrDefault((int)value);

    static List<PBIntIntEntry> News(Dictionary<int, int> known, IEnumerable<(int Key, int Value)> now)
    {
        var news = new List<PBIntIntEntry>();
        foreach (var (key, value) in now)
        {
            ref var before = ref CollectionsMarshal.GetValueRefOrAddDefault(known, key, out var exists);
            if (exists && before == value) continue;
            before = value;
            news.Add(new() { key = key, value = value });
        }
        return news;
    }

    static List<T> News<T>(Dictionary<int, byte[]> known, IEnumerable<T> now, Func<T, int> key)
    {
        var news = new List<T>();
        foreach (var record in now)
        {
            var bytes = Program.SetInfo(record);
            if (known.TryGetValue(key(record), out var before) && before.AsSpan().SequenceEqual(bytes)) continue;
            known[key(record)] = bytes;
            news.Add(record);
        }
        return news;
    }
}
