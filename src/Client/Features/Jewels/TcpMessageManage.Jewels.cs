namespace Veloria.Client;

partial class TcpMessageManage
{
    [KeptAtLogout] public PBJewelFightResponse? JewelFightResponse;

    /// <summary>How many of each jewel chip the player holds.</summary>
    public readonly Dictionary<int, int> jewelChipDic = [];
}
