namespace Veloria.Client;

partial class TcpMessageManage
{
    [KeptAtLogout] public PBJewelFightResponse? JewelFightResponse;

    /// <summary>The player's costumes.</summary>
    public readonly Dictionary<int, PBSuitsInfo> fashionDic = [];
}
