using System.Collections.Concurrent;
using System.Numerics;

namespace Veloria.Server;

/// <summary>
/// For lines that a peer can cause as often as it likes: of each subject the first ones are written, then the 16th, 32nd, 64th
/// and so on, so that they never fill the disk.
/// </summary>
sealed class SparingLog(Action<string> log)
{
    const int WrittenAlways = 8;

    readonly ConcurrentDictionary<string, int> counts = [];

    /// <param name="subject">One of a few; a peer must not be able to make up new ones.</param>
    public void Write(string subject, string line)
    {
        var count = counts.AddOrUpdate(subject, 1, static (_, before) => before == int.MaxValue ? before : before + 1);
        if (count <= WrittenAlways) log(line);
        else if (BitOperations.IsPow2(count)) log($"{line} ({count} times so far)");
    }
}
