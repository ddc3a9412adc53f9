namespace Veloria.Client;

/// <summary>The support checks of a full-screen effect. One that can't be drawn switches itself off.</summary>
public abstract class PostFXBase : ScreenPass
{
    protected bool isSupported = true;

    IImagePainter? Painter => World.ExistingService<IImagePainter>();
    string Name => $"{Owner.Name} ({GetType().Name})";

    public virtual bool CheckResources()
    {
        Log.Warn($"CheckResources () for {Name} should be overwritten.");
        return isSupported;
    }

    /// <summary>Switches the effect off where nothing is drawn, or if it needs the depth buffer, which no painter offers.</summary>
    public bool CheckSupport(bool needDeepth)
    {
        isSupported = true;
        if (Painter == null || needDeepth) NotSupport();
        return isSupported;
    }

    public bool CheckShader(string shader)
    {
        if (Painter?.Supports(shader) == true) return true;
        NotSupport();
        Log.Debug($"The shader {shader} on effect {Name} is not supported on this platform!");
        return false;
    }

    public Material? CreateMaterial(string? shader)
    {
        if (!string.IsNullOrEmpty(shader)) return CheckShader(shader) ? new(shader) : null;
        Log.Debug($"Missing shader in {Name}");
        Enabled = false;
        return null;
    }

    public void NotSupport() => Enabled = isSupported = false;

    public void ReportAutoDisable()
    {
        var line = $"The image effect {Name} has been disabled as it's not supported on the current platform.";
        // A game that runs without a window comes here in every glowing scene; that is no trouble.
        if (Painter == null) Log.Debug(line);
        else Log.Warn(line);
    }

    protected override void SwitchedOn() => isSupported = true;
    protected override void FirstFrame() => CheckResources();
}
