namespace Veloria.Client;

/// <summary>What the windows write about a jewel's attributes.</summary>
static class JewelTexts
{
    const int RefinedTo = 1070;

    /// <param name="coloured">The attributes' names have their colours, which need a dark ground.</param>
    public static string Attributes(IEnumerable<IntKeyValue> perLevel, int level, bool coloured = true, string between = "\n") =>
        string.Join(between, perLevel.Select(gain => GameClient.Instance.GetAttrStr(gain.key, gain.value * level, bAttrColor: coloured)));

    /// <summary>A line for each attribute that refining unlocks in a red jewel.</summary>
    /// <param name="refine">The jewel's level, by which the lines are coloured; null leaves them plain.</param>
    public static string Unlocks(int kind, int? refine, string locked = Cost.Red) => string.Join('\n', JewelMath.Unlocks(kind).Select(unlock =>
    {
        var line = Dialogs.Text(RefinedTo, ("$", unlock.mId)) + GameClient.Instance.GetAttrStr(unlock.mType, unlock.mNum);
        return refine == null ? line : $"{(refine < unlock.mId ? locked : Cost.Enough)}{line}[-]";
    }));
}
