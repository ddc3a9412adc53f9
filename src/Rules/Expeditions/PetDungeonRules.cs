using Veloria.Tables;

namespace Veloria.Rules;

public static class PetDungeonRules
{
    public const int WinsPerBox = 3;

    /// <summary>The states of a box on the map.</summary>
    public const int BoxClosed = 0, BoxReady = 1, BoxOpened = 2;

    /// <summary>The text for who wants to fight a team before its turn.</summary>
    public const int InTurn = 31003;

    const int BoxesFirst = 31000, FightFirst = 31001, NoResetsLeft = 31002;

    /// <summary>The states of a box's cards.</summary>
    public const int NotDrawn = 0, Drawn = 1, AllTaken = 2;

    /// <summary>The types of the home request, of the box request and of a fight's end.</summary>
    public const int Fetch = 0, Reset = 1, DrawOne = 0, TakeAll = 1, Finished = 0, Abandoned = 1;

    /// <summary>The <see cref="VipInfo.mPetReward"/> without a bonus.</summary>
    public const int PlainRewards = 100;

    public static int RefillPrice => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetMapHp);

    /// <summary>The text that says why a run can't be started again now, or null. Before the first fight, a restart would gain nothing.</summary>
    public static int? RestartObstacle(PBSpiritHomeResponse run) =>
        run.resetNum < 1 ? NoResetsLeft
        : run.boxInfo.Exists(static box => box.value == BoxReady) ? BoxesFirst
        : run.open == 0 && run.curLife == run.life && !run.info.Exists(IsWounded) ? FightFirst
        : null;

    static bool IsWounded(PBSpanPlayerInfo rival) =>
        rival.infos.Exists(hero => hero.attrs.FirstOrDefault() < rival.life.Find(full => full.key == hero.hid)?.value);

    /// <summary>Item and count of what beating an enemy brings, with the VIP bonus rounded up.</summary>
    public static List<(int Item, int Count)> Rewards(int enemy, int vip)
    {
        var percent = VipTable.Instance.getVipData(vip)?.mPetReward ?? PlainRewards;
        var listed = PetMapPointTable.Instance.mEnemyPoints.ElementAtOrDefault(enemy)?.mRewardList ?? [];
        return [.. listed.Select(reward => (reward.key, (reward.value * percent + 99) / 100))];
    }

    /// <summary>Wounds don't heal between attempts, whatever a unit's passives have added in the fight.</summary>
    public static int LifeLeft(int before, long reported) => (int)Math.Clamp(reported, 0, Math.Max(0, before));

    /// <summary>What some cards hold; ids without a row are left out.</summary>
    public static List<ActiveTaskReward> Prizes(IEnumerable<int> cards) =>
    [
        .. cards.Select(PetMapBoxTable.Instance.GetPetMapBoxById).OfType<PetMapBox>()
            .Select(card => new ActiveTaskReward(mId: card.mItemId, mType: (int)RewardItemType.Item, mNum: card.mItemNum)),
    ];
}
