namespace Veloria.Rules;

/// <summary>Why a hero can't awaken further, in the order in which it is checked.</summary>
public enum AwakeningObstacle { None, TopState, Level, Price }

/// <summary>A hero's awakening state is its stars × 10 + the level within the star.</summary>
public static class Awakening
{
    public const int StatesOfStar = 10;

    public static RoleAwake? Row(RoleData role, int state) => RoleAwakenTable.Instance.GetRoleAwake(role.mAwakeID * 100 + state);

    public static int Stones(this RoleAwake row, RoleData role) => row.mExpendAwakeStone.ElementAtOrDefault(role.mQualityID - 1);

    public static int Souls(this RoleAwake row, RoleData role) => row.mExpendSoulStone.ElementAtOrDefault(role.mQualityID - 1);

    /// <summary>What leads out of a state. Counts may be 0.</summary>
    public static List<(int Item, int Count)> Price(RoleData role, int state) => Row(role, state) is not { } row ? [] :
    [
        .. row.mExpendProps.Select(prop => (prop.key, prop.value)),
        (HeroGrowth.AwakeningItem, row.Stones(role)),
        (role.mSPID, row.Souls(role)),
        (Currencies.Gold, row.mExpendGold),
    ];

    /// <param name="owned">How many the player has of an item; gold is asked for as <see cref="Currencies.Gold"/>.</param>
    public static AwakeningObstacle Obstacle(PBBaseHeroInfo hero, Func<int, int> owned)
    {
        var state = hero.Awakening();
        if (state >= GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_AwakeMaxLevel)
            || RoleTable.Instance.getRoleData(hero.hid) is not { } role || Row(role, state) is not { } row) return AwakeningObstacle.TopState;
        if (hero.Level() < row.mLevel) return AwakeningObstacle.Level;
        return Price(role, state).Exists(cost => owned(cost.Item) < cost.Count) ? AwakeningObstacle.Price : AwakeningObstacle.None;
    }
}
