namespace Veloria.Engine;

/// <summary>Uploads textures ahead of their first draw. A service of the world while there is a renderer.</summary>
public interface IPictureUploader
{
    /// <summary>Starts to decode a material's texture in the background.</summary>
    void Expect(Material material);

    /// <summary>Waits for all that are expected and uploads them.</summary>
    void UploadExpected();
}

/// <summary>Does behind a loading screen what the first drawing of a thing would otherwise do in the middle of play.</summary>
public static class DrawingWarmup
{
    static IPictureUploader? Uploader => World.Current.ExistingService<IPictureUploader>();

    /// <summary>An object or a template with all below it, hidden or not.</summary>
    public static void Add(SceneObject? thing)
    {
        if (thing == null || Uploader is not { } uploader) return;
        foreach (var visual in thing.AllBelow<Visual>(inactive: true))
        {
            if (visual.MainMaterial is not { } material) continue;
            uploader.Expect(material);
            if (visual is MeshRenderer { mesh: { } mesh } && material.Shader == Shaders.Model) MeshEdges.Of(mesh);
        }
    }

    public static void Add(UIAtlas? atlas)
    {
        if (atlas != null) Uploader?.Expect(atlas.spriteMaterial);
    }

    public static void Finish() => Uploader?.UploadExpected();
}
