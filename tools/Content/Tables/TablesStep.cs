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
        var readers = Directory.GetFiles(Path.Combine(contentFolder, "..", "src", "Tables"), "*", SearchOption.AllDirectories);
        return [new("tables", "Tables", TableSources.Files(sources).Concat(readers), job =>
        {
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
        problems = [.. reader.Problems, .. TableCheck.Problems(tables.ToDictionary(table => table.Name, table => table.Text)).Select(Written)];
        return tables;

        // The check knows lines of the joined table.
        TableProblem Written(TableProblem problem)
        {
            var rows = tables.FirstOrDefault(table => table.Name == problem.File)?.Rows ?? [];
            var row = problem.Line > 1 ? rows[problem.Line - 2] : null;
            var file = (row ?? rows.FirstOrDefault())?.File;
            return problem with { File = file == null ? problem.File + ".tsv" : reader.Relative(file), Line = row?.Line ?? problem.Line };
        }
    }
}
