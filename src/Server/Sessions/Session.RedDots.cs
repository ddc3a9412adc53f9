namespace Veloria.Server;

partial class Player
{
    /// <summary>How many reasons each red dot had when the client last erased it.</summary>
    public Dictionary<int, int> SeenDots { get; set; } = [];
}

// A red dot shows while it has more reasons than when the client last erased it.
partial class Session
{
    static readonly SortedList<int, Func<Session, int>> redDots = Hooks<RedDotAttribute>.ByKey<Func<Session, int>>(typeof(Session));

    /// <summary>The dots that the client shows; null until it has heard of them.</summary>
    HashSet<int>? shownDots;

    void PushRedDots()
    {
        List<int> on = [], off = [];
        foreach (var (dot, count) in redDots)
        {
            var reasons = count(this);
            var seen = Player.SeenDots[dot] = Math.Min(Player.SeenDots.GetValueOrDefault(dot), reasons);
            if (shownDots == null || shownDots.Contains(dot) != reasons > seen) (reasons > seen ? on : off).Add(dot);
        }
        (shownDots ??= []).ExceptWith(off);
        shownDots.UnionWith(on);
        if (on.Count > 0) Send(new PBRedPointNotice { type = (int)RedPointChange.Show, index = on });
        if (off.Count > 0) Send(new PBRedPointNotice { type = (int)RedPointChange.Hide, index = off });
    }

    void Answer(PBRedPointErase request)
    {
        if (redDots.TryGetValue(request.index, out var count)) Player.SeenDots[request.index] = count(this);
    }
}
