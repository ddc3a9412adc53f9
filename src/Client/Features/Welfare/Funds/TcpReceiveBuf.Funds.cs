using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_IsMonthFundResponse)]
    void ReceiveIsMonthFundResponse(byte[] content)
    {
        var push = Program.GetInfo<PBMonthFundResponse>(content);
        if (IsRefused(push.result)) return;
        Cache.monthFundRuns = push.flag == 1;
        MainBtnUI.Existing?.CheckEventButtons();
        if (Cache.monthFundRuns) TcpSendBuf.Instance.MonthFundHomeRequest();
        else MonthFundUI.Opened?.CloseAndBack();
    }

    [Receives(S2C_MonthFundHomeResponse)]
    void ReceiveMonthFundHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBMonthFundHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        CheckMonthFundRedPoint(reply);
        MonthFundUI.Opened?.MonthFundHomeResponse(reply);
    }

    [Receives(S2C_GetMonthFundResponse)]
    void ResceiveGetMonthFundResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBMonthFundAwardGetResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) MonthFundUI.Existing?.GetMonthFundResponse();
    }

    static void CheckMonthFundRedPoint(PBMonthFundHomeResponse home)
    {
        var seen = MainBtnUI.Existing?.ClickMonthFund == true;
        MonthFundUI.SetDot(home.info.Exists(fund =>
            fund.activate == 0 && !seen || fund.info.Exists(static day => day.value == MonthFundUI.Claimable)));
    }
}
