using System.Diagnostics;

namespace Veloria.Content;

/// <summary>Runs the jobs that are due, side by side, and remembers for each what it was made of and what it wrote.</summary>
sealed class Workshop(string output, string codeFolder)
{
    string Notes => Path.Combine(output, ".made");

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
        var note = Path.Combine(Notes, job.Name);
        var before = WrittenBefore(job.Name);
        File.Delete(note);
        job.Run(output);
        foreach (var path in before.Except(job.Written)) File.Delete(Path.Combine(output, path));
        // Without its state the job counts as never made: the next build reports its problems again.
        File.WriteAllLines(note, [job.Problems.Count == 0 ? state : "unfinished", .. job.Written]);
    }

    bool IsMade(Job job, string state)
    {
        var note = Path.Combine(Notes, job.Name);
        if (!File.Exists(note)) return false;
        var lines = File.ReadAllLines(note);
        return lines.Length > 0 && lines[0] == state && lines.Skip(1).All(path => File.Exists(Path.Combine(output, path)));
    }

    string[] WrittenBefore(string name)
    {
        var note = Path.Combine(Notes, name);
        return File.Exists(note) ? File.ReadAllLines(note)[1..] : [];
    }

    void RemoveWhatNobodyMakes(IReadOnlyCollection<Job> jobs)
    {
        var known = jobs.Select(job => job.Name).ToHashSet();
        foreach (var note in Directory.GetFiles(Notes))
        {
            var name = Path.GetFileName(note);
            if (known.Contains(name)) continue;
            foreach (var path in WrittenBefore(name)) File.Delete(Path.Combine(output, path));
            File.Delete(note);
        }
    }

    /// <summary>One number over the names and contents of all sources and of the code that reads them.</summary>
    string StateOf(Job job)
    {
        var code = Path.Combine(codeFolder, job.Code);
        var files = job.Code.Length > 0 && Directory.Exists(code) ? Directory.GetFiles(code, "*.cs", SearchOption.AllDirectories) : [];
        var sum = 14695981039346656037UL;
        foreach (var file in job.Sources.Concat(files.Order(StringComparer.Ordinal)))
        {
            foreach (var letter in file) sum = (sum ^ letter) * 1099511628211UL;
            foreach (var part in File.ReadAllBytes(file)) sum = (sum ^ part) * 1099511628211UL;
        }
        return sum.ToString("x16");
    }
}
