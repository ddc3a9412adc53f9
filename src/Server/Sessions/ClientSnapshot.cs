namespace Veloria.Server;

/// <summary>
/// What a client knows of its player. After each request the server compares and pushes what differs, so that no change can be
/// forgotten by whoever makes it. Each kind of state is kept under a topic of its own; asking for changes marks them as sent.
/// </summary>
sealed class ClientSnapshot
{
    readonly Dictionary<string, Dictionary<int, int>> numbers = [];
    readonly Dictionary<string, Dictionary<int, byte[]>> records = [];

    /// <summary>A number as the client knows it; 0 if it was never sent.</summary>
    public int Number(string topic, int key) => Topic(numbers, topic).GetValueOrDefault(key);

    /// <summary>The numbers that are new or differ. Those that are gone come as 0.</summary>
    public List<PBIntIntEntry> ChangedNumbers(string topic, IEnumerable<(int Key, int Value)> current)
    {
        var known = Topic(numbers, topic);
        var now = numbers[topic] = current.ToDictionary();
        return
        [
            .. known.Keys.Where(key => !now.ContainsKey(key)).Select(key => new PBIntIntEntry { key = key }),
            .. now.Except(known).Select(entry => new PBIntIntEntry { key = entry.Key, value = entry.Value }),
        ];
    }

    /// <summary>The records that are new or differ.</summary>
    public List<T> ChangedRecords<T>(string topic, IEnumerable<T> current, Func<T, int> key)
    {
        var known = Topic(records, topic);
        var changed = new List<T>();
        foreach (var record in current)
        {
            var bytes = Program.SetInfo(record);
            if (known.TryGetValue(key(record), out var before) && before.AsSpan().SequenceEqual(bytes)) continue;
            known[key(record)] = bytes;
            changed.Add(record);
        }
        return changed;
    }

    /// <summary>The keys of the records that the client has and that no longer exist.</summary>
    public List<int> RemovedRecords(string topic, Func<int, bool> exists)
    {
        var known = Topic(records, topic);
        List<int> removed = [.. known.Keys.Where(key => !exists(key))];
        foreach (var key in removed) known.Remove(key);
        return removed;
    }

    static Dictionary<int, T> Topic<T>(Dictionary<string, Dictionary<int, T>> topics, string name)
    {
        if (!topics.TryGetValue(name, out var topic)) topics.Add(name, topic = []);
        return topic;
    }
}
