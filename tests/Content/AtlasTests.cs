/*
 * These tests write small SVG drawings, shared definitions and a sprite list into a temporary
 * folder and run the job that packs them into one sheet. Build runs the job called "Test"
 * directly, then reads back the two files it leaves: Test.atlas, with a line per sprite, and
 * Test.png, the sheet. The tests compare places, sizes, borders, pixels and problem texts with
 * what the sources ask for. The last test needs no files and calls Packer directly.
 */
using SkiaSharp;
using Veloria.Content;

namespace Veloria.Tests.Content;

/// <summary>
/// xUnit makes a new instance for each test case, so no case sees the drawings of another.
/// </summary>
public sealed class AtlasTests : IDisposable
{
    readonly TempFolder folder = new();

    /// <summary>
    /// The gradient has a single stop, so it paints one flat colour: whatever {main} becomes in the
    /// drawing that refers to it.
    /// </summary>
    public AtlasTests() =>
        Write("defs.svg", """<svg xmlns="http://www.w3.org/2000/svg"><linearGradient id="paint"><stop stop-color="{main}" /></linearGradient></svg>""");

    public void Dispose() => folder.Dispose();

    void Write(string file, string text) => folder.Write("art/" + file, text);

    static string Drawing(string inside, string attributes = "") => $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10" {attributes}>{inside}</svg>""";

    /// <summary>Builds the atlas "Test" and answers its problems and its sprites: place, size and borders in pixels.</summary>
    (string[] Problems, Dictionary<string, int[]> Sprites, SKBitmap Sheet) Build()
    {
        // Single throws unless exactly one atlas is called "Test", so a test must write a drawing
        // under Test/ or a row of list.tsv for it.
        var job = AtlasStep.Jobs(folder.Path, new InterFont(folder.Path, "")).Single(job => job.Name == "Test");
        job.Run(folder.Path);
        // After the heading line, cell 1 is the name and the cells from 2 on are numbers: x, y,
        // width, height and then the borders.
        var sprites = File.ReadLines(Path.Combine(folder.Path, "UIAtlasPrefabs", "Test.atlas")).Skip(1).Select(line => line.Split('\t'))
            .ToDictionary(cells => cells[1], cells => cells.Skip(2).Select(int.Parse).ToArray());
        return ([.. job.Problems], sprites, SKBitmap.Decode(Path.Combine(folder.Path, "UIAtlasPrefabs", "Test.png")));
    }

    /// <summary>
    /// A 10 by 10 drawing comes out at 20 by 20 pixels, so the borders 1 2 3 4 become 2 4 6 8 and
    /// width=5 gives 10 by 10. The row's colour replaces data-main, which "plain" falls back on. A
    /// row without a drawing makes neither a sprite nor a problem.
    /// </summary>
    [Fact]
    public void One_drawing_makes_several_sprites_in_different_colours()
    {
        Write("shapes/square.svg", Drawing("""<rect width="10" height="10" fill="url(#paint)" />""", """data-main="#0000ff" data-border="1 2 3 4" """));
        Write("list.tsv", "atlas\tsprite\tdescription\tcolour\tdrawing\nTest\tred\t\t#ff0000\tshapes/square\nTest\tplain\t\t\tshapes/square\nTest\tsmall\t\t\tshapes/square\twidth=5\nTest\tnot drawn yet\t\t#ffffff\n");
        var (problems, sprites, sheet) = Build();
        Assert.Empty(problems);
        Assert.Equal(["plain", "red", "small"], sprites.Keys.Order());
        Assert.Equal([20, 20, 2, 4, 6, 8], sprites["red"][2..]);
        Assert.Equal([10, 10], sprites["small"][2..4]);
        Assert.Equal(new SKColor(255, 0, 0), sheet.GetPixel(sprites["red"][0] + 9, sprites["red"][1] + 9));
        Assert.Equal(new SKColor(0, 0, 255), sheet.GetPixel(sprites["plain"][0] + 9, sprites["plain"][1] + 9));
    }

    [Theory]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 10 10\">\n<rect>\n</svg>", "(3)")]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 10 10\">\n<rect fill=\"{colour}\" />\n</svg>", "(2)")]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" />", "(1)")]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 10 10\">\n<rect fill=\"url(#paint)\" />\n</svg>", "(1)")]
    public void Broken_drawing_is_reported_with_its_line_and_replaced_by_a_placeholder(string text, string line)
    {
        Write("Test/broken.svg", text);
        Write("Test/sound.svg", Drawing("""<rect width="10" height="10" />"""));
        var (problems, sprites, sheet) = Build();
        var problem = Assert.Single(problems);
        Assert.Contains("broken.svg" + line, problem);
        // An opaque pixel in the middle shows that something visible was packed in place of the
        // broken drawing.
        Assert.Equal(255, sheet.GetPixel(sprites["broken"][0] + 5, sprites["broken"][1] + 5).Alpha);
        Assert.Contains("sound", sprites.Keys);
    }

    [Theory]
    [InlineData("Test\tred\t\t#ff00zz\tshapes/square", "list.tsv(2)", "'#ff00zz' is no colour.")]
    [InlineData("Test\tred\t\t\tshapes/sqare", "list.tsv(2)", "there is no drawing sqare.svg.")]
    public void Bad_row_of_the_sprite_list_is_reported_with_its_line(string row, string place, string message)
    {
        Write("shapes/square.svg", Drawing("""<rect width="10" height="10" fill="{main-10}" />"""));
        Write("list.tsv", "atlas\tsprite\tdescription\tcolour\tdrawing\n" + row);
        Assert.EndsWith($"{place}: error : {message}", Assert.Single(Build().Problems));
    }

    [Fact]
    public void Broken_shared_definitions_are_reported_once()
    {
        Write("Test/a.svg", Drawing(""));
        Write("Test/b.svg", Drawing(""));
        Write("defs.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\">\n<linearGradient id='x'>\n</svg>");
        // Both drawings need the definitions, so the same text may come twice; after Distinct one
        // must remain.
        Assert.Contains("defs.svg(3)", Assert.Single(Build().Problems.Distinct()));
    }

    [Fact]
    public void Packed_sprites_do_not_overlap()
    {
        // Widths run from 3 to 92 and heights from 3 to 72; i = 1 gives 40 by 56. The sizes are
        // the same in every run.
        var sizes = Enumerable.Range(1, 300).Select(i => (Width: 3 + i * 37 % 90, Height: 3 + i * 53 % 70)).ToArray();
        var places = Packer.Pack(sizes, out var width, out var height);
        var taken = new bool[width, height];
        // places[i] must belong to sizes[i]. A sprite that reaches beyond the sheet fails here as
        // well, because the index leaves the array.
        for (var i = 0; i < sizes.Length; i++)
            for (var x = 0; x < sizes[i].Width; x++)
                for (var y = 0; y < sizes[i].Height; y++)
                {
                    Assert.False(taken[places[i].X + x, places[i].Y + y]);
                    taken[places[i].X + x, places[i].Y + y] = true;
                }
        Assert.True(sizes.Sum(size => size.Width * size.Height) > width * height * 0.8, "too much room is wasted");
    }
}
