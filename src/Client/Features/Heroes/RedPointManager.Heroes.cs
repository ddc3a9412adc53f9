using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetHeroInfpSpr() => Light(C(HEROINFO), RedPointSprType.HeroInfo, SlideHeroInfo);

    [RedDotRule]
    public void SetMainSoulChangeSpr()
    {
        Light(Settings.soulChangeOpen, MainSoulChange);
        SetMoreSpr();
    }

    [RedDotRule]
    public void SetMainAidSpr() => Light(C(AID), MainAid);
}
