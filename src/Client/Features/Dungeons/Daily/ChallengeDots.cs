using static Veloria.Client.ClientRedPointType;

namespace Veloria.Client;

/// <summary>The red dots of the hub's entries, each worked out from its feature's last answer.</summary>
public static class ChallengeDots
{
    static RedPointManager Dots => RedPointManager.Instance;

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    public static void CheckAll()
    {
        CheckBossRewards();
        CheckMysticalRedPoint();
        CheckGrimholdRedPoint();
        CheckCOSRedPoint();
        CheckPetRedPoint();
    }

    public static void CheckBossRewards()
    {
        CheckDragonRedpoint();
        CheckBossRedPoint();
    }

    public static void SetDaily(bool on) => Set(DAILY, on, Dots.SetDailySpr);

    public static void SetBook(bool on) => Set(BOOK, on, Dots.SetBookSpr);

    public static void SetTower(bool on) => Set(TOWER, on, Dots.SetTowerSpr);

    public static void CheckGrimholdRedPoint() =>
        Set(GRIMHOLD, Gates.IsOpen(OpenUILevel.ORV) && EliteChapters.All.Any(EliteProgress.HasStarReward), Dots.SetGrimholdSpr);

    public static void CheckDragonRedpoint() =>
        Set(DRAGON_REWARD, Gates.IsOpen(OpenUILevel.DRAGON_BOSS) && HasReward(Cache.DragonMarkList), Dots.SetFriendBossSpr);

    public static void CheckBossRedPoint() =>
        Set(FRIENDBOSS, Gates.IsOpen(OpenUILevel.FRIEND_BOSS) && HasReward(Cache.WBossAwardList), Dots.SetFriendBossSpr);

    public static void CheckMysticalRedPoint() => Set(MYSTICSL, ExplorationWaits(), Dots.SetMysticalSpr);

    /// <summary>Once a fixed step: the dot follows explorers on their way, and energy.</summary>
    public static void FollowExplorers()
    {
        if (Dots.ClientRedPointList[(int)MYSTICSL] != ExplorationWaits()) CheckMysticalRedPoint();
    }

    /// <summary>An explorer is back, or somebody can set out.</summary>
    static bool ExplorationWaits()
    {
        if (Cache.mMysticalResponse is not { } maps) return false;
        var now = GameClient.Instance.GetSynNowTime();
        var (free, away) = (0, 0);
        foreach (var map in maps.mystical)
        {
            if (map.overTime != 0 && map.overTime <= now) return true;
            if (map.hero != 0) away++;
            else if (map is { clear: 1, consume: 0 }) free++;
        }
        return free > 0 && GameClient.Instance.HeroData.Count > away && GameClient.Instance.PlayerInfo.vim >= ExplorationRules.LeastEnergy;
    }

    public static void CheckCOSRedPoint() => Set(COSBAT, Gates.IsOpen(OpenUILevel.COMBAT_OF_SERVER)
        && Cache.mSpanHomeResponse is { } home && home.Phase() switch
        {
            ContestPhase.Points => home.opentype != Contest.NoSection && (home.fightCount > 0 || COSPointTaskUI.CheckHasTaskFinished()),
            ContestPhase.War => home.opentype == Contest.BothSections && home.fightCount > 0,
            _ => false,
        }, Dots.SetCosBatSpr);

    public static void CheckPetRedPoint() => Set(PET_DUNGEON, Cache.spiritHomeResponse is { } home
        && (HasReward(home.boxInfo) || home.resetNum >= 1 || (home.resetLife >= 1 || home.curLife > 0) && home.open < home.info.Count),
        Dots.SetPetDungeonSpr);

    static bool HasReward(List<PBIntIntEntry> rewards) => rewards.Exists(static reward => reward.value == 1);

    static void Set(ClientRedPointType flag, bool on, Action rule)
    {
        Dots.ClientRedPointList[(int)flag] = on;
        rule();
    }
}
