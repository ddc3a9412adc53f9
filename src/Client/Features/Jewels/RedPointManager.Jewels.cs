using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetJewelSpr()
    {
        Light(C(JEWEL_GRAB), JewelGrab, JewelMetling_JewelGrab);
        SetPVPChallengeSpr();
    }

    [RedDotRule]
    public void SetMainFasionSpr()
    {
        Light(Settings.fashionOpen, MainFashion);
        SetMoreSpr();
    }

    [RedDotRule]
    public void SetMainJewelSpr()
    {
        Light(Settings.jewelMetlingOpen, MainJewel);
        SetMoreSpr();
    }
}
