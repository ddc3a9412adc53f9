namespace Veloria.Engine;

/// <summary>Makes the letters of the label beside it smaller when the text would grow wider than its place.</summary>
public sealed class FitLine : Component
{
    public float most = 100;

    [Keep] float letter;
    string? shown;

    protected internal override void AfterFrame() => Fit();

    /// <summary>For whoever measures the label before the frame's end.</summary>
    internal void Fit()
    {
        if (Get<UILabel>() is not { } label || ReferenceEquals(label.text, shown)) return;
        label.TakeStyle();
        shown = label.text;
        if (letter == 0) letter = Owner.Scale.X;
        var size = MathF.Min(letter, most / MathF.Max(label.relativeSize.X, 0.01f));
        Owner.Scale = new(size, size, 1);
    }
}
