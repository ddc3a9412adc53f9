using System.Numerics;

namespace Veloria.Engine;

static class Pieces
{
    /// <summary>Adds an upright rectangle given by its top left and bottom right corners.</summary>
    public static void AddPiece(this Quads quads, Vector2 topLeft, Vector2 bottomRight, Vector2 uvFrom, Vector2 uvTo, uint color) =>
        quads.AddPiece(topLeft, bottomRight, uvFrom, uvTo, color, color);

    public static void AddPiece(this Quads quads, Vector2 topLeft, Vector2 bottomRight, Vector2 uvFrom, Vector2 uvTo, uint top,
        uint bottom) => quads.Add(
        new(new(bottomRight.X, topLeft.Y, 0), new(uvTo.X, uvFrom.Y), top),
        new(new(bottomRight, 0), uvTo, bottom),
        new(new(topLeft.X, bottomRight.Y, 0), new(uvFrom.X, uvTo.Y), bottom),
        new(new(topLeft, 0), uvFrom, top));
}
