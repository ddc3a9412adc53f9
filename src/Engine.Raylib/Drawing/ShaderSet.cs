using System.Numerics;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>The programs behind the names that materials carry, and what each takes from a material.</summary>
sealed class ShaderSet : IDisposable
{
    static readonly Vector4 Untiled = new(1, 1, 0, 0), Magenta = new(1, 0, 1, 1);

    readonly TextureStore textures;
    readonly GlProgram widget = new("piece.vs", "widget.fs"), font = new("piece.vs", "font.fs"),
        effect = new("piece.vs", "effect.fs"), masked = new("piece.vs", "masked.fs"),
        body = new("model.vs", "model.fs"), line = new("model.vs", "line.fs"), smooth = new("piece.vs", "smooth.fs"),
        copy = new("picture.vs", "copy.fs"), glow = new("picture.vs", "bloom-glow.fs"), overGlow = new("picture.vs", "bloom-over.fs");

    public ShaderSet(TextureStore textures)
    {
        this.textures = textures;
        // Compiled at start; the others are as slow to compile and may never be needed.
        foreach (var program in (ReadOnlySpan<GlProgram>)[widget, font, effect, body, line]) program.Use();
        if (!Display.HasCard) smooth.Use();
    }

    /// <summary>-1 flips the image vertically, for render targets.</summary>
    public float Up { get; set; } = 1;

    public static bool Knows(string shader) =>
        shader is "Widget" or "Font" or "Effect" or "Additive" or "Scene" or Shaders.Model or "Custom/PostBloom";

    /// <summary>Binds the program for quads or unlit meshes.</summary>
    public void Use(Material material)
    {
        switch (material.Shader)
        {
            case "Widget":
                Begin(widget, material.MainTexture);
                widget.Set("tiling", material.TexTrans);
                widget.Set("grey", material.GetFloat("_Gray"));
                break;
            case "Font":
                Begin(font, material.MainTexture, PictureUse.Field);
                font.Set("tiling", Untiled);
                break;
            case "Effect" or "Additive" or "Scene":
                UseEffect(material);
                break;
            default:
                Log.WarnOnce($"There is no shader '{material.Shader}'.");
                Begin(effect, null);
                effect.Set("tiling", Untiled);
                effect.Set("tint", Magenta);
                effect.Set("additive", 0);
                break;
        }
    }

    void UseEffect(Material material)
    {
        var mask = material.GetTexture("_AlphakTex");
        var program = mask == null ? effect : masked;
        Begin(program, material.MainTexture);
        if (mask != null)
        {
            Slot(1, textures.Find(mask));
            program.Set("maskTiling", material.GetTiling("_AlphakTex"));
        }
        program.Set("tiling", material.TexTrans);
        program.Set("tint", material.GetVector("_TintColor", Vector4.One) * material.GetVector("_Color", Vector4.One));
        program.Set("additive", material.Shader == "Additive" ? 1 : 0);
    }

    public void UseBody(Material material)
    {
        Begin(body, material.MainTexture, PictureUse.Skin);
        body.Set("tint", material.GetVector("_Color", Vector4.One));
        body.Set("added", material.GetVector("_AddedColor", Shaders.OpaqueBlack));
        body.Set("grey", material.GetFloat("_Gray"));
        body.Set("inside", 0);
    }

    /// <summary>The other side of the body that is in use.</summary>
    public void UseInside() => body.Set("inside", 1);

    public void UseLine(Material material)
    {
        Begin(line, material.MainTexture, PictureUse.Skin);
        line.Set("added", material.GetVector("_AddedColor", Shaders.OpaqueBlack));
        line.Set("line", material.GetVector("_OutlineColor", Shaders.OutlineAtRest));
        line.Set("halo", material.GetVector("_Halo", default));
    }

    /// <summary>Binds the program that smooths edges, for a copy of what is drawn there.</summary>
    public void UseSmoothing(Texture copy)
    {
        Begin(smooth, copy);
        smooth.Set("pixel", new Vector2(1f / copy.Width, 1f / copy.Height));
        smooth.Set("looks", 2);
    }

    /// <summary>Binds the program for a full-screen pass.</summary>
    public void UsePass(Texture source, Material? material, int pass)
    {
        if (material is not { Shader: "Custom/PostBloom" })
        {
            if (material != null) Log.WarnOnce($"Shader '{material.Shader}' has no passes for whole pictures.");
            Begin(copy, source);
            return;
        }
        var program = pass == 1 ? glow : overGlow;
        Begin(program, source);
        program.Set("parameter", material.GetVector("_Parameter"));
        if (pass == 0) Slot(1, textures.Find(material.GetTexture("_Bloom")));
    }

    void Begin(GlProgram program, Texture? picture, PictureUse use = PictureUse.Colours)
    {
        Slot(0, textures.Find(picture, use));
        program.Use();
        program.Set("up", Up);
    }

    static void Slot(int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    public void Dispose()
    {
        foreach (var program in (ReadOnlySpan<GlProgram>)[widget, font, effect, masked, body, line, smooth, copy, glow, overGlow]) program.Dispose();
    }
}
