using System.Globalization;

namespace Veloria.Client;

/// <summary>Lines that several hero windows show.</summary>
static class HeroTexts
{
    const int StarsAndLevel = 3201, BonusNames = 3300, BeforeShare = 3001, ListSeparator = 3003;

    public static string Separator => Dialogs.Text(ListSeparator);

    /// <param name="text">Has the placeholders "_star" and "_level".</param>
    public static string AwakeningState(int state, int text = StarsAndLevel) =>
        Dialogs.Text(text, ("_star", state / Awakening.StatesOfStar), ("_level", state % Awakening.StatesOfStar));

    /// <summary>"Life/Attack +15%": all of a fate's bonuses have the share of the first. Empty for a fate without any.</summary>
    public static string FateBonus(FateInfo fate)
    {
        if (fate.mFateAddInfoList is not [var first, ..]) return "";
        var names = fate.mFateAddInfoList.Select(static bonus => Dialogs.Text(BonusNames + bonus.FateType)).Where(static name => name != "");
        return $"{string.Join(Separator, names)}{Dialogs.Text(BeforeShare)}{Digits(first.FateValue / 100)}%";
    }

    /// <summary>A skill's name above its description; empty for an unknown one.</summary>
    public static string Skill(int id) =>
        SkillDetailInfoTable.Instance.getSkillDetailData(id) is { } skill ? $"{skill.mSkillName}\n{skill.mSkillDescript}" : "";

    /// <summary>What a skill's level adds, in the skill's own words.</summary>
    public static string SkillBonus(SkillDetailInfo skill, int level) =>
        skill.mSkillLvlDes.Replace("_", Hundredths(SkillLevelInfoTable.Instance.getSkillLevelData(skill.mID, level)));

    /// <summary>1250 is "12.50", 1200 is "12".</summary>
    public static string Hundredths(int value) => (value / 100m).ToString(value % 100 == 0 ? "F0" : "F2", CultureInfo.InvariantCulture);
}
