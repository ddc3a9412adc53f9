using Veloria.Rules;

namespace Veloria.Client;

// Items that the game knows by number, what things cost, and how much there may be of them.
public static partial class Global
{
    public static readonly int[] refineItemIds = GearGrowth.Whetstones;

    /// <summary>Potions that give a hero experience.</summary>
    public static readonly int[] expSalveIds = HeroGrowth.Potions;

    /// <summary>Items that keep a player's jewels from being grabbed.</summary>
    public static readonly int[] truceItemIds = [Supplies.SmallFlag, Supplies.LargeFlag];

    public const int roleStepItemId = HeroGrowth.StepItem, roleAwakeStoneId = HeroGrowth.AwakeningItem, rolePracticeItemId = HeroGrowth.TrainingItem;

    public const int roleFosterItemId = Fostering.Item;

    public const int guildTaskExtraRewardDay = 7;
    public const int refreshShopId = ShopRules.RefreshItem, refreshShopMoney = ShopRules.RefreshPrice;
    public const int normalLotteryItemId = 8060, luxuryLotteryItemId = 8061;
    public const int jewelRefineId = JewelMath.RefineItem, PetLevelUpId = PetGrowth.Food, PetStepUpId = PetGrowth.StepItem, TeamBuyScrollId = TeamPrice.Coupon;

    public const int dailyDungeonPrice = DailyDungeons.AttemptPrice;

    /// <summary>Where the numbers of each series of dungeons begin.</summary>
    public const int PtStep = Campaign.Normal, JyStep = Campaign.Elite, SyStep = Campaign.Master, GuildStep = Campaign.End;

    public const int MaxNumOfFriendList = FriendRules.MaxFriends, maxNumOfBlackList = FriendRules.MaxBlacklist;
    public const int MaxNumOfVim = PlayerGrowth.MaxEnergy, BOSS_MAX_NUM = PlayerGrowth.MaxBossTickets;

    /// <summary>The origin whose players don't see what its shop forbids.</summary>
    public const string applePlatform = "173";

    /// <summary>Activities above this number belong to the half-month.</summary>
    public const int halfMonthActiveId = ActivityIds.FirstHalfMonth;

    /// <summary>What each shop takes.</summary>
    public static readonly IReadOnlyDictionary<ShopType, mMoneyType> shopMoneyDic = new Dictionary<ShopType, mMoneyType>
    {
        [ShopType.boss_shop] = mMoneyType.MONEY_BOSS,
        [ShopType.guild_shop] = mMoneyType.MONEY_GUILD,
        [ShopType.pvp_shop] = mMoneyType.MONEY_PVP,
        [ShopType.tower_shop] = mMoneyType.MONEY_TOWER,
        [ShopType.mystical_shop] = mMoneyType.MONEY_SOUL_STONE,
        [ShopType.market_shop] = mMoneyType.MONEY_DIAMOND,
        [ShopType.grimhold_shop] = mMoneyType.MONEY_GRIMHOLD,
        [ShopType.combatServer_shop] = mMoneyType.MONEY_COMBAT_SERVER,
        [ShopType.fashion_shop] = mMoneyType.MONEY_FASHION,
        [ShopType.pet_shop] = mMoneyType.MONEY_PET,
        [ShopType.Hai_shop1] = mMoneyType.MONEY_DIAMOND,
        [ShopType.Hai_shop2] = mMoneyType.MONEY_DIAMOND,
        [ShopType.Hai_shop3] = mMoneyType.MONEY_DIAMOND,
        [ShopType.Hai_shop4] = mMoneyType.MONEY_DIAMOND,
        [ShopType.Hai_shop5] = mMoneyType.MONEY_DIAMOND,
        [ShopType.Hai_shop6] = mMoneyType.MONEY_DIAMOND,
        [ShopType.Hai_shop7] = mMoneyType.MONEY_DIAMOND,
    };

    /// <summary>The item that stands for a currency in lists of rewards, and the other way round.</summary>
    public static readonly IReadOnlyDictionary<mMoneyType, int> moneyItemDic = Currencies.Items;
    public static readonly IReadOnlyDictionary<int, mMoneyType> moneyTypeDic = Currencies.ByItem;
}
