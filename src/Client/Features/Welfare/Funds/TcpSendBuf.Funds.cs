namespace Veloria.Client;

partial class TcpSendBuf
{
    public void MonthFundHomeRequest() => Send<PBMonthFundHomeRequest>();

    public void GetMonthFundRequest(int id) => Send(new PBMonthFundAwardGetRequest { id = id });
}
