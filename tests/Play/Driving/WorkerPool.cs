using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;

namespace Veloria.Play;

/// <summary>Spreads jobs over copies of this program, since a process can have only one window. A job is a line of text.</summary>
static class WorkerPool
{
    const string Passed = "#passed", Failed = "#failed";

    static readonly TimeSpan JobLimit = TimeSpan.FromMinutes(10);

    /// <summary>Answers how many jobs have passed. The output of each is printed in one piece.</summary>
    /// <param name="arguments">Make this program call <see cref="Serve"/>.</param>
    public static int Run(List<string> jobs, int workers, string[] arguments)
    {
        var queue = new ConcurrentQueue<string>(jobs);
        var tasks = Enumerable.Range(0, workers).Select(_ => Task.Factory.StartNew(() => Work(queue, arguments), TaskCreationOptions.LongRunning));
        return Task.WhenAll(tasks).GetAwaiter().GetResult().Sum();
    }

    /// <summary>The worker's side.</summary>
    public static int Serve(Func<string, bool> run)
    {
        while (Console.ReadLine() is { } job) Console.WriteLine(run(job) ? Passed : Failed);
        return 0;
    }

    // A worker that dies or hangs costs its job; the next job gets a new one.
    static int Work(ConcurrentQueue<string> queue, string[] arguments)
    {
        var passed = 0;
        while (!queue.IsEmpty)
        {
            using var worker = Start(arguments);
            string? result = Passed;
            while (result != null && queue.TryDequeue(out var job))
                if ((result = RunJob(worker, job)) == Passed) passed++;
            if (result != null) worker.StandardInput.Close();
            worker.WaitForExit();
        }
        return passed;
    }

    static string? RunJob(Process worker, string job)
    {
        using var limit = new CancellationTokenSource(JobLimit);
        using var killer = limit.Token.Register(worker.Kill);
        worker.StandardInput.WriteLine(job);
        var output = new StringBuilder();
        string? line;
        while ((line = worker.StandardOutput.ReadLine()) is not (null or Passed or Failed)) output.AppendLine(line);
        if (line == null) output.AppendLine($"FAILED {job}: {(limit.IsCancellationRequested ? "it doesn't end" : "the process has died")}");
        Console.Write(output.ToString());
        return line;
    }

    static Process Start(string[] arguments)
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Veloria.Play.exe" : "Veloria.Play");
        return Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
    }
}
