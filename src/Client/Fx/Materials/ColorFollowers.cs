namespace Veloria.Client;

/// <summary>Gives some meshes and a line one random colour.</summary>
public sealed class CatChangeColor : FxScript
{
    public Color[] Colors = [];
    public Visual[] OutLines = [];
    public LineRenderer? Line;

    protected override void FirstFrame()
    {
        if (Colors.Length == 0) return;
        var color = Pick(Colors);
        foreach (var mesh in OutLines) CopyMaterial(mesh)?.SetColor("_Color", color);
        CopyMaterial(Line)?.SetColor(Material.Tint, color);
    }
}

/// <summary>Hands a colour that a clip moves to a label.</summary>
public sealed class ChangeLabColor : FxScript
{
    public UILabel? lab;
    public Color color = Color.White;

    protected override void Frame() => lab?.color = color;
}

/// <summary>Hands a colour that a clip moves to a sprite.</summary>
public sealed class ChangeSprColor : FxScript
{
    public UISprite? spr;
    public Color color = Color.White;

    protected override void Frame() => spr?.color = color;
}
