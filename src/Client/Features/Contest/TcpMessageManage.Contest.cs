namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBSpanHomeResponse? mSpanHomeResponse;

    /// <summary>The end of the last phase after which the next one was asked for.</summary>
    public long mFollowedPhase;

    public PBSpanPlayersResponse? mSpanPlayersResponse;
    public PBSpanListResponse? mSpanListResponse;

    /// <summary>The opponent chosen for the next fight of the contest, with their place in the list; -1 for none.</summary>
    public PBSpanTargetInfo? mTargetPlayerInfo;
    public int mTargetEnemyIndex = -1;
}
