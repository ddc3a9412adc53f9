namespace Veloria.Tables;

/// <summary>What the player sees of a skill, and what a passive skill raises.</summary>
public sealed class SkillDetailInfo(RowReader row)
{
    /// <summary>Also the icon's sprite.</summary>
    public int mID { get; init; } = row.Int();
    public string mSkillName { get; init; } = row.Text();
    public string mSkillDescript { get; init; } = row.Text();
    public string mSkillLvlDes { get; init; } = row.Text();
    public int mSkillType { get; init; } = row.Int();
    public int mSkillCD { get; init; } = row.Int();
    /// <summary>
    /// 0 own attribute, 1 summed over the team, 2 taken from the other side, 3 bonus by life lost, 4 evasion,
    /// 5 and 6 damage dealt to and taken from a sex, 7 base attribute of summons, 8 cool-down in percent.
    /// </summary>
    public int mSkillAutoType { get; init; } = row.Int();
    public int mSkillPer { get; init; } = row.Int();
    public string mAtlas { get; init; } = row.Text();
}

public sealed class SkillDetailInfoTable() : KeyedTable<SkillDetailInfoTable, SkillDetailInfo>("skillInfoTable", row => new(row))
{
    public bool LoadSkillDetailInfoTable(string text) => Load(text);

    public SkillDetailInfo? getSkillDetailData(int id) => Find(id);
}
