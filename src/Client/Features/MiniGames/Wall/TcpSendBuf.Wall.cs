namespace Veloria.Client;

partial class TcpSendBuf
{
    public void RequestKnockWallUI() => Send<PBWallHomeRequst>();

    public void RequestWallFight() => Send<PBWallFightRequest>();

    public void RequestGetWallBoxReward() => Send<PBWallRewardRequest>();

    public void RequestQuickBuyHammer(int num) => Buy(new PBWallCountBuyRequest { num = num });

    public void RequestWallRanking() => Send<PBWallRankRequest>();

    public void RequestWallAchievement(int id) => Buy(new PBWallAchievementRequst { id = id });

    public void RequestWallAchieveInfo() => Send<PBWallAchievementHomeRequest>();

    public void RequestWallHammerTime(int Type, int RType) => AddPointRequest(Type, RType);
}
