namespace Veloria.Client;

/// <summary>
/// Spreads the figures of a fight over the ground. The rules have all of them on one line, where they would hide each other; here those
/// at the same place of the line make room up and down the screen, the taller ones behind, as for a picture of a group.
/// </summary>
public sealed class Lanes
{
    /// <summary>The lanes farthest before the fight line and behind it.</summary>
    const float First = -80, Last = 85;

    /// <summary>How far a head has to rise over the one before it, and how far apart two figures stand at least.</summary>
    const float FreeHead = 105, LeastGap = 15;

    /// <summary>How fast a unit makes room, and how fast it goes back to its own lane, in shares a second.</summary>
    const float Yielding = 8, Returning = 0.7f;

    /// <summary>A unit's own lane lies the farther back the taller it is, in the middle part of the ground.</summary>
    const float UsualHeight = 210, LanePerHeight = 0.7f, OwnLanes = 0.75f;

    /// <summary>Bosses and elites stand behind the fight line, which leaves the ground before them to those who crowd there.</summary>
    const float GreatLane = 30;

    /// <summary>Those farther up the screen are drawn first and are smaller.</summary>
    const float NearestDepth = FightRender.PlayerMaxPos, DepthPerLane = 12, Vanishing = 900;

    readonly List<UnitView> standing = [];

    public static float DepthOf(float lane) => MathF.Round(NearestDepth - (lane - First) * DepthPerLane);

    public static float SizeOn(float lane) => 1 - lane / Vanishing;

    /// <summary>Where a unit stands while nobody is in its way.</summary>
    public static float HomeOf(UnitView unit) =>
        unit.GivesWay ? Math.Clamp((unit.Height - UsualHeight) * LanePerHeight, First * OwnLanes, Last * OwnLanes) : GreatLane;

    public void Clear() => standing.Clear();

    public void Add(UnitView unit) => standing.Add(unit);

    /// <summary>Lets the units make room for a frame.</summary>
    public void Spread(float seconds)
    {
        if (seconds <= 0) return;
        for (var i = 0; i < standing.Count; i++)
            if (standing[i].GivesWay) Move(i, seconds);
    }

    /// <summary>The unit of one side that is nearest to a place of the fight line.</summary>
    /// <param name="ofLeftSide">The player's side.</param>
    /// <param name="ahead">1 only those whose bodies reach farther to the right than the place, -1 to the left, 0 all.</param>
    public UnitView? Nearest(bool ofLeftSide, float z, int ahead)
    {
        UnitView? nearest = null;
        for (var i = 0; i < standing.Count; i++)
        {
            var unit = standing[i];
            if (unit.OfLeftSide != ofLeftSide || ahead != 0 && (unit.Place.Z - z) * ahead < -unit.HalfWidth) continue;
            if (nearest == null || Math.Abs(unit.Place.Z - z) < Math.Abs(nearest.Place.Z - z)) nearest = unit;
        }
        return nearest;
    }

    void Move(int index, float seconds)
    {
        var unit = standing[index];
        var push = 0f;
        var pushing = 0;
        for (var i = 0; i < standing.Count; i++)
        {
            var by = i == index ? 0 : Push(unit, standing[i], isLater: index > i);
            push += by;
            if (by != 0) pushing++;
        }
        // In a long frame a crowd would else throw each of its members too far, and back in the next one.
        var yielding = MathF.Min(1f / (pushing + 1), Yielding * seconds);
        var lane = unit.Lane + push * yielding + (HomeOf(unit) - unit.Lane) * MathF.Min(1, Returning * seconds);
        lane = Math.Clamp(lane, First, Last);
        if (Math.Abs(lane - unit.Lane) > 0.01f) unit.StandOn(lane);
    }

    /// <summary>How far a unit has to go because of another one; below 0 down the screen.</summary>
    static float Push(UnitView unit, UnitView other, bool isLater)
    {
        var shared = 1 - Math.Abs(other.Place.Z - unit.Place.Z) / (unit.HalfWidth + other.HalfWidth);
        if (shared <= 0) return 0;
        var taller = unit.Height - other.Height;
        var side = taller > 0 || taller == 0 && isLater ? 1 : -1;
        var gap = MathF.Max(LeastGap, FreeHead - Math.Abs(taller)) * MathF.Min(1, shared * 2);
        var missing = gap - side * (unit.Lane - other.Lane);
        return missing <= 0 ? 0 : side * missing * (other.GivesWay ? 1 : 2);
    }
}
