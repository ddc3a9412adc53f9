namespace Veloria.Engine;

public enum Wrap { Clamp, Repeat }

/// <summary>
/// A picture for drawing. Its pixels come from a PNG that is read when the picture is first drawn, or are written by
/// code; the drawing side keeps its own copy in <see cref="Handle"/> and renews it when <see cref="Version"/> grows.
/// </summary>
public sealed class Texture(string name, int width, int height)
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;
    public Wrap Wrap { get; set; }
    public bool Smooth { get; set; } = true;

    /// <summary>Whether it is often drawn at less than half its size. Thin lines would break up without smaller copies.</summary>
    public bool OftenShrunk { get; init; }

    /// <summary>Opens the stored PNG file; null for pictures made by code.</summary>
    public Func<Stream?>? File { get; init; }

    /// <summary>Red, green, blue, opacity for each pixel, top row first; call <see cref="Changed"/> after writing.</summary>
    public byte[]? Pixels { get => Packed?.Invoke().Unpack() ?? field; init; }

    /// <summary>Unpacked each time they are needed, so that mostly the drawing side alone holds the pixels. They never change.</summary>
    public Func<PackedPixels>? Packed { get; init; }

    public bool IsMadeByCode => Packed != null || Pixels != null;

    public int Version { get; private set; } = 1;
    public void Changed() => Version++;

    /// <summary>What the drawing side made of this picture.</summary>
    public object? Handle { get; set; }
}
