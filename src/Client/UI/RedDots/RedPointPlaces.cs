using System.Reflection;

namespace Veloria.Client;

/// <summary>The window and the field in which the sprite of each place stands.</summary>
public static class RedPointPlaces
{
    public static readonly IReadOnlyDictionary<RedPointSprType, (string Window, string Field)> All = new Dictionary<RedPointSprType, (string, string)>
    {
        [RedPointSprType.MainMail] = (UIName.MAIN_BTN_UI, "MailTipsSpr"),
        [RedPointSprType.MainChat] = (UIName.MAIN_BTN_UI, "ChatTipsSpr"),
        [RedPointSprType.MainTask] = (UIName.MAIN_BTN_UI, "TaskTipsSpr"),
        [RedPointSprType.MainGuild] = (UIName.MAIN_BTN_UI, "GuildTipsSpr"),
        [RedPointSprType.MainRight] = (UIName.MAIN_BTN_UI, "RightTipsSpr"),
        [RedPointSprType.PVPChanllenge] = (UIName.MAIN_BTN_UI, "DailyTipsSpr"),
        [RedPointSprType.Weixin] = (UIName.MAIN_BTN_UI, "WeixinTipsSpr"),
        [RedPointSprType.Rank] = (UIName.MAIN_BTN_UI, "RankTipsSpr"),
        [RedPointSprType.Friend] = (UIName.MAIN_BTN_UI, "friendTipsSpr"),
        [RedPointSprType.MainPack] = (UIName.MAIN_BTN_UI, "PackBtnTipsSpr"),
        [RedPointSprType.SG] = (UIName.MAIN_BTN_UI, "SGTipsSpr"),
        [RedPointSprType.RedPacket] = (UIName.MAIN_BTN_UI, "RedPacketTipsSpr"),
        [RedPointSprType.HeroInfo] = (UIName.MAIN_BTN_UI, "heroInfoTipSpr"),
        [RedPointSprType.MonthFund] = (UIName.MAIN_BTN_UI, "MonthFundTipSpr"),
        [RedPointSprType.SmallMenuOpen] = (UIName.MAIN_BTN_UI, "SmallMenuOpenSpr"),
        [RedPointSprType.MainFashion] = (UIName.MAIN_BTN_UI, "FashionBtnTipsSpr"),
        [RedPointSprType.MainJewel] = (UIName.MAIN_BTN_UI, "JewelBtnTipsSpr"),
        [RedPointSprType.MainSoulChange] = (UIName.MAIN_BTN_UI, "SoulChangeBtnTipsSpr"),
        [RedPointSprType.MainAid] = (UIName.MAIN_BTN_UI, "AidBtnTipsSpr"),
        [RedPointSprType.TeamBuy] = (UIName.MAIN_BTN_UI, "TeamBuyTipsSpr"),
        [RedPointSprType.Pet] = (UIName.MAIN_BTN_UI, "PetTipsSpr"),

        [RedPointSprType.SlideTask] = (UIName.SLIDE_BTN_UI, "TaskBtnTipsSpr"),
        [RedPointSprType.SlideRight] = (UIName.SLIDE_BTN_UI, "RightBtnTipsSpr"),
        [RedPointSprType.SlidePack] = (UIName.SLIDE_BTN_UI, "PackBtnTipsSpr"),
        [RedPointSprType.SlideHeroInfo] = (UIName.SLIDE_BTN_UI, "heroInfoTipSpr"),

        [RedPointSprType.TaskTagDaily] = (UIName.TASK_TAG_UI, "DailyTaskSpr"),
        [RedPointSprType.TaskTagMian] = (UIName.TASK_TAG_UI, "MainTaskSpr"),
        [RedPointSprType.ChatPrivate] = (UIName.CHAT_UI, "PrivateChatSpr"),
        [RedPointSprType.PKLog] = (UIName.PVP_UI, "FightLogTips"),
        [RedPointSprType.JewelMetling_JewelGrab] = (UIName.JEWEL_COMBINE_UI, "jewel_grab_tipSpr"),

        [RedPointSprType.GuildUITaskBtn] = (UIName.GUILD_UI, "taskRedPoint"),
        [RedPointSprType.GuildManage] = (UIName.GUILD_UI, "guildManageRedPoint"),
        [RedPointSprType.GuildSign] = (UIName.GUILD_UI, "signRedPoint"),
        [RedPointSprType.GuildJoin] = (UIName.GUILD_CONTROL_UI, "redPointSpr"),

        [RedPointSprType.PKUI] = (UIName.DAILY_CHALLENGE_UI, "pvpRedPoint"),
        [RedPointSprType.JewelGrab] = (UIName.DAILY_CHALLENGE_UI, "jewelRedPoint"),
        [RedPointSprType.Mystical] = (UIName.DAILY_CHALLENGE_UI, "mysticalRedPoint"),
        [RedPointSprType.FriendBoss] = (UIName.DAILY_CHALLENGE_UI, "bossRedPoint"),
        [RedPointSprType.Tower] = (UIName.DAILY_CHALLENGE_UI, "towerRedPoint"),
        [RedPointSprType.Daily] = (UIName.DAILY_CHALLENGE_UI, "dailyRedPoint"),
        [RedPointSprType.Book] = (UIName.DAILY_CHALLENGE_UI, "magicBookRedpoint"),
        [RedPointSprType.GrimholdSpr] = (UIName.DAILY_CHALLENGE_UI, "grimholdRedPoint"),
        [RedPointSprType.CosBat] = (UIName.DAILY_CHALLENGE_UI, "cosRedPoint"),
        [RedPointSprType.PetDungeon] = (UIName.DAILY_CHALLENGE_UI, "petRedPoint"),
    };

    public static FieldInfo? FieldOf(Type window, string field) =>
        window.GetField(field, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

    /// <summary>What a field of a window holds; none while there is no such window.</summary>
    public static T? Find<T>(string window, string field) where T : class
    {
        if (UIManager.Instance.GetUIBase(window) is not { } found) return null;
        if (FieldOf(found.GetType(), field)?.GetValue(found) is T value) return value;
        Log.WarnOnce($"{window} has no {typeof(T).Name} '{field}' for its red dot.");
        return null;
    }
}
