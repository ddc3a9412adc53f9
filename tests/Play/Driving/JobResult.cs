namespace Veloria.Play;

/// <summary>How a leg went, and which classes of windows stood in its pictures.</summary>
sealed record JobResult(bool Passed, string[] Windows)
{
    const string Good = "#passed", Bad = "#failed";

    public static JobResult Lost { get; } = new(false, []);

    /// <summary>Null for any other line of a worker's output.</summary>
    public static JobResult? Parse(string line) => line.Split(' ') is [(Good or Bad) and var mark, .. var windows] ? new(mark == Good, windows) : null;

    public override string ToString() => string.Join(' ', [Passed ? Good : Bad, .. Windows]);
}
