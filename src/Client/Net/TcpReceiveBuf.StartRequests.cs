namespace Veloria.Client;

// What a session asks for when it begins, and again with each new day.
partial class TcpReceiveBuf
{
    /// <summary>Asks for all that the home screen and its buttons need. What is here already and kept up to date by pushes is left out.</summary>
    public void RequestGameInfo()
    {
        var send = TcpSendBuf.Instance;
        VipLevelRequest();
        if (Cache.mPackHome == null) send.ReqPack();
        send.ReqHeroSP();
        if (Cache.mMailList == null) send.ReqMailListRequest(0);
        if (Cache.mRechargeHome == null) send.VIPRechargeHomeRequest();
        List<PBPlayerProfile>[] friends = [Client.FriendList, Client.GiftList, Client.BlackList, Client.ApplyList];
        for (var type = 0; type < friends.Length; type++)
            if (friends[type].Count == 0) send.RequestFriendsList(type);
        send.GetSignRequest();
        // With 0 the next ping answer only sets the clock, and isn't compared with the day before. It has to come before the list of
        // dungeons, which opens the home screen.
        Client.mSysTime = 0;
        send.SendPing();
        send.ReqDungeon();
        send.BoxHomeRequest();
        if (Cache.mActivityList == null) send.ActivityLRequest();
        if (ShopUI.Opened is { } openShop) send.ShopHomeRequest((int)openShop.ShopType, 0);
        send.ShopHomeRequest((int)ShopType.market_shop, 0);
        Client.RequestPowerAndVim();
        foreach (var shop in AchievementShopTable.Instance.Shops) send.AchievementShopRequest((int)shop);
        if (Gates.IsOpen(OpenUILevel.COMBAT_OF_SERVER)) send.SpanHomeRequest();
        if (Client.Platform is >= PlatformType.LomenAndroid and <= PlatformType.NevaCard)
        {
            send.ReqFackbookState();
            // All reward buttons are removed; the answer adds those that can still be claimed.
            for (var reward = 0; reward < 3; reward++) MainBtnUI.Existing?.RemoveFBIcon(reward);
        }
        send.TeamBuyHomeRequest();
    }

    /// <summary>Asks for the features that the player's level and VIP level have opened.</summary>
    public void VipLevelRequest()
    {
        var send = TcpSendBuf.Instance;
        if (Gates.IsOpen(OpenUILevel.JEWEL_GRAB)) send.JewelChipRequest();
        if (Gates.IsOpen(OpenUILevel.RANK)) send.CommonRankRequest((int)RankType.RANK_TOPTEN);
        if (Gates.IsOpen(OpenUILevel.DAILY_TASK))
        {
            send.ReqTaskListRequest(TaskState.MainTasks);
            send.ReqTaskListRequest(TaskState.DailyTasks);
        }
        if (Gates.IsOpen(OpenUILevel.DIAMOND_DUNGEON) && Cache.mBookHomeRespnse == null) send.BookHomeRequest();
        if (Gates.IsOpen(OpenUILevel.DAILY_CHALLENGE)) send.ReqDailyDunHome();
        if (Gates.IsOpen(OpenUILevel.TOWER)) send.TowerHomeRequest();
        if (Gates.IsOpen(OpenUILevel.MYSTICAL)) send.MysticalRequest(MysticalUI.Opened?.CurrentPlayerId ?? Client.PlayerInfo.pid);
        if (Gates.IsOpen(OpenUILevel.PVP) && Cache.mPVPHome == null) send.PVPHomeRequest();
        if (Gates.IsOpen(OpenUILevel.GUILD) && Client.PlayerInfo.guild != "")
        {
            send.GuildTaskHomeRequest();
            GuildUI.Instance.isFirstLogin = true;
            send.SendGuildHomeRequest();
        }
        if (Gates.IsOpen(OpenUILevel.FRIEND_BOSS))
        {
            send.RequestWBossHome();
            send.RequestBossAwardHome(BOSS_REWARD_TYPE.BOSS_MARK);
        }
        if (Gates.IsOpen(OpenUILevel.DRAGON_BOSS))
        {
            send.DragonHomeRequest();
            Client.RequestDragonAwards();
        }
        if (Gates.IsOpen(OpenUILevel.FASHION)) send.RequestSuit();
        if (Gates.IsOpen(OpenUILevel.PET_DUNGEON)) send.SpiritHomeRequest(0);
    }
}
