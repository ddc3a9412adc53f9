namespace Veloria.Engine;

/// <summary>Keeps the edges of a dragged map at the edges of the screen or beyond.</summary>
public sealed class MapMove : Component
{
    public DragObject? DragObj;
    public SceneObject? BackObj;
    public int minX = -3408, maxX = -88;

    /// <summary>The map's width, and how far its middle lies off.</summary>
    public int width = 1380, move = 29;

    public void SetWidth()
    {
        var screen = (int)World.Service<GameLink>().ScreenWidth;
        minX = screen / 2 - move - width / 2;
        maxX = width / 2 - move - screen / 2;
        if (DragObj != null) (DragObj.MinPos, DragObj.MaxPos) = (minX, maxX);
    }
}
