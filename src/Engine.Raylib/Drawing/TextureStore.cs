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
sealed class GlTexture(TextureStore store)
{
    public TextureStore Store { get; } = store;
    public uint Id;
    public int Version, Width, Height;
    public bool Grey, Smooth, Layered;
    public Wrap Wrap;
}

/// <summary>Uploads textures when they are first drawn, and again when they have changed.</summary>
sealed unsafe class TextureStore : IDisposable
{
    readonly List<(WeakReference<Texture> Texture, uint Id)> held = [];
    readonly List<Texture> wanted = [];
    readonly uint white;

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

    /// <summary>The GL id of a texture; that of plain white for null.</summary>
    public uint Find(Texture? texture, PictureUse use = PictureUse.Colours)
    {
        if (texture == null) return white;
        if (texture.Handle is not GlTexture made || made.Store != this) made = Make(texture, use);
        else if (made.Version != texture.Version && texture.Pixels != null) Renew(texture, made, use);
        if (made.Wrap != texture.Wrap || made.Smooth != texture.Smooth) Dress(texture, made);
        return made.Id;
    }

    GlTexture Make(Texture texture, PictureUse use)
    {
        var made = new GlTexture(this) { Version = texture.Version };
        if (texture.Pixels is { } pixels)
        {
            if (use == PictureUse.Colours) pixels = Multiplied(pixels);
            Load(made, pixels, texture.Width, texture.Height, grey: false);
        }
        else if (texture.File != null)
        {
            var read = texture.Handle is Task<Decoded> task ? task.GetAwaiter().GetResult() : Decoded.Read(texture);
            Load(made, read.Pixels, read.Width, read.Height, read.Grey);
        }
        else Load(made, new byte[texture.Width * texture.Height * 4], texture.Width, texture.Height, grey: false);
        if (use == PictureUse.Skin) Layer(made);
        Dress(texture, made);
        texture.Handle = made;
        Sweep();
        held.Add((new(texture), made.Id));
        return made;
    }

    /// <summary>Frees the GPU copies of textures that were garbage-collected.</summary>
    void Sweep()
    {
        for (var i = held.Count - 1; i >= 0; i--)
        {
            if (held[i].Texture.TryGetTarget(out _)) continue;
            Rlgl.UnloadTexture(held[i].Id);
            held[i] = held[^1];
            held.RemoveAt(held.Count - 1);
        }
    }

    static byte[] Multiplied(byte[] pixels)
    {
        var multiplied = GC.AllocateUninitializedArray<byte>(pixels.Length);
        Decoded.Multiply(pixels, multiplied);
        return multiplied;
    }

    static void Load(GlTexture made, byte[] pixels, int width, int height, bool grey)
    {
        (made.Width, made.Height, made.Grey) = (width, height, grey);
        fixed (byte* data = pixels) made.Id = Rlgl.LoadTexture(data, width, height,
            grey ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8, 1);
    }

    static void Renew(Texture texture, GlTexture made, PictureUse use)
    {
        made.Version = texture.Version;
        fixed (byte* data = use == PictureUse.Colours ? Multiplied(texture.Pixels!) : texture.Pixels)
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
        (made.Wrap, made.Smooth) = (texture.Wrap, texture.Smooth);
        var wrap = texture.Wrap == Wrap.Repeat ? Gl.Repeat : Gl.ClampToEdge;
        var filter = texture.Smooth ? Gl.Linear : Gl.Nearest;
        Rlgl.TextureParameters(made.Id, Gl.WrapS, wrap);
        Rlgl.TextureParameters(made.Id, Gl.WrapT, wrap);
        Rlgl.TextureParameters(made.Id, Gl.MinFilter, made.Layered && texture.Smooth ? Gl.LinearInLayer : filter);
        Rlgl.TextureParameters(made.Id, Gl.MagFilter, filter);
    }

    public void Dispose()
    {
        foreach (var (_, id) in held) Rlgl.UnloadTexture(id);
        Rlgl.UnloadTexture(white);
    }
}
