namespace Veloria.Client;

partial class TcpSendBuf
{
    public void SpanHomeRequest() => Send<PBSpanHomeRequest>();

    public void SpanRefTargetRequest() => Buy<PBSpanRefTargetRequest>();

    public void SpanStartFightRequest(string pid) => Send(new PBSpanStartFightRequest { target = pid });

    public void SpanEndFightRequest(string enemyPid, int win, Dictionary<string, long> selfHurt, Dictionary<string, long> enemyHurt,
        IEnumerable<IFightUnit> RoleList) => Send(new PBSpanEndFightRequest
        {
            self = OwnId,
            target = enemyPid,
            win = win,
            self_heroes = ShortDamages(selfHurt, Mine),
            target_heroes = ShortDamages(enemyHurt, Enemy),
            surplus = HitPointsLeft(RoleList),
        });

    public void SpanPlayersRequest() => Send<PBSpanPlayersRequest>();

    public void SpanListRequest() => Send<PBSpanListRequest>();

    public void SpanWinRewardRequest(int win) => Send(new PBSpanWinRewardRequest { win = win });
}
