namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveIsMonthFundResponse(PBMonthFundResponse push)
    {
        if (IsRefused(push.result)) return;
        Cache.monthFundRuns = push.flag == 1;
        MainBtnUI.Existing?.CheckEventButtons();
        if (Cache.monthFundRuns) TcpSendBuf.Instance.MonthFundHomeRequest();
        else MonthFundUI.Opened?.CloseAndBack();
    }

    [Receives]
    void ReceiveMonthFundHomeResponse(PBMonthFundHomeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        CheckMonthFundRedPoint(reply);
        MonthFundUI.Opened?.MonthFundHomeResponse(reply);
    }

    [Receives]
    void ResceiveGetMonthFundResponse(PBMonthFundAwardGetResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) MonthFundUI.Existing?.GetMonthFundResponse();
    }

    static void CheckMonthFundRedPoint(PBMonthFundHomeResponse home)
    {
        var seen = MainBtnUI.Existing?.ClickMonthFund == true;
        MonthFundUI.SetDot(home.info.Exists(fund => fund.activate == 0 && !seen || MonthFundUI.HasGift(fund)));
    }
}
