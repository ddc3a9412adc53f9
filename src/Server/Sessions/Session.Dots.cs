namespace Veloria.Server;

// Red dots that the server answers for. A dot shows while there is more to see than when the client last erased it.
partial class Session
{
    const int Mail = 0, Tasks = 2, DailyTasks = 3, Shown = 0, Hidden = -1;

    readonly Dictionary<int, int> seen = [];
    readonly HashSet<int> dots = [];

    void TellDots(Player player)
    {
        var now = new Dictionary<int, int>
        {
            [Mail] = player.Mails.Count(mail => !mail.IsRead || mail.HasGifts),
            [Tasks] = player.TasksAreOpen ? player.Tasks().Count(task => task.stat == Player.TaskDone) : 0,
            [DailyTasks] = player.TasksAreOpen ? player.DailyTasks().Count(task => task.stat == Player.TaskDone) : 0,
        };
        foreach (var (dot, causes) in now) seen[dot] = Math.Min(seen.GetValueOrDefault(dot), causes);
        List<int> on = [.. now.Keys.Where(dot => now[dot] > seen[dot] && dots.Add(dot))];
        List<int> off = [.. now.Keys.Where(dot => now[dot] <= seen[dot] && dots.Remove(dot))];
        if (on.Count > 0) Send(new PBRedPointNotice { type = Shown, index = on });
        if (off.Count > 0) Send(new PBRedPointNotice { type = Hidden, index = off });
    }

    void Answer(PBRedPointErase request)
    {
        if (seen.ContainsKey(request.index)) seen[request.index] = int.MaxValue; // cut down to what there is at the next look
    }
}
