namespace Veloria.Client;

/// <summary>The powers of a piece that wake one after another as it grows: those that are awake are lit.</summary>
public sealed class PowerList : Component
{
    const int RefinedTo = 1070;

    [FromLayout] UIGrid powers = null!;
    [FromLayout] SceneObject power = null!;

    /// <summary>What refining wakes in relics and red jewels.</summary>
    /// <param name="rows">Each with the refining that wakes it as its id. Without any, the list is hidden.</param>
    /// <param name="refining">Null for something that the player doesn't own.</param>
    /// <param name="heroId">Whose attributes are meant; 0 for nobody's.</param>
    /// <param name="asleep">The colour of what is still to come.</param>
    public void Show(IEnumerable<ActiveTaskReward> rows, int? refining, int heroId = 0, string asleep = Cost.Short) =>
        Show([.. rows.Select(row => (row.mId <= refining,
            Dialogs.Text(RefinedTo, ("$", row.mId)) + GameClient.Instance.GetAttrStr(row.mType, row.mNum, heroId: heroId)))], refining == null ? "" : asleep);

    public void Show(IReadOnlyCollection<(bool IsAwake, string Words)> rows, string asleep = Cost.Short)
    {
        Owner.Active = rows.Count > 0;
        var onPale = power.GetBelow<UILabel>(inactive: true)!.color;
        powers.Fill(power, rows, (line, row) =>
        {
            line.Show("awake", row.IsAwake);
            var words = line.GetBelow<UILabel>(inactive: true)!;
            words.text = (row.IsAwake ? Cost.Enough : asleep) + row.Words;
            words.color = row.IsAwake ? Color.White : onPale;
        });
    }
}
