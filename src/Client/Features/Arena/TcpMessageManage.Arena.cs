namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBPVPHomeResponse? mPVPHome;
    public PBPVPPlayersResponse? mPVPEnemyInfo;
    public PBBuyPVPResponse? mBuyPVPTime;
    public PBPVPFightLogResponse? mPVPFightLog;
    [KeptAtLogout] public PBStartPVPFightResponse? mStartFightResponse;
}
