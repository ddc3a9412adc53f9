/*
 * Draws a glow in two steps: the bright parts go into a half-size texture, which is then laid over
 * the picture. PostFXBase calls CheckResources in its first frame to build the material, and
 * Render just copies the picture when that failed. SetBloom finds or adds the effect on the main
 * camera and hands it the scene's values.
 */
namespace Veloria.Client;

/// <summary>Lays a glow over the bright parts of its camera's picture.</summary>
public sealed class PostFXBloom : PostFXBase
{
    const int GlowPass = 1, OverlayPass = 0;

    public float threshhold = 0.25f, intensity = 0.75f, average = 0.5f, contrast;

    /// <summary>The name of the shader.</summary>
    public string? sdrBloom;

    Material? matBloom;

    public override bool CheckResources()
    {
        sdrBloom ??= "Custom/PostBloom";
        // This must precede CreateMaterial, since it sets isSupported to true and would wipe out a
        // failed shader check.
        CheckSupport(needDeepth: false);
        matBloom = CreateMaterial(sdrBloom);
        if (!isSupported) ReportAutoDisable();
        return isSupported;
    }

    public override void Render(IImagePainter painter, Texture source, Texture destination)
    {
        // An empty shader name leaves isSupported true but yields no material, so both are
        // checked.
        if (!isSupported || matBloom == null)
        {
            painter.Copy(source, destination);
            return;
        }
        // Halving a side of 1 gives 0, hence the lower limit.
        var glow = painter.Take(Math.Max(source.Width / 2, 1), Math.Max(source.Height / 2, 1));
        matBloom.SetVector("_Parameter", new(average, contrast, threshhold, intensity));
        painter.Draw(source, glow, matBloom, GlowPass);
        matBloom.SetTexture("_Bloom", glow);
        painter.Draw(source, destination, matBloom, OverlayPass);
        painter.Release(glow);
    }
}

/// <summary>Switches the main camera's bloom on with the values of its scene.</summary>
public sealed class SetBloom : FxScript
{
    public float threshhold = 0.25f, intensity = 0.75f;
    [FromLayout] float average = 0.5f, contrast;

    protected override void FirstFrame()
    {
        if (Camera.Main?.Owner.GetOrAdd<PostFXBloom>() is not { } bloom) return;
        (bloom.Enabled, bloom.threshhold, bloom.intensity, bloom.average, bloom.contrast) = (true, threshhold, intensity, average, contrast);
    }
}
