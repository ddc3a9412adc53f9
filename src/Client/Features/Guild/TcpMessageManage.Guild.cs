namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBGuildHomeResponse? mGuildHomeResponse;
    [KeptAtLogout] public PBGuildTaskHomeResponse? mGuildTaskHomeResponse;
    [KeptAtLogout] public PBGuildBoxResponse? mGuildBoxResponse;
}
