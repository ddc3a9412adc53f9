using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetPetSpr() => Light(C(PET_Key), RedPointSprType.Pet);
}
