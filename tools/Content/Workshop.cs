using System.Diagnostics;

namespace Veloria.Content;

/// <summary>Runs the jobs that are due, side by side, and remembers for each what it was made of and what it wrote.</summary>
/// <param name="codeFolder">What stands here itself is shared by all jobs; each has a folder of its own besides.</param>
/// <param name="versions">Says which versions of the packages are used.</param>
sealed class Workshop(string output, string codeFolder, string versions)
{
    string Notes => Path.Combine(output, ".made");

    // The folder tells jobs apart whose names differ only in capital letters, which are the same file to some machines.
    string NoteOf(Job job) => Path.Combine(Notes, $"{job.Code}-{job.Name}");

    /// <summary>Answers how many problems there were.</summary>
    public int Run(IReadOnlyCollection<Job> jobs)
    {
        var clock = Stopwatch.StartNew();
        Directory.CreateDirectory(Notes);
        RemoveWhatNobodyMakes(jobs);
        var due = jobs.AsParallel().Select(job => (Job: job, State: StateOf(job))).Where(item => !IsMade(item.Job, item.State)).ToArray();
        if (due.Length == 0) return 0;

        Parallel.ForEach(due, item => Make(item.Job, item.State));
        var aside = Path.Combine(output, ".aside");
        if (Directory.Exists(aside)) Directory.Delete(aside, true);

        var problems = due.SelectMany(item => item.Job.Problems).Distinct().Order(StringComparer.Ordinal).ToArray();
        foreach (var problem in problems) Console.WriteLine(problem);
        var what = due.Length > 8 ? $"{due.Length} of {jobs.Count} parts" : string.Join(", ", due.Select(item => item.Job.Name).Order(StringComparer.Ordinal));
        Console.WriteLine(FormattableString.Invariant($"Content: {what} in {clock.Elapsed.TotalSeconds:0.0} s."));
        return problems.Length;
    }

    void Make(Job job, string state)
    {
        var note = NoteOf(job);
        var before = WrittenBefore(note);
        File.Delete(note);
        job.Run(output);
        foreach (var path in before.Except(job.Written)) File.Delete(Path.Combine(output, path));
        // Without its state the job counts as never made: the next build reports its problems again.
        File.WriteAllLines(note, [job.Problems.Count == 0 ? state : "unfinished", .. job.Written]);
    }

    bool IsMade(Job job, string state)
    {
        var note = NoteOf(job);
        if (!File.Exists(note)) return false;
        var lines = File.ReadAllLines(note);
        return lines.Length > 0 && lines[0] == state && lines.Skip(1).All(path => File.Exists(Path.Combine(output, path)));
    }

    static string[] WrittenBefore(string note) => File.Exists(note) ? File.ReadAllLines(note)[1..] : [];

    void RemoveWhatNobodyMakes(IReadOnlyCollection<Job> jobs)
    {
        foreach (var note in Directory.GetFiles(Notes).Except(jobs.Select(NoteOf)))
        {
            foreach (var path in WrittenBefore(note)) File.Delete(Path.Combine(output, path));
            File.Delete(note);
        }
    }

    /// <summary>One number over the names and contents of all sources and of the code that reads them.</summary>
    string StateOf(Job job)
    {
        string[] code = [.. Directory.GetFiles(codeFolder), .. Directory.GetFiles(Path.Combine(codeFolder, job.Code)), versions];
        var sum = 14695981039346656037UL;
        foreach (var file in job.Sources.Concat(code.Distinct().Order(StringComparer.Ordinal)))
        {
            foreach (var letter in file) sum = (sum ^ letter) * 1099511628211UL;
            foreach (var part in File.ReadAllBytes(file)) sum = (sum ^ part) * 1099511628211UL;
        }
        return sum.ToString("x16");
    }
}
