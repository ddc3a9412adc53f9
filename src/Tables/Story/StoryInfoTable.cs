/*
 * Collects story lines into scenes: rows with the same number in their first cell form one list,
 * in file order. A text loaded later adds its lines to the lists already there instead of
 * replacing them.
 */
namespace Veloria.Tables;

public enum StoryType { Story_Talk, Story_Black, Story_UnBlack, Story_ScreenTalk, Story_AddPic }

/// <summary>A line of a story scene.</summary>
public sealed class StoryInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public StoryType mType { get; init; } = (StoryType)row.Int();
    public string mName { get; init; } = row.Text();
    public int mHeadID { get; init; } = row.Int();
    public bool mbLeft { get; init; } = row.UnlessZero();
    public string mTalkInfo { get; init; } = row.Text();
    public int mPlayTime { get; init; } = row.Int();
}

public sealed class StoryInfoTable() : GroupedTable<StoryInfoTable, StoryInfo>("StoryInfoTable", row => new(row))
{
    public bool loadStoryTable(string text) => Load(text);

    /// <summary>
    /// Null, not an empty list, when no row has the id.
    /// </summary>
    public IReadOnlyList<StoryInfo>? getStoryList(int id) => Group(id);
}
