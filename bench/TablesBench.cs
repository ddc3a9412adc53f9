/*
 * Times the loading of the configuration tables, once cold and then repeatedly from memory. The
 * later loads are given as a multiple of merely splitting the same text, which makes the figure
 * depend less on the machine's speed. Every load goes through Load, which enters a fresh registry,
 * so no run finds tables left by another.
 */
using System.Diagnostics;
using System.Text;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Bench;

/// <summary>How long the configuration tables take. Runs before anything else that loads them, or the first figure flatters.</summary>
static class TablesBench
{
    const int Rounds = 15;

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        var contentFolder = AssetStore.BuiltFolder;
        yield return ("tables, first load (ms)", Milliseconds(() => Load(data => data.LoadFolder(contentFolder))), 300);

        Dictionary<string, byte[]> files = [];
        byte[] key = [];
        var texts = new List<string>();
        Load(data =>
        {
            foreach (var (name, plain) in data.Open(contentFolder))
            {
                // The text must be taken first, because Scrambler.Apply then changes the same
                // bytes in place.
                texts.Add(Encoding.UTF8.GetString(plain));
                Scrambler.Apply(plain, key = data.XorKey);
                files.Add(name, plain);
            }
        });
        var again = Median(() => Load(data =>
        {
            data.XorKey = key;
            // Each load gets a copy, so the kept bytes are the same in every round.
            foreach (var (name, file) in files) data.LoadTable(name, file.ToArray());
        }));
        yield return ("tables, later loads (times splitting the text)", again / Median(() => Split(texts)), 3);
    }

    static void Load(Action<LoadData> load)
    {
        using var side = Registry.Enter(new Registry());
        load(LoadData.Instance);
    }

    /// <summary>Keeps the cells, as the tables keep their rows.</summary>
    static string[][][] Split(List<string> texts) => [.. texts.Select(text => text.Split('\n').Select(line => line.Split('\t')).ToArray())];

    /// <summary>
    /// Of 15 sorted times the one at index 7 is the true middle, with seven on either side.
    /// </summary>
    static double Median(Action action) => Enumerable.Range(0, Rounds).Select(_ => Milliseconds(action)).Order().ElementAt(Rounds / 2);

    static double Milliseconds(Action action)
    {
        // Each pays for its own garbage only.
        GC.Collect();
        var clock = Stopwatch.StartNew();
        action();
        return clock.Elapsed.TotalMilliseconds;
    }
}
