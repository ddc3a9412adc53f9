namespace Veloria.Client;

/// <summary>Names of windows, for those who open and close them.</summary>
public static class UIName
{
    public const string
        SLIDE_BTN_UI = "SlideBtnUI", WAITING_UI = "WaitingUI", TASK_TAG_UI = "TaskTagUI", ACTIVITY_TASK_UI = "ActivityTaskUI",
        TASK_UI = "TaskUI", ROLE_INFO_UI = "RoleInfoUI", ROLE_AWAKE_UI = "RoleAwakeUI", EQUIP_INTENSIFY_UI = "EquipIntensifyUI",
        EQUIP_INTENSIFY_INFO_UI = "EquipIntensifyInfoUI", MARKET_UI = "MarketUI", REWARD_UI = "RewardUI", RECHARGE_UI = "RechargeUI",
        BAG_UI = "PackUI", DAILY_CHALLENGE_UI = "DailyChallengeUI", BOSS_UI = "BossUI", WORLD_BOSSINFO_UI = "WorldBOSSInfoUI",
        WORLD_BOSS_UI = "WorldBossUI", GUILD_UI = "GuildUI", GUILD_TASK_UI = "GuildTaskUI2", TOWER_UI = "TowerUI", SHOP_UI = "ShopUI",
        SHOP_BUY_ITEM_UI = "ShopBuyItemUI", DUNGEON_MAP_UI = "DungeonMapUI", ACTIVE_UI = "ActiveUI3", SIGN_UI = "SignUI", HELP_UI = "HelpUI",
        RANK_UI = "RankUI", FRIENDS_UI = "FriendsUI", SHOW_PLAYER_DETAIL_UI = "ShowPlayerDetailInfo", JEWEL_UI = "JewelUI",
        JEWEL_SELECT_UI = "JewelSelectUI", JEWEL_SUIT_UI = "JewelSuitUI", JEWEL_COMBINE_UI = "JewelComponentUI",
        STARTGAME_ACTIVE_UI = "StartGameActiveUI", DUNGEON_STARREWARD_UI = "DungeonStarRewardUI", GET_ROLE_UI = "GetRoleUI",
        WEIXIN_UI = "WeixinUI2", sGAME_KNOCKWALL_UI = "sGame_KnockWallUI", sGAME_Monopoly_UI = "sGame_MonopolyUI",
        sGAME_DIALLOTTERY_UI = "sGame_DialLotteryUI", sGAME_ENTRANCE_UI = "sGame_EntranceUI", MONTHFUND_UI = "MonthFundUI",
        FASHION_UI = "FashionUI", FASHION_MAP_UI = "FashionMapUI", SELLITEM_UI = "SellItemUI", GET_STARSP_UI = "GetStarSPUI",
        LOGIN_AD_UI = "LoginAdUI", COS_HOME_UI = "COSHomeUI", COS_POINT_PVP_UI = "COSPointPVPUI", COS_WAR_PVP_UI = "COSWarPVPUI",
        RED_PAKCET_UI = "RedPacketUI", PET_UI = "PetUI", PET_DUNGEONMAP_UI = "PetDungeonMapUI", SET_ROLE_READY_UI = "SetRoleReadyUI",
        SOUL_CHANGE_UI = "SoulChangeUI", GET_ITEM_UI = "GetItemUI", TEAM_BUY_UI = "TeamBuyUI", HALF_MONTH_ACTIVE_UI = "HalfMonthActiveUI",
        AID_UI = "AidUI", USE_ITEM_UI = "UseItemUI", ACTIVE_BUY_ITEM_UI = "ActiveBuyItemUI", FAVOURATE_UI = "FavourableUI";
}
