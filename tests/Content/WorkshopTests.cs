/*
 * Workshop is run several times over one temporary folder to see when it repeats a job, what it
 * deletes and what it reports. Build makes a new Workshop each time with one job that counts its
 * runs in "made", so knowledge of earlier builds must come from the disk. Source rewrites the
 * single input file.
 */
using Veloria.Content;

namespace Veloria.Tests.Content;

public sealed class WorkshopTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("workshop").FullName;
    int made;

    /// <summary>
    /// The output lies inside this folder and goes with it.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, true);

    string Source(string text)
    {
        var file = Path.Combine(folder, "source.txt");
        File.WriteAllText(file, text);
        return file;
    }

    int Build(string source, Action<Job> make) =>
        new Workshop(Path.Combine(folder, "out"), folder).Run([new Job("thing", "", [source], job => { made++; make(job); })]);

    string[] Made() => [.. Directory.GetFiles(Path.Combine(folder, "out"), "*.txt", SearchOption.AllDirectories).Select(Path.GetFileName).Order()!];

    /// <summary>
    /// Source writes the file even if the text is the same, so a newer file time alone must not
    /// start the job.
    /// </summary>
    [Fact]
    public void A_job_runs_again_only_when_a_source_has_changed_or_a_result_is_gone()
    {
        Build(Source("one"), job => job.Write("a.txt", "1"));
        Build(Source("one"), job => job.Write("a.txt", "1"));
        Assert.Equal(1, made);
        Build(Source("two"), job => job.Write("a.txt", "2"));
        Assert.Equal(2, made);
        File.Delete(Path.Combine(folder, "out", "a.txt"));
        Build(Source("two"), job => job.Write("a.txt", "2"));
        Assert.Equal(3, made);
    }

    [Fact]
    public void What_is_no_longer_made_disappears()
    {
        Build(Source("one"), job => { job.Write("a.txt", ""); job.Write("sub/b.txt", ""); });
        Build(Source("two"), job => job.Write("a.txt", ""));
        Assert.Equal(["a.txt"], Made());
        // With no jobs left, the output of the earlier ones has to go.
        new Workshop(Path.Combine(folder, "out"), folder).Run([]);
        Assert.Empty(Made());
    }

    [Fact]
    public void A_problem_is_told_in_every_build_until_it_is_mended()
    {
        var source = Source("one");
        Assert.Equal(1, Build(source, job => job.Problem(source, 3, "is wrong")));
        Assert.Equal(1, Build(source, job => job.Problem(source, 3, "is wrong")));
        // The source is the same as before, so the answer 0 shows that a job with a problem is
        // tried again.
        Assert.Equal(0, Build(source, job => { }));
    }

    [Fact]
    public void A_build_that_dies_leaves_the_old_file_whole()
    {
        Build(Source("one"), job => job.Write("a.txt", "old"));
        // ThrowsAny also accepts an exception that wraps the job's own.
        Assert.ThrowsAny<Exception>(() => Build(Source("two"), job =>
        {
            job.Write("a.txt", "half");
            throw new InvalidOperationException("killed");
        }));
        Assert.Equal("old", File.ReadAllText(Path.Combine(folder, "out", "a.txt")));
    }
}
