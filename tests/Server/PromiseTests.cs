using System.Globalization;
using System.Text.RegularExpressions;
using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>What texts and lists promise, row by row, against what the rules give.</summary>
public sealed class PromiseTests : IDisposable
{
    readonly IDisposable tables = Registry.Enter(ServerTest.Tables);

    static IEnumerable<RoleData> Heroes => RoleTable.Instance.mData.Values.Where(role => role.mIsShow > 0 && role.mSPID > 0);

    public void Dispose() => tables.Dispose();

    [Fact]
    public void A_pet_can_take_every_step_whose_skill_its_page_lists() => Assert.Empty(
        from pet in PetTable.Instance.mData.Values
        from skill in PetAttributes.Skills(pet.mId)
        where !Enumerable.Range(0, skill.Step).All(step => PetGrowth.NextStep(step)?.mQuitlyIds.Contains(pet.mQuilty) == true)
        select $"{pet.mName} never learns {SkillDetailInfoTable.Instance.getSkillDetailData(skill.Skill)?.mSkillName}: step {skill.Step}");

    [Fact]
    public void A_trial_drops_whatever_its_window_shows() => Assert.Empty(
        from trial in SpecialFightTable.Instance.mSFightData.Values
        from item in trial.mSFightItem
        where !trial.mSFightIDList.Any(stage => DungeonInfoTable.Instance.getDungeonInfo(stage)!.mDropItemList.Any(drop => drop.mID == item))
        select $"{trial.mSFightName} never drops {item}");

    [Fact]
    public void An_exploration_can_find_whatever_its_map_shows()
    {
        var found = ExploreInfoTable.Instance.mData.Values.Where(row => row.mId < 200).Select(row => row.mRewardID).ToHashSet();
        Assert.Empty(from map in MysticalInfoTable.Instance.mData.Values
                     from item in map.mReward.Concat(map.mHeroPatch)
                     where !found.Contains(item.mID)
                     select $"{map.mTitle}: {item.mItemName}");
    }

