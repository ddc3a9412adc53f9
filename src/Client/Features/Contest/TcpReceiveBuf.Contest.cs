using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_SpanHomeResponse)]
    void ReceiveSpanHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSpanHomeResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mSpanHomeResponse = reply;
        ChallengeDots.CheckCOSRedPoint();
        if (COSHomeUI.Opened is { } home) home.SetSpanHomeInfo(reply);
        else if (COSPointPVPUI.Opened is { } points) points.WhenOpenUI();
        else COSWarPVPUI.Opened?.WhenOpenUI();
    }

    [Receives(S2C_SpanRefTargetResponse)]
    void ReceiveSpanRefTargetResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSpanRefTargetResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result) || Contest.Home is not { } home) return;
        (home.refresh, home.target) = (reply.refCount, reply.target);
        COSPointPVPUI.Opened?.SetRefInfo();
        COSPointPVPUI.Opened?.SetEnemyListInfo(reply.target);
    }

    [Receives(S2C_SpanStartFightResponse)]
    void ReceiveSpsnStartFightResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSpanStartFightResponse>(content);
        if (IsRefused(reply.result) || Client.mRunFightType != RunFightType.RunFightType_Quick)
        {
            CloseWaiting();
            return;
        }
        // The fight and its damage statistics read the rival from here, and the lists come without teams.
        if (Cache.mTargetPlayerInfo is { } rival) (rival.power, rival.infos) = (reply.targetPower, reply.target_heroes);
        QuickFightManager.Instance.TakeTeams(reply.self_heroes, reply.target_heroes, reply.targetPet, reply.myPower);
        QuickFightManager.Instance.startSpanFightPK(true, false);
    }

    [Receives(S2C_SpanEndFightResponse)]
    void ReceiveSpanEndFightResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSpanEndFightResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result) || Contest.Home is not { } home) return;
        if (reply.new_index != home.rank && home.Phase() == ContestPhase.War) TcpSendBuf.Instance.SpanPlayersRequest();
        (home.rank, home.allwin) = (reply.new_index, reply.allwin);
        home.fightCount--;
        if (Client.mRunFightType != RunFightType.RunFightType_Quick) return;
        if (QuickFightManager.Instance.Result == ArenaRules.Won && home.Phase() == ContestPhase.Points)
            home.target.ElementAtOrDefault(Cache.mTargetEnemyIndex)?.kill = 1;
        QuickFightManager.Instance.ReceiveSpanFightResult(reply);
    }

    [Receives(S2C_SpanPlayersResponse)]
    void ReceiveSpanPlayersResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSpanPlayersResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mSpanPlayersResponse = reply;
        COSWarPVPUI.Opened?.WhenOpenUI();
    }

    [Receives(S2C_SpanListResponse)]
    void ReceiveSpanListResponse(byte[] content)
    {
        CloseWaiting();
        Cache.mSpanListResponse = Program.GetInfo<PBSpanListResponse>(content);
        COSRankUI.Instance.ReceiveListInfo();
    }

    [Receives(S2C_SpanRankResponse)]
    void ReceiveSpanRankResponse(byte[] content)
    {
        var push = Program.GetInfo<PBSpanRankResponse>(content);
        if (Contest.Home is not { } home) return;
        (home.rank, home.score) = (push.rank, push.score);
        if (COSPointPVPUI.Opened is { } points) points.WhenOpenUI();
        else if (COSWarPVPUI.Opened != null) COSWarPVPUI.AskForRivals();
    }

    [Receives(S2C_SpanWinResponse)]
    void ReceiveSpanWinResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSpanWinRewardResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Contest.Home?.winreward.Add(reply.win);
        COSPointTaskUI.Opened?.ReceiveSpanWinResponse();
        COSPointPVPUI.Existing?.CheckCOSTaskRedPoint();
    }

    /// <summary>Attempts that were bought for the arena or the contest.</summary>
    static void AddBoughtFights(PBBuyNumResponse reply)
    {
        if (reply.type == ArenaRules.PurchaseType) PVPUI.Existing?.RefreshFightTime(reply);
        if (reply.type is not (ContestRules.PointPurchase or ContestRules.WarPurchase)) return;
        if (Contest.Home is { } home) (home.fightCount, home.buyCount) = (reply.curnum, reply.buynum);
        if (reply.type == ContestRules.PointPurchase) COSPointPVPUI.Opened?.WhenOpenUI();
        else COSWarPVPUI.Opened?.WhenOpenUI();
        UIManager.Instance.CloseUI("BuyNumUI");
    }
}
