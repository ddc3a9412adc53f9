namespace Veloria.Tables;

// Every drop path tells the truth, and whatever growth costs can be had somewhere.
partial class TableCheck
{
    const int BookFights = 21, EliteChapterType = 8, SoulDust = 9007, FirstSpecialActivity = 10000;

    static IEnumerable<DungeonInfo> Fights => DungeonInfoTable.Instance.mData.Values;

    void Economy()
    {
        var paths = ItemDropTable.Instance.mData.Values.ToDictionary(path => path.mID, path => GoodsOf(path)?.ToHashSet());
        bool Lies(int path, int thing) => paths.GetValueOrDefault(path)?.Contains(thing) == false;

        foreach (var path in ItemDropTable.Instance.mData.Values)
            if (OpeningLevelOf(path) is { } level && level != path.mOpenLevel)
                Report(ItemDropTable.Instance, path.mID, nameof(path.mOpenLevel), $"the place of drop path {path.mID} opens at level {level}");

        var items = ItemInfoTable.Instance;
        var shops = ItemDropTable.Instance.mData.Values.Where(static path => path.mUIName is "MarketUI" or "ShopUI")
            .Select(static path => path.mID).ToList();
        foreach (var item in items.mData.Values)
        {
            if (item.mItemDropRoadIds.Count > 0)
                foreach (var shop in shops.Except(item.mItemDropRoadIds).Where(shop => paths[shop]!.Contains(item.mID)))
                    Report(items, item.mID, nameof(item.mItemDropRoadIds), $"the drop path {shop} gives item {item.mID}, too");
            foreach (var path in item.mItemDropRoadIds.Where(path => Lies(path, item.mID)))
                Report(items, item.mID, nameof(item.mItemDropRoadIds), $"the drop path {path} doesn't give item {item.mID}");
            if (EarliestFight(item) is { } first && first.mMinLevel < EarliestPlace(item))
                Report(items, item.mID, nameof(item.mItemDropDungID), $"the fight {first.mID} drops item {item.mID} before any listed place opens");
            foreach (var fight in item.mItemDropDungID.Select(DungeonInfoTable.Instance.getDungeonInfo).OfType<DungeonInfo>())
                if (!DropsOf([fight]).Contains(item.mID))
                    Report(items, item.mID, nameof(item.mItemDropDungID), $"the fight {fight.mID} doesn't drop item {item.mID}");
        }
        foreach (var jewel in JewelTable.Instance.mData.Values)
            foreach (var path in jewel.mDropList.Where(path => Lies(path, jewel.mID)))
                Report(JewelTable.Instance, jewel.mID, nameof(jewel.mDropList), $"the drop path {path} doesn't give jewel {jewel.mID}");

        HashSet<int> sources = [.. paths.Values.SelectMany(goods => goods ?? []), .. DropsOf(Fights), .. Rewards()];
        if (items.mData.Values.Any(item =>
            sources.Contains(item.mID) && item is { mItemMoneyType: (int)mMoneyType.MONEY_SOUL_STONE, mItemPrice: > 0 }))
            sources.Add(SoulDust);
        foreach (var cost in Costs().Where(id => items.mData.ContainsKey(id) && !sources.Contains(id)).Distinct())
            Report(items, cost, nameof(ItemInfo.mID), $"item {cost} is needed and nothing gives it");

        // Only the feeding window takes these, and no button leads there.
        sources.UnionWith(ShopGoodsTable.Instance.mData.Values.SelectMany(shop => shop).SelectMany(row => row.goods));
        foreach (var item in items.mData.Values.Where(item => item.mItemType == ItemType.Item_StrongUse && sources.Contains(item.mID)))
            Report(items, item.mID, nameof(ItemInfo.mID), $"item {item.mID} can be had and has no use");
    }

    static DungeonInfo? EarliestFight(ItemInfo item) =>
        Fights.Where(fight => fight.mDropItemList.Any(drop => drop.mID == item.mID)).MinBy(static fight => fight.mMinLevel);

    /// <summary>The level at which the first of an item's listed places opens. An item that lists none is left out.</summary>
    static int EarliestPlace(ItemInfo item) => item.mItemDropDungID.Select(DungeonInfoTable.Instance.getDungeonInfo).OfType<DungeonInfo>()
        .Select(static fight => fight.mMinLevel)
        .Concat(item.mItemDropRoadIds.Select(ItemDropTable.Instance.GetItemDropInfo).OfType<ItemDropInfo>().Select(static path => path.mOpenLevel))
        .DefaultIfEmpty().Min();

