using System.Numerics;
using System.Runtime.CompilerServices;

namespace Veloria.Tables;

// Cells that hold several values, and values that take several cells.
partial class RowReader
{
    readonly List<int> numbers = [];

    /// <summary>Numbers in one cell; empty parts are passed over.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public IReadOnlyList<int> Ints(Link link = Link.None, char separator = ';', [CallerMemberName] string column = "")
    {
        var cell = Cell(column);
        if (cell.IsEmpty) return [];
        numbers.Clear();
        foreach (var part in cell.Split(separator))
            if (!cell[part].IsEmpty) Take(cell[part], link);
        return [.. numbers];
    }

    /// <summary>As <see cref="Ints"/>, where an empty part is a bad number.</summary>
    public IReadOnlyList<int> StrictInts(Link link = Link.None, [CallerMemberName] string column = "")
    {
        var cell = Cell(column);
        numbers.Clear();
        foreach (var part in cell.Split(';')) Take(cell[part], link);
        return [.. numbers];
    }

    /// <summary>As <see cref="StrictInts"/>, but the cell may be empty.</summary>
    public IReadOnlyList<int> StrictIntsOrNone(Link link = Link.None, [CallerMemberName] string column = "") =>
        at <= lineEnd && (at == lineEnd || text[at] == '\t') ? Ints(link, column: column) : StrictInts(link, column);

    /// <summary>As <see cref="Ints"/>, but the first empty part ends the list.</summary>
    public IReadOnlyList<int> IntsToGap(Link link = Link.None, [CallerMemberName] string column = "")
    {
        var cell = Cell(column);
        numbers.Clear();
        foreach (var part in cell.Split(';'))
        {
            if (cell[part].IsEmpty) break;
            Take(cell[part], link);
        }
        return [.. numbers];
    }

    /// <summary>Numbers whose place in the cell gives their meaning: an empty part is a bad number, except at the end.</summary>
    public IReadOnlyList<int> IntsByPlace([CallerMemberName] string column = "")
    {
        var cell = Cell(column).TrimEnd(';');
        if (cell.IsEmpty) return [];
        numbers.Clear();
        foreach (var part in cell.Split(';')) Take(cell[part], Link.None);
        return [.. numbers];
    }

    void Take(ReadOnlySpan<char> part, Link link)
    {
        var value = Number(part);
        Use(link, value);
        numbers.Add(value);
    }

    /// <summary>Numbers in cells of their own.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public IReadOnlyList<int> IntCells(int count, Link link = Link.None, [CallerMemberName] string column = "")
    {
        var values = new int[count];
        for (var i = 0; i < count; i++) values[i] = Int(link, Numbered(column, i));
        return values;
    }