    [Fact]
    public void Each_step_of_a_hero_gives_what_its_skill_says()
    {
        var faults = new List<string>();
        Assert.True(Heroes.Count() >= 60);
        foreach (var hero in Heroes)
        {
            var before = AttributesOf(hero, step: 0);
            for (var step = 1; step <= HeroGrowth.MaxStep(hero.mID); step++)
            {
                var skill = SkillDetailInfoTable.Instance.getSkillDetailData(HeroGrowth.PassiveSkills(hero.mID)[step - 1])!;
                var after = AttributesOf(hero, step);
                var gains = Enumerable.Range((int)RoleATTR.ATTR_CRITICAL, after.Count - (int)RoleATTR.ATTR_CRITICAL)
                    .Where(i => after[i] != before[i]).Select(i => Gain((RoleATTR)i, after[i] - before[i]));
                // The other kinds of passive skills only show in a fight.
                var said = skill.mSkillAutoType == 0 ? skill.mSkillDescript : "";
                if (string.Join(", ", gains) is var given && given != said) faults.Add($"{hero.mName}, step {step}: '{given}' for '{said}'");
                before = after;
            }
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Each_star_of_a_hero_gives_the_share_that_it_names() => Assert.Empty(
        from hero in Heroes
        from star in Enumerable.Range(1, GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_AwakeMaxLevel) / Awakening.StatesOfStar)
        let state = star * Awakening.StatesOfStar
        let said = RoleAwakeInnateSkillTable.Instance.GetRoleAwake(state)!.mDes
        from attribute in (RoleATTR[])[RoleATTR.ATTR_LIFE_PERCENT, RoleATTR.ATTR_ATTACK_PERCENT, RoleATTR.ATTR_DEFEND_PERCENT]
        let gain = BonusesOf(hero, state).Total(attribute) - BonusesOf(hero, state - 1).Total(attribute)
        where !said.EndsWith($"+{Percent(gain)}", StringComparison.Ordinal)
        select $"{hero.mName}, star {star}: {attribute} +{Percent(gain)} for '{said}'");

    [Fact]
    public void Each_blow_at_a_piece_of_gear_raises_all_its_lines() => Assert.Empty(
        from hero in Heroes
        from slot in Enumerable.Range(0, GearMath.Pieces)
        from line in GearMath.Piece(hero.mID, slot)!.mAttrList
        where line >= 0
        from step in Enumerable.Range(0, GearGrowth.MaxStep + 1)
        let strengths = Enumerable.Range(0, GearGrowth.MaxLevel(PlayerGrowth.MaxLevel) + 1)
            .Select(level => GearMath.OfStrength(hero.mID, slot, (RoleATTR)line, level, step)).ToList()
        let idle = strengths.Zip(strengths.Skip(1)).Count(blow => blow.Second <= blow.First)
        where idle > 0
        select $"{hero.mName}, slot {slot}, step {step}: {idle} blows add no {(RoleATTR)line}");

    [Fact]
    public void Each_try_at_a_star_of_a_piece_raises_all_its_lines() => Assert.Empty(
        from hero in Heroes
        from slot in Enumerable.Range(0, GearMath.Pieces)
        from line in GearMath.Piece(hero.mID, slot)!.mAttrList
        where line >= 0
        from stars in Enumerable.Range(0, GearMath.MaxStars)
        from cost in GearStars.Target(stars)!.mCostList
        where GearStars.Gain(hero.mID, slot, (RoleATTR)line, stars, experience: 0, cost.exp) < 1
        select $"{hero.mName}, slot {slot}, {stars} stars, {cost.costDescribe}: {(RoleATTR)line} +0");

    [Fact]
    public void Each_set_bonus_of_gear_gives_every_hero_more_than_the_one_before() => Assert.Empty(
        from hero in Heroes
        from suits in (Suit[][])[[.. IntensifySuitTable.Instance.mData], [.. StepSuitTable.Instance.mData]]
        from line in Enumerable.Range(0, suits[0].mSuitInfoList.Count)
        let gains = suits.Select(suit => suit.mSuitInfoList[line])
            .Select(bonus => HeroMath.OfPoints(hero.mID, HeroMath.BoundAttribute(bonus.SuitType)!.Value, bonus.SuitValue)).ToList()
        from idle in gains.Prepend(0).Zip(gains).Index().Where(pair => pair.Item.Second <= pair.Item.First)
        select $"{hero.mName}, {suits[0].GetType().Name} {suits[idle.Index].mLevel}: no more {(RoleATTR)suits[0].mSuitInfoList[line].SuitType}");

    [Fact]
    public void No_relic_power_is_for_some_heroes_only() => Assert.Empty(
        from slot in Enumerable.Range(1, GearMath.Pieces)
        from power in EquipArtifactsTable.Instance.GetActivateListById(slot)!
        where (RoleATTR)power.mType is RoleATTR.ATTR_CURE_ADD or RoleATTR.ATTR_PHYSICS_IGNORE or RoleATTR.ATTR_MAGIC_IGNORE
        select $"slot {slot}, refinement {power.mId}: {(RoleATTR)power.mType}");

    [Fact]
    public void Each_line_of_a_VIP_level_is_a_gain()
    {
        (string Line, Func<int, int> Amount)[] gains =
        [
            ("gold trade", Allowance.GoldPurchases), ("refill", Allowance.StaminaPurchases),
            ("wish", vip => Row(vip).mDiamondRewardCount), ("tower reset", TowerRules.ResetsPerDay),
            ("finds on the paddock", vip => Row(vip).mPetReward), ("way to explore", vip => Row(vip).mTypeOfMystical),
            ("dragon fights", vip => Row(vip).mDragonNum), ("extra guild fights", vip => Row(vip).mBuyGuildTaskNum),
            ("extra contest fights", vip => Row(vip).mCosPointNum),
            ("Faster AUTO", Opens(OpenUILevel.FIGHT_DOUBLE_TIME)), ("fastest AUTO", Opens(OpenUILevel.FIGHT_THREE_TIME)),
            ("Skip arena and guild fights", Opens(OpenUILevel.QUICK_EXIT_FIGHT)), ("Sweep friend bosses", Opens(OpenUILevel.FRIEND_BOSS_SWEEP)),
        ];
        string[] numbers = ["none", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten"];
        var faults = new List<string>();
        foreach (var vip in VipTable.Instance.mVipData.Keys.Where(vip => vip > 0))
            foreach (var (line, amount) in gains)
            {
                if (Lines(vip).FirstOrDefault(said => said.Contains(line)) is not { } text) continue;
                if (amount(vip) <= amount(vip - 1)) faults.Add($"VIP {vip}: '{text}' is no gain");
                if (Regex.Match(text, @"(\d+)% more") is { Success: true } share
                    && amount(vip) != 100 + int.Parse(share.Groups[1].Value, CultureInfo.InvariantCulture)) faults.Add($"VIP {vip}: '{text}' is {amount(vip)}%");
                if (Regex.Match(text, "Up to ([a-z]+)") is { Success: true } most && Array.IndexOf(numbers, most.Groups[1].Value) != amount(vip))
                    faults.Add($"VIP {vip}: '{text}' is {amount(vip)}");
            }
        Assert.Empty(faults);

        static VipInfo Row(int vip) => VipTable.Instance.getVipData(vip)!;
        static Func<int, int> Opens(OpenUILevel feature) => vip => -OpenUILevelTable.Instance.GetOpenUILevel(feature, vip);
        static IEnumerable<string> Lines(int vip) => Row(vip).mVipInfo.Split(';');
    }

    [Fact]
    public void Each_row_of_a_rankings_rewards_has_a_rank_that_somebody_can_hold()
    {
        const int Player = 1;
        (string Ranking, int Ranked, IEnumerable<int> LastRanks)[] rankings =
        [
            ("arena", Population.BotCount + Player, PVPTable.Instance.mPVPData.Values.Select(tier => tier.mMinRank)),
            ("contest, points", Population.BotCount + Player, COSPointRewardTable.Instance.mData.Values.Select(row => row.mlastRank)),
            ("contest, battlefield", Population.BotCount + Player, COSWarRewardTable.Instance.mData.Values.Select(row => row.mlastRank)),
            ("dragon, guilds", BotGuilds.Count + Player, DragonGuildRewardTable.Instance.GetRuleList()
                .Select(rule => int.Parse(rule.mRank.Split('-')[^1], CultureInfo.InvariantCulture))),
        ];
        Assert.Empty(from ranking in rankings
                     from rank in ranking.LastRanks.Order().SkipLast(1)
                     where rank >= ranking.Ranked
                     select $"{ranking.Ranking}: nobody comes in behind rank {rank}");
    }

    [Fact]
    public void No_shop_sells_goods_before_their_buyer_can_use_them() => Assert.Empty(
        from row in ShopGoodsTable.Instance.mData.Values.SelectMany(shop => shop)
        where row.shop != ShopGoodsTable.GuildOffers && row.needs != GoodsLimit.Vip
        let openFrom = Math.Max(ShopTable.Instance.GetShopById(row.shop)?.mOpenLevel ?? 0, Math.Max(row.level, row.needs == GoodsLimit.Level ? row.needed : 0))
        from goods in row.goods
        where UseOf(goods) is { } feature && OpenUILevelTable.Instance.GetOpenUILevel(feature, 0) > openFrom
        select $"shop {row.shop} sells {goods} from level {openFrom}, before {UseOf(goods)}");

    // The player is offered them where they run short.
    [Theory]
    [InlineData(Supplies.Lamp)]
    [InlineData(Supplies.BossTicket)]
    [InlineData(Supplies.SmallFlag)]
    [InlineData(Supplies.LargeFlag)]
    public void The_market_sells_what_a_feature_uses_up_as_soon_as_that_opens(int goods) => Assert.Equal(
        OpenUILevelTable.Instance.GetOpenUILevel(UseOf(goods)!.Value, 0),
        ShopGoodsTable.Instance.GoodsOf((int)ShopType.market_shop).Single(row => row.goods.Contains(goods)).needed);

    /// <summary>By the pet shop's pieces and the teams that are beaten on the paddock without a refill, every evening.</summary>
    [Fact]
    public void Every_pet_can_take_its_last_step_within_half_a_year()
    {
        const int HalfAYear = 183, TeamsBeaten = 9;
        var shop = ShopGoodsTable.Instance.GoodsOf((int)ShopType.pet_shop);
        var run = Enumerable.Range(0, TeamsBeaten).SelectMany(enemy => PetDungeonRules.Rewards(enemy, vip: 0)).ToList();
        Assert.Empty(
            from pet in PetTable.Instance.OpenList
            let piece = Composing.PieceOf(pet)
            let charms = 1 + PetStepUpTable.Instance.mData.Values.Where(step => step.mQuitlyIds.Contains(pet.mQuilty)).Sum(step => step.mExpendKey)
            let found = run.Where(reward => reward.Item == piece).Sum(reward => reward.Count)
            let bought = shop.Where(row => row.goods.Contains(piece)).Sum(row => (double)row.count * row.drawn / row.goods.Count)
            let evenings = charms * pet.mComNum / (found + bought)
            where evenings > HalfAYear
            select $"{pet.mName}: {evenings:F0} evenings");
    }

    [Theory]
    [InlineData(9, 20)] // newcomers can't skip these fights yet
    [InlineData(20, 30)]
    [InlineData(40, 30)]
    [InlineData(60, 30)]
    [InlineData(80, 30)]
    [InlineData(100, 30)]
    public void Heroes_and_pets_use_their_skills_in_fights_among_players(int level, int mostSeconds)
    {
        const int Fights = 100;
        List<Duel> duels = [.. Enumerable.Range(0, Fights).Select(static seed => new Duel(seed))];
        foreach (var (seed, duel) in duels.Index()) duel.Play(Bot(seed), Bot(seed + Fights));
        Assert.InRange(duels.Average(static duel => duel.UsedSteps * FightRules.UpdataTime), 0, mostSeconds);
        Assert.InRange(duels.Sum(static duel => duel.HeroCasts), duels.Sum(static duel => duel.Heroes), int.MaxValue);
        Assert.InRange(duels.Sum(static duel => duel.PetCasts), duels.Count(static duel => duel.HasPets), int.MaxValue);

        Player Bot(int seed) => BotFactory.Create(1, "Ann", level, new(seed));
    }

    [Fact]
    public void Heroes_land_critical_hits_on_every_enemy_of_the_campaign()
    {
        const int Teams = 10, OneInHundred = FightRules.Whole / 100;
        var faults = new List<string>();
        var bosses = DungeonInfoTable.Instance.mData.Values.Where(static stage => Campaign.Holds(stage.mID) && stage.mBossModel > 0);
        Assert.True(bosses.Count() >= 16);
        foreach (var stage in bosses)
        {
            var duel = new Duel(seed: 1);
            List<long> rates = [.. Enumerable.Range(0, Teams).SelectMany(seed =>
            {
                var bot = BotFactory.Create(1, "Ann", stage.mEnemyLevel, new(seed));
                duel.TakeTeam(bot.Fighters(bot.Team));
                duel.SetUpWorldBoss(new(bot.Team, bot.Team.ToDictionary(id => id, bot.OwnedHeroRecord)), stage, isDoubleFight: false);
                return duel.RoleList.Select(hero => hero.Cri);
            })];
            foreach (var role in stage.mEnemyList.SelectMany(wave => wave).Select(enemy => enemy.mID).Distinct())
            {
                var enemy = new QuickActorAI(duel);
                Assert.True(enemy.setActor(role, false, false, 0, 0));
                var chance = rates.Average(rate => Math.Max(rate - enemy.DeCri, 0));
                if (chance < OneInHundred) faults.Add($"{stage.mDungeonTitle}, {enemy.RoleData.mName}: {Percent((long)chance)}");
            }
        }
        Assert.Empty(faults);
    }

    // They count of the pet's own value, which is a small part of the hero's.
    [Fact]
    public void No_fate_of_a_pet_gives_less_than_a_tenth() => Assert.Empty(
        from fate in PetFateTable.Instance.mData.Values
        from bonus in fate.mAttrs
        where (RoleATTR)bonus.key >= RoleATTR.ATTR_LIFE_PERCENT && bonus.value < HeroMath.Whole / 10
        select $"{fate.mName}: {(RoleATTR)bonus.key} +{Percent(bonus.value)}");

    /// <summary>The feature that takes these goods; null for what can be used at once, sold or given a choice from.</summary>
    static OpenUILevel? UseOf(int goods) => goods switch
    {
        HeroGrowth.StepItem => OpenUILevel.ROLE_STEPUP,
        HeroGrowth.AwakeningItem => OpenUILevel.AWAKE,
        HeroGrowth.TrainingItem => OpenUILevel.ROLE_PROCTICE,
        Fostering.Item => OpenUILevel.ROLE_FOSTER,
        JewelMath.RefineItem => OpenUILevel.JEWEL,
        PetGrowth.Food or PetGrowth.StepItem => OpenUILevel.PET,
        Supplies.SmallFlag or Supplies.LargeFlag => OpenUILevel.JEWEL_GRAB,
        _ when JewelTable.Instance.GetJewelInfo(goods) != null => OpenUILevel.JEWEL,
        _ when FashionTable.Instance.GetFashionById(goods) != null => OpenUILevel.FASHION,
        _ when FashionStrongTable.Instance.mData.Values.Any(level => level.mPropId == goods) => OpenUILevel.FASHION_STRONG,
        _ => ItemInfoTable.Instance.getItemData(goods)?.mItemType switch
        {
            ItemType.Item_Refine => OpenUILevel.EQUIP_REFINE,
            ItemType.Item_StepUp => OpenUILevel.EQUIP_STEPUP,
            ItemType.Item_Awake => OpenUILevel.AWAKE,
            ItemType.ITem_Vim => OpenUILevel.PVP, // the first fights that take energy
            ItemType.Item_FriendBoss => OpenUILevel.FRIEND_BOSS,
            ItemType.Item_FashionPatch => OpenUILevel.FASHION,
            ItemType.Item_Pet or ItemType.Item_PetPatch => OpenUILevel.PET,
            _ => null,
        },
    };

    static string Gain(RoleATTR attribute, int value) => $"{FontInfoTable.Instance.getFont(3300 + (int)attribute)} +"
        + (attribute >= RoleATTR.ATTR_STUN ? value.ToString(CultureInfo.InvariantCulture) : Percent(value));

    static string Percent(long value) => (value / 100m).ToString("0.##", CultureInfo.InvariantCulture) + "%";

    static List<int> AttributesOf(RoleData hero, int step) => HeroAttributes.Of(RecordOf(hero, 0, step), RosterOf(RecordOf(hero, 0, step)));

    static HeroBonuses BonusesOf(RoleData hero, int awakening) => HeroAttributes.Bonuses(RecordOf(hero, awakening, 0), RosterOf(RecordOf(hero, awakening, 0)));

    static PBBaseHeroInfo RecordOf(RoleData hero, int awakening, int step) =>
        new() { hid = hero.mID, bases = [awakening, step, 0, 0, 0], levels = [new() { level = 50 }, new()] };

    static Roster RosterOf(PBBaseHeroInfo hero) => new(new Dictionary<int, PBBaseHeroInfo> { [hero.hid] = hero }, [hero.hid], []);
}
