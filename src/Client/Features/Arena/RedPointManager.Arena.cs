using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;
using static Veloria.Protocol.RedPointType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetPKSpr()
    {
        Light(S(PVP_RANK), PKUI, PKLog);
        SetPVPChallengeSpr();
    }

    [RedDotRule]
    public void SetFriendBossSpr()
    {
        Light(C(FRIENDBOSS) || C(DRAGON_REWARD) || C(DRAGON) || S(DRAGON_KILL), FriendBoss);
        BossUI.Opened?.ShowDragonEntry();
        SetPVPChallengeSpr();
    }

    [RedDotRule]
    public void SetRankSpr() => Light(C(RANK), Rank);

    [RedDotRule]
    public void SetDragonSpr() => WorldBossUI.Opened?.CheckRedpoint();

    [RedDotRule]
    public void SetCosBatSpr()
    {
        Light(C(COSBAT), CosBat);
        SetPVPChallengeSpr();
    }
}
