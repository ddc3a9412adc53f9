using System.Reflection;

namespace Veloria.Client;

/// <summary>The window and the field in which the sprite of each place stands.</summary>
public static class RedPointPlaces
{
    public static readonly IReadOnlyDictionary<RedPointSprType, (string Window, string Field)> All = new Dictionary<RedPointSprType, (string, string)>
    {
        [RedPointSprType.MainMail] = ("MainBtnUI", "MailTipsSpr"),
        [RedPointSprType.MainChat] = ("MainBtnUI", "ChatTipsSpr"),
        [RedPointSprType.MainTask] = ("MainBtnUI", "TaskTipsSpr"),
        [RedPointSprType.MainGuild] = ("MainBtnUI", "GuildTipsSpr"),
        [RedPointSprType.MainRight] = ("MainBtnUI", "RightTipsSpr"),
        [RedPointSprType.PVPChanllenge] = ("MainBtnUI", "DailyTipsSpr"),
        [RedPointSprType.Weixin] = ("MainBtnUI", "WeixinTipsSpr"),
        [RedPointSprType.Rank] = ("MainBtnUI", "RankTipsSpr"),
        [RedPointSprType.Friend] = ("MainBtnUI", "friendTipsSpr"),
        [RedPointSprType.MainPack] = ("MainBtnUI", "PackBtnTipsSpr"),
        [RedPointSprType.SG] = ("MainBtnUI", "SGTipsSpr"),
        [RedPointSprType.RedPacket] = ("MainBtnUI", "RedPacketTipsSpr"),
        [RedPointSprType.HeroInfo] = ("MainBtnUI", "heroInfoTipSpr"),
        [RedPointSprType.MonthFund] = ("MainBtnUI", "MonthFundTipSpr"),
        [RedPointSprType.SmallMenuOpen] = ("MainBtnUI", "SmallMenuOpenSpr"),
        [RedPointSprType.MainFashion] = ("MainBtnUI", "FashionBtnTipsSpr"),
        [RedPointSprType.MainJewel] = ("MainBtnUI", "JewelBtnTipsSpr"),
        [RedPointSprType.MainSoulChange] = ("MainBtnUI", "SoulChangeBtnTipsSpr"),
        [RedPointSprType.MainAid] = ("MainBtnUI", "AidBtnTipsSpr"),
        [RedPointSprType.TeamBuy] = ("MainBtnUI", "TeamBuyTipsSpr"),
        [RedPointSprType.Pet] = ("MainBtnUI", "PetTipsSpr"),

        [RedPointSprType.SlideTask] = ("SlideBtnUI", "TaskBtnTipsSpr"),
        [RedPointSprType.SlideRight] = ("SlideBtnUI", "RightBtnTipsSpr"),
        [RedPointSprType.SlidePack] = ("SlideBtnUI", "PackBtnTipsSpr"),
        [RedPointSprType.SlideHeroInfo] = ("SlideBtnUI", "heroInfoTipSpr"),

        [RedPointSprType.TaskTagDaily] = ("TaskTagUI", "DailyTaskSpr"),
        [RedPointSprType.TaskTagMian] = ("TaskTagUI", "MainTaskSpr"),
        [RedPointSprType.ChatPrivate] = ("ChatUI", "PrivateChatSpr"),
        [RedPointSprType.PKLog] = ("PVPUI", "FightLogTips"),
        [RedPointSprType.JewelMetling_JewelGrab] = ("JewelComponentUI", "jewel_grab_tipSpr"),

        [RedPointSprType.GuildUITaskBtn] = ("GuildUI", "taskRedPoint"),
        [RedPointSprType.GuildManage] = ("GuildUI", "guildManageRedPoint"),
        [RedPointSprType.GuildSign] = ("GuildUI", "signRedPoint"),
        [RedPointSprType.GuildJoin] = ("GuildControlUI", "redPointSpr"),

        [RedPointSprType.PKUI] = ("DailyChallengeUI", "pvpRedPoint"),
        [RedPointSprType.JewelGrab] = ("DailyChallengeUI", "jewelRedPoint"),
        [RedPointSprType.Mystical] = ("DailyChallengeUI", "mysticalRedPoint"),
        [RedPointSprType.FriendBoss] = ("DailyChallengeUI", "bossRedPoint"),
        [RedPointSprType.Tower] = ("DailyChallengeUI", "towerRedPoint"),
        [RedPointSprType.Daily] = ("DailyChallengeUI", "dailyRedPoint"),
        [RedPointSprType.Book] = ("DailyChallengeUI", "magicBookRedpoint"),
        [RedPointSprType.GrimholdSpr] = ("DailyChallengeUI", "grimholdRedPoint"),
        [RedPointSprType.CosBat] = ("DailyChallengeUI", "cosRedPoint"),
        [RedPointSprType.PetDungeon] = ("DailyChallengeUI", "petRedPoint"),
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
