using System.Numerics;

namespace Veloria.Engine;

/// <summary>What the order of drawing needs to know about shaders; the programs themselves belong to the drawing side.</summary>
public static class Shaders
{
    /// <summary>
    /// Figures: toon light, an outline, a depth of their own. Everything else is drawn back to front and hides nothing.
    /// </summary>
    public const string Model = "Model";

    public static readonly Vector4 OpaqueBlack = new(0, 0, 0, 1), OutlineAtRest = new(0.098f, 0.066f, 0.2f, 0.588f);

    public const float OutlineWidth = 0.0036f;

    /// <summary>Whether a solid shape hides what lies behind it; a body that fades away doesn't.</summary>
    public static bool IsOpaque(Material material) =>
        material.Shader == Model && material.GetVector("_AddedColor", OpaqueBlack).W >= 1;
}
