namespace Veloria.Server;

public sealed class Jewel
{
    public required int Kind { get; init; }

    [Limits(1, 1000)]
    public int Strength { get; set; } = 1;

    public int Experience { get; set; }

    [Limits(0, 1000)]
    public int Refinement { get; set; }
}

partial class Hero
{
    /// <summary>The numbers of the worn jewels by slot; 0 for an empty one.</summary>
    public int[] Jewels { get; set; } = new int[JewelMath.Slots];
}

partial class Player
{
    /// <summary>Jewels by a number of their own.</summary>
    public Dictionary<int, Jewel> Jewels { get; set; } = [];

    public int NextJewel { get; set; } = 1;

    /// <summary>Whether the jewel of the tutorial has been combined, which takes no full set of chips.</summary>
    public bool HadJewelLesson { get; set; }

    internal IEnumerable<PBJewelInfo> JewelRecords()
    {
        var worn = Heroes.Values.SelectMany(hero => hero.Jewels).ToHashSet();
        return Jewels.Keys.Select(uid => JewelRecord(uid, worn.Contains(uid)));
    }

    Dictionary<int, PBJewelInfo> WornJewels() =>
        Heroes.Values.SelectMany(hero => hero.Jewels).Where(Jewels.ContainsKey).Distinct().ToDictionary(uid => uid, uid => JewelRecord(uid, worn: true));

    public PBJewelInfo OwnedJewel(int uid) => Jewels.ContainsKey(uid)
        ? JewelRecord(uid, Heroes.Values.Any(hero => hero.Jewels.Contains(uid))) : throw new Refusal("You don't have this jewel.");

    PBJewelInfo JewelRecord(int uid, bool worn)
    {
        var jewel = Jewels[uid];
        return new() { uid = uid, bid = jewel.Kind, strth = jewel.Strength, exp = jewel.Experience, refine = jewel.Refinement, stat = worn ? 1 : 0 };
    }

    [DescribesHero]
    void DescribeJewels(PBHeroProfile hero) => hero.jewels.AddRange(
        from uid in Heroes[hero.hid].Jewels
        let jewel = Jewels.GetValueOrDefault(uid)
        // Their order tells left from right.
        select jewel == null ? new() : new PBJewelProfile { baseId = jewel.Kind, strth = jewel.Strength, refine = jewel.Refinement });

    [Gives(RewardItemType.Jewel)]
    void GiveJewels(int kind, int count)
    {
        for (var i = 0; i < count; i++) Jewels.Add(NextJewel++, new() { Kind = kind });
    }

    /// <summary>Jewel 0 empties the slot.</summary>
    public void WearJewel(int heroId, int slot, int uid)
    {
        RequireJewelFeature(OpenUILevel.JEWEL);
        var slots = OwnedHero(heroId).Jewels;
        if (slot is < 0 or >= JewelMath.Slots) throw new Refusal("Heroes have two places for jewels.");
        if (uid != 0 && uid != slots[slot])
        {
            var jewel = OwnedJewel(uid);
            if (jewel.Row()?.mType != (JewelType)slot) throw new Refusal("This jewel doesn't fit there.");
            if (!jewel.IsFree()) throw new Refusal("Another hero wears this jewel.");
        }
        slots[slot] = uid;
    }

    public void FeedJewel(int uid, List<int> mates)
    {
        var (jewel, row) = GrowingJewel(uid);
        if (jewel.strth >= JewelMath.MaxStrength) throw new Refusal("It can't grow any further.");
        if (mates.Count is 0 or > JewelMath.MostFed || mates.Contains(uid) || mates.Distinct().Count() < mates.Count)
            throw new Refusal("Choose up to four other jewels to feed it.");
        var feed = mates.ConvertAll(OwnedJewel);
        if (!feed.TrueForAll(JewelMath.CanBeFed)) throw new Refusal("Worn and refined jewels can't be fed.");
        feed = JewelMath.Needed(jewel, row, feed);
        var experience = JewelMath.FeedValue(feed);
        Pay(mMoneyType.MONEY_GOLD, JewelMath.FeedPrice(experience));
        foreach (var mate in feed) Jewels.Remove(mate.uid);
        (Jewels[uid].Strength, Jewels[uid].Experience) = JewelMath.Fed(jewel, row, experience);
        Did(Deed.JewelFed);
    }

