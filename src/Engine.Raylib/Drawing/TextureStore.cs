using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>How a texture's bytes are interpreted.</summary>
enum PictureUse
{
    Colours,

    /// <summary>A distance field, for glyphs.</summary>
    Field,

    /// <summary>Not premultiplied, since alpha holds other data; drawn much smaller than their size.</summary>
    Skin,
}

/// <summary>The GPU copy of a texture in this window's context.</summary>
sealed class GlTexture(TextureStore store, Texture texture)
{
    public TextureStore Store { get; } = store;

    /// <summary>Weak, so that a picture that nobody needs any more can go.</summary>
    public WeakReference<Texture> Texture { get; } = new(texture);

    public uint Id;
    public int Version, Width, Height;
    public long LastFrame;
    public bool Grey, Smooth, Layered;
    public Wrap Wrap;

    /// <summary>The smaller layers add a third.</summary>
    public long Bytes => (long)Width * Height * (Grey ? 1 : 4) * (Layered ? 4 : 3) / 3;
}

/// <summary>
/// Uploads textures when they are first drawn, and again when they have changed. Those that were not drawn for the longest time
/// are let go when all together take too much memory.
/// </summary>
sealed unsafe class TextureStore : IDisposable
{
    /// <summary>
    /// What the whole process may take before it lets go of pictures. Windows stay when they are closed, so all else grows for hours;
    /// the pictures that were not shown for the longest time make room for it.
    /// </summary>
    const long Total = 600_000_000;

    /// <summary>
    /// Enough for the home screen and a few windows that a player goes back and forth between, so that only their first opening
    /// waits for pictures. All art takes four times as much.
    /// </summary>
    const long LeastRoom = 176 << 20;

    /// <summary>What was drawn in the last second counts as shown, even if it blinks.</summary>
    const int ShownFrames = 45;

    /// <summary>A minute: what was uploaded ahead for a fight stays at least as long, since its boss may come late.</summary>
    const int ExpectedFrames = 60 * ShownFrames;

    readonly List<GlTexture> held = [];
    readonly List<Texture> wanted = [];
    readonly uint white;
    long frame, bytes, room = LeastRoom;
    bool hasFreed;

