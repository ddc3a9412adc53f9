namespace Veloria.Engine.Raylib;

partial class Painter : IPictureUploader
{
    readonly Dictionary<Texture, PictureUse> expected = [];

    void IPictureUploader.Expect(Material material)
    {
        if (material.MainTexture is not { Handle: not GlTexture } texture) return;
        Prepare(texture);
        expected[texture] = material.Shader switch { Shaders.Model => PictureUse.Skin, "Font" => PictureUse.Field, _ => PictureUse.Colours };
    }

    void IPictureUploader.UploadExpected()
    {
        foreach (var (texture, use) in expected) textures.Find(texture, use);
        expected.Clear();
    }
}
