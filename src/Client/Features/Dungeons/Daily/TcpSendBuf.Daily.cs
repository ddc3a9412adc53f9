namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqDailyDunHome() => Send<PBDailyDunHomeRequest>();

    public void StartDaily(int DungeonID, int DungeonType, int DungeonHard) =>
        Send(new PBDailyDunStartRequest { bid = DungeonID, type = DungeonType, hard = DungeonHard });

    public void DailyDunEnd(int kills, long damage, int IsWin) =>
        Send(new PBDailyDunEndRequest { kill = kills, win = IsWin, damage = Short(damage) });

    public void BookHomeRequest() => Send<PBBookHomeRequest>();

    public void BookFightRequest(int dungeonID, int pageNum, int stage) =>
        Send(new PBBookFightRequest { bid = dungeonID, yid = pageNum, stage = stage });

    public void BookEndFightRequest(int win, int pageNum, int stage) =>
        Send(new PBBookEndFightRequest { win = win, yid = pageNum, stage = stage });

    public void BookGetRewardRequest(int pageNum) => Send(new PBBookGetRewardRequest { yid = pageNum });

    public void SFightHomeRequest(int type) => Send(new PBSFightHomeRequest { pid = OwnId, type = type });
}
