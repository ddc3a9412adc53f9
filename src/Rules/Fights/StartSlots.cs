namespace Veloria.Rules;

/// <summary>
/// Where the units of a side stand when a fight begins, measured from the field's left edge. Those who keep the least distance
/// to their target stand in front; among equals, the earlier one. Places come back in the order of the distances.
/// </summary>
public static class StartSlots
{
    const int Gap = 100;

    /// <summary>Against monsters the places are fixed: 400, 300, 200, 100.</summary>
    public static int[] AgainstMonsters(IReadOnlyList<int> keepDistances) => Line(keepDistances, 400, -1, spread: false);

    public static int[] OwnSide(IReadOnlyList<int> keepDistances) => Line(keepDistances, 800, -1, spread: true);

    public static int[] OtherSide(IReadOnlyList<int> keepDistances) => Line(keepDistances, 1248, 1, spread: true);

    /// <param name="back">The direction away from the other side.</param>
    /// <param name="spread">Each unit stands back by half its distance, and one gap behind the unit before it at least.</param>
    static int[] Line(IReadOnlyList<int> keepDistances, int front, int back, bool spread)
    {
        var places = new int[keepDistances.Count];
        var free = int.MinValue;
        foreach (var unit in Enumerable.Range(0, places.Length).OrderBy(unit => keepDistances[unit] / 2))
        {
            var behind = Math.Max(free, spread ? keepDistances[unit] / 2 : 0);
            places[unit] = front + back * behind;
            free = behind + Gap;
        }
        return places;
    }
}
