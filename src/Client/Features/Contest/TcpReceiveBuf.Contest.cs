namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveSpanHomeResponse(PBSpanHomeResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mSpanHomeResponse = reply;
        ChallengeDots.CheckCOSRedPoint();
        if (COSHomeUI.Opened is { } home) home.SetSpanHomeInfo(reply);
        else if (COSPointPVPUI.Opened is { } points) points.WhenOpenUI();
        else COSWarPVPUI.Opened?.WhenOpenUI();
    }

    [Receives]
    void ReceiveSpanRefTargetResponse(PBSpanRefTargetResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result) || Contest.Home is not { } home) return;
        home.refresh = reply.refCount;
        home.target = reply.target;
        COSPointPVPUI.Opened?.SetRefInfo();
        COSPointPVPUI.Opened?.SetEnemyListInfo(reply.target);
    }

    [Receives]
    void ReceiveSpsnStartFightResponse(PBSpanStartFightResponse reply)
    {
        if (IsRefused(reply.result) || Client.mRunFightType != RunFightType.RunFightType_Quick)
        {
            CloseWaiting();
            return;
        }
        PlayerInfoUI.Existing?.IsShowPVP = false;
        // The fight and its damage statistics read the rival from here, and the lists come without teams.
        if (Cache.mTargetPlayerInfo is { } rival)
        {
            rival.power = reply.targetPower;
            rival.infos = reply.target_heroes;
        }
        QuickFightManager.Instance.TakeTeams(reply.self_heroes, reply.target_heroes, reply.targetPet, reply.myPower);
        QuickFightManager.Instance.startSpanFightPK(true, false);
    }

    [Receives]
    void ReceiveSpanEndFightResponse(PBSpanEndFightResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result) || Contest.Home is not { } home) return;
        if (reply.new_index != home.rank && home.Phase() == ContestPhase.War) TcpSendBuf.Instance.SpanPlayersRequest();
        home.rank = reply.new_index;
        home.allwin = reply.allwin;
        home.fightCount--;
        if (Client.mRunFightType != RunFightType.RunFightType_Quick) return;
        if (QuickFightManager.Instance.Result == FightOutcome.Won && home.Phase() == ContestPhase.Points)
            home.target.ElementAtOrDefault(Cache.mTargetEnemyIndex)?.kill = 1;
        QuickFightManager.Instance.ReceiveSpanFightResult(reply);
    }

    [Receives]
    void ReceiveSpanPlayersResponse(PBSpanPlayersResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mSpanPlayersResponse = reply;
        COSWarPVPUI.Opened?.WhenOpenUI();
    }

    [Receives]
    void ReceiveSpanListResponse(PBSpanListResponse reply)
    {
        CloseWaiting();
        Cache.mSpanListResponse = reply;
        COSRankUI.Instance.ReceiveListInfo();
    }

    [Receives]
    void ReceiveSpanRankResponse(PBSpanRankResponse push)
    {
        if (Contest.Home is not { } home) return;
        home.rank = push.rank;
        home.score = push.score;
        // The contest asks for its rivals when it opens after the replay.
        if (QuickFightManager.Instance.ReplayIsDue) return;
        if (COSPointPVPUI.Opened is { } points) points.WhenOpenUI();
        else if (COSWarPVPUI.Opened != null) COSWarPVPUI.AskForRivals();
    }

    [Receives]
    void ReceiveSpanWinResponse(PBSpanWinRewardResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Contest.Home?.winreward.Add(reply.win);
        COSPointTaskUI.Opened?.ReceiveSpanWinResponse();
        COSPointPVPUI.Existing?.CheckCOSTaskRedPoint();
    }

    static void TakeBoughtContestFights(PBBuyNumResponse reply)
    {
        if (Contest.Home is { } home)
        {
            home.fightCount = reply.curnum;
            home.buyCount = reply.buynum;
        }
        if (reply.type == ContestRules.PointPurchase) COSPointPVPUI.Opened?.WhenOpenUI();
        else COSWarPVPUI.Opened?.WhenOpenUI();
        UIManager.Instance.CloseUI(UIName.BUY_NUM_UI);
    }
}
