namespace Veloria.Engine;

/// <summary>On request adds copies of a template and spreads all children along the depth.</summary>
public sealed class AddChild : Component
{
    public SceneObject? baseObj;
    public bool bAdd;
    public float Width = 100;
    public int AddNum;

    protected internal override void Frame()
    {
        if (!bAdd) return;
        bAdd = false;
        if (baseObj == null) return;
        for (var i = 0; i < AddNum; i++) baseObj.Copy(Owner).Position = default;
        MapGrid.SpreadInDepth(Owner, Width);
    }
}
