using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;
using static Veloria.Protocol.RedPointType;

namespace Veloria.Client;

partial class RedPointManager
{
    /// <summary>The way to the challenges, when one of them has a dot.</summary>
    [RedDotRule]
    public void SetPVPChallengeSpr() => Light(
        C(JEWEL_GRAB) || C(MYSTICSL) || S(DRAGON_KILL) || S(PVP_RANK) || C(FRIENDBOSS) || C(BOOK) || C(TOWER) || C(DAILY) || C(GRIMHOLD)
        || C(DRAGON) || C(DRAGON_REWARD) || C(COSBAT) || C(PET_DUNGEON), PVPChanllenge);

    [RedDotRule]
    public void SetDailySpr()
    {
        Light(C(DAILY), Daily);
        SetPVPChallengeSpr();
    }

    [RedDotRule]
    public void SetBookSpr()
    {
        Light(C(BOOK), Book);
        SetPVPChallengeSpr();
    }
}
