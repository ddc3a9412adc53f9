namespace Veloria.Server;

/// <summary>
/// Peers that the server waits for. Each holds memory, so their number and their time are limited: with one too many, the one that
/// has waited longest is dropped. Whoever wants to play is done within moments.
/// </summary>
sealed class WaitingPeers(int most, TimeSpan limit, TimeProvider clock)
{
    readonly List<Wait> waits = [];

    /// <param name="drop">Ends the connection.</param>
    /// <returns>To be disposed when the wait is over.</returns>
    public IDisposable Add(Action drop)
    {
        Wait? longest = null;
        var wait = new Wait(this, drop);
        lock (waits)
        {
            if (waits.Count == most)
            {
                longest = waits[0];
                longest.End();
            }
            waits.Add(wait);
        }
        longest?.Drop();
        wait.Timer = clock.CreateTimer(_ => { if (wait.End()) wait.Drop(); }, null, limit, Timeout.InfiniteTimeSpan);
        return wait;
    }

    sealed class Wait(WaitingPeers owner, Action drop) : IDisposable
    {
        public ITimer? Timer { get; set; }

        public void Drop() => drop();

        public void Dispose() => End();

        /// <summary>False when it was over before.</summary>
        public bool End()
        {
            Timer?.Dispose();
            lock (owner.waits) return owner.waits.Remove(this);
        }
    }
}