    /// <summary>What a path's window gives; null where no table says so.</summary>
    static IEnumerable<int>? GoodsOf(ItemDropInfo path) => path.mUIName switch
    {
        // A shop hides a ware until the player has its level, so the path to it opens then, too.
        "MarketUI" or "ShopUI" => ShopGoodsTable.Instance.GoodsOf(path.mShopId)
            .Where(row => Math.Max(row.level, ShopTable.Instance.GetShopById(path.mShopId)?.mOpenLevel ?? 1) == path.mOpenLevel)
            .SelectMany(row => row.goods),
        "DailyChallengeUI" => ChallengeDetailInfoTable.Instance.mData.Values.Select(challenge => challenge.RewardID),
        "DiamondDungeonUI" => DropsOf(Fights.Where(fight => fight.mID / 1000 == BookFights)),
        "GrimholdUI" => DropsOf(Fights.Where(fight => (int)fight.mDungeonType == EliteChapterType)),
        "MysticalUI" => MysticalInfoTable.Instance.mData.Values.SelectMany(map => map.mHeroPatch.Concat(map.mReward)).Select(item => item.mID),
        "PetDungeonMapUI" => PetMapBoxTable.Instance.mData.Values.Select(box => box.mItemId),
        "ActiveUI3" => CalendarAwardTable.Instance.mData.Where(activity => activity.Key < FirstSpecialActivity)
            .SelectMany(activity => activity.Value).SelectMany(award => award.gains).Select(gain => gain.mId),
        "JewelComponentUI" => JewelsOfChips(melted: path.mShopId == 1),
        _ => null,
    };

    /// <summary>A path opens its window without asking the window's own gate. Null where there is none.</summary>
    static int? OpeningLevelOf(ItemDropInfo path) => path.mUIName switch
    {
        "DailyChallengeUI" => LevelOf(OpenUILevel.DAILY_CHALLENGE),
        "DiamondDungeonUI" => LevelOf(OpenUILevel.DIAMOND_DUNGEON),
        "GrimholdUI" => LevelOf(OpenUILevel.ORV),
        "MysticalUI" => LevelOf(OpenUILevel.MYSTICAL),
        "PetDungeonMapUI" => LevelOf(OpenUILevel.PET_DUNGEON),
        "JewelComponentUI" => LevelOf(path.mShopId == 1 ? OpenUILevel.JEWEL_METLING : OpenUILevel.JEWEL_GRAB),
        _ => null,
    };

    static int LevelOf(OpenUILevel feature) => OpenUILevelTable.Instance.GetOpenUILevel(feature, 0);

    static IEnumerable<int> DropsOf(IEnumerable<DungeonInfo> fights) => fights.SelectMany(fight => fight.mDropItemList).Select(drop => drop.mID);

    /// <summary>Jewels and their chips: those that come from melting, or those that are contested.</summary>
    static IEnumerable<int> JewelsOfChips(bool melted)
    {
        var redChips = RedJewelChipCombineTable.Instance.mData.Values.Select(recipe => recipe.mChipID).ToHashSet();
        return JewelTable.Instance.mData.Values
            .Where(jewel => jewel.mJewelComponentIds.Count > 0 && jewel.mJewelComponentIds.All(redChips.Contains) == melted)
            .SelectMany(jewel => jewel.mJewelComponentIds.Append(jewel.mID));
    }

    static IEnumerable<int> Rewards() =>
    [
        .. DungeonBoxTable.Instance.mData.Values.SelectMany(box => box.mRewardList).Select(reward => reward.mId),
        .. DungeonStarRewardTable.Instance.mData.Values.SelectMany(stars => stars.rewardList).Select(reward => reward.mId),
        .. TaskInfoTable.Instance.mData.Values.SelectMany(task => (int[])[task.mRewardID, task.mRewardID2]),
        .. ActivityTaskInfoTable.Instance.mData.Values.SelectMany(task => (int[])[task.mReward1Id, task.mReward2Id]),
    ];

    static IEnumerable<int> Costs() =>
    [
        // What the code itself asks for: potions, whetstones, and what steps, training, fostering, draws, jewels and pets take.
        .. To(4001, 4004), .. To(8001, 8004), 8010, 8020, 8030, 8060, 8061, 8070, 8072, 8073,
        .. RoleTable.Instance.mData.Values.Where(role => role.mSPID > 0)
            .SelectMany(hero => hero.mAwakeID > 0 ? [hero.mSPID, hero.mID + 5000] : (int[])[hero.mSPID]),
        .. RoleAwakenTable.Instance.mData.Values.SelectMany(level => level.mExpendProps).Select(cost => cost.key),
        .. SoulChangeTable.Instance.mData.SelectMany(exchange => exchange.mExpendList).Select(cost => cost.mId),
        .. EquipStepTable.Instance.mData.Values.SelectMany(step => step.stepPropList).Select(cost => cost.stepPropType),
        .. EquipUpstarProbabilityTable.Instance.mData.Values.SelectMany(star => star.mCostList).Select(cost => cost.costId),
        .. FashionStrongTable.Instance.mData.Values.Select(level => level.mPropId),
        .. FashionTable.Instance.mData.Values.Where(costume => costume.mIsOpen).Select(costume => costume.mPatchId),
        .. PetTable.Instance.OpenList.Select(pet => pet.mKeyId + 200),
        .. ShopGoodsTable.Instance.mData.Values.SelectMany(shop => shop).Select(row => row.secondCost),
    ];
}
