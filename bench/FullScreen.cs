/*
 * Builds a fixed, heavy scene for measuring frames. The constructor does all the work: it sets up
 * a camera, lays out 75 cells of four widgets each, and places up to four heroes and three effects
 * beside them. Its local functions create one widget or one copied figure at a time, and Load
 * turns missing content into an exception.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Bench;

/// <summary>As much as the busiest windows hold: cells with pictures, names and numbers over figures and light.</summary>
sealed class FullScreen
{
    const int Cells = 75;

    public FullScreen(Game game)
    {
        var camera = new SceneObject("UICamera").Add<Camera>();
        camera.OrthoSize = 320;
        camera.Background = new(0.4f, 0.6f, 0.8f);
        var atlas = Load<UIAtlas>("UIAtlasPrefabs/UIAtlas");
        var font = Load<UIFontSet>("Fonts/Main");
        var sprites = atlas.Sprites.Where(static sprite => sprite.Size.X < 120).Take(Cells).ToArray();

        // Four widgets a cell.
        for (var i = 0; i < Cells; i++)
        {
            // Fifteen columns and five rows, centred on the origin: cell 0 lies at (-518, -240),
            // and cell 74, in column 14 and row 4, at (518, 240).
            var cell = new SceneObject($"cell {i}") { Position = new(i % 15 * 74 - 518, i / 15 * 120 - 240, 0) };
            Sprite(cell, default, new(68, 100, 1), "card", 0);
            // The remainder repeats pictures when the atlas has fewer than 75 small ones. The last
            // argument is the depth, which rises from the card (0) over picture and name to the
            // number (3).
            Sprite(cell, new(0, 14, 0), new(52, 52, 1), sprites[i % sprites.Length].Name, 1);
            Label(cell, new(0, -26, 0), 14, $"Cell {i}", 2);
            Label(cell, new(20, 36, 0), 16, $"{i * 7}", 3);
        }
        var figures = game.Figures.Looks.Looks.Keys.Where(static name => name.StartsWith("hero", StringComparison.Ordinal)).Take(4).ToArray();
        // Four figures stand at x = -390, -130, 130 and 390.
        for (var i = 0; i < figures.Length; i++) Copy("RoleUI/" + figures[i], new(i * 260 - 390, -160, -300), 90);
        var effects = game.Effects.Names.Where(static name => name.StartsWith("orb", StringComparison.Ordinal)).Take(3).ToArray();
        for (var i = 0; i < effects.Length; i++) Copy("Effect/" + effects[i], new(i * 260 - 260, 60, -600), 90);

        void Sprite(SceneObject parent, Vector3 at, Vector3 size, string name, int depth)
        {
            var sprite = new SceneObject(name, parent) { Position = at, Scale = size }.Add<UISlicedSprite>();
            (sprite.atlas, sprite.spriteName, sprite.depth) = (atlas, name, depth);
        }

        void Label(SceneObject parent, Vector3 at, float size, string text, int depth)
        {
            var label = new SceneObject("label", parent) { Position = at, Scale = new(size, size, 1) }.Add<UILabel>();
            (label.font, label.text, label.depth, label.effectStyle) = (font, text, depth, UILabel.Effect.Outline);
        }

        void Copy(string path, Vector3 at, float turn)
        {
            // The holder carries place and turn, so the copy keeps the local position and rotation
            // it was made with.
            var holder = new SceneObject(path) { Position = at, Rotation = new(0, turn, 0) };
            var copy = Load<SceneObject>(path).Copy();
            copy.SetParent(holder, keepWorld: false);
            copy.Active = true;
            holder.SetLayer(8);
        }

        // A missing asset stops the bench here; a scene with gaps would be cheaper to draw and
        // give a figure that is too good.
        T Load<T>(string path) where T : class => game.Assets.Load<T>(path) ?? throw new InvalidOperationException($"The built content lacks '{path}'.");
    }
}
