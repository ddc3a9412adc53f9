namespace Veloria.Engine;

/// <summary>A named style: the label whose colours, effect and size it gives.</summary>
[LayoutRecord]
public sealed class FontColor
{
    public string ColorName = "";
    public UILabel? Label;
}

/// <summary>The game's label styles; <see cref="UILabel.BaseLab"/> counts them from 1.</summary>
public sealed class FontColorManager : Component
{
    public FontColor[] Labs = [];
}
