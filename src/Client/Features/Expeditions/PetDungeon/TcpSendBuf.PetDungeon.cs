namespace Veloria.Client;

partial class TcpSendBuf
{
    public void SpiritHomeRequest(int type) => Send(new PBSpiritHomeRequest { type = type });

    public void SpiritStartFightRequest(string targetId) => Send(new PBSpiritStartFightRequest { target = targetId });

    /// <summary>A fight that was given up has neither damage nor units left.</summary>
    public void SpiritEndFightRequest(string targetId, int win, Dictionary<string, long>? mMyDps, Dictionary<string, long>? mEnemyDps,
        List<PBIntIntEntry>? RoleList, List<PBIntIntEntry>? EnemyList, int type) => Send(new PBSpiritEndFightRequest
        {
            self = OwnId,
            target = targetId,
            win = win,
            selfHeroes = Damages(mMyDps, Mine),
            targetHeroes = Damages(mEnemyDps, Enemy),
            selfSurplus = RoleList ?? [],
            targetSurplus = EnemyList ?? [],
            type = type,
        });

    public void SpiritBuyLifeRequest() => Buy<PBSpiritBuyLifeRequest>();

    public void SpiritBoxOpenRequest(int boxId) => Send(new PBSpiritBoxOpenRequest { boxId = boxId });

    public void SpiritBoxRequest(int boxId, int type, int cardIdx) =>
        Send(new PBSpiritBoxRequest { boxId = boxId, type = type, index = cardIdx });
}
