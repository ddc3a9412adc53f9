namespace Veloria.Client;

partial class GuidManager
{
    const int Team = 4;

    /// <summary>Lessons that the settings remember, since nothing else tells later that the player knows them.</summary>
    public const string TaskLesson = "21", TeaLesson = "37";

    /// <summary>How many cups a new player has. Fewer also mean that somebody had tea, which earlier versions didn't remember.</summary>
    const int FirstCups = 5;

    /// <summary>A step's press costs energy and would lead to a shop. Its guide starts only when the player has some.</summary>
    const int NoEnergy = 28;

    /// <summary>Whether a step or a guide has nothing left to teach; the table names the reason by number.</summary>
    public bool checkEx(int exNum) => exNum switch
    {
        2 => TeamSize >= 3,
        3 => Leader?.props is [var weapon, ..] && weapon.strLevel >= 2 * Client.PlayerInfo.level,
        4 => Client.HeroData.Values.Any(static hero => hero.bases is [_, >= 1, ..]),
        5 => Client.HeroData.Values.Any(static hero => hero.props.Exists(static piece => piece.step > 0)),
        6 => Client.TcpMessage.mPVPHome?.self is { total_num: > 0 },
        7 => DungeonChapterTable.Instance.GetStarRewardList(101)?.Any(Client.DungeonRewardList.Contains) == true,
        8 => Leader?.jewels is [> 0, ..],
        9 => Client.MoneyData.GetValueOrDefault(mMoneyType.MONEY_PVP) < 50
            || Client.TcpMessage.mAchievementShopDic.GetValueOrDefault(ShopType.pvp_shop)?.info.Exists(static ware => ware.value == 2) == true,
        10 => IsOpened(10101),
        11 => !Client.mItemList.ContainsKey(8210),
        12 => CantJoin(501),
        13 => Client.TcpMessage.mBoxHome?.top_chou_cd >= Client.GetNowTime(false) + 1000,
        14 => CantJoin(115),
        15 => IsOpened(10104),
        16 => Client.GetItemNum(4002) == 0,
        17 => IsOpened(10106),
        18 => IsOpened(10107),
        19 => Client.HeroData.ContainsKey(102),
        20 => Client.FormationList.Contains(102),
        21 => IsOpened(10201),
        22 => Client.DungeonNowID > mCheckGuidInfo?.mNeedDungeon,
        23 => IsOpened(10103),
        24 => Client.GameSetting.bAuto,
        25 => Leader == null || HeroGrowth.ObstacleToStep(Leader, Client.Holds) != StepObstacle.None,
        26 => CantJoin(102),
        27 => !RedPointManager.Instance.RedPointList[(int)RedPointType.MAIL_RECEIVE],
        NoEnergy => Client.PlayerInfo.vim < Math.Max(ArenaRules.EnergyPerFight, JewelChips.Energy),
        29 => DungeonMapUI.Opened is { ChapterNum: > 0 },
        30 => Client.HeroData.Values.Any(static hero => hero.props is [_, _, _, { strLevel: > 0 }]),
        31 => !Client.CanClaimBox(10101),
        35 => Client.mJewelList.Values.Any(static jewel => jewel.Row()?.mJewelComponentIds.Count > 0),
        36 => checkEx(8) || !Client.mJewelList.Values.Any(static jewel => jewel.IsFree() && jewel.Row()?.mType == JewelType.Book),
        38 => DungeonChapterTable.Instance.GetDungeonChapter(101) is { } chapter && !Client.HasStarReward(chapter),
        39 => Client.HeroData.Values.Any(static hero => hero.props is [{ strLevel: > 0 }, ..]),
        40 => Client.GetItemNum(4002) < FirstCups || Client.GameSetting.guidStroy.Contains(TeaLesson),
        41 => RoleInfoUI.Opened is { HasChosenLevel: true },
        42 => Client.GameSetting.guidStroy.Contains(TaskLesson),
        _ => false,
    };

    /// <summary>Whoever has done something already needs no lesson on it.</summary>
    public static void Remember(string lesson)
    {
        if (Client.GameSetting.guidStroy.Contains(lesson)) return;
        Client.GameSetting.guidStroy.Add(lesson);
        Client.SaveData();
    }

    bool CanPayFor(IReadOnlyList<GuidInfo> steps) => !steps.Any(static step => step.mEX == NoEnergy) || !checkEx(NoEnergy);

    static int TeamSize => Client.FormationList.Count(static hero => hero > 0);

    static PBBaseHeroInfo? Leader => Client.FormationList is [var first, ..] ? Client.HeroData.GetValueOrDefault(first) : null;

    static bool IsOpened(int chapterBox) => Client.DungeonBoxList.Contains(chapterBox);

    static bool CantJoin(int hero) => !Client.HeroData.ContainsKey(hero) || Client.FormationList.Contains(hero) || TeamSize == Team;
}
