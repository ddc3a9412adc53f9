/*
 * Checks how WidgetAssets reads atlases, fonts and pictures from tab-separated text files, and how
 * WindowSpace turns pixels into window units. The constructor writes the files into a folder of
 * the test's own, opens an AssetStore on it and calls Provide, after which Load can answer for
 * these types. The image files named in the texts are not written, so sizes come from the texts
 * alone.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Widgets;

public sealed class WidgetAssetsTests : IDisposable
{
    readonly World world = new();
    readonly TempFolder folder = new();
    readonly AssetStore store;

    public WidgetAssetsTests()
    {
        folder.Write("UIAtlasPrefabs/UIAtlas.atlas", "texture\tUIAtlas.png\t200\t100\t2\nsprite\t分页点\t20\t10\t40\t20\t8\t8\t4\t4\nnews\tnobody knows this\n");
        folder.Write("Fonts/Main.fontset", "Main\nLost\n");
        folder.Write("Fonts/Main.font", "font\tMain\t32\t38.5\t1\ntexture\tMain.png\t100\t100\nrange\t32\t90\nglyph\t65\t10\t20\t20\t25\t-1.5\t2\t18.5\nglyph\t66\t0\t0\t1\t1\t0\t0\t7\nkern\t65\t66\t-2\n");
        folder.Write("Pictures/vale.picture", "texture\tvale.png\t2272\t1280\t2\n");
        store = new(folder.Path);
        WidgetAssets.Provide(store);
    }

    public void Dispose()
    {
        world.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Atlases_give_sizes_in_window_units()
    {
        LogWatch.Expect("UIAtlasPrefabs/Other");
        var atlas = store.Load<UIAtlas>("UIAtlasPrefabs/UIAtlas")!;
        // The texture line ends in a scale of 2, which halves the size and borders: 40 x 20 pixels
        // become 20 x 10. The corners are shares of the texture in pixels, 20 / 200 = 0.1 to 60 /
        // 200 = 0.3 across. The line that begins with news is skipped.
        Assert.Equal(new("分页点", new(0.1f, 0.1f), new(0.3f, 0.3f), new(20, 10), new(4, 4, 2, 2)), atlas.GetSprite("分页点"));
        Assert.Equal((200, "UIAtlasPrefabs/UIAtlas.png"), (atlas.texture!.Width, atlas.texture.Name));
        Assert.Null(store.Load<UIAtlas>("UIAtlasPrefabs/Other"));
    }

    [Fact]
    public void Fonts_come_with_their_metrics()
    {
        // Lost is listed in the set but has no font file: it is logged and the set still loads
        // with Main.
        LogWatch.Expect("the font 'Lost'");
        var set = store.Load<UIFontSet>("Fonts/Main")!;
        // The vertical spacing is what the line height has over the size: 38.5 - 32 = 6.5.
        Assert.Equal((32f, 1f, 6.5f), (set.size, set.horizontalSpacing, set.verticalSpacing));
        Assert.True(set.uiFont(0)!.TryGetGlyph('A', out var glyph));
        Assert.Equal(new(new(0.1f, 0.2f), new(0.3f, 0.45f), new(-1.5f, 2), new(20, 25), 18.5f), glyph);
        // The advances are 18.5 and 7, the kerning of the pair takes 2 away, and the spacing of 1
        // follows each letter, the last one too.
        Assert.Equal((18.5f + 1 + 7 - 2 + 1) / 32, set.CalculatePrintedSize("AB", true).X);
    }

    [Fact]
    public void Pictures_are_known_by_name()
    {
        LogWatch.Expect("Pictures/hill");
        Assert.Equal(2272, store.Load<Texture>("Pictures/vale")!.Width);
        Assert.Null(store.Load<Texture>("Pictures/hill"));
    }

    /// <summary>
    /// The space is 640 high unless that makes it narrower than 1024; then the width is 1024 and
    /// the height grows. 2048 x 1400 would be about 936 across, so it becomes 1024 x 700.
    /// </summary>
    [Theory]
    [InlineData(1136, 640, 1136, 640)]
    [InlineData(2048, 1280, 1024, 640)]
    [InlineData(2048, 1400, 1024, 700)] // never less than 1024 across
    [InlineData(960, 1080, 1024, 1152)]
    [InlineData(1024, 768, 1024, 768)]
    [InlineData(3840, 2160, 1137.7778f, 640)]
    public void The_window_space_depends_on_the_shape_alone(int width, int height, float units, float high)
    {
        var space = new WindowSpace();
        space.Resize(width, height);
        Assert.Equal(new(units, high), space.Size);
        // Window units have their origin in the middle with y up, pixels theirs at the top left
        // with y down.
        Assert.Equal(new(-units / 2, high / 2), space.FromPixels(default));
        Assert.Equal(new Vector2(width, height), space.ToPixels(new(units / 2, -high / 2)));
    }
}
