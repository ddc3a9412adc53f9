using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetMysticalSpr()
    {
        Light(C(MYSTICSL), Mystical);
        SetPVPChallengeSpr();
    }

    [RedDotRule]
    public void SetTowerSpr()
    {
        Light(C(TOWER), Tower);
        SetPVPChallengeSpr();
    }

    [RedDotRule]
    public void SetGrimholdSpr()
    {
        Light(C(GRIMHOLD), GrimholdSpr);
        SetPVPChallengeSpr();
    }

    public void SetPetDungeonSpr()
    {
        Light(C(PET_DUNGEON), PetDungeon);
        SetPVPChallengeSpr();
    }
}
