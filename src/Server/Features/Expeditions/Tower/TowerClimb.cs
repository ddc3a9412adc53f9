namespace Veloria.Server;

/// <summary>Where a player stands in the tower.</summary>
public sealed class TowerClimb
{
    [Limits(1, 1000)]
    public int Floor { get; set; } = 1;

    /// <summary>The highest floor that was climbed to; 0 until the first is passed.</summary>
    [Limits(0, 1000)]
    public int Best { get; set; }

    public int ChoicesMade { get; set; }

    /// <summary>This floor's monsters by grade: those that are gone, and those that the next fight holds.</summary>
    [Limits(0, 1000)]
    public int[] Defeated { get; set; } = new int[TowerRules.Grades];

    [Limits(0, 1000)]
    public int[] Chosen { get; set; } = new int[TowerRules.Grades];

    /// <summary>Waits from a reset until it is bought or declined.</summary>
    public TowerOffer? Offer { get; set; }

    public TowerInfo Row() => TowerTable.Instance.GetTowerInfo(Floor) ?? throw new Refusal("This floor is closed.");

    public int[] Left() => [.. Row().mMonsterList.Zip(Defeated, static (kind, gone) => Math.Max(0, kind.mNum - gone))];

    public int ChoicesLeft() => TowerRules.ChoicesPerFloor - ChoicesMade;

    /// <param name="count">0 for all that are left.</param>
    public void Choose(int count, Random random)
    {
        int[] grades = [.. Left().SelectMany(static (left, grade) => Enumerable.Repeat(grade, left))];
        if (grades.Length == 0) throw new Refusal("Nobody is left on this floor.");
        if (ChoicesLeft() < 1) throw new Refusal("You have no choices left on this floor.");
        if (count < 0 || count > grades.Length) throw new Refusal("There aren't that many on this floor.");
        if (count == 0) count = grades.Length;
        // All are chosen already: another choice would buy the same enemies.
        if (count == grades.Length && count == Chosen.Sum()) return;
        random.Shuffle(grades);
        Chosen = new int[TowerRules.Grades];
        foreach (var grade in grades.Take(count)) Chosen[grade]++;
        ChoicesMade++;
    }

    /// <summary>True if that empties the floor. The climb then moves up; the top floor stays empty.</summary>
    public bool Defeat(int[] monsters)
    {
        Defeated = [.. Defeated.Zip(monsters, static (before, now) => before + now)];
        Chosen = new int[TowerRules.Grades];
        if (Left().Sum() > 0) return false;
        if (Floor < TowerRules.TopFloor) Enter(Floor + 1);
        Best = Math.Max(Best, Floor);
        return true;
    }

    public void Enter(int floor)
    {
        Floor = floor;
        ChoicesMade = 0;
        Defeated = new int[TowerRules.Grades];
        Chosen = new int[TowerRules.Grades];
    }
}
