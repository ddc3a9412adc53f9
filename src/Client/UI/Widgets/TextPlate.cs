using System.Numerics;

namespace Veloria.Client;

/// <summary>A plate that is as large as the text on it needs.</summary>
public sealed class TextPlate : Component
{
    [FromLayout] UILabel label = null!;

    /// <summary>Room around the text, both sides together.</summary>
    [FromLayout] Vector2 room;
    [FromLayout] Vector2 least;

    protected override void AfterFrame() => Fit();

    /// <summary>Also called for a text that appears before the plate's first frame.</summary>
    public void Fit()
    {
        if (label.font is not { } font) return;
        // The label itself counts its line width in full.
        var text = font.CalculatePrintedSize(label.processedText, label.supportEncoding) * new Vector2(label.Owner.Scale.X, label.Owner.Scale.Y);
        var size = Vector2.Max(text + room, least);
        if (Owner.Scale.X != size.X || Owner.Scale.Y != size.Y) Owner.Scale = new(size, 1);
    }
}
