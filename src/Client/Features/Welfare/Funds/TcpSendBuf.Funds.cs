namespace Veloria.Client;

partial class TcpSendBuf
{
    public void MonthFundHomeRequest() => Send<PBMonthFundHomeRequest>();

    public void GetMonthFundRequest(int id) => Buy(new PBMonthFundAwardGetRequest { id = id });
}