    /// <summary>Pairs of cells; a pair that makes nothing is left out.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public IReadOnlyList<T> Pairs<T>(int count, Func<int, int, T?> make, Link first = Link.None,
        [CallerMemberName] string column = "") where T : class
    {
        var made = new List<T>(count);
        for (var i = 0; i < count; i++)
        {
            var one = Int(first, Numbered(column, i, "a"));
            if (make(one, Int(Numbered(column, i, "b"))) is { } pair) made.Add(pair);
        }
        return made;
    }

    /// <summary>Pairs of cells; those whose first number is 0 or less are left out.</summary>
    public IReadOnlyList<IntKeyValue> PositivePairs(int count, Link first = Link.None, [CallerMemberName] string column = "") =>
        Pairs(count, (key, value) => key > 0 ? new IntKeyValue(key, value) : null, first, column);

    /// <summary>Numbers in cells of their own, by place.</summary>
    public IReadOnlyDictionary<int, int> ByNumber(int count, int first, [CallerMemberName] string column = "")
    {
        var values = new Dictionary<int, int>(count);
        for (var i = 0; i < count; i++) values.Add(first + i, Int(Numbered(column, i)));
        return values;
    }

    /// <summary>Things and their counts in one cell, as in "2001*3;2002*1"; ids of 0 and less are left out.</summary>
    /// <param name="bare">An id may stand without a count.</param>
    public IReadOnlyList<IntKeyValue> Counted([CallerMemberName] string column = "", Link link = Link.Thing, bool bare = false)
    {
        var cell = Cell(column);
        if (cell.IsEmpty) return [];
        var things = new List<IntKeyValue>();
        Span<Range> pieces = stackalloc Range[3];
        foreach (var each in cell.Split(';'))
        {
            var part = cell[each];
            if (part.IsEmpty && bare) continue;
            var counted = part.Split(pieces, '*') >= 2;
            if (!counted && !bare) Fail($"'{part}' is not an id and a count like 2001*3");
            var id = Number(part[pieces[0]]);
            Use(link, id);
            if (id > 0 || bare) things.Add(new(id, counted ? Number(part[pieces[1]]) : 0));
        }
        return things;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public ActiveTaskReward Reward([CallerMemberName] string column = "")
    {
        var type = Int(Numbered(column, -1, "type"));
        // The build's check only: a game that takes newer tables from its server leaves the kinds that it doesn't know alone.
        if (trace != null && type > 0 && !Enum.IsDefined((RewardItemType)type)) Fail($"{type} is no kind of reward: see {nameof(RewardItemType)}");
        var id = Int(Numbered(column, -1, "id"));
        if (type > 0) Use(Rewards(type), id);
        return new(mType: type, mId: id, mNum: Int(Numbered(column, -1, "num")));
    }

    /// <summary>Rewards of three cells each: type, id, count. Without a rule every one is kept.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public IReadOnlyList<ActiveTaskReward> Rewards(int count, Func<ActiveTaskReward, bool>? keep = null, [CallerMemberName] string column = "")
    {
        var rewards = new List<ActiveTaskReward>(count);
        for (var i = 0; i < count; i++)
        {
            var reward = Reward(Numbered(column, i));
            if (keep == null || keep(reward)) rewards.Add(reward);
        }
        return rewards;
    }

    /// <summary>Bonuses of three cells each, which unlock at a level: level (kept as the id), attribute (as the type), value.</summary>
    public IReadOnlyList<ActiveTaskReward> LevelBonuses(int count, Func<ActiveTaskReward, bool> keep, [CallerMemberName] string column = "")
    {
        var bonuses = new List<ActiveTaskReward>(count);
        for (var i = 0; i < count; i++)
        {
            var level = Int(Numbered(column, i, "level"));
            var attribute = Int(Numbered(column, i, "attribute"));
            var bonus = new ActiveTaskReward(mId: level, mType: attribute, mNum: Int(Numbered(column, i, "value")));
            if (keep(bonus)) bonuses.Add(bonus);
        }
        return bonuses;
    }

    static Link Rewards(int type) => (RewardItemType)type switch
    {
        RewardItemType.Hero => Link.Role,
        RewardItemType.Jewel => Link.Jewel,
        RewardItemType.Fashion => Link.Fashion,
        RewardItemType.Pet => Link.PetOrItem,
        _ => Link.Thing,
    };

    /// <summary>"x,y" as whole numbers; a cell of one part leaves the place at the origin.</summary>
    public Vector3 Place([CallerMemberName] string column = "")
    {
        var cell = Cell(column);
        Span<Range> parts = stackalloc Range[3];
        return cell.Split(parts, ',') < 2 ? default : new(Number(cell[parts[0]]), Number(cell[parts[1]]), 0);
    }

    /// <summary>Numbers separated by ','; a cell with fewer than three parts gives the origin.</summary>
    public Vector3 Vector3([CallerMemberName] string column = "")
    {
        var cell = Cell(column);
        Span<Range> parts = stackalloc Range[4];
        return cell.Split(parts, ',') < 3 ? default : new(Decimal(cell[parts[0]]), Decimal(cell[parts[1]]), Decimal(cell[parts[2]]));
    }

    /// <summary>Two numbers separated by ','; a cell with more or fewer parts gives the origin.</summary>
    public Vector2 Vector2([CallerMemberName] string column = "")
    {
        var cell = Cell(column);
        Span<Range> parts = stackalloc Range[3];
        return cell.Split(parts, ',') != 2 ? default : new(Decimal(cell[parts[0]]), Decimal(cell[parts[1]]));
    }

    /// <summary>All cells that are left.</summary>
    public IReadOnlyList<string> Rest([CallerMemberName] string column = "")
    {
        var cells = new List<string>();
        while (at <= lineEnd && columns == null) cells.Add(Cell(column).ToString());
        return cells;
    }

    // Names are put together only where they are asked for, not for every row of every table.
    string Numbered(string column, int index, string part = "") =>
        columns == null && Problem == null ? column : SpellOut(column, index, part);

    static string SpellOut(string column, int index, string part) => $"{column}{(index < 0 ? "" : index + 1)}{(part == "" ? "" : "." + part)}";
}
