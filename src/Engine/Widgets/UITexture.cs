using System.Numerics;

namespace Veloria.Engine;

/// <summary>A whole texture, drawn with a material of its own: backgrounds, and pictures that scroll or repeat.</summary>
public sealed class UITexture : Widget
{
    [Keep] Material? own;

    /// <summary>
    /// This widget's private material. Tiling and offset are set on it; a shared one that is handed in is copied, a copy
    /// stays what it is.
    /// </summary>
    public Material? material
    {
        get => own;
        set
        {
            if (own == value) return;
            own = value is { IsCopy: false } ? value.Copy() : value;
            MarkAsChanged();
        }
    }

    public Texture? mainTexture
    {
        get => own?.MainTexture;
        set
        {
            own ??= new Material("Widget").Copy();
            own.MainTexture = value;
            MarkAsChanged();
        }
    }

    protected override Material? FillMaterial => own;

    protected internal override void Copied(Component source) => own = own?.Copy();

    public override void OnFill(Quads quads) => quads.AddPiece(default, new(1, -1), Vector2.Zero, Vector2.One, color.Packed);
}
