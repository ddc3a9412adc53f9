using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetPackSpr()
    {
        Light(C(PACK), MainPack, SlidePack);
        SetRightTopSpr();
    }
}
