using System.Text;
using SkiaSharp;
using Veloria.Tables;

namespace Veloria.Content;

/// <summary>Makes the program's table files from content/tables.</summary>
static class TablesStep
{
    public static IEnumerable<Job> Jobs(string contentFolder)
    {
        var sources = Path.Combine(contentFolder, "tables");
        if (!Directory.Exists(sources)) return [];
        return [new("tables", "Tables", TableSources.Files(sources), job =>
        {
            using var scope = Registry.Enter(new());
            var tables = Build(sources, out var problems);
            var key = KeyPicture();
            job.Write(LoadData.KeyPicture, key);
            foreach (var table in tables)
            {
                var bytes = Encoding.UTF8.GetBytes(table.Text);
                Scrambler.Apply(bytes, key);
                job.Write("Table/" + table.Name, bytes);
            }
            foreach (var problem in problems) job.Problem(Path.Combine(sources, problem.File), problem.Line, Told(problem));
        })];
    }

    /// <summary>The picture whose stored bytes scramble all tables: plain noise, so that the bytes repeat nowhere.</summary>
    static byte[] KeyPicture()
    {
        const int Side = 64;
        var pixels = new byte[Side * Side * 4];
        new Random(1).NextBytes(pixels);
        return Png.Encode(pixels, Side, Side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
    }

    static string Told(TableProblem problem) => problem.Column < 1 ? problem.Message : $"column {problem.Column}: {problem.Message}";

    /// <summary>All tables, and what is wrong in them with its place in the sources. A bad row is left out of its table.</summary>
    internal static IReadOnlyList<SourceTable> Build(string sources, out List<TableProblem> problems)
    {
        var reader = new TableSources(sources);
        var tables = reader.ReadAll();
        problems = [.. reader.Problems];
        foreach (var name in LoadData.Instance.mDownloadList)
        {
            if (tables.FirstOrDefault(table => table.Name == name) is not { } table) problems.Add(new(name + ".tsv", 0, 0, "this table has no file"));
            else if (LoadData.TableOf(name) is { } kind) problems.AddRange(Misread(sources, table, kind));
        }
        return tables;
    }

    /// <summary>Lets the program's own table read the text, and leads each complaint back to the line that was written.</summary>
    static IEnumerable<TableProblem> Misread(string sources, SourceTable table, Table kind)
    {
        if (table.Rows.Count > 0 && !table.Header.SequenceEqual(kind.Columns))
            yield return new(Path.GetRelativePath(sources, table.Rows[0].File), 1, 0, "the header is not the table's: " + string.Join(' ', kind.Columns));
        var found = LoadData.Instance.Problems;
        found.Clear();
        kind.Load(table.Text);
        foreach (var problem in found)
        {
            var row = table.Rows[problem.Line - 2];
            yield return problem with { File = Path.GetRelativePath(sources, row.File), Line = row.Line };
        }
    }
}
