namespace Veloria.Engine.Raylib;

partial class Painter : IPictureUploader
{
    readonly Dictionary<Texture, PictureUse> expected = [];

    void IPictureUploader.Expect(Material material)
    {
        if (material.MainTexture is not { } texture) return;
        Prepare(texture);
        expected[texture] = material.Shader switch { Shaders.Model => PictureUse.Skin, "Font" => PictureUse.Field, _ => PictureUse.Colours };
    }

    void IPictureUploader.UploadExpected()
    {
        textures.Expect(expected);
        expected.Clear();
    }
}
