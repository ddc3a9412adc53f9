namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Several bonuses in one line.</summary>
    public string AttributeList(IEnumerable<IntKeyValue> bonuses, int heroId = 0) =>
        string.Join(", ", bonuses.Select(bonus => GetAttrStr(bonus.key, bonus.value, false, heroId)));
}
