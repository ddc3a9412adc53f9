namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBMailListResponse? mMailList;
    public PBChatHomeResponse? mChatInfo;
}
