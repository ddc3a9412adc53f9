namespace Veloria.Client;

/// <summary>A titled row to which rewards are added one by one.</summary>
public sealed class RankRewardItem : Component
{
    public UILabel? Title;
    [FromLayout] UIGrid RewardGrid = null!;

    public void AddRewardItem(int Type, int Id, int Num)
    {
        if (Type == -1 || Id == 0 || Num == 0) return;
        var name = (RewardItemType)Type switch { RewardItemType.Hero => "HeroItem", RewardItemType.Jewel => "JewelItem", _ => "OtherItem" };
        RewardCell.Make(RewardGrid.Owner, new(Id, Type, Num), name, tips: true, drag: false);
        RewardGrid.Reposition();
    }
}
