namespace Veloria.Tables;

/// <summary>Something wrong in a table's file; line and column are counted from 1, the header being line 1.</summary>
public sealed record TableProblem(string File, int Line, int Column, string Message)
{
    public override string ToString() =>
        Line < 1 ? $"{File}: {Message}" : Column < 1 ? $"{File} line {Line}: {Message}" : $"{File} line {Line}, column {Column}: {Message}";
}
