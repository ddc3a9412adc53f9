namespace Veloria.Client;

partial class TcpSendBuf
{
    public void PVPHomeRequest() => Send<PBPVPHomeRequest>();

    /// <summary>State 1 tells that the guide leads the player here.</summary>
    public void PVPPlayersRequest() => Send(new PBPVPPlayersRequest
    {
        state = Client.PlayerInfo.guide_point == 23 && Client.DungeonNowID > 10201 ? 1 : 0,
    });

    /// <summary>Also names the ranks of both as the player has last seen them.</summary>
    public void StartPVPFightRequest(string target, int state) => Send(new PBStartPVPFightRequest
    {
        target = target,
        selfIndex = Client.TcpMessage.mPVPHome?.self?.index ?? 0,
        tarIndex = Client.TcpMessage.mPVPEnemyInfo?.infos.Find(player => player.pid == target)?.index ?? 0,
        state = state,
    });

    public void EndPVPFightRequest(string target, int win, Dictionary<string, long> MyDps, Dictionary<string, long> EnemyDps,
        IEnumerable<IFightUnit> RoleList) => Send(new PBEndPVPFightRequest
        {
            self = OwnId,
            target = target,
            win = win,
            self_heroes = ShortDamages(MyDps, Mine),
            target_heroes = ShortDamages(EnemyDps, Enemy),
            surplus = HitPointsLeft(RoleList),
        });

    public void EndQuickPVPFightRequest(string target, int win, Dictionary<string, long> MyDps, Dictionary<string, long> EnemyDps,
        IEnumerable<IFightUnit> RoleList) => EndPVPFightRequest(target, win, MyDps, EnemyDps, RoleList);

    /// <summary>The request has no place for the number.</summary>
    public void PVPFightLogRequest(int num) => Send<PBPVPFightLogRequest>();

    public void SendPVPRefreshRequest() => Send<PBPVPRefreshRequest>();

    public void SendPVPPointRequest(int index) => Send(new PBPVPPointRequest { index = index });
}
