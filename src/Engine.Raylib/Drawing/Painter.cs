using System.Numerics;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>Draws a world as its cameras see it. Belongs to the thread that opened the window.</summary>
public sealed partial class Painter : IDisposable
{
    readonly FrameList list;
    readonly TextureStore textures = new();
    readonly ShaderSet shaders;
    readonly FlatStream flat = new();
    readonly SolidStream solid = new();
    Target window = Target.Window(1, 1);
    Vector4 clip = DrawCall.Everything;
    bool depthTest, disposed;

    public Painter(World world)
    {
        list = new(world);
        shaders = new(textures);
        world.SetService<IImagePainter>(this);
        world.SetService<IPictureUploader>(this);
    }

    /// <summary>Decodes a texture on another thread, so that its first draw need not wait for it.</summary>
    public static void Prepare(Texture texture) => TextureStore.Prepare(texture);

    /// <summary>Renders the world into the window; the size is in pixels.</summary>
    public void Draw(int width, int height)
    {
        if (window.Frame != 0 || window.Width != width || window.Height != height) window = Target.Window(width, height);
        Draw();
    }

    /// <summary>Renders the world offscreen and returns RGBA pixels, top row first.</summary>
    public byte[] Photograph(int width, int height)
    {
        var before = window;
        window = Borrow(width, height);
        Draw();
        var pixels = Read(window);
        var drawn = window;
        window = before;
        GiveBack(drawn);
        window.Use();
        return pixels;
    }

    void Draw()
    {
        Rlgl.DisableBackfaceCulling();
        Gl.Blend();
        Clean(window, Color.Black);
        var cameras = list.Cameras;
        for (var i = 0; i < cameras.Count; i++)
            if (cameras[i].Running) Draw(cameras[i]);
        window.Use();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        textures.EndFrame();
    }

    void Draw(Camera camera)
    {
        FindPasses(camera);
        var target = passes.Count == 0 ? window : Borrow(window.Width, window.Height);
        list.SmoothsFigures = Smooths(camera);
        list.Build(camera, target.Width, target.Height);
        Fetch();
        if (camera.Background is { } background) Clean(target, background);
        else if (target != window) Clean(target, Color.Clear);
        else if (list.Solids.Count > 0) CleanDepth(target);
        flat.Load(list.Corners);
        solid.Load(list.SolidCorners, list.Indices);
        shaders.Up = target.Up;
        if (list.Solids.Count > 0) SetDepthTest(true);
        var draws = list.Draws;
        for (var i = 0; i < draws.Count; i++) Draw(draws[i], target);
        SetDepthTest(false);
        SetClip(DrawCall.Everything, target);
        if (target != window) RunPasses(target);
    }

    /// <summary>Textures that have not been drawn yet, or not for long, are decoded in parallel.</summary>
    void Fetch()
    {
        var draws = list.Draws;
        for (var i = 0; i < draws.Count; i++)
            if (draws[i].Material.MainTexture is { Handle: null } texture) textures.Want(texture);
        textures.FetchWanted();
    }

    void Draw(in DrawCall call, Target target)
    {
        SetClip(call.Clip, target);
        if (call.Part == SolidPart.Smoothing)
        {
            Smooth(call, target);
            return;
        }
        if (call.Solid < 0)
        {
            shaders.Use(call.Material);
            flat.Draw(call.First, call.Count);
            return;
        }
        var shape = list.Solids[call.Solid];
        if (call.Part == SolidPart.Line)
        {
            shaders.UseLine(call.Material);
            solid.Draw(shape.Base, shape.FirstIndex + shape.Body + shape.Inside, shape.Line);
        }
        else if (call.Material.Shader == Shaders.Model) DrawModel(call.Material, shape);
        else
        {
            shaders.Use(call.Material);
            solid.Draw(shape.Base, shape.FirstIndex, shape.Body);
        }
    }

    void DrawModel(Material material, in SolidDraw shape)
    {
        Rlgl.EnableDepthMask();
        if (!Shaders.IsOpaque(material))
        {
            // Depth pre-pass: only the nearest surface of a fading mesh may show.
            Rlgl.ColorMask(false, false, false, false);
            DrawSkins(material, shape);
            Rlgl.ColorMask(true, true, true, true);
        }
        DrawSkins(material, shape);
        Rlgl.DisableDepthMask();
    }

    void DrawSkins(Material material, in SolidDraw shape)
    {
        shaders.UseBody(material);
        solid.Draw(shape.Base, shape.FirstIndex, shape.Body);
        if (shape.Inside == 0) return;
        shaders.UseInside();
        solid.Draw(shape.Base, shape.FirstIndex + shape.Body, shape.Inside);
    }

    void SetDepthTest(bool on)
    {
        if (depthTest == on) return;
        depthTest = on;
        if (on) Rlgl.EnableDepthTest();
        else Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
    }

    void SetClip(Vector4 to, Target target)
    {
        if (clip == to) return;
        clip = to;
        if (to == DrawCall.Everything)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        int left = Pixel(to.X, target.Width), right = Pixel(to.Z, target.Width);
        int low = Pixel(to.Y * target.Up, target.Height), high = Pixel(to.W * target.Up, target.Height);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, Math.Min(low, high), right - left, Math.Abs(high - low));
    }

    static int Pixel(float at, int size) => (int)MathF.Round((Math.Clamp(at, -1, 1) + 1) / 2 * size);

    static void Clean(Target target, Color colour)
    {
        target.Use();
        Rlgl.EnableDepthMask();
        var packed = colour.Packed;
        Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableDepthMask();
    }

    static void CleanDepth(Target target)
    {
        Rlgl.ColorMask(false, false, false, false);
        Clean(target, Color.Clear);
        Rlgl.ColorMask(true, true, true, true);
    }

    // The world also disposes its services, and by then the window may be gone.
    public void Dispose()
    {
        if (disposed) return;
        disposed = true;
        foreach (var target in idle) target.Dispose();
        flat.Dispose();
        solid.Dispose();
        shaders.Dispose();
        textures.Dispose();
    }
}
