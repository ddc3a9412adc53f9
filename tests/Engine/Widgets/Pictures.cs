/*
 * Builds sprites with a small atlas in memory for the widget tests and measures what they show.
 * Sprite makes the object, gives it a new atlas and picks the picture by name; once passes are
 * built, Extent reads their corners.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Widgets;

static class Pictures
{
    /// <summary>"plain" is 40 x 20, "box" 40 x 40 with borders of 10, on a texture of 100 x 100.</summary>
    public static UIAtlas Atlas()
    {
        var atlas = new UIAtlas("test", new Material("Widget") { MainTexture = new("test.png", 100, 100) });
        atlas.Set(new("plain", default, new(0.4f, 0.2f), new(40, 20)));
        atlas.Set(new("box", default, new(0.4f, 0.4f), new(40, 40), new(10, 10, 10, 10)));
        return atlas;
    }

    /// <summary>
    /// The object's scale is the size of the sprite in units, so width and height can differ from
    /// the picture's own.
    /// </summary>
    public static T Sprite<T>(string picture, SceneObject? parent = null, float width = 40, float height = 20) where T : UISprite, new()
    {
        var sprite = new SceneObject(picture, parent) { Scale = new(width, height, 1) }.Add<T>();
        sprite.atlas = Atlas();
        sprite.spriteName = picture;
        return sprite;
    }

    /// <summary>Left, top, right and bottom of all that a widget shows.</summary>
    public static Vector4 Extent(this Visual visual)
    {
        // The box starts inside out, so the first corner sets all four sides; a widget without
        // corners gives these extremes back. Y points up, so the top is the largest value.
        var box = new Vector4(float.MaxValue, float.MinValue, float.MinValue, float.MaxValue);
        foreach (var pass in visual.Passes)
            foreach (var corner in pass.Quads.Corners)
                box = new(MathF.Min(box.X, corner.Position.X), MathF.Max(box.Y, corner.Position.Y), MathF.Max(box.Z, corner.Position.X), MathF.Min(box.W, corner.Position.Y));
        return box;
    }
}
