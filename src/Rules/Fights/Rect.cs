namespace Veloria.Rules;

/// <summary>An upright rectangle on the fight field: x runs across the scene, y is the height.</summary>
public readonly record struct Rect(float x, float y, float width, float height)
{
    public float xMin => x;
    public float xMax => x + width;
    public float yMin => y;
    public float yMax => y + height;
}
