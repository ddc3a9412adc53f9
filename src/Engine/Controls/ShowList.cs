namespace Veloria.Engine;

/// <summary>On request gives all sprites of a list the same picture.</summary>
public sealed class ShowList : Component
{
    public List<SceneObject> Showlist = [], BoxList = [];
    public UIAtlas? atlas;
    public string SprName = "";
    public bool bChange;

    protected internal override void Frame()
    {
        if (!bChange) return;
        bChange = false;
        foreach (var shown in Showlist)
            if (shown?.Get<UISprite>() is { } sprite)
            {
                sprite.atlas = atlas;
                sprite.spriteName = SprName;
            }
    }
}
