namespace Veloria.Tables;

public sealed class AidPosOpenLevel(RowReader row)
{
    /// <summary>The place, from 1.</summary>
    public int mId { get; init; } = row.Int();
    public int mLevel { get; init; } = row.Int();
}

/// <summary>The player levels that open the aid places.</summary>
public sealed class AIdPosLevelTable() : KeyedTable<AIdPosLevelTable, AidPosOpenLevel>("AIdPosLevelTable", row => new(row))
{
    public bool LoadAIdPosLevelTable(string text) => Load(text);

    /// <summary>How many places are open: the last one in the table whose level is reached, at least 1.</summary>
    public int GetAidHeroPosByLevel(int lv) => mData.Values.LastOrDefault(place => place.mLevel <= lv)?.mId ?? 1;

    public int GetAidOpenLevelById(int id) => Find(id)?.mLevel ?? 0;
}
