namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBSignHomeResponse? mSignHome;
    public PBTeamBuyHomeResponse? mTeamBuyHomeResponse;
    public PBLaunchResponse? mLaunchResponse;
    public readonly Dictionary<int, PBLaunchTask> mLaunchTaskDic = [];

    /// <summary>What the event buttons of the home screen show.</summary>
    public bool redPacketsRun, monthFundRuns, teamBuyingRuns, discountGiftWaits;
}
