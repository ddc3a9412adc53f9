using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>A render target: the window, or a texture with a depth buffer.</summary>
sealed class Target : IDisposable
{
    Target(uint frame, Texture picture) => (Frame, Picture) = (frame, picture);

    public uint Frame { get; }

    /// <summary>The handle that screen passes use for this target.</summary>
    public Texture Picture { get; }

    public int Width => Picture.Width;
    public int Height => Picture.Height;

    /// <summary>Textures have their first row at the top, the window at the bottom.</summary>
    public float Up => Frame == 0 ? 1 : -1;

    public static Target Window(int width, int height) => Marked(new(0, new("window", width, height)));

    /// <exception cref="InvalidOperationException">The graphics driver can't draw into pictures of this size.</exception>
    public static unsafe Target Make(TextureStore store, int width, int height)
    {
        var picture = new Texture("drawn picture", width, height);
        var frame = Rlgl.LoadFramebuffer();
        var colour = store.Find(picture);
        var depth = Rlgl.LoadTextureDepth(width, height, true);
        Rlgl.FramebufferAttach(frame, colour, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(frame, depth, FramebufferAttachType.Depth, RenderBuffer, 0);
        if (!Rlgl.FramebufferComplete(frame)) throw new InvalidOperationException($"No picture of {width} x {height} can be drawn into.");
        return Marked(new(frame, picture));
    }

    static Target Marked(Target made)
    {
        Known.Add(made.Picture, made);
        return made;
    }

    const FramebufferAttachTextureType RenderBuffer = (FramebufferAttachTextureType)200;

    static readonly ConditionalWeakTable<Texture, Target> Known = [];

    public static Target Of(Texture picture) => Known.TryGetValue(picture, out var target) ? target
        : throw new ArgumentException($"'{picture.Name}' can't be drawn into.");

    /// <summary>Directs all drawing here.</summary>
    public void Use()
    {
        Rlgl.EnableFramebuffer(Frame);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    // The depth buffer is freed with the framebuffer; the colour buffer belongs to the texture.
    public void Dispose()
    {
        if (Frame != 0) Rlgl.UnloadFramebuffer(Frame);
    }
}
