namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBSignHomeResponse? mSignHome;
    public PBTeamBuyHomeResponse? mTeamBuyHomeResponse;
    public PBLaunchResponse? mLaunchResponse;
    public readonly Dictionary<int, PBLaunchTask> mLaunchTaskDic = [];
}
