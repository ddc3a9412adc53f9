namespace Veloria.Client;

/// <summary>Gives some meshes and a line one random colour.</summary>
public sealed class CatChangeColor : FxScript
{
    [FromLayout] Color[] Colors = [];
    [FromLayout] Visual[] OutLines = [];
    [FromLayout] LineRenderer? Line;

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
    [FromLayout] UILabel? lab;
    [FromLayout] Color color = Color.White;

    protected override void AfterFrame() => lab?.color = color;
}

/// <summary>Hands a colour that a clip moves to a sprite.</summary>
public sealed class ChangeSprColor : FxScript
{
    [FromLayout] UISprite? spr;
    [FromLayout] Color color = Color.White;

    protected override void AfterFrame() => spr?.color = color;
}
