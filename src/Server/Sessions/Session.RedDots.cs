namespace Veloria.Server;

// Red dots that the server answers for. A dot shows while there is more to see than when the client last erased it.
partial class Session
{
    internal const int DailyTasks = 3;
    const int Mail = 0, Tasks = 2, Shown = 0, Hidden = -1;

    /// <summary>The dots that shine at the client; null until it has heard of them.</summary>
    HashSet<int>? shining;

    void TellDots(Player player, List<PBTaskInfo> tasks, List<PBTaskInfo> dailyTasks)
    {
        (int Dot, int Causes)[] now =
        [
            (Mail, player.Mails.Count(mail => !mail.IsRead || mail.HasGifts)),
            (Tasks, tasks.Count(task => task.stat == Player.TaskDone)),
            (DailyTasks, dailyTasks.Count(task => task.stat == Player.TaskDone)),
        ];
        List<int> on = [], off = [];
        foreach (var (dot, causes) in now)
        {
            var seen = player.SeenDots[dot] = Math.Min(player.SeenDots.GetValueOrDefault(dot), causes);
            if (shining == null || shining.Contains(dot) != causes > seen) (causes > seen ? on : off).Add(dot);
        }
        (shining ??= []).ExceptWith(off);
        shining.UnionWith(on);
        if (on.Count > 0) Send(new PBRedPointNotice { type = Shown, index = on });
        if (off.Count > 0) Send(new PBRedPointNotice { type = Hidden, index = off });
    }

    void Answer(PBRedPointErase request)
    {
        if (Player.SeenDots.ContainsKey(request.index)) Player.SeenDots[request.index] = int.MaxValue; // cut down to what there is at the next look
    }
}
