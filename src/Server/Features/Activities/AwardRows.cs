using static Veloria.Tables.ActivityType;

namespace Veloria.Server;

/// <summary>An activity's rows: those of <see cref="CalendarAwardTable"/>, or else those of the table that its type has.</summary>
static class AwardRows
{
    public static IReadOnlyList<CalendarAward> Of(CalendarRun run) =>
        CalendarAwardTable.Instance.AwardsOf(run.Id) is { Count: > 0 } own ? own : [.. OfType(run.Type)];

    static IEnumerable<CalendarAward> OfType(ActivityType type)
    {
        CalendarAward Row(int id, int goal, IEnumerable<ActiveTaskReward> gains, int choice = 0, int limit = 1, string text = "") =>
            new(RowReader.Blank)
            {
                id = id, type = (int)type, goal = goal, limit = limit, choose = choice == 1, text = text,
                gains = [.. gains.Where(gain => gain.mType > 0)],
            };
        IEnumerable<CalendarAward> Counted(IEnumerable<CommonRewardInfo> rows) =>
            rows.Select(row => Row(row.mId, row.mCondition, row.mRewardList, text: row.mDescription));

        return type switch
        {
            TYPE_FINISHDUNGEONNUM => Counted(CommonDungeonTable.Instance.mData.Values),
            TYPE_FINISHPVPNUM => Counted(CommonPVPTable.Instance.mData.Values),
            TYPE_FINISHFRIENDBOSSNUM => Counted(CommonFriendBossTable.Instance.mData.Values),
            TYPE_FINISHGRABNUM => Counted(CommonGrabTable.Instance.mData.Values),
            TYPE_LOGINREWARD => LoginRewardInfoTable.Instance.mData.Values.Select(row => Row(row.mId, row.mId % 100, row.rewardList, row.mGetType)),
            TYPE_DIAMONDCOST => DiamondCostTable.Instance.mData.Values.Select(row => Row(row.mId, row.mCostNum, row.mRewardList, row.mType)),
            TYPE_SINGLERECHARGENUM => SingleRechargeTable.Instance.mData.Values.Where(row => row.mRechargeNum > 0)
                .Select(row => Row(row.mId, row.mRechargeNum, row.mRewardList, row.mType, row.mFinishNum)),
            _ => [],
        };
    }
}
