namespace Veloria.Client;

/// <summary>What the windows write about a jewel's attributes.</summary>
static class JewelTexts
{
    /// <param name="coloured">The attributes' names have their colours, which need a dark ground.</param>
    public static string Attributes(IEnumerable<IntKeyValue> perLevel, int level, bool coloured = true, string between = "\n") =>
        string.Join(between, perLevel.Select(gain => GameClient.Instance.GetAttrStr(gain.key, gain.value * level, bAttrColor: coloured)));
}
