namespace Veloria.Client;

partial class TcpSendBuf
{
    public void LaunchRequest() => Send<PBLaunchRequest>();

    public void LaunchRewardRequest(int type, int day, int id, int select) =>
        Send(new PBLaunchRewardRequest { type = type, day = day, id = id, select = select });

    public void LaunchHalfRequest(int day) => Send(new PBLaunchHalfRequest { day = day });

    public void RedPackedHomeRequest() => Send<PBRedPackedHomeRequest>();

    public void RedPackedMyRequest() => Send<PBRedPackedMyRequest>();

    public void RedPackedRankRequest(int type, string pid, string rid) =>
        Send(new PBRedPackedRankRequest { type = type, pid = pid, rid = rid });

    public void RedPackedRobRequest(string pid, string rid, int type) =>
        Send(new PBRedPackedRobRequest { pid = pid, rid = rid, type = type });

    public void MonthFundHomeRequest() => Send<PBMonthFundHomeRequest>();

    public void GetMonthFundRequest(int id) => Send(new PBMonthFundAwardGetRequest { id = id });

    public void ReqFackbookState() => Send<PBShareRequest>();

    /// <summary>0 for a share, 1 for a like, 2 for a bound account.</summary>
    public void SendFackbookReward(int type) => Send(new PBShareGetAwardRequest { type = type });
}
