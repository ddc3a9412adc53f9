namespace Veloria.Client;

// From the login to the home screen, and what keeps the session alive.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveLogin(PBLoginResponse reply)
    {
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
        Client.LoadData(reply.info.pid, isNew: reply.isNew == 1);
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

    [Receives]
    void ReceiveHeroList(PBHeroesResponse reply)
    {
        Client.HeroData.Clear();
        foreach (var hero in reply.info) Client.HeroData[hero.hid] = hero;
        RequestGameInfo();
        EquipIntensifyUI.Opened?.equipUpStarInfo.SetUpStar();
    }

    /// <summary>Asks for all that the home screen and its buttons need.</summary>
    public void RequestGameInfo() => Client.Run<AsksAtStartAttribute>(static hook => hook.Features is [] || hook.Features.Any(Gates.IsOpen));

    /// <summary>Asks for the features that the player's level and VIP level have opened.</summary>
    public void VipLevelRequest() => Client.Run<AsksAtStartAttribute>(static hook => hook.Features.Any(Gates.IsOpen));

    [Receives]
    void ReceivePingResponse(PBPingResponse reply)
    {
        // A day has begun since the last ping.
        if (Client.mSysTime > 0 && !UIManager.Instance.IsToday(Client.mSysTime)) RequestGameInfo();
        Client.mSysTime = reply.system_time;
        Client.TimeVal = Client.mSysTime - Client.GetSelfNowTime(false);
    }

    [Receives]
    void ReceiveRefrenshNotice(PBRefreshNotice reply) => Client.RefreshNotice((RefreshNotice)reply.type);

    /// <summary>The server wants something looked at again.</summary>
    [Receives]
    void ReceiveSystemMessageResponse(PBSystemMessageResponse notice)
    {
        const int Shops = 1, ArenaShop = 2, ArenaLog = 3, Arena = 5, IslandShop = 6;
        const int ShopsLevel = 12, IslandLevel = 30;
        if (notice.result == "") return;
        var level = Client.PlayerInfo.level;
        switch (notice.type)
        {
            case Shops when level >= ShopsLevel:
                Client.IsShopRefresh = true;
                break;
            case ArenaShop when level >= ArenaLevel:
                TcpSendBuf.Instance.ShopPKHomeRequest(0);
                Client.IsShopRefresh = true;
                break;
            case ArenaLog:
                RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.PK_Log] = true;
                RedPointManager.Instance.SetPKSpr();
                break;
            case Arena when level >= ArenaLevel && Cache.mPVPHome == null:
                TcpSendBuf.Instance.PVPHomeRequest();
                break;
            case IslandShop when level >= IslandLevel:
                TcpSendBuf.Instance.ShopFarFightHomeRequest(0);
                Client.IsShopRefresh = true;
                break;
        }
    }

    [Receives]
    void ReceiveReLoginResponse(PBReLoginResponse reply)
    {
        EndRenewal();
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

    /// <summary>
    /// The waiting box closes in any case, also after a refusal. If it timed out, the client would reconnect and ask again behind the
    /// notice, without end.
    /// </summary>
    void EndRenewal()
    {
        Client.mRenewing = false;
        MessageBoxManager.Instance.AwaitAny();
        CloseWaiting();
    }

    /// <summary>The server ends the session.</summary>
    [Receives]
    void ReceiveMaintainNotice(PBMaintainNotice reply)
    {
        var reason = reply.info;
        if (Client.mRenewing) EndRenewal();
        // A fight is played to its end first.
        if (Client.mGameState == GameState.GameState_Fight && !FightRender.Instance.ShowsResult)
        {
            Client.bBackLogin = true;
            Client.mBackLoginStr = reason;
        }
        else Client.LeaveWith(reason);
    }
}
