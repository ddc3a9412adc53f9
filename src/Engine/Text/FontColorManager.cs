namespace Veloria.Engine;

/// <summary>A named style: the label whose colours, effect and size it gives.</summary>
[LayoutRecord]
public sealed class FontColor
{
    public string ColorName = "";
    public UILabel? Label;
}

/// <summary>A pure colour that texts and code name as a sign, and what labels draw in its place.</summary>
[LayoutRecord]
public sealed class SignalColor
{
    public Color Named, OnDark, OnPale;
}

/// <summary>The game's label styles; <see cref="UILabel.BaseLab"/> counts them from 1.</summary>
public sealed class FontColorManager : Component
{
    public FontColor[] Labs = [];
    public SignalColor[] Signals = [];

    internal UILabel? StyleOf(UILabel label) => label.BaseLab > 0 && label.BaseLab <= Labs.Length ? Labs[label.BaseLab - 1].Label : null;

    /// <summary>Gives printed letters in a signal's colour the tone for the label's ground. Light letters stand on dark, dark ones on pale.</summary>
    internal void SoftenSignals(Span<Corner> letters, UILabel label)
    {
        const uint Opaque = 0xff000000;
        var usual = IsSignal(label.color) ? StyleOf(label)?.color ?? Color.White : label.color;
        var onDark = usual.Brightness > 0.5f;
        foreach (ref var corner in letters)
            foreach (var signal in Signals)
            {
                if ((corner.Color | Opaque) != signal.Named.Packed) continue;
                var tone = onDark ? signal.OnDark : signal.OnPale;
                corner.Color = tone.Packed & ~Opaque | corner.Color & Opaque;
                break;
            }
    }

    bool IsSignal(Color color)
    {
        foreach (var signal in Signals)
            if (signal.Named == color.With(1)) return true;
        return false;
    }
}