    public void RefineJewel(int uid)
    {
        var (jewel, _) = GrowingJewel(uid);
        var price = JewelMath.RefinePrice(jewel) ?? throw new Refusal("It can't grow any further.");
        var spares = JewelMath.SparesFor(uid, jewel.bid, JewelRecords()).Take(price.expendSelfNum).ToList();
        if (Owns(JewelMath.RefineItem) < price.expendPropNum) throw new Refusal("You need more silver files.");
        if (spares.Count < price.expendSelfNum) throw new Refusal("You need more untouched jewels of this kind.");
        PayAll((Currencies.Gold, price.expendGoldNum), (JewelMath.RefineItem, price.expendPropNum));
        foreach (var spare in spares) Jewels.Remove(spare.uid);
        Jewels[uid].Refinement++;
    }

    public void RebirthJewel(int uid)
    {
        var (jewel, row) = GrowingJewel(uid);
        if (!jewel.IsFree()) throw new Refusal("Take the jewel off first.");
        if (!jewel.IsRaised()) throw new Refusal("This jewel is as good as new.");
        RequireRoomForJewels();
        Pay(mMoneyType.MONEY_DIAMOND, JewelMath.RebirthPrice);
        var refund = JewelMath.GetExpendInfo(jewel, row);
        Jewels[uid] = new() { Kind = jewel.bid };
        foreach (var (item, count) in refund.Main) Give(RewardItemType.Item, item, count);
        foreach (var (kind, count) in refund.Other) GiveJewels(kind, count);
    }

    /// <returns>The number of the new jewel.</returns>
    public int CombineJewel(int kind)
    {
        RequireJewelFeature(OpenUILevel.JEWEL_GRAB);
        if (JewelTable.Instance.GetJewelInfo(kind)?.mJewelComponentIds is not [_, ..] chips) throw new Refusal("No chips make this jewel.");
        RequireRoomForJewels();
        var isLesson = !HadJewelLesson && (GuidePoint, kind) == (JewelChips.CombineLesson, JewelChips.LessonJewel);
        if (!isLesson && chips.Any(chip => Owns(chip) < 1)) throw new Refusal("You don't have all the chips yet.");
        HadJewelLesson |= isLesson;
        foreach (var chip in chips.Where(chip => Owns(chip) > 0)) RemoveItem(chip, 1);
        GiveJewels(kind, 1);
        Did(Deed.JewelCombined);
        return NextJewel - 1;
    }

    /// <returns>How many of the red chip the player has now.</returns>
    public int MeltJewel(int uid, int recipeId)
    {
        RequireJewelFeature(OpenUILevel.JEWEL_METLING);
        var recipe = RedJewelChipCombineTable.Instance.GetRedJewelChipCombineInfo(recipeId) ?? throw new Refusal("Nobody knows this chip.");
        if (!JewelChips.CanBeMelted(OwnedJewel(uid), recipe)) throw new Refusal("This jewel won't do.");
        Pay(mMoneyType.MONEY_GOLD, recipe.mCost);
        Jewels.Remove(uid);
        Give(RewardItemType.Item, recipe.mChipID, 1);
        return Owns(recipe.mChipID);
    }

    (PBJewelInfo Jewel, JewelInfo Row) GrowingJewel(int uid)
    {
        RequireJewelFeature(OpenUILevel.JEWEL);
        var jewel = OwnedJewel(uid);
        return jewel.Row() is { mType: not JewelType.Power } row ? (jewel, row) : throw new Refusal("This jewel is only good as feed.");
    }

    internal void RequireJewelFeature(OpenUILevel feature)
    {
        if (!IsOpen(feature)) throw new Refusal("The jeweller serves higher levels only.");
    }

    /// <summary>For jewels that the player asks for. Prizes come even into a full case, since they would be lost otherwise.</summary>
    internal void RequireRoomForJewels(long count = 1)
    {
        if (count > JewelMath.Room(Jewels.Count)) throw new Refusal("The jewel case lacks room. Feed or melt some jewels.");
    }
}
