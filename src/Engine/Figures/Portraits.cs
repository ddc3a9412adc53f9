using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>What a portrait shows: the head alone, or down to the chest.</summary>
public enum PortraitKind { Head, Bust }

/// <summary>Portraits are taken from the figures themselves, so that a hero looks the same everywhere.</summary>
static class Portraits
{
    // A little more to the front than in fights.
    const float Turn = 60;

    public static byte[] Paint(SceneObject figure, FigureModel model, PortraitKind kind, int size, int fine)
    {
        figure.Rotation = new(0, Turn, 0);
        foreach (var hand in (string[])["Hold R", "Hold L"])
            if (figure.FindDeep(hand) is { } held) held.Scale = default;

        var solid = figure.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!.Shape!.Value;
        var skull = figure.Matrix;
        var centre = Vector3.Transform(model.Head.Centre, skull);
        var half = model.Head.Radius * MathF.Max(model.Head.Size.X, model.Head.Size.Y) * 1.3f;
        if (kind == PortraitKind.Bust) (centre, half) = (centre - new Vector3(0, half * 0.3f, 0), half * 1.45f);
        // A halo hovers so high that its lower edge alone would show.
        if (model.Look.Headdress == Headdress.Halo) (centre.Y, half) = (centre.Y + model.Head.Radius * 0.18f, half + model.Head.Radius * 0.18f);

        // The viewer stands at +x, as in fights: right is +z.
        var view = Matrix4x4.CreateTranslation(-centre) * new Matrix4x4(0, 0, -1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1);
        var painter = new FigurePainter(size, size, fine);
        painter.Draw(solid, view, half, size / 110f);
        return painter.Picture();
    }
}
