using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests;

/// <summary>What a piece of an effect shows, as a fight sees it: x to the right (the world's z), y up.</summary>
static class Pieces
{
    public static List<Corner[]> Quads(this Visual visual)
    {
        var found = new List<Corner[]>();
        foreach (var pass in visual.Passes)
            for (var i = 0; i < pass.Quads.Count; i += 4) found.Add(pass.Quads.Corners.Slice(i, 4).ToArray());
        return found;
    }

    public static Vector2 Middle(this Corner[] quad) => (At(quad[0]) + At(quad[1]) + At(quad[2]) + At(quad[3])) / 4;

    /// <summary>From the picture's left edge to its right one.</summary>
    public static Vector2 Width(this Corner[] quad) => At(quad[1]) - At(quad[0]);

    /// <summary>Whether a player could see it.</summary>
    public static bool Shows(this Corner[] quad) => quad.Max(corner => corner.Color >> 24) > 12 && Vector2.Distance(At(quad[0]), At(quad[2])) > 4;

    static Vector2 At(Corner corner) => new(corner.Position.Z, corner.Position.Y);
}
