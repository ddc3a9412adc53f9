namespace Veloria.Client;

partial class GameClient
{
    public readonly TcpMessageManage mTcpMes = new();

    /// <summary>The last answers of the features.</summary>
    public TcpMessageManage TcpMessage => mTcpMes;
}
