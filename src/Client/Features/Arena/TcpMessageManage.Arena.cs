namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBPVPHomeResponse? mPVPHome;
    public PBPVPPlayersResponse? mPVPEnemyInfo;
    public PBBuyPVPResponse? mBuyPVPTime;
    public PBPVPFightLogResponse? mPVPFightLog;
    [KeptAtLogout] public PBStartPVPFightResponse? mStartFightResponse;
    public PBSpanHomeResponse? mSpanHomeResponse;
    public PBSpanPlayersResponse? mSpanPlayersResponse;
    public PBSpanListResponse? mSpanListResponse;

    /// <summary>The opponent chosen for the next fight of the contest, with their place in the list; -1 for none.</summary>
    public PBSpanTargetInfo? mTargetPlayerInfo;
    public int mTargetEnemyIndex = -1;

    [KeptAtLogout] public PBWBossHomeResponse? mWBossHomeResponse;
    [KeptAtLogout] public PBWBossEndResponse? WBossEndResponse;

    /// <summary>The friend boss chosen for the next fight.</summary>
    [KeptAtLogout] public PBWorldBoss? WorldBoss;

    public readonly List<PBIntIntEntry> WBossAwardList = [];
    [KeptAtLogout] public List<PBIntIntEntry> DragonMarkList = [], DragonKillsList = [];
}
