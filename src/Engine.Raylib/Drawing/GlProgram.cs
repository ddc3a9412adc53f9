using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>
/// A shader program, compiled on first use. Uniform values are cached, since setting one is expensive.
/// </summary>
sealed unsafe class GlProgram(string vertex, string fragment) : IDisposable
{
    const int Vec4 = 3, Vec2 = 1, Float = 0;

    uint id;
    readonly Dictionary<string, (int Place, Vector4 Value)> values = [];

    void Make()
    {
        fixed (byte* v = Source(vertex), f = Source(fragment)) id = Rlgl.LoadShaderCode((sbyte*)v, (sbyte*)f);
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shaders {vertex} and {fragment} don't work on this machine.");
        Rlgl.EnableShader(id);
        // Textures are bound to units in order of use; all programs use the same sampler names.
        Slot("picture", 0);
        Slot("mask", 1);
        Slot("glow", 1);
    }

    static byte[] Source(string name)
    {
        using var stream = typeof(GlProgram).Assembly.GetManifestResourceStream(name)!;
        using var reader = new StreamReader(stream);
        return Encoding.ASCII.GetBytes("#version 330\n" + reader.ReadToEnd() + "\0");
    }

    int PlaceOf(string name)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0")) return Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    void Slot(string name, int slot)
    {
        var place = PlaceOf(name);
        if (place >= 0) Rlgl.SetUniform(place, &slot, 4, 1);
    }

    /// <exception cref="InvalidOperationException">The graphics driver refused it.</exception>
    public void Use()
    {
        if (id == 0) Make();
        Rlgl.EnableShader(id);
    }

    public void Set(string name, Vector4 value) => Set(name, value, Vec4);
    public void Set(string name, Vector2 value) => Set(name, new(value, 0, 0), Vec2);
    public void Set(string name, float value) => Set(name, new(value, 0, 0, 0), Float);

    void Set(string name, Vector4 value, int kind)
    {
        if (!values.TryGetValue(name, out var known)) known = (PlaceOf(name), new(float.NaN));
        else if (known.Value == value) return;
        values[name] = (known.Place, value);
        if (known.Place >= 0) Rlgl.SetUniform(known.Place, &value, kind, 1);
    }

    public void Dispose()
    {
        if (id != 0) Rlgl.UnloadShaderProgram(id);
    }
}
