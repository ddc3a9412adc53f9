namespace Veloria.Client;

partial class TcpSendBuf
{
    public void TowerHomeRequest() => Send<PBTowerHomeRequest>();

    public void TowerFloorRequest(int type) => Send(new PBTowerFloorRequest { reset = type });

    /// <summary>How many monsters to take on next; 0 means all.</summary>
    public void TowerChooseRequest(int num) => Buy(new PBTowerChooseRequest { mobs = num });

    public void TowerFightStartRequest() => Send<PBTowerFightStartRequest>();

    public void TowerFightEndRequest(int isWin, Dictionary<string, long> MyDps, IEnumerable<IFightUnit> RoleList) =>
        Send(new PBTowerFightEndRequest { win = isWin, damages = ShortDamages(MyDps, Mine), surplus = HitPointsLeft(RoleList) });

    public void TowerSweepRequest(int floor) => Send(new PBTowerSweepRequest { floor = floor });

    public void TowerRandRequest() => Send<PBTowerRandRequest>();

    public void TowerRandBuyRequest(int buyType) => Buy(new PBTowerRandBuyRequest { buyType = buyType });
}
