namespace Veloria.Tables;

/// <summary>What the calendar times besides activities: windows and games with messages of their own.</summary>
public enum CalendarEvent { Discounts = 100, RedPackets, MonthFund1, MonthFund2, TeamBuying, Wall, Board, Dials }

/// <summary>An activity or event, and the days of the cycle on which it runs.</summary>
public sealed class CalendarEntry(RowReader row)
{
    /// <summary>The activity's id: below 10000 in the normal hub, below 20000 in the special one, above in the half-month window.</summary>
    public int id { get; init; } = row.Int();
    /// <summary>An <see cref="ActivityType"/> or a <see cref="CalendarEvent"/>.</summary>
    public int kind { get; init; } = row.Int();
    /// <summary>"1-5;10-14": each span is a run of its own.</summary>
    public IReadOnlyList<(int First, int Last)> days { get; init; } = Spans(row, row.Text());
    public int priority { get; init; } = row.Int();
    public string caption { get; init; } = row.Text();
    public string icon { get; init; } = row.Text();
    public string title { get; init; } = row.Text();
    public string text { get; init; } = row.Text();

    static List<(int, int)> Spans(RowReader row, string cell)
    {
        var spans = new List<(int First, int Last)>();
        if (row.IsBlank) return spans;
        foreach (var span in cell.Split(';'))
        {
            var ends = span.Split('-');
            var (first, last) = (row.Number(ends[0]), row.Number(ends[^1]));
            if (first <= spans.LastOrDefault().Last || last < first || last > CalendarTable.CycleDays)
                row.Fail($"'{span}' is not a rising span of days from 1 to {CalendarTable.CycleDays}");
            spans.Add((first, last));
        }
        return spans;
    }
}

/// <summary>When which activity runs. Only the server reads it.</summary>
public sealed class CalendarTable() : KeyedTable<CalendarTable, CalendarEntry>("CalendarTable", row => new(row))
{
    public const int CycleDays = 14;
}

/// <summary>A row of an activity: a goal with its reward, or a ware with its cost.</summary>
public sealed class CalendarAward(RowReader row)
{
    public int activity { get; init; } = row.Int();
    /// <summary>Unique within the activity. Of a login reward, its last two digits are the day.</summary>
    public int id { get; init; } = row.Int();
    /// <summary>The <see cref="ActivityType"/> that says what is counted, or that the row is a ware.</summary>
    public int type { get; init; } = row.Int();
    /// <summary>What has to be counted. Of a ware at half price: its full price. Of the arena race: the last place that gets it.</summary>
    public int goal { get; init; } = row.Int();
    /// <summary>Claims or purchases a run.</summary>
    public int limit { get; init; } = row.Int();
    /// <summary>The player takes one of the gains, not all.</summary>
    public bool choose { get; init; } = row.Flag();
    /// <summary>The price in tenths of the usual one; may be empty.</summary>
    public string discount { get; init; } = row.Text();
    public string text { get; init; } = row.Text();
    public IReadOnlyList<ActiveTaskReward> costs { get; init; } = row.Rewards(2, reward => reward.mType > 0);
    public IReadOnlyList<ActiveTaskReward> gains { get; init; } = row.Rewards(4, reward => reward.mType > 0);

    internal int Line { get; } = row.Line;
}

/// <summary>The rows of the calendar's activities. Only the server reads it.</summary>
public sealed class CalendarAwardTable() : GroupedTable<CalendarAwardTable, CalendarAward>("CalendarAwardTable", row => new(row))
{
    public IReadOnlyList<CalendarAward> AwardsOf(int activity) => Group(activity) ?? [];
}
