namespace Veloria.Client;

/// <summary>Tags on goods that concern the player's team.</summary>
static class GoodsHints
{
    public enum Concern { None = -1, InTeam = 1, MissingForFate = 2 }

    const int ForAwakening = 4498, CompletesFate = 4499;

    static GameClient Client => GameClient.Instance;

    public static void Show(RewardCell cell, int id)
    {
        if (TextFor(id) is not { } text) return;
        cell.Owner.GetBelow<RoleHeadBase>()?.ShowTips(text);
        cell.Owner.GetBelow<ItemBase>()?.ShowTips(text);
        // Green letters can't be read on the tag's usual green.
        if (text.StartsWith(Cost.Enough, StringComparison.Ordinal)) cell.Owner.GetBelow<TextPlate>()?.Get<UISprite>()?.spriteName = "night";
    }

    public static Concern CheckIsHeroOrFateHero(ItemInfo item) =>
        item.mItemType == ItemType.Item_HeroPatch ? CheckIsHeroOrFateHero(HeroGrowth.HeroOfSoul(item.mID)) : Concern.None;

    public static Concern CheckIsHeroOrFateHero(int hero) =>
        Client.FormationList.Contains(hero) ? Concern.InTeam
        : !Client.HeroData.ContainsKey(hero) && Client.teamFateHeroIds.Values.Any(fate => fate.Contains(hero)) ? Concern.MissingForFate
        : Concern.None;

    /// <summary>
    /// Whether a hero of the team needs this stone for its next awakening. A hero who can't be awakened cancels the need of those before
    /// it.
    /// </summary>
    public static bool CheckAwakeStoneIsNeed(ItemInfo item)
    {
        if (item.mItemType != ItemType.Item_Awake) return false;
        var needed = false;
        foreach (var id in Client.FormationList)
        {
            if (RoleTable.Instance.getRoleData(id) is not { mAwakeID: >= 1 } role) needed = false;
            else if (Client.HeroData.GetValueOrDefault(id) is { bases: [var level, ..] }
                && Awakening.Row(role, level) is { } next)
                needed |= next.mExpendProps.Any(cost => cost.key == item.mID);
        }
        return needed;
    }

    static string? TextFor(int id)
    {
        var kind = RewardCell.KindOf(id);
        var item = kind == RewardItemType.Item ? ItemInfoTable.Instance.getItemData(id) : null;
        return (kind == RewardItemType.Hero ? CheckIsHeroOrFateHero(id) : item != null ? CheckIsHeroOrFateHero(item) : Concern.None) switch
        {
            Concern.MissingForFate => $"{Cost.Enough}{Dialogs.Text(CompletesFate)}[-]",
            Concern.InTeam => Dialogs.Text(ItemTexts.InTeam),
            _ => item != null && CheckAwakeStoneIsNeed(item) ? Dialogs.Text(ForAwakening) : null,
        };
    }
}
