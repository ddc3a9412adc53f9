using System.Globalization;

namespace Veloria.Server;

/// <summary>The latest lines for the world banner. They are old news by the next start, so they are not saved.</summary>
sealed class WorldNews
{
    /// <summary>Fewer than the five lines at which a client's queue asks for more.</summary>
    const int KeptLines = 4;

    readonly Queue<(string Text, Player? About)> lines = [];

    /// <summary>How many lines there have been.</summary>
    public int Count { get; private set; }

    /// <summary>A player's name for a line: clients split the lines at dollar signs.</summary>
    public static string Name(string name) => PlayerText.Escape(name.Replace('$', '*'));

    /// <summary>Stands for a hero's name.</summary>
    public static string Hero(int id) => string.Create(CultureInfo.InvariantCulture, $"${id}$");

    public void Add(string text, Player? about)
    {
        lines.Enqueue((text, about));
        if (lines.Count > KeptLines) lines.Dequeue();
        Count++;
    }

    public List<(string Text, Player? About)> After(int heard) => [.. lines.TakeLast(Count - heard)];
}
