using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>Something to draw into: the window, or a picture of its own with a depth to it.</summary>
sealed class Target : IDisposable
{
    Target(uint frame, Texture picture) => (Frame, Picture) = (frame, picture);

    public uint Frame { get; }

    /// <summary>What passes know this target by.</summary>
    public Texture Picture { get; }

    public int Width => Picture.Width;
    public int Height => Picture.Height;

    /// <summary>Pictures keep their first row on top, the window at the bottom.</summary>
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

    // The depth goes with the frame; the colours belong to the picture and go with that.
    public void Dispose()
    {
        if (Frame != 0) Rlgl.UnloadFramebuffer(Frame);
    }
}
