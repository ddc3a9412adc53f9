using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using SkiaSharp;
using Veloria.Engine;
using Veloria.Engine.Figures;

namespace Veloria.Content;

/// <summary>
/// Fills the atlases of portraits with pictures of the figures themselves. HeadTable says which portrait lies in which
/// atlas; a portrait's number is that of the figure ("hero_101", "boss_3001").
/// </summary>
static class HeadsStep
{
    /// <param name="Prefix">Of the sprite's name.</param>
    /// <param name="Size">In window units.</param>
    /// <param name="Pixels">In the atlas; heads are painted once for all atlases that show them.</param>
    sealed record Cut(string Prefix, int Size, int Pixels, PortraitKind Kind, bool Round);

    static readonly Cut small = new("S-", 90, 180, PortraitKind.Head, Round: false),
        smallRound = new("S-", 80, 180, PortraitKind.Head, Round: true),
        large = new("L-", 220, 280, PortraitKind.Bust, Round: false), largeRound = new("L-", 104, 180, PortraitKind.Head, Round: true);

    static readonly ConcurrentDictionary<(int Id, PortraitKind Kind), Lazy<byte[]?>> painted = [];

    /// <summary>A boss without a portrait of its own shows this one, which its atlas must hold.</summary>
    const int Unknown = 996;
    const string UnknownAtlas = "LHeadAtlas1";

    const int Edge = 2;

    /// <summary>All atlases that this step fills; nobody else may draw them.</summary>
    public static readonly string[] Atlases =
        ["SHeadAtlas", "SHeadAtlas1", "ClipSHeadAtlas", "ClipSHeadAtlas1", "LHeadAtlas", "LHeadAtlas1", "LHeadAtlas2", "ClipLHeadAtlas",
            "ClipLHeadAtlas1", "ClipLHeadAtlas2"];

    public static IEnumerable<Job> Jobs(string content)
    {
        var table = Path.Combine(content, "tables", "HeadTable.tsv");
        var engine = Path.Combine(content, "..", "src", "Engine");
        string[] sources = [table, Path.Combine(content, "figures", "looks.tsv"), .. Directory.GetFiles(Path.Combine(engine, "Figures")),
            .. Directory.GetFiles(Path.Combine(engine, "Drawing"))];
        return Atlases.Select(atlas => new Job(atlas, "Heads", sources, job => Make(job, atlas, content, table)));
    }

    static void Make(Job job, string atlas, string content, string table)
    {
        var round = atlas.StartsWith("Clip", StringComparison.Ordinal);
        var plain = round ? atlas["Clip".Length..] : atlas;
        var column = plain[0] == 'L' ? 1 : 2;
        var cut = (column == 1, round) switch { (true, true) => largeRound, (true, false) => large, (false, true) => smallRound, _ => small };

        // What is no number is reported with the tables.
        var heads = File.ReadLines(table).Select((line, i) => (Cells: line.Split('\t'), Line: i + 1)).Skip(1)
            .Where(row => row.Cells.Length > 2 && row.Cells[column] == plain)
            .Select(row => (Id: int.TryParse(row.Cells[0], CultureInfo.InvariantCulture, out var id) ? id : 0, row.Line))
                .Where(head => head.Id > 0).ToList();
        if (plain == UnknownAtlas) heads.Add((Unknown, 0));

        var size = cut.Pixels;
        var pictures = new byte[heads.Count][];
        Parallel.For(0, heads.Count, i =>
        {
            var picture = painted.GetOrAdd((heads[i].Id, cut.Kind), key => new(() => Paint(content, key.Id, key.Kind, size))).Value;
            if (picture == null) job.Problem(table, heads[i].Line,
                $"there is no figure for the portrait {heads[i].Id}; figures/looks.tsv needs a model that ends in _{heads[i].Id}.");
            pictures[i] = picture == null ? new byte[size * size * 4] : [.. picture];
            if (cut.Round) Round(pictures[i], size);
        });

        var columns = Math.Max(1, (int)Math.Ceiling(Math.Sqrt(heads.Count)));
        var (step, width, height) = (size + 2 * Edge, Math.Max(4, columns * (size + 2 * Edge)),
            Math.Max(4, (heads.Count + columns - 1) / columns * (size + 2 * Edge)));
        var sheet = new byte[width * height * 4];
        var list = new StringBuilder(FormattableString.Invariant($"texture\t{atlas}.png\t{width}\t{height}\t{size / (float)cut.Size}\tshrunk\n"));
        for (var i = 0; i < heads.Count; i++)
        {
            var (x, y) = (i % columns * step + Edge, i / columns * step + Edge);
            for (var row = 0; row < size; row++) pictures[i].AsSpan(row * size * 4, size * 4).CopyTo(sheet.AsSpan(((y + row) * width + x) * 4));
            list.Append(CultureInfo.InvariantCulture, $"sprite\t{cut.Prefix}{heads[i].Id}\t{x}\t{y}\t{size}\t{size}\t0\t0\t0\t0\n");
        }
        job.Write($"UIAtlasPrefabs/{atlas}.png", Png.Encode(sheet, width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        job.Write($"UIAtlasPrefabs/{atlas}.atlas", list.ToString());
    }

    static byte[]? Paint(string content, int id, PortraitKind kind, int size)
    {
        // A world belongs to its thread.
        using var world = new World();
        var figures = FigureAssets.Provide(new AssetStore(content));
        var model = figures.Looks.Looks.Keys.FirstOrDefault(name => name.EndsWith("_" + id, StringComparison.Ordinal));
        return model == null ? null : figures.Portrait(model, kind, size);
    }

    /// <summary>Lays a portrait on a soft ground and cuts it out as a disc.</summary>
    static void Round(byte[] pixels, int size)
    {
        var middle = size / 2f;
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var at = pixels.AsSpan((y * size + x) * 4, 4);
                var shown = at[3] / 255f;
                var down = y / (float)size;
                at[0] = (byte)(at[0] * shown + (214 - 60 * down) * (1 - shown));
                at[1] = (byte)(at[1] * shown + (232 - 46 * down) * (1 - shown));
                at[2] = (byte)(at[2] * shown + (240 - 26 * down) * (1 - shown));
                var away = MathF.Sqrt((x + 0.5f - middle) * (x + 0.5f - middle) + (y + 0.5f - middle) * (y + 0.5f - middle));
                at[3] = (byte)(Math.Clamp(middle - away, 0, 1) * 255);
            }
    }
}
