using System.Numerics;

namespace Veloria.Client;

// Where on the ground of the screen the unit stands. No rule knows of it.
partial class UnitView
{
    const float Slimmest = 100;

    Vector3 place;

    /// <summary>Where the rules or a recording have the unit. It is drawn <see cref="Raised"/> higher.</summary>
    public Vector3 Place
    {
        get => place;
        set
        {
            // A unit that shows off its skill keeps its place before the mask.
            var depth = value.X == place.X ? root.Position.X : value.X;
            place = value;
            root.Position = new(depth, value.Y + Raised, value.Z);
        }
    }

    public float Raised => Lane - Ground;

    /// <summary>How high above the fight line the rules have this unit's ground; its lane stands in for that.</summary>
    public float Ground { get; private set; }

    /// <summary>How far behind the fight line the unit stands, as a height on the screen; below 0 it stands before the line.</summary>
    public float Lane { get; private set; }

    /// <summary>How tall the figure is, with its hat and all.</summary>
    public float Height { get; private set; }

    /// <summary>Half the room that the figure takes along the line.</summary>
    public float HalfWidth => Math.Max(role.mBodyWidth, Slimmest) * Enlargement / 2;

    /// <summary>Bosses and elites make room for nobody.</summary>
    public bool GivesWay => !IsGreat;

    public void StandOn(float lane)
    {
        Lane = lane;
        root.Position = new(Lanes.DepthOf(lane), place.Y + Raised, place.Z);
        if (root.Scale != default) RestoreScale();
    }

    /// <summary>To be called when the unit is put on the field.</summary>
    /// <param name="groundHeight">How high the rules have its ground.</param>
    public void EnterField(float groundHeight)
    {
        Ground = groundHeight - Global.earthHight;
        StandOn(Lanes.HomeOf(this));
    }
}
