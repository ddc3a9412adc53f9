using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// Daily dungeons, the book and the trials.
partial class TcpReceiveBuf
{
    [Receives(S2C_DailyDunHomeResponse)]
    void ReceiveDailyDunHomeResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBDailyDunHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        Cache.mDailyDunHomeResponse = reply;
        DailyChallengeUI.Opened?.DailyDunHomeResponse(reply);
        ChallengeDots.SetDaily(reply.dungeons.Exists(entry => entry.value >= 1 && DailyDungeons.IsReached(entry.key, Client.PlayerInfo.level)));
    }

    [Receives(S2C_DailyDunStartResponse)]
    void ReceiveDailyDunStartResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBDailyDunStartResponse>(content);
        if (!IsRefused(reply.result)) StartFight(reply.infos);
    }

    [Receives(S2C_DailyDunEndResponse)]
    void ReceiveDailyDunEndResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBDailyDunEndResponse>(content);
        if (!FightRender.Instance.AwaitsResult || EndsFight(reply.result)) return;
        FightRender.Instance.ReceiveDailyResult(reply);
        // A lost fight costs no attempt.
        if (FightRender.Instance.Win && Cache.mDailyDunHomeResponse is { last: > 0 } home) home.last--;
        ChallengeDots.SetDaily(Cache.mDailyDunHomeResponse?.last > 0);
    }

    [Receives(S2C_BuyNumResponse)]
    void ReceiveBuyNumReponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBuyNumResponse>(content);
        CloseWaiting();
        PVPUI.Existing?.isResetPVPNum = true;
        if (IsRefused(reply.result)) return;
        if (reply.type == DailyDungeons.PurchaseType)
        {
            DailyChallengeUI.Opened?.BuyNumReponse(reply);
            // Only the server knows which cards the new attempt opens again.
            TcpSendBuf.Instance.ReqDailyDunHome();
        }
        else AddBoughtFights(reply);
    }

    [Receives(S2C_BookHomeResponse)]
    void ReceiveBookHomeResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBBookHomeResponse>(content);
        if (reply.result != "" && !Gates.IsOpen(OpenUILevel.DIAMOND_DUNGEON) || IsRefused(reply.result)) return;
        Cache.mBookHomeRespnse = reply;
        ChallengeDots.SetBook(reply.last > 0 || reply.bookInfo.Exists(static page => page.getReward == 1));
        DiamondDungeonUI.Opened?.ShowProgress(reply);
    }

    [Receives(S2C_BookFightResponse)]
    void ReceiveBookFightResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBookFightResponse>(content);
        if (IsRefused(reply.result)) CloseWaiting();
        else StartFight(reply.infos);
    }

    [Receives(S2C_BookEndFightResponse)]
    void ReceiveBookEndFightResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBookEndFightResponse>(content);
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result)) FightRender.Instance.ReceiveBookEndfightResult(reply);
    }

    [Receives(S2C_BookGetRewardResponse)]
    void ReceiveBookGetRewardResponse(byte[] content)
    {
        CloseWaiting();
        if (IsRefused(Program.GetInfo<PBBookGetRewardResponse>(content).result)) return;
        DiamondDungeonUI.Opened?.ShowClaimed();
        TcpSendBuf.Instance.BookHomeRequest();
    }

    [Receives(S2C_SFightHomeResponse)]
    void ReceiveSFightHomeResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBSFightHomeResponse>(content);
        if (IsRefused(reply.result) || reply.type is < Trials.FirstKey or > Trials.LastKey) return;
        // The server says how long the cool-down still lasts; the window counts down to its end.
        reply.open_cd += Client.GetNowTime(false);
        Cache.mSpecialFightDic[reply.type] = reply;
        var kind = (SFightType)Trials.KindOf(reply.type);
        if (TryTrainUI.IsKnown(kind) && Client.mGameState == GameState.GameState_Room) Client.CheckSFightType(kind);
    }
}
