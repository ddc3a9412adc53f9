namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqDungeon() => Send(new PBFuBensRequest { pid = OwnId });

    /// <summary>A fight of a Grim Castle also names its detail row.</summary>
    public void StartFight(int DungeonID, List<int> fightlist, int OrvID) =>
        Send(new PBStartFightRequest { pid = OwnId, bid = DungeonID, fight = fightlist, orvid = OrvID });

    public void SendPVEResult(int DungeonID, int win, int die, int time, IEnumerable<IFightUnit> RoleList) => Send(new PBEndFightRequest
    {
        pid = OwnId,
        bid = DungeonID,
        win = win,
        die = die,
        time = time,
        surplus = HitPointsLeft(RoleList),
    });

    public void ReqExitFightRequest(int fid) => Send(new PBExitFightRequest { pid = OwnId, fid = fid });

    public void ReqFubenSweepRequest(int fid, int num) => Send(new PBFubenSweepRequest { pid = OwnId, fid = fid, num = num });

    public void FBStarRewardRequest(int rewardid, int chapterid) =>
        Send(new PBFBStarRewardRequest { rewardid = rewardid, chapterid = chapterid });

    public void ORVStarRewardRequest(int rewardid, int chapterid) =>
        Send(new PBORVStarRewardRequest { rewardid = rewardid, chapterid = chapterid });

    public void FBBoxRequest(int boxid) => Send(new PBFBBoxRequest { boxid = boxid });

    public void ReqBuyFubenRequest(int fid) => Buy(new PBBuyFubenRequest { pid = OwnId, fid = fid });
}
