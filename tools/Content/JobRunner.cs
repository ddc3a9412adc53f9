using System.Diagnostics;

namespace Veloria.Content;

/// <summary>Runs the jobs that are out of date in parallel, and records each one's input hash and output files.</summary>
/// <param name="codeFolder">What stands here itself is shared by all jobs; each has a folder of its own besides.</param>
/// <param name="versions">Says which versions of the packages are used.</param>
/// <param name="cache">A folder in which checkouts share what they have made, by its hash; optional.</param>
sealed class JobRunner(string output, string codeFolder, string versions, string? cache = null)
{
    string StampFolder => Path.Combine(output, ".made");

    // The folder tells jobs apart whose names differ only in capital letters, which are the same file to some machines.
    string StampOf(Job job) => Path.Combine(StampFolder, $"{job.Code}-{job.Name}");

    /// <summary>Returns the number of problems.</summary>
    public int Run(IReadOnlyCollection<Job> jobs)
    {
        var clock = Stopwatch.StartNew();
        Directory.CreateDirectory(StampFolder);
        RemoveOrphanedOutputs(jobs);
        var due = jobs.AsParallel().Select(job => (Job: job, Hash: HashOf(job))).Where(item => !IsUpToDate(item.Job, item.Hash)).ToArray();
        if (due.Length == 0) return 0;

        Parallel.ForEach(due, item => RunJob(item.Job, item.Hash));
        var staging = Path.Combine(output, ".staging");
        if (Directory.Exists(staging)) Directory.Delete(staging, true);

        var problems = due.SelectMany(item => item.Job.Problems).Distinct().Order(StringComparer.Ordinal).ToArray();
        foreach (var problem in problems) Console.WriteLine(problem);
        var what = due.Length > 8
            ? $"{due.Length} of {jobs.Count} parts"
            : string.Join(", ", due.Select(item => item.Job.Name).Order(StringComparer.Ordinal));
        Console.WriteLine(FormattableString.Invariant($"Content: {what} in {clock.Elapsed.TotalSeconds:0.0} s."));
        return problems.Length;
    }

    void RunJob(Job job, string hash)
    {
        var stamp = StampOf(job);
        var before = WrittenBefore(stamp);
        File.Delete(stamp);
        var shared = cache == null ? null : Path.Combine(cache, $"{job.Code}-{job.Name}-{hash}");
        if (Directory.Exists(shared)) job.Restore(output, shared);
        else
        {
            job.Run(output);
            if (shared != null && job.Problems.Count == 0) Share(job, shared);
        }
        foreach (var path in before.Except(job.Written)) File.Delete(Path.Combine(output, path));
        // Without its hash the job counts as never made: the next build reports its problems again.
        File.WriteAllLines(stamp, [job.Problems.Count == 0 ? hash : "unfinished", .. job.Written]);
    }

    // Filled under another name first: nobody may find it half written.
    void Share(Job job, string shared)
    {
        var filling = $"{shared}.{Environment.ProcessId}";
        Directory.CreateDirectory(filling);
        foreach (var path in job.Written) Job.Copy(output, filling, path);
        try { Directory.Move(filling, shared); }
        catch (IOException) { Directory.Delete(filling, recursive: true); }
    }

    bool IsUpToDate(Job job, string hash)
    {
        var stamp = StampOf(job);
        if (!File.Exists(stamp)) return false;
        var lines = File.ReadAllLines(stamp);
        return lines.Length > 0 && lines[0] == hash && lines.Skip(1).All(path => File.Exists(Path.Combine(output, path)));
    }

    static string[] WrittenBefore(string stamp) => File.Exists(stamp) ? File.ReadAllLines(stamp)[1..] : [];

    void RemoveOrphanedOutputs(IReadOnlyCollection<Job> jobs)
    {
        foreach (var stamp in Directory.GetFiles(StampFolder).Except(jobs.Select(StampOf)))
        {
            foreach (var path in WrittenBefore(stamp)) File.Delete(Path.Combine(output, path));
            File.Delete(stamp);
        }
    }

    /// <summary>A hash of the names and contents of all sources and of the code that reads them, independent of the checkout's path.</summary>
    string HashOf(Job job)
    {
        string[] code = [.. Directory.GetFiles(codeFolder), .. Directory.GetFiles(Path.Combine(codeFolder, job.Code)), versions];
        var sum = 14695981039346656037UL;
        foreach (var file in job.Sources.Concat(code.Distinct().Order(StringComparer.Ordinal)))
        {
            foreach (var letter in Path.GetRelativePath(codeFolder, file)) sum = (sum ^ letter) * 1099511628211UL;
            foreach (var part in File.ReadAllBytes(file)) sum = (sum ^ part) * 1099511628211UL;
        }
        return sum.ToString("x16");
    }
}
