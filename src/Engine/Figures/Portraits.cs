using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>What a portrait shows: the head alone, down to the chest, or everything.</summary>
public enum PortraitKind { Head, Bust, Full }

/// <summary>Portraits are taken from the figures themselves, so that a hero looks the same everywhere.</summary>
static class Portraits
{
    // A little more to the front than in fights.
    const float Turn = 60;

    public static byte[] Paint(SceneObject figure, FigureModel model, PortraitKind kind, int size)
    {
        figure.Rotation = new(0, Turn, 0);
        if (kind != PortraitKind.Full)
            foreach (var hand in (string[])["Hold R", "Hold L"])
                if (figure.FindDeep(hand) is { } held) held.Scale = default;

        var solid = figure.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!.Shape!.Value;
        var skull = figure.Matrix;
        var centre = Vector3.Transform(model.Head.Centre, skull);
        var half = model.Head.Radius * MathF.Max(model.Head.Size.X, model.Head.Size.Y) * 1.3f;
        if (kind == PortraitKind.Bust) (centre, half) = (centre - new Vector3(0, half * 0.3f, 0), half * 1.45f);
        // A halo hovers so high that its lower edge alone would show.
        if (model.Look.Headdress == Headdress.Halo) (centre.Y, half) = (centre.Y + model.Head.Radius * 0.18f, half + model.Head.Radius * 0.18f);
        if (kind == PortraitKind.Full) (centre, half) = Around(solid);

        // The viewer stands at +x, as in fights: right is +z.
        var view = Matrix4x4.CreateTranslation(-centre) * new Matrix4x4(0, 0, -1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1);
        var painter = new FigurePainter(size, size);
        painter.Draw(solid, view, half, size / 110f);
        return painter.Picture();
    }

    static (Vector3 Centre, float Half) Around(in Solid solid)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (var i = 0; i < solid.Mesh.Points.Length; i++)
        {
            var at = Vector3.Transform(solid.Mesh.Points[i], solid.Bones![solid.Mesh.Bones[i].First]);
            (low, high) = (Vector3.Min(low, at), Vector3.Max(high, at));
        }
        return ((low + high) / 2, MathF.Max(high.Y - low.Y, high.Z - low.Z) * 0.52f);
    }
}
