/*
 * Makes one job for each atlas, which draws its sprites, packs them into a sheet and writes a PNG
 * with a text table of places. Jobs collects the sprites and source files; Make does the work when
 * the job runs, with Drawings for the pixels and Packer for the places. Sprites, pictures and
 * places are matched by index, so their order must not change between these steps. ContactSheet
 * reads both outputs back.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Veloria.Content;

/// <summary>Draws the sprites of each atlas and packs them into one picture with a table of their places.</summary>
static class AtlasStep
{
    /// <summary>Texture pixels a window unit.</summary>
    public const int Scale = 2;

    /// <summary>Edge pixels repeated around each sprite, so that smooth scaling never takes in a neighbour.</summary>
    const int Edge = 2;

    /// <summary>The longest side of a texture that every graphics driver takes.</summary>
    const int MaxSide = 4096;

    // The game loads all of these at its start, and those of portraits, which HeadsStep makes.
    static readonly string[] atlases =
        ["ItemAtlas", "ItemAtlas1", "ItemAtlas2", "UIAtlas", "LittleTrueColor", "EquipAtlas", "EquipAtlas1", "DailyAtlas1", "DailyAtlas2",
            "SkillAtlas", "SkillAtlas1"];

    public static IEnumerable<Job> Jobs(string content, InterFont letters)
    {
        var art = Path.Combine(content, "art");
        // The jobs share one Drawings, made when the first of them runs, so the shared definitions
        // are parsed only once.
        var drawings = new Lazy<Drawings>(() => new Drawings(art, letters));
        var sprites = SpriteList.Read(art).ToLookup(sprite => sprite.Atlas);
        var shared = Drawings.Shared(art);
        // A listed atlas gets a job even without sprites, and an atlas that only the sprite list
        // names gets one, too.
        return atlases.Union(sprites.Select(group => group.Key)).Where(name => name != PictureStep.Folder).Select(atlas =>
        {
            // Ordinal order by name keeps the output the same when lines of the list are moved.
            Sprite[] own = [.. sprites[atlas].OrderBy(sprite => sprite.Name, StringComparer.Ordinal)];
            // Drawings that don't exist are left out here; Draw reports them later. Several
            // sprites may share a drawing or list, hence Distinct.
            var sources = own.Length == 0
                ? []
                : own.SelectMany(sprite => new[] { sprite.Drawing, sprite.List }).Concat(shared).Where(File.Exists).Distinct();
            return new Job(atlas, "Art", sources, job => Make(job, atlas, own, drawings.Value));
        });
    }

    static void Make(Job job, string atlas, Sprite[] sprites, Drawings drawings)
    {
        foreach (var twin in sprites.GroupBy(sprite => sprite.Name).Where(group => group.Count() > 1))
            job.Problem(twin.Last().List, twin.Last().Line, $"{atlas} has two sprites '{twin.Key}'.");

        var pictures = new Pixels[sprites.Length];
        // Each drawing fills only its own slot, so the order stays that of the sprites whichever
        // ends first.
        Parallel.For(0, sprites.Length, i => pictures[i] = drawings.Draw(job, sprites[i], Scale));

        // An atlas without sprites becomes an empty sheet of 4 x 4 pixels.
        int width = 4, height = 4;
        var places = sprites.Length == 0
            ? []
            : Packer.Pack([.. pictures.Select(picture => (picture.Width + 2 * Edge, picture.Height + 2 * Edge))], out width, out height);
        if (Math.Max(width, height) > MaxSide)
            job.Problem(sprites[^1].List, sprites[^1].Line,
                $"{atlas} has grown to {width} x {height} pixels, more than {MaxSide}: move sprites to an atlas of their feature.");
        var table = new StringBuilder(FormattableString.Invariant($"texture\t{atlas}.png\t{width}\t{height}\t{Scale}\n"));
        var sheet = new byte[width * height * 4];
        for (var i = 0; i < sprites.Length; i++)
        {
            var (picture, (x, y)) = (pictures[i], places[i]);
            Copy(picture, sheet, width, x, y);
            // The table gives the place inside the repeated edge: a picture of 20 x 10 packed at
            // 0, 0 takes up 24 x 14 pixels and is listed as 2, 2, 20, 10, followed by its four
            // borders.
            table.AppendJoin('\t',
                ["sprite", sprites[i].Name, .. new[] { x + Edge, y + Edge, picture.Width, picture.Height }.Concat(picture.Borders)
                .Select(number => number.ToString(CultureInfo.InvariantCulture))]).Append('\n');
        }
        job.Write($"UIAtlasPrefabs/{atlas}.png", Png.Encode(sheet, width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        job.Write($"UIAtlasPrefabs/{atlas}.atlas", table.ToString());
    }

    static void Copy(Pixels picture, byte[] sheet, int stride, int x, int y)
    {
        for (var row = 0; row < picture.Height + 2 * Edge; row++)
        {
            // Clamping repeats the first and last row: with a height of 10, rows 0 to 2 take
            // source row 0 and rows 11 to 13 take row 9.
            var from = picture.Rgba.AsSpan(Math.Clamp(row - Edge, 0, picture.Height - 1) * picture.Width * 4, picture.Width * 4);
            var to = sheet.AsSpan(((y + row) * stride + x) * 4, (picture.Width + 2 * Edge) * 4);
            from.CopyTo(to[(Edge * 4)..]);
            for (var i = 0; i < Edge; i++)
            {
                // The outermost pixels of the row go into the edge on both sides. As the rows
                // repeat, too, the corners are filled as well.
                from[..4].CopyTo(to[(i * 4)..]);
                from[^4..].CopyTo(to[^((i + 1) * 4)..]);
            }
        }
    }
}
