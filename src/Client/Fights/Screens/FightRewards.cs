using static Veloria.Rules.eFightType;

namespace Veloria.Client;

/// <summary>What an instant fight leaves for the result window.</summary>
/// <param name="Reply">The server's answer to its end.</param>
public sealed record InstantOutcome(eFightType FightType, bool Won, object Reply)
{
    public Dictionary<string, long> MyDps { get; init; } = [];
    public Dictionary<string, long> EnemyDps { get; init; } = [];

    /// <summary>The opponent of a guild task or dragon fight.</summary>
    public PBFightHeroInfo? FightBossInfo { get; init; }

    /// <summary>The dragon as it was before the fight.</summary>
    public PBDragonHomeResponse? Dragon { get; init; }

    /// <summary>Takes the replay off the screen when the player leaves.</summary>
    public Action? TearDown { get; init; }
}

/// <summary>What a fight brought, read from the server's answer to its end.</summary>
public sealed class FightRewards
{
    // Keys of the answers' currency lists.
    const int GoldKey = 1, ArenaKey = 3, TowerKey = 8, ContestKey = 9;
    const int ArenaPrize = 100;

    public int Stars { get; private init; }
    public int Money { get; private init; }
    public int Exp { get; private init; }
    public List<PBItemInfo> Items { get; private set; } = [];

    /// <summary>The prizes of the card flip.</summary>
    public List<PBJewelBox> Boxes { get; private init; } = [];

    /// <summary>A victory in real time.</summary>
    public static FightRewards Of(FightRender fight) => fight.FightType switch
    {
        FightType_PVE when fight.FightResponse is { } reply => OfStage(reply, Campaign.Stars(fight.DieNum)),
        FightType_Grimhold when fight.FightResponse is { } reply => OfStage(reply, fight.GrimholdStarNum),
        FightType_PVP when fight.PVPResponse is { } reply => new FightRewards().Add(mMoneyType.MONEY_PVP, ArenaPrize).Merge(reply.rewardItem),
        FightType_Mystical when fight.MysticalEndFightResponse is { } reply => new FightRewards().Merge(reply.items),
        FightType_Tower when fight.TowerResponse is { } reply => new FightRewards { Money = Amount(reply.rewardMoney, GoldKey) }
            .Add(mMoneyType.MONEY_TOWER, Amount(reply.rewardMoney, TowerKey)).Merge(reply.rewardItem),
        FightType_Daily when fight.DailyResponse is { } reply => new FightRewards { Money = reply.gold }.Merge(reply.items),
        FightType_Guild when fight.FightEndResponse is { } reply => new FightRewards().Add(mMoneyType.MONEY_GUILD, reply.money),
        FightType_WORLDBOSS when fight.WorldBossResponse is { } reply =>
            new FightRewards().Add(mMoneyType.MONEY_BOSS, BossRules.Coins(GameClient.Instance.FightTarget.BossTickets, reply.coin)),
        FightType_DIAMONDDUNGEON when fight.BookEndFightResponse is { } reply =>
            new FightRewards { Money = reply.coin, Exp = reply.power }.Merge(reply.items.Where(item => item.num > 0)),
        FightType_Pet when fight.SpiritEndFightResponse is { } reply => OfPets(reply),
        FightType_Jewel when fight.JewelFightEndResponse is { } reply => OfGrab(reply),
        _ => new(),
    };

    /// <summary>Null for a defeat that brings nothing; arena and contest pay their currency all the same.</summary>
    public static FightRewards? Of(InstantOutcome outcome) => outcome.Reply switch
    {
        PBEndPVPFightResponse reply =>
            new FightRewards { Money = Amount(reply.rewardMoney, GoldKey), Exp = reply.exp, Boxes = outcome.Won ? reply.boxReward : [] }
                .Add(mMoneyType.MONEY_PVP, Amount(reply.rewardMoney, ArenaKey)).Merge(outcome.Won ? reply.rewardItem : []),
        PBSpanEndFightResponse reply => new FightRewards { Money = Amount(reply.rewardMoney, GoldKey) }
            .Add(mMoneyType.MONEY_COMBAT_SERVER, Amount(reply.rewardMoney, ContestKey)),
        _ when !outcome.Won => null,
        PBJewelEndFightResponse reply => OfGrab(reply),
        PBGuildTaskFightEndResponse reply => new FightRewards().Add(mMoneyType.MONEY_GUILD, reply.money),
        PBDragonFightEndResponse reply => new FightRewards().Add(mMoneyType.MONEY_BOSS, reply.reward),
        PBSpiritEndFightResponse reply => OfPets(reply),
        _ => new(),
    };

    /// <summary>A trial earns no stars, and so the heroes' bars that follow the stars stay away too.</summary>
    static FightRewards OfStage(PBEndFightResponse reply, int stars) => new FightRewards
    {
        Stars = reply.sf > 0 ? 0 : Math.Clamp(stars, 1, Campaign.MostStars), Money = reply.rewardMoney.FirstOrDefault()?.value ?? 0, Exp = reply.power,
    }.Merge(reply.rewardItem);

    static FightRewards OfGrab(PBJewelEndFightResponse reply) =>
        new FightRewards { Money = Amount(reply.rewardMoney, GoldKey), Exp = reply.exp, Boxes = reply.boxReward }.Merge(reply.rewardItem);

    static FightRewards OfPets(PBSpiritEndFightResponse reply)
    {
        var rewards = new FightRewards();
        rewards.Items.AddRange(reply.guanqia.Select(entry => new PBItemInfo { bid = entry.key, num = entry.value }));
        return rewards;
    }

    static int Amount(List<PBIntIntEntry> currencies, int key) => currencies.Find(entry => entry.key == key)?.value ?? 0;

    FightRewards Add(mMoneyType currency, int amount)
    {
        if (amount > 0 && Global.moneyItemDic.TryGetValue(currency, out var item)) Items.Add(new() { bid = item, num = amount });
        return this;
    }

    /// <summary>Adds items; one that is there already only grows. The answer's own entries stay as they are.</summary>
    FightRewards Merge(IEnumerable<PBItemInfo> items)
    {
        Items = ItemLists.Merged(Items.Concat(items));
        return this;
    }
}
