using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>What a portrait shows: the head alone, or down to the chest.</summary>
public enum PortraitKind { Head, Bust }

/// <summary>Portraits are taken from the figures themselves, so that a hero looks the same everywhere.</summary>
static class Portraits
{
    // A little more to the front than in fights.
    const float Turn = 60;

    /// <summary>How far the frame rises at most for what stands above a head, as a part of half its height.</summary>
    const float MostRise = 0.9f;

    /// <summary>Poses the figure. What it answers then paints it, on any thread, and no longer needs the figure.</summary>
    public static Func<byte[]> Pose(SceneObject figure, FigureModel model, PortraitKind kind, int size, int fine)
    {
        figure.Rotation = new(0, Turn, 0);
        foreach (var hand in (string[])["Hold R", "Hold L"])
            if (figure.FindDeep(hand) is { } held) held.Scale = default;

        var solid = figure.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!.Shape!.Value;
        // The bones of the eyes lie in the middle of the head, wherever the pose has swung it.
        var centre = figure.FindDeep(Figure.EyeBones[0])!.Matrix.Translation;
        var half = model.Head.Radius * MathF.Max(model.Head.Size.X, model.Head.Size.Y) * 1.3f;
        if (kind == PortraitKind.Bust)
        {
            centre -= new Vector3(0, half * 0.3f, 0);
            half *= 1.45f;
        }
        // A halo hovers so high that its lower edge alone would show.
        if (model.Look.Headdress == Headdress.Halo)
        {
            centre.Y += model.Head.Radius * 0.18f;
            half += model.Head.Radius * 0.18f;
        }

        if (kind == PortraitKind.Bust)
        {
            // Where no round frame hides it, a tall hat must not end flat. Half of the room for it comes from the chest.
            var rise = Math.Clamp(TopOf(solid) - centre.Y - half * 0.97f, 0, half * MostRise);
            centre.Y += rise * 0.75f;
            half += rise * 0.25f;
        }

        // The viewer stands at +x, as in fights: right is +z.
        var view = Matrix4x4.CreateTranslation(-centre) * new Matrix4x4(0, 0, -1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1);
        return () =>
        {
            var painter = new FigurePainter(size, size, fine);
            painter.Draw(solid, view, half, size / 110f);
            return painter.Picture();
        };
    }

    static float TopOf(in Solid solid)
    {
        var top = float.MinValue;
        for (var i = 0; i < solid.Mesh.Points.Length; i++)
            top = MathF.Max(top, Vector3.Transform(solid.Mesh.Points[i], FigurePainter.PlaceOf(i, solid)).Y);
        return top;
    }
}
