using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// From the login to the home screen, and what keeps the session alive.
partial class TcpReceiveBuf
{
    [Receives(S2C_Login)]
    void ReceiveLogin(byte[] content)
    {
        var reply = Program.GetInfo<PBLoginResponse>(content);
        if (reply.result != "")
        {
            Client.BackToLogin();
            IsRefused(reply.result);
            return;
        }
        if (Client.m_PlayerInfo?.pid != reply.info.pid) Cache.ClearAll();
        TakePlayer(reply);
        TcpSendBuf.Instance.LaunchRequest();
        TcpSendBuf.Instance.ReqHero();
        TcpSendBuf.Instance.PetRequest();
        Client.LoadData(reply.info.pid);
        if (MainBtnUI.Existing is { } home)
        {
            home.UpdateTeamExp();
            home.CheckVipService();
            home.weixinCount = Client.GameSetting.weChatCount;
        }
        if (reply.isNew == 1 && Client.Platform is PlatformType.KaravAndroid or PlatformType.KaravIOS) Client.qelModule?.Registration();
    }

    static void TakePlayer(PBLoginResponse reply)
    {
        Client.PlayerInfo = reply.info;
        for (var type = 0; type < reply.info.money.Count; type++) Client.MoneyData[(mMoneyType)type] = reply.info.money[type];
        Refill(Client.FormationList, reply.fight);
        Refill(Client.AidFormationList, reply.aidInfo);
        Client.SetTeamHeroFateId();
        Client.formationPetId = reply.pet;
        Cache.mMaxTeamLevel = reply.max_level;
        Client.mIsNew = reply.isNew;
        Client.mOpenCliendFunc = reply.flags;
        Client.ChangePower(reply.power);
        Client.EditNameCD = reply.editNameCD;
        Client.AdUrl = reply.adUrl;
    }

    static void Refill<T>(List<T> list, List<T> entries)
    {
        list.Clear();
        list.AddRange(entries);
    }

    [Receives(S2C_HeroList)]
    void ReceiveHeroList(byte[] content)
    {
        Client.HeroData.Clear();
        foreach (var hero in Program.GetInfo<PBHeroesResponse>(content).info) Client.HeroData[hero.hid] = hero;
        RequestGameInfo();
        EquipIntensifyUI.Opened?.equipUpStarInfo.SetUpStar();
    }

    [Receives(S2C_PingResponse)]
    void ReceivePingResponse(byte[] content)
    {
        // A day has begun since the last ping.
        if (Client.mSysTime > 0 && !UIManager.Instance.IsToday(Client.mSysTime)) RequestGameInfo();
        Client.mSysTime = Program.GetInfo<PBPingResponse>(content).system_time;
        Client.TimeVal = Client.mSysTime - Client.GetSelfNowTime(false);
    }

    [Receives(S2C_PBRefreshNotice)]
    void ReceiveRefrenshNotice(byte[] content) => Client.RefreshNotice((RefreshNotice)Program.GetInfo<PBRefreshNotice>(content).type);

    /// <summary>The server wants something looked at again.</summary>
    [Receives(S2C_SystemMessageResponse)]
    void ReceiveSystemMessageResponse(byte[] content)
    {
        var notice = Program.GetInfo<PBSystemMessageResponse>(content);
        if (notice.result == "") return;
        var level = Client.PlayerInfo.level;
        switch (notice.type)
        {
            case 1 when level >= 12:
                Client.IsShopRefresh = true;
                break;
            case 2 when level >= 10:
                TcpSendBuf.Instance.ShopPKHomeRequest(0);
                Client.IsShopRefresh = true;
                break;
            case 3:
                RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.PK_Log] = true;
                RedPointManager.Instance.SetPKSpr();
                break;
            case 5 when level >= 10 && Cache.mPVPHome == null:
                TcpSendBuf.Instance.PVPHomeRequest();
                break;
            case 6 when level >= 30:
                TcpSendBuf.Instance.ShopFarFightHomeRequest(0);
                Client.IsShopRefresh = true;
                break;
        }
    }

    [Receives(S2C_ReLoginResponse)]
    void ReceiveReLoginResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBReLoginResponse>(content);
        Client.mRenewing = false;
        // Also when refused: a waiting box that times out would connect and ask again behind the notice, for ever.
        CloseWaiting();
        if (reply.result != "")
        {
            Client.LeaveWith(reply.result);
            return;
        }
        Client.mToken = reply.token;
        if (Client.mGameState == GameState.GameState_Fight) FightRender.Instance.ResendResult();
        else RequestGameInfo();
        Client.Raise(SessionEvent.Renewed);
    }

    /// <summary>The server ends the session.</summary>
    [Receives(S2C_PBMaintainNotice)]
    void ReceiveMaintainNotice(byte[] content)
    {
        var reason = Program.GetInfo<PBMaintainNotice>(content).info;
        // A fight is played to its end first.
        if (Client.mGameState == GameState.GameState_Fight && !FightRender.Instance.ShowsResult)
            (Client.bBackLogin, Client.mBackLoginStr) = (true, reason);
        else Client.LeaveWith(reason);
    }
}
