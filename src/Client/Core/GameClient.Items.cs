namespace Veloria.Client;

// Kinds of item ids, the counts held, and their icons and colours.
partial class GameClient
{
    const int FirstItem = 1000;

    public bool IsJewel(int id) => id is >= 3000 and < 4000 && id % 10 == 0;

    public bool IsFashion(int id) => id is > 10000 and < 59999;

    public RewardItemType GetItemType(int itemId) =>
        itemId < FirstItem ? RewardItemType.Hero : IsJewel(itemId) ? RewardItemType.Jewel : RewardItemType.Item;

    public string GetShopItemName(int iid) => RewardCell.NameOf(new(mId: iid, mType: (int)GetItemType(iid), mNum: 1));

    public int GetItemNum(int bid) => mItemList.GetValueOrDefault(bid)?.num ?? 0;

    /// <summary>What the player has of an item, or of the currency that it stands for.</summary>
    public int Holds(int item) => Currencies.OfItem(item) is { } money ? MoneyData.GetValueOrDefault(money) : GetItemNum(item);

    /// <summary>Shows where an item comes from, over the window that asks.</summary>
    public void GetItemWay(int itemId, UIBase? parentUI, DropType dropType = DropType.Other) => GetStarSPUI.Open(itemId, parentUI, dropType);

    /// <summary>No more jewels can be made until some are gone.</summary>
    public bool IsReachJewelCountLimit() => JewelMath.Room(mJewelList.Count) < 1;

    /// <summary>The highest number first.</summary>
    public List<PBItemInfo> SortItemList(List<PBItemInfo> itemList)
    {
        itemList.Sort(CompareItemID);
        return itemList;
    }

    public int CompareItemID(PBItemInfo item1, PBItemInfo item2) => item2.bid.CompareTo(item1.bid);

    /// <summary>Heroes and gear have stars; items have none.</summary>
    public int GetMaxStar(PBItemInfo item) => 0;

    // --- currencies ---

    /// <summary>The currency of a reward; diamonds where it is none.</summary>
    public mMoneyType getMoneyType(int type) => (RewardItemType)type switch
    {
        RewardItemType.Money => mMoneyType.MONEY_GOLD,
        RewardItemType.FightM => mMoneyType.MONEY_PVP,
        RewardItemType.BossM => mMoneyType.MONEY_BOSS,
        RewardItemType.CursadeM => mMoneyType.MONEY_GRIMHOLD,
        RewardItemType.UnionM => mMoneyType.MONEY_GUILD,
        RewardItemType.Tower => mMoneyType.MONEY_TOWER,
        RewardItemType.Relive => mMoneyType.MONEY_SOUL_STONE,
        RewardItemType.Span => mMoneyType.MONEY_COMBAT_SERVER,
        RewardItemType.FashionM => mMoneyType.MONEY_FASHION,
        _ => mMoneyType.MONEY_DIAMOND,
    };

    /// <summary>The item that stands for a currency; -1 when there is none.</summary>
    public int GetMoneyItemIdByType(mMoneyType type) => Global.moneyItemDic.TryGetValue(type, out var item) ? item : -1;

    /// <summary>Shows the currency of a reward; other rewards leave the picture as it is.</summary>
    public void SetRewardMoneyIcon(RewardItemType rewardType, UISprite icon)
    {
        if (rewardType == RewardItemType.PetM) icon.SetMoney(mMoneyType.MONEY_PET);
        else if (rewardType is >= RewardItemType.Diamond and <= RewardItemType.Relive or RewardItemType.Span or RewardItemType.FashionM)
            icon.SetMoney(getMoneyType((int)rewardType));
    }

    // --- cost colours ---

    public void CheckMoneyShowLabColor(int moneyNum, UILabel lab, mMoneyType moneyType) =>
        lab.text = (m_MoneyData.TryGetValue(moneyType, out var own) && own >= moneyNum ? "[00FF00]" : "[FF0000]") + moneyNum;

    public string GetLabelEnoughColor(int expend, int own) => own >= expend ? Cost.Enough : Cost.Short;

    public void SetItemNumColor(UILabel label, int needCount, int id) => label.text = new Cost(id, null, needCount).OwnOfNeed();

    /// <summary>How wide a text is: letters beyond the western ones count double.</summary>
    public int StringLength(string str) => str.Sum(letter => letter < 255 ? 1 : 2);
}
