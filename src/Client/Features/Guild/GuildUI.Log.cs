namespace Veloria.Client;

partial class GuildUI
{
    /// <summary>A line of the log: the heading of a day, or one of its entries.</summary>
    readonly record struct LogLine(string Name, string Day, PBGuildLog? Entry);

    [FromLayout] SceneObject GuildLogPanel = null!, GuildLogBase = null!;
    [FromLayout] VirtualGrid GuildLogTable = null!;

    public void SetGuildLogInfo(List<PBGuildLog> logs)
    {
        var windows = UIManager.Instance;
        var days = logs.OrderByDescending(log => log.stamp).GroupBy(log => windows.A_GetResTime(log.stamp, A_TimeMode.A_MD));
        List<LogLine> lines = [];
        foreach (var (index, day) in days.Index())
        {
            lines.Add(new("OneGuildLog/" + Digits(index), day.Key, null));
            lines.AddRange(day.Select(entry => new LogLine("OneGuildInfoLog/0", "", entry)));
        }
        GuildLogPanel.Active = true;
        GuildLogPanel.Show("emptyLog", lines.Count == 0);
        GuildLogTable.Fill(GuildLogBase, lines, (row, line) =>
        {
            row.Name = line.Name;
            row.Show("day", line.Entry == null);
            row.SetText("timeLab", line.Day);
            row.SetText("guildInoftimeLab", line.Entry == null ? "" : windows.GetResTime(line.Entry.stamp));
            row.SetText("guildLogInfoLab", PlayerText.Escape(line.Entry?.info ?? ""));
        });
    }
}
