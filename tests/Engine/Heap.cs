namespace Veloria.Tests;

static class Heap
{
    /// <summary>So often a piece of work is done at most.</summary>
    public const int Rounds = 5;

    /// <summary>
    /// Bytes that a round of work takes from the heap. While other tests cause a collection the runtime counts up to 8 KB
    /// that nobody took, so the least of a few rounds is the truth.
    /// </summary>
    public static long TakenBy(Action round)
    {
        var least = long.MaxValue;
        for (var i = 0; i < Rounds && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            round();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
