using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;
using static Veloria.Protocol.RedPointType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetMoreSpr() => Light(S(FRIEND) || C(RANK) || Settings.soulChangeOpen || Settings.jewelMetlingOpen || Settings.fashionOpen, SmallMenuOpen);

    /// <summary>The folded buttons of the home screen, when one of them has a dot.</summary>
    public void SetRightTopSpr() => Light(S(TASK_COMMON_OK) || S(TASK_DAILY_OK) || C(TASK_SCORE) || C(PACK) || C(HEROINFO), MainRight, SlideRight);
}
