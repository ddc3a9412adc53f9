namespace Veloria.Client;

/// <summary>What the client finds out by itself. PK_Log is only noted: the log's dot follows PVP_RANK.</summary>
public enum ClientRedPointType
{
    PK_Log, TASK_SCORE, JEWEL_GRAB, MYSTICSL, FRIENDBOSS, WEIXIN, RANK, GUILD_SING_NUM, GUILD_SIGN_BOX, GUILD_TASK_NUM, TOWER, DAILY, BOOK,
    PACK, GUILD_TASK_OK, GRIMHOLD, DRAGON, DRAGON_REWARD, COSBAT, HEROINFO, MONTH_FUND, AID, PET_DUNGEON, TEAM_BUY, PET_Key,
    MAX_COUNT,
}

/// <summary>Where dots show.</summary>
public enum RedPointSprType
{
    MainMail, MainChat, MainTask, MainGuild, PKUI, MainRight, TaskTagDaily, TaskTagMian, ChatPrivate, PKLog, SlideTask, SlideRight,
    GuildUITaskBtn, GuildJoin, GuildManage, GuildSign, PVPChanllenge, JewelGrab, Mystical, FriendBoss, Tower, Daily, Book, Weixin, Rank,
    Friend, MainPack, SlidePack, GrimholdSpr, SG, CosBat, RedPacket, JewelMetling_JewelGrab, HeroInfo, SlideHeroInfo, MonthFund,
    SmallMenuOpen, MainFashion, MainJewel, MainSoulChange, MainAid, PetDungeon, TeamBuy, Pet,
}
