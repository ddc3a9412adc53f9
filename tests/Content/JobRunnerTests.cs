/*
 * A build is repeated here in a temporary folder to see which jobs JobRunner runs again, which
 * outputs it keeps and how many problems it counts. Build wraps a single job that counts its runs
 * in "made", and Run makes a new JobRunner each time, so what one build knows of the last must
 * come from the disk. The constructor lays out the code files and the "versions" file that the
 * runner looks at.
 */
using Veloria.Content;

namespace Veloria.Tests.Content;

public sealed class JobRunnerTests : IDisposable
{
    readonly TempFolder folder = new();
    int made;

    public JobRunnerTests()
    {
        foreach (var file in (string[])["versions", "code/Shared.cs", "code/Step/Draw.cs", "code/Other/Sing.cs"]) folder.Write(file, "");
    }

    public void Dispose() => folder.Dispose();

    string Source(string text) => folder.Write("source.txt", text);

    /// <summary>
    /// Counts before calling make, so a job that throws is counted as well.
    /// </summary>
    int Build(string source, Action<Job> make) => Run(new Job("thing", "Step", [source], job => { made++; make(job); }));

    int Run(params Job[] jobs) =>
        new JobRunner(Path.Combine(folder.Path, "out"), Path.Combine(folder.Path, "code"), Path.Combine(folder.Path, "versions")).Run(jobs);

    /// <summary>
    /// Gives bare file names, so sub/b.txt appears as "b.txt".
    /// </summary>
    string[] Made() => [.. Directory.GetFiles(Path.Combine(folder.Path, "out"), "*.txt", SearchOption.AllDirectories).Select(Path.GetFileName).Order()!];

    /// <summary>
    /// The second build writes the same text again, which must not count as a change.
    /// </summary>
    [Fact]
    public void A_job_runs_again_only_when_a_source_has_changed_or_a_result_is_gone()
    {
        Build(Source("one"), job => job.Write("a.txt", "1"));
        Build(Source("one"), job => job.Write("a.txt", "1"));
        Assert.Equal(1, made);
        Build(Source("two"), job => job.Write("a.txt", "2"));
        Assert.Equal(2, made);
        File.Delete(Path.Combine(folder.Path, "out", "a.txt"));
        Build(Source("two"), job => job.Write("a.txt", "2"));
        Assert.Equal(3, made);
    }

    /// <summary>
    /// The job belongs to "Step", so the code in that folder, the code directly under "code" and
    /// "versions" concern it, while the folder of another step does not.
    /// </summary>
    [Theory]
    [InlineData("code/Step/Draw.cs", 2)]
    [InlineData("code/Shared.cs", 2)]
    [InlineData("versions", 2)]
    [InlineData("code/Other/Sing.cs", 1)]
    public void A_job_runs_again_when_what_makes_it_has_changed(string changed, int times)
    {
        Build(Source("one"), job => job.Write("a.txt", "1"));
        folder.Write(changed, "new");
        Build(Source("one"), job => job.Write("a.txt", "1"));
        Assert.Equal(times, made);
    }

    /// <summary>
    /// The names differ in nothing but a capital letter, and the records in .made must still be two
    /// files when case is ignored.
    /// </summary>
    [Fact]
    public void Jobs_of_two_steps_may_share_a_name()
    {
        Run(new("Fire", "Step", [], job => job.Write("a.txt", "")), new("fire", "Other", [], job => job.Write("b.txt", "")));
        // Some machines take no notice of capital letters.
        Assert.Equal(2, Directory.GetFiles(Path.Combine(folder.Path, "out", ".made")).Distinct(StringComparer.OrdinalIgnoreCase).Count());
    }

    [Fact]
    public void Outputs_that_no_job_makes_any_more_are_deleted()
    {
        Build(Source("one"), job => { job.Write("a.txt", ""); job.Write("sub/b.txt", ""); });
        Build(Source("two"), job => job.Write("a.txt", ""));
        Assert.Equal(["a.txt"], Made());
        // A build without jobs leaves nothing that a job still makes, so the last output goes,
        // too.
        Run();
        Assert.Empty(Made());
    }

    [Fact]
    public void Problem_of_a_job_is_reported_in_every_build_until_it_is_fixed()
    {
        var source = Source("one");
        Assert.Equal(1, Build(source, job => job.Problem(source, 3, "is wrong")));
        Assert.Equal(1, Build(source, job => job.Problem(source, 3, "is wrong")));
        // The source has not changed since the last build. The answer can be 0 because a job with
        // a problem is run again instead of counting as done.
        Assert.Equal(0, Build(source, job => { }));
    }

    [Fact]
    public void Interrupted_build_leaves_the_old_output_intact()
    {
        Build(Source("one"), job => job.Write("a.txt", "old"));
        // The job fails after it has written, so what it writes must not reach the output folder
        // before it has finished.
        Assert.ThrowsAny<Exception>(() => Build(Source("two"), job =>
        {
            job.Write("a.txt", "half");
            throw new InvalidOperationException("killed");
        }));
        Assert.Equal("old", File.ReadAllText(Path.Combine(folder.Path, "out", "a.txt")));
    }
}