    public TextureStore()
    {
        var pixel = uint.MaxValue;
        white = Rlgl.LoadTexture(&pixel, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
    }

    /// <summary>Decodes a texture on another thread, so that its first draw need not wait for it.</summary>
    public static void Prepare(Texture texture)
    {
        if (texture is { File: not null, Handle: null }) texture.Handle = Task.Run(() => Decoded.Read(texture));
    }

    /// <summary>Announces the textures of the coming draws; those not yet loaded are decoded in parallel.</summary>
    public void Want(Texture texture)
    {
        if (texture is { File: not null, Handle: null }) wanted.Add(texture);
    }

    public void FetchWanted()
    {
        if (wanted.Count > 1)
            foreach (var texture in wanted) Prepare(texture);
        wanted.Clear();
    }

    /// <summary>Uploads textures that are soon to be drawn, and no longer keeps those that were expected before.</summary>
    public void Expect(Dictionary<Texture, PictureUse> expected)
    {
        if (expected.Count == 0) return;
        foreach (var made in held) made.LastFrame = Math.Min(made.LastFrame, frame);
        foreach (var (texture, use) in expected)
        {
            Find(texture, use);
            if (texture.Handle is GlTexture made) made.LastFrame = frame + ExpectedFrames;
        }
    }

    /// <summary>The GL id of a texture; that of plain white for null.</summary>
    public uint Find(Texture? texture, PictureUse use = PictureUse.Colours)
    {
        if (texture == null) return white;
        if (texture.Handle is not GlTexture made || made.Store != this) made = Make(texture, use);
        else if (made.Version != texture.Version && texture.Pixels != null) Renew(texture, made, use);
        if (made.Wrap != texture.Wrap || made.Smooth != texture.Smooth) Dress(texture, made);
        made.LastFrame = frame;
        return made.Id;
    }

    GlTexture Make(Texture texture, PictureUse use)
    {
        var made = new GlTexture(this, texture) { Version = texture.Version };
        if (texture.Packed?.Invoke() is { } packed)
        {
            using var unpacked = new PixelBuffer(packed.Length);
            packed.Unpack(unpacked.Span);
            if (use == PictureUse.Colours) Decoded.Multiply(unpacked.Span, unpacked.Span);
            Load(made, unpacked.Span, texture.Width, texture.Height, grey: false);
        }
        else if (texture.Pixels is { } pixels)
        {
            using var multiplied = use == PictureUse.Colours ? Decoded.Multiply(pixels) : null;
            Load(made, multiplied == null ? pixels : multiplied.Span, texture.Width, texture.Height, grey: false);
        }
        else if (texture.File != null)
        {
            var read = texture.Handle is Task<Decoded> task ? task.GetAwaiter().GetResult() : Decoded.Read(texture);
            using var unpacked = read.Pixels;
            Load(made, unpacked.Span, read.Width, read.Height, read.Grey);
        }
        else Load(made, new byte[texture.Width * texture.Height * 4], texture.Width, texture.Height, grey: false);
        if (use == PictureUse.Skin || texture.OftenShrunk) Layer(made);
        Dress(texture, made);
        texture.Handle = made;
        Sweep();
        held.Add(made);
        bytes += made.Bytes;
        // A graphics card keeps them in its own memory.
        var others = Environment.WorkingSet - (Display.HasCard ? 0 : bytes);
        room = Math.Max(LeastRoom, Total - others);
        return made;
    }

    /// <summary>Frees the GPU copies of textures that were garbage-collected.</summary>
    void Sweep()
    {
        for (var i = held.Count - 1; i >= 0; i--)
            if (!held[i].Texture.TryGetTarget(out _)) Free(i);
    }

    /// <summary>Called after each frame.</summary>
    public void EndFrame()
    {
        frame++;
        while (bytes > room && LeastRecent() is >= 0 and var least) Free(least);
        if (hasFreed) Memory.Trim();
        hasFreed = false;
    }

    /// <summary>-1 when all are on the screen, or can't be made again.</summary>
    int LeastRecent()
    {
        var least = -1;
        var before = frame - ShownFrames;
        for (var i = 0; i < held.Count; i++)
        {
            if (held[i].LastFrame >= before || held[i].Texture.TryGetTarget(out var texture) && texture is { File: null, IsMadeByCode: false }) continue;
            least = i;
            before = held[i].LastFrame;
        }
        return least;
    }

    void Free(int place)
    {
        var freed = held[place];
        if (freed.Texture.TryGetTarget(out var texture) && texture.Handle == freed) texture.Handle = null;
        Rlgl.UnloadTexture(freed.Id);
        bytes -= freed.Bytes;
        hasFreed = true;
        held[place] = held[^1];
        held.RemoveAt(held.Count - 1);
    }

    static void Load(GlTexture made, ReadOnlySpan<byte> pixels, int width, int height, bool grey)
    {
        (made.Width, made.Height) = (width, height);
        made.Grey = grey;
        fixed (byte* data = pixels) made.Id = Rlgl.LoadTexture(data, width, height,
            grey ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8, 1);
    }

    static void Renew(Texture texture, GlTexture made, PictureUse use)
    {
        made.Version = texture.Version;
        using var multiplied = use == PictureUse.Colours ? Decoded.Multiply(texture.Pixels!) : null;
        fixed (byte* data = multiplied == null ? texture.Pixels : multiplied.Span)
            Rlgl.UpdateTexture(made.Id, 0, 0, made.Width, made.Height, PixelFormat.UncompressedR8G8B8A8, data);
        if (made.Layered) Layer(made);
    }

    static void Layer(GlTexture made)
    {
        int layers;
        Rlgl.GenTextureMipmaps(made.Id, made.Width, made.Height,
            made.Grey ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8, &layers);
        made.Layered = true;
    }

    static void Dress(Texture texture, GlTexture made)
    {
        made.Wrap = texture.Wrap;
        made.Smooth = texture.Smooth;
        var wrap = texture.Wrap == Wrap.Repeat ? Gl.Repeat : Gl.ClampToEdge;
        var filter = texture.Smooth ? Gl.Linear : Gl.Nearest;
        Rlgl.TextureParameters(made.Id, Gl.WrapS, wrap);
        Rlgl.TextureParameters(made.Id, Gl.WrapT, wrap);
        Rlgl.TextureParameters(made.Id, Gl.MinFilter, made.Layered && texture.Smooth ? Gl.LinearInLayer : filter);
        Rlgl.TextureParameters(made.Id, Gl.MagFilter, filter);
        // Half a level more detail: linear filtering still takes in every pixel of a layer that is drawn at half its size.
        if (texture.OftenShrunk) Rlgl.TextureParameters(made.Id, Gl.LayerBias, -50);
    }

    public void Dispose()
    {
        foreach (var made in held) Rlgl.UnloadTexture(made.Id);
        Rlgl.UnloadTexture(white);
    }
}
