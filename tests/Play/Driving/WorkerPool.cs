using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;

namespace Veloria.Play;

/// <summary>Spreads jobs over copies of this program, since a process can have only one window. A job is a line of text.</summary>
static class WorkerPool
{
    static readonly TimeSpan JobLimit = TimeSpan.FromMinutes(10);

    /// <summary>The output of each job is printed in one piece.</summary>
    /// <param name="arguments">Make this program call <see cref="Serve"/>.</param>
    public static List<JobResult> Run(List<string> jobs, int workers, string[] arguments)
    {
        var queue = new ConcurrentQueue<string>(jobs);
        var tasks = Enumerable.Range(0, workers).Select(_ => Task.Factory.StartNew(() => Work(queue, arguments), TaskCreationOptions.LongRunning));
        return [.. Task.WhenAll(tasks).GetAwaiter().GetResult().SelectMany(static results => results)];
    }

    /// <summary>The worker's side.</summary>
    public static int Serve(Func<string, JobResult> run)
    {
        while (Console.ReadLine() is { } job) Console.WriteLine(run(job));
        return 0;
    }

    // A worker that dies or hangs costs its job; the next job gets a new one.
    static List<JobResult> Work(ConcurrentQueue<string> queue, string[] arguments)
    {
        var results = new List<JobResult>();
        while (!queue.IsEmpty)
        {
            using var worker = Start(arguments);
            var isAlive = true;
            while (isAlive && queue.TryDequeue(out var job))
            {
                var result = RunJob(worker, job);
                results.Add(result ?? JobResult.Lost);
                isAlive = result != null;
            }
            if (isAlive) worker.StandardInput.Close();
            worker.WaitForExit();
        }
        return results;
    }

    static JobResult? RunJob(Process worker, string job)
    {
        using var limit = new CancellationTokenSource(JobLimit);
        using var killer = limit.Token.Register(worker.Kill);
        worker.StandardInput.WriteLine(job);
        var output = new StringBuilder();
        JobResult? result = null;
        while (worker.StandardOutput.ReadLine() is { } line && (result = JobResult.Parse(line)) == null) output.AppendLine(line);
        if (result == null) output.AppendLine($"FAILED {job}: {(limit.IsCancellationRequested ? "it doesn't end" : "the process has died")}");
        Console.Write(output.ToString());
        return result;
    }

    static Process Start(string[] arguments)
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Veloria.Play.exe" : "Veloria.Play");
        return Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
    }
}
