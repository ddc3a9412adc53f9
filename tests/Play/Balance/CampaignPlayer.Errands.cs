using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// What the player does beside the campaign: the daily fights, and shopping with what the game has paid.
partial class CampaignPlayer
{
    const int Soup = 8040, TrainingScroll = 8020, SoulOfHero = 1000, TrainingFrom = 20;

    readonly SortedDictionary<string, int> bought = [];

    /// <summary>By challenge; each of an evening's defeats means one difficulty less.</summary>
    readonly Dictionary<int, int> dailyDefeats = [];

    /// <summary>False when no daily fight is left.</summary>
    bool PlayDaily()
    {
        TcpSendBuf.Instance.ReqDailyDunHome();
        Wait(0.2f);
        var level = Client.PlayerInfo.level;
        if (Client.TcpMessage.mDailyDunHomeResponse?.dungeons.Find(static challenge => challenge.value > 0)?.key is not { } kind) return false;
        var open = ChallengeDetailInfoTable.Instance.mData.Values.Where(row => row.ID / DailyDungeons.Difficulties == kind && row.OpenLv <= level).ToList();
        var row = open[Math.Max(open.Count - 1 - dailyDefeats.GetValueOrDefault(kind), 0)];
        if (Client.PlayerInfo.curPower < Stage(row.DungeonID).mUseVitality) return false;
        (Client.DailyChallengeType, Client.DailyChallengeHard) = Math.DivRem(row.ID, DailyDungeons.Difficulties);
        if (Attack(Stage(row.DungeonID), "", ReadyType.Ready_Daily)) return true;
        dailyDefeats[kind] = dailyDefeats.GetValueOrDefault(kind) + 1;
        return false;
    }

    /// <summary>Sells the souls of those who aren't in the team, and buys what holds the team back.</summary>
    void Shop()
    {
        var team = ReadPlayer(static player => player.Team);
        foreach (var item in Client.mItemList.Values.ToList())
            if (team.Count == GameClient.TeamSlots && ItemInfoTable.Instance.getItemData(item.bid)?.mItemType == ItemType.Item_HeroPatch
                && !team.Contains(item.bid - SoulOfHero)) TcpSendBuf.Instance.ItemSell([new() { key = $"{item.bid}", value = item.num }]);
        foreach (var hero in team) Buy(ShopType.mystical_shop, hero + SoulOfHero);
        if (Client.PlayerInfo.level >= TrainingFrom && Client.Holds(Currencies.Diamonds) > 500) Buy(ShopType.market_shop, TrainingScroll);
        if (Client.PlayerInfo.curPower < 12 && Client.Holds(Currencies.Diamonds) > 200) Buy(ShopType.market_shop, Soup);
        if (Client.PlayerInfo.curPower < 12 && Client.GetItemNum(Soup) > 0) TcpSendBuf.Instance.ItemUseRequest(0, $"{Soup}", 1, 0);
        Wait(0.2f);
        UIManager.Instance.CloseAllUI();
    }

    void Buy(ShopType shop, int goods)
    {
        var index = ReadPlayer(player => Spending.PositionInShop(player, shop, goods));
        if (index == null) TcpSendBuf.Instance.ShopHomeRequest((int)shop, ShopRules.ListOnly);
        if (index is not >= 0) return;
        var before = Client.GetItemNum(goods);
        TcpSendBuf.Instance.BuyItemRequest((int)shop, index.Value, goods, 1, 1);
        Wait(0.2f);
        var name = ItemInfoTable.Instance.getItemData(goods)!.mItemName;
        if (Client.GetItemNum(goods) > before) bought[name] = bought.GetValueOrDefault(name) + Client.GetItemNum(goods) - before;
    }

    string DescribePurchases() =>
        $"{Client.Holds(Currencies.Diamonds)} diamonds left; bought {string.Join(", ", bought.Select(static goods => $"{goods.Value} {goods.Key}"))}";
}
