using System.Numerics;

namespace Veloria.Client;

/// <summary>Tells a wipe over an area from a tap.</summary>
public sealed class Swipe(float far = 75)
{
    float way;

    public void Press() => way = 0;

    public void Drag(Vector2 by) => way += by.X;

    /// <summary>1 for the next page, -1 for the one before, 0 to stay.</summary>
    public int Release()
    {
        var turned = way > far ? -1 : way < -far ? 1 : 0;
        way = 0;
        return turned;
    }
}
