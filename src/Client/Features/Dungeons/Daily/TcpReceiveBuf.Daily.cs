namespace Veloria.Client;

// Daily dungeons, the book and the trials.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveDailyDunHomeResponse(PBDailyDunHomeResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mDailyDunHomeResponse = reply;
        DailyChallengeUI.Opened?.DailyDunHomeResponse(reply);
        ChallengeDots.SetDaily(reply.dungeons.Exists(entry => entry.value >= 1 && DailyDungeons.IsReached(entry.key, Client.PlayerInfo.level)));
    }

    [Receives]
    void ReceiveDailyDunStartResponse(PBDailyDunStartResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) StartFight(reply.infos);
    }

    [Receives]
    void ReceiveDailyDunEndResponse(PBDailyDunEndResponse reply)
    {
        if (!FightRender.Instance.AwaitsResult || EndsFight(reply.result)) return;
        FightRender.Instance.ReceiveDailyResult(reply);
        if (Cache.mDailyDunHomeResponse is { last: > 0 } home) home.last--;
        ChallengeDots.SetDaily(Cache.mDailyDunHomeResponse?.last > 0);
    }

    static void TakeBoughtChallenges(PBBuyNumResponse reply)
    {
        DailyChallengeUI.Opened?.BuyNumReponse(reply);
        // Only the server knows which cards the new attempt opens again.
        TcpSendBuf.Instance.ReqDailyDunHome();
    }

    [Receives]
    void ReceiveBookHomeResponse(PBBookHomeResponse reply)
    {
        CloseWaiting();
        if (reply.result != "" && !Gates.IsOpen(OpenUILevel.DIAMOND_DUNGEON) || IsRefused(reply.result)) return;
        Cache.mBookHomeRespnse = reply;
        ChallengeDots.SetBook(reply.last > 0 || reply.bookInfo.Exists(static page => page.getReward == 1));
        DiamondDungeonUI.Opened?.ShowProgress(reply);
    }

    [Receives]
    void ReceiveBookFightResponse(PBBookFightResponse reply)
    {
        if (IsRefused(reply.result)) CloseWaiting();
        else StartFight(reply.infos);
    }

    [Receives]
    void ReceiveBookEndFightResponse(PBBookEndFightResponse reply)
    {
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result)) FightRender.Instance.ReceiveBookEndfightResult(reply);
    }

    [Receives]
    void ReceiveBookGetRewardResponse(PBBookGetRewardResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        DiamondDungeonUI.Opened?.ShowClaimed();
        TcpSendBuf.Instance.BookHomeRequest();
    }

    [Receives]
    void ReceiveSFightHomeResponse(PBSFightHomeResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result) || reply.type is < Trials.FirstKey or > Trials.LastKey) return;
        // The server says how long the cool-down still lasts; the window counts down to its end.
        reply.open_cd += Client.GetNowTime(false);
        Cache.mSpecialFightDic[reply.type] = reply;
        var kind = (SFightType)Trials.KindOf(reply.type);
        if (TryTrainUI.IsKnown(kind) && Client.mGameState == GameState.GameState_Room) Client.CheckSFightType(kind);
    }
}
