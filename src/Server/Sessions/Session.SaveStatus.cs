namespace Veloria.Server;

partial class Session
{
    internal const string SavingFails = "Your progress can't be saved! Is the disk full, or the folder read-only?";
    const string SavingWorks = "Saving works again. Your progress is safe.";

    /// <summary>A tip is soon gone, so the warning is repeated. Pings come once a minute.</summary>
    const long SaveWarningInterval = 50_000;

    /// <summary>Null while the player believes that saving works.</summary>
    long? lastSaveWarning;

    [Pushes]
    public void PushSaveStatus()
    {
        if (!IsLoggedIn || muted) return;
        if (server.SavingFails)
        {
            if (lastSaveWarning is { } last && Math.Abs(server.Now - last) < SaveWarningInterval) return;
            lastSaveWarning = server.Now;
            SendTip(SavingFails);
        }
        else if (lastSaveWarning != null)
        {
            lastSaveWarning = null;
            SendTip(SavingWorks);
        }
    }
}
