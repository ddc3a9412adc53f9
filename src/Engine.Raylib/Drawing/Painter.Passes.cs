using Raylib_cs;

namespace Veloria.Engine.Raylib;

// Full-screen passes between render targets.
partial class Painter : IImagePainter
{
    const int MostIdle = 4;

    readonly List<ScreenPass> passes = [];
    readonly List<Target> idle = [];

    void FindPasses(Camera camera)
    {
        passes.Clear();
        var components = camera.Owner.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ScreenPass { Running: true } pass) passes.Add(pass);
    }

    void RunPasses(Target from)
    {
        for (var i = 0; i < passes.Count; i++)
        {
            var to = i == passes.Count - 1 ? window : Borrow(from.Width, from.Height);
            try { passes[i].Render(this, from.Picture, to.Picture); }
            catch (Exception fault)
            {
                Log.Fault($"{passes[i].GetType().Name} on '{passes[i].Owner.Path}'", fault);
                Copy(from.Picture, to.Picture);
            }
            GiveBack(from);
            from = to;
        }
    }

    Target Borrow(int width, int height)
    {
        for (var i = 0; i < idle.Count; i++)
        {
            if (idle[i].Width != width || idle[i].Height != height) continue;
            var found = idle[i];
            idle.RemoveAt(i);
            return found;
        }
        return Target.Make(textures, width, height);
    }

    void GiveBack(Target target)
    {
        if (target == window) return;
        idle.Add(target);
        if (idle.Count <= MostIdle) return;
        // Frees targets of sizes that are unused since the window was resized.
        idle[0].Dispose();
        idle.RemoveAt(0);
    }

    public bool Supports(string shader) => ShaderSet.Knows(shader);

    public Texture Take(int width, int height) => Borrow(width, height).Picture;

    public void Release(Texture picture) => GiveBack(Target.Of(picture));

    public void Copy(Texture source, Texture destination) => Cover(source, destination, null, 0);

    public void Draw(Texture source, Texture destination, Material material, int pass) => Cover(source, destination, material, pass);

    void Cover(Texture source, Texture destination, Material? material, int pass)
    {
        var target = Target.Of(destination);
        target.Use();
        Rlgl.DisableColorBlend();
        shaders.Up = target.Up;
        shaders.UsePass(source, material, pass);
        flat.Load(WholePicture);
        flat.Draw(0, 4);
        Rlgl.EnableColorBlend();
    }

    static readonly Corner[] WholePicture =
    [
        new(new(-1, 1, 0), new(0, 0), uint.MaxValue), new(new(1, 1, 0), new(1, 0), uint.MaxValue),
        new(new(1, -1, 0), new(1, 1), uint.MaxValue), new(new(-1, -1, 0), new(0, 1), uint.MaxValue),
    ];

    public (byte[] Pixels, int Width, int Height) ReadScreen() => (Read(window), window.Width, window.Height);

    unsafe byte[] Read(Target target)
    {
        var pixels = new byte[target.Width * target.Height * 4];
        target.Use();
        void* read = target.Frame == 0 ? Rlgl.ReadScreenPixels(target.Width, target.Height)
            : Rlgl.ReadTexturePixels(textures.Find(target.Picture), target.Width, target.Height, PixelFormat.UncompressedR8G8B8A8);
        new ReadOnlySpan<byte>(read, pixels.Length).CopyTo(pixels);
        Rl.MemFree(read);
        return pixels;
    }
}
