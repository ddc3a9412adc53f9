namespace Veloria.Client;

partial class TcpMessageManage
{
    /// <summary>The player's costumes.</summary>
    public readonly Dictionary<int, PBSuitsInfo> fashionDic = [];
}
