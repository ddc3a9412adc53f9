using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;
using static Veloria.Client.RedPointType;

namespace Veloria.Client;

// Which flags light which dots. A rule that feeds a collecting dot runs that one's rule too.
partial class RedPointManager
{
    const int TaskLevel = 3;

    static GameSettingInfo Settings => GameClient.Instance.GameSetting;

    public void ResetRedPoint()
    {
        SetMailSpr();
        SetChatSpr();
        SetTaskSpr();
        SetGuildSpr();
        SetPKSpr();
        SetJewelSpr();
        SetMysticalSpr();
        SetFriendBossSpr();
        SetPVPChallengeSpr();
        SetRankSpr();
        SetFriendSpr();
        SetMoreSpr();
        SetTowerSpr();
        SetDailySpr();
        SetBookSpr();
        SetPackSpr();
        SetGrimholdSpr();
        SetDragonSpr();
        SetCosBatSpr();
        SetRedPacketSpr();
        SetHeroInfpSpr();
        SetMainFasionSpr();
        SetMainJewelSpr();
        SetMainSoulChangeSpr();
        SetMainAidSpr();
        SetTeamBuySpr();
        SetPetSpr();
    }

    public void SetMailSpr() => Light(S(MAIL_RECEIVE), MainMail);

    public void SetChatSpr() => Light(S(CHAT_RECEIVE), MainChat, ChatPrivate);

    public void SetTaskSpr()
    {
        if (GameClient.Instance.m_PlayerInfo is { level: < TaskLevel })
        {
            mRedPointList[(int)TASK_COMMON_OK] = mRedPointList[(int)TASK_DAILY_OK] = mClientRedPointList[(int)TASK_SCORE] = false;
            Light(false, MainTask, SlideTask);
            return;
        }
        var daily = S(TASK_DAILY_OK) || C(TASK_SCORE);
        Light(daily || S(TASK_COMMON_OK), MainTask, SlideTask);
        Light(daily, TaskTagDaily);
        Light(S(TASK_COMMON_OK), TaskTagMian);
        SetRightTopSpr();
    }

    public void SetGuildSpr()
    {
        var tasks = C(ClientRedPointType.GUILD_TASK_OK) && C(GUILD_TASK_NUM);
        var sign = C(GUILD_SIGN_BOX) || C(GUILD_SING_NUM);
        Light(tasks, GuildUITaskBtn);
        Light(S(GUILD_JOIN), RedPointSprType.GuildJoin, GuildManage);
        Light(sign, RedPointSprType.GuildSign);
        Light(tasks || S(GUILD_JOIN) || GameClient.Instance.guildShopRefrensh || sign, MainGuild);
    }

    public void SetPKSpr()
    {
        Light(S(PVP_RANK), PKUI, PKLog);
        SetPVPChallengeSpr();
    }

    public void SetJewelSpr()
    {
        Light(C(JEWEL_GRAB), JewelGrab, JewelMetling_JewelGrab);
        SetPVPChallengeSpr();
    }

    public void SetMysticalSpr()
    {
        Light(C(MYSTICSL), Mystical);
        SetPVPChallengeSpr();
    }

    public void SetFriendBossSpr()
    {
        Light(C(FRIENDBOSS) || C(DRAGON_REWARD) || C(DRAGON) || S(DRAGON_KILL), FriendBoss);
        SetPVPChallengeSpr();
    }

    /// <summary>The way to the challenges, when one of them has a dot.</summary>
    public void SetPVPChallengeSpr() => Light(
        C(JEWEL_GRAB) || C(MYSTICSL) || S(DRAGON_KILL) || S(PVP_RANK) || C(FRIENDBOSS) || C(BOOK) || C(TOWER) || C(DAILY) || C(GRIMHOLD)
        || C(DRAGON) || C(DRAGON_REWARD) || C(COSBAT) || C(PET_DUNGEON), PVPChanllenge);

    public void SetRankSpr() => Light(C(RANK), Rank);

    public void SetFriendSpr() => Light(S(FRIEND), Friend);

    public void SetMoreSpr() => Light(S(FRIEND) || C(RANK) || Settings.soulChangeOpen || Settings.jewelMetlingOpen || Settings.fashionOpen, SmallMenuOpen);

    public void SetTowerSpr()
    {
        Light(C(TOWER), Tower);
        SetPVPChallengeSpr();
    }

    public void SetDailySpr()
    {
        Light(C(DAILY), Daily);
        SetPVPChallengeSpr();
    }

    public void SetBookSpr()
    {
        Light(C(BOOK), Book);
        SetPVPChallengeSpr();
    }

    public void SetPackSpr()
    {
        Light(C(PACK), MainPack, SlidePack);
        SetRightTopSpr();
    }

    public void SetGrimholdSpr()
    {
        Light(C(GRIMHOLD), GrimholdSpr);
        SetPVPChallengeSpr();
    }

    public void SetDragonSpr()
    {
        foreach (var mark in (string[])["killsRedPoint", "markRedPoint"]) RedPointPlaces.Find<SceneObject>("WorldBossUI", mark)?.Active = S(DRAGON_KILL);
    }

    public void SetCosBatSpr()
    {
        Light(C(COSBAT), CosBat);
        SetPVPChallengeSpr();
    }

    public void SetRedPacketSpr() => Light(S(REDPACKET), RedPacket);

    public void SetHeroInfpSpr() => Light(C(HEROINFO), RedPointSprType.HeroInfo, SlideHeroInfo);

    public void SetMainFasionSpr()
    {
        Light(Settings.fashionOpen, MainFashion);
        SetMoreSpr();
    }

    public void SetMainJewelSpr()
    {
        Light(Settings.jewelMetlingOpen, MainJewel);
        SetMoreSpr();
    }

    public void SetMainSoulChangeSpr()
    {
        Light(Settings.soulChangeOpen, MainSoulChange);
        SetMoreSpr();
    }

    public void SetMainAidSpr() => Light(C(AID), MainAid);

    public void SetTeamBuySpr() => Light(C(TEAM_BUY), TeamBuy);

    public void SetPetSpr() => Light(C(PET_Key), RedPointSprType.Pet);

    /// <summary>The folded buttons of the home screen, when one of them has a dot.</summary>
    public void SetRightTopSpr() => Light(S(TASK_COMMON_OK) || S(TASK_DAILY_OK) || C(TASK_SCORE) || C(PACK) || C(HEROINFO), MainRight, SlideRight);

    public void SetPetDungeonSpr()
    {
        Light(C(PET_DUNGEON), PetDungeon);
        SetPVPChallengeSpr();
    }

    public void SetWeixinSpr() => Light(C(WEIXIN), Weixin);

    public void SetMonthFundSpr() => Light(C(MONTH_FUND), MonthFund);
}
