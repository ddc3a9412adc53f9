namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBActivityListResponse? mActivityListHome;
    public PBActivityAwardResponse? mActivityAward;
    public PBABuyFundResponse? mABuyFundResponse;
    public List<PBActivityEntity>? mActivityList;
    public List<PBActivityList>? mActivityInfo, mMonthCardInfo;
}
