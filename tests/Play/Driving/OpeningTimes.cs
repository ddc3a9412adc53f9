using System.Diagnostics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>Times the frames in which windows open and fill. Drawing and the server's work are left out; they mean little on a busy machine.</summary>
sealed class OpeningTimes
{
    /// <summary>A window's reply and its first list come within so many seconds.</summary>
    const float OpeningSeconds = 0.5f;

    readonly Dictionary<string, double> openedAt = [], longest = [];

    public void Measure(Simulation simulation)
    {
        var (started, served) = (Stopwatch.GetTimestamp(), simulation.Network.ServerTime);
        simulation.Frame();
        var milliseconds = (Stopwatch.GetElapsedTime(started) - (simulation.Network.ServerTime - served)).TotalMilliseconds;
        var (now, open) = (World.Current.Time.Real, Screen.OpenWindows.ToList());
        foreach (var closed in openedAt.Keys.Except(open).ToList()) openedAt.Remove(closed);
        var isLoading = UIManager.Instance.NoCloseUI.Any(open.Contains);
        foreach (var window in open)
        {
            openedAt.TryAdd(window, now);
            if (!isLoading && now - openedAt[window] <= OpeningSeconds) longest[window] = Math.Max(longest.GetValueOrDefault(window), milliseconds);
        }
    }

    public override string ToString() =>
        string.Join(", ", longest.OrderByDescending(static window => window.Value).Select(static window => $"{window.Key} {window.Value:F0} ms"));
}
