namespace Veloria.Client;

partial class TcpSendBuf
{
    public void DragonHomeRequest() => Send<PBDragonHomeRequest>();

    public void DragonFightRequest() => Send<PBDragonFightRequest>();

    public void DragonFightEndRequest(long damage, int maxDamage, int usetime, Dictionary<string, long> MyDps) =>
        Send(new PBDragonFightEndRequest { damage = damage, maxdam = maxDamage, usetime = usetime, dps = Damages(MyDps, Mine) });

    public void DragonBuyCountRequest(int num) => Buy(new PBDragonBuyCountRequest { num = num });
}
