namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBItemListResponse? mPackHome;
}
