using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;
using static Veloria.Protocol.RedPointType;

namespace Veloria.Client;

partial class RedPointManager
{
    const int TaskLevel = 3;

    [RedDotRule]
    public void SetTaskSpr()
    {
        if (GameClient.Instance.m_PlayerInfo is { level: < TaskLevel })
        {
            mRedPointList[(int)TASK_COMMON_OK] = mRedPointList[(int)TASK_DAILY_OK] = mClientRedPointList[(int)TASK_SCORE] = false;
            Light(false, MainTask, SlideTask);
            SetRightTopSpr();
            return;
        }
        var daily = S(TASK_DAILY_OK) || C(TASK_SCORE);
        Light(daily || S(TASK_COMMON_OK), MainTask, SlideTask);
        Light(daily, TaskTagDaily);
        Light(S(TASK_COMMON_OK), TaskTagMian);
        SetRightTopSpr();
    }
}
