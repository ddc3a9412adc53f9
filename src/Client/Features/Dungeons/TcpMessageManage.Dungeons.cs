namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBDailyDunHomeResponse? mDailyDunHomeResponse;
    public PBBookHomeResponse? mBookHomeRespnse;

    /// <summary>Trial fights by type; each trial has two.</summary>
    public readonly Dictionary<int, PBSFightHomeResponse> mSpecialFightDic = [];
}
