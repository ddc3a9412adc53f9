namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBTowerHomeResponse? towerHome;
    public PBMysticalResponse? mMysticalResponse;
    public PBSpiritHomeResponse? spiritHomeResponse;
    public PBIslandStartResponse? mIslandStartResponse;
}
