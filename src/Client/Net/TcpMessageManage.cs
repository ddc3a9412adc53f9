namespace Veloria.Client;

/// <summary>
/// The last answer of each feature, for windows that open later. Handlers put the records here and windows share them.
/// What is still missing is asked for at the next start of a session.
/// </summary>
public sealed class TcpMessageManage
{
    // --- bag, shops, purchases ---

    public PBItemListResponse? mPackHome;
    public PBShopHomeResponse? shopHome;
    public PBShopPKHomeResponse? mPVPShopHome;
    public PBIslandShopResponse? mFarFightHome;
    public PBVIPHomeResponse? mRechargeHome;
    public PBBuyPowerHomeResponse? mBuyPowerHome;
    public PBTeamBuyHomeResponse? mTeamBuyHomeResponse;
    public readonly Dictionary<ShopType, PBAchievementShopResponse> mAchievementShopDic = [];

    // --- heroes and costumes ---

    public PBBoxHomeResponse? mBoxHome;

    /// <summary>The highest level that the server lets a hero reach.</summary>
    public int mMaxTeamLevel;

    /// <summary>The player's costumes.</summary>
    public readonly Dictionary<int, PBSuitsInfo> fashionDic = [];

    // --- mail and chat ---

    public PBMailListResponse? mMailList;
    public PBChatHomeResponse? mChatInfo;

    // --- tasks and activities ---

    public PBTaskListResponse? mTask, mActivityTask;

    /// <summary>Tasks by id; none before the server has listed them.</summary>
    public Dictionary<int, PBTaskInfo>? mTaskList, mActivityTaskList;

    public PBSignHomeResponse? mSignHome;
    public PBActivityListResponse? mActivityListHome;
    public PBActivityAwardResponse? mActivityAward;
    public PBABuyFundResponse? mABuyFundResponse;
    public List<PBActivityEntity>? mActivityList;
    public List<PBActivityList>? mActivityInfo, mMonthCardInfo;
    public PBLaunchResponse? mLaunchResponse;
    public readonly Dictionary<int, PBLaunchTask> mLaunchTaskDic = [];

    // --- dungeons and expeditions ---

    public PBDailyDunHomeResponse? mDailyDunHomeResponse;
    public PBBookHomeResponse? mBookHomeRespnse;
    public PBTowerHomeResponse? towerHome;
    public PBMysticalResponse? mMysticalResponse;
    public PBSpiritHomeResponse? spiritHomeResponse;
    public PBIslandStartResponse? mIslandStartResponse;

    /// <summary>Trial fights by type; each trial has two.</summary>
    public readonly Dictionary<int, PBSFightHomeResponse> mSpecialFightDic = [];

    // --- arena, contests, bosses ---

    public PBPVPHomeResponse? mPVPHome;
    public PBPVPPlayersResponse? mPVPEnemyInfo;
    public PBBuyPVPResponse? mBuyPVPTime;
    public PBPVPFightLogResponse? mPVPFightLog;
    public PBStartPVPFightResponse? mStartFightResponse;
    public PBJewelFightResponse? JewelFightResponse;
    public PBSpanHomeResponse? mSpanHomeResponse;
    public PBSpanPlayersResponse? mSpanPlayersResponse;
    public PBSpanListResponse? mSpanListResponse;

    /// <summary>The opponent chosen for the next fight of the contest, with their place in the list; -1 for none.</summary>
    public PBSpanTargetInfo? mTargetPlayerInfo;
    public int mTargetEnemyIndex = -1;

    public PBWBossHomeResponse? mWBossHomeResponse;
    public PBWBossEndResponse? WBossEndResponse;

    /// <summary>The friend boss chosen for the next fight.</summary>
    public PBWorldBoss? WorldBoss;

    public readonly List<PBIntIntEntry> WBossAwardList = [];
    public List<PBIntIntEntry> DragonMarkList = [], DragonKillsList = [];

    // --- guild ---

    public PBGuildHomeResponse? mGuildHomeResponse;
    public PBGuildTaskHomeResponse? mGuildTaskHomeResponse;
    public PBGuildBoxResponse? mGuildBoxResponse;

    public static TcpMessageManage Instance => GameClient.Instance.TcpMessage;

    /// <summary>
    /// Back at the login window, all but the last fights, bosses and guild tasks is forgotten. Those go when another
    /// player comes.
    /// </summary>
    public void Clear() => GameClient.Instance.mTcpMes = new()
    {
        mStartFightResponse = mStartFightResponse,
        JewelFightResponse = JewelFightResponse,
        mWBossHomeResponse = mWBossHomeResponse,
        WBossEndResponse = WBossEndResponse,
        WorldBoss = WorldBoss,
        DragonMarkList = DragonMarkList,
        DragonKillsList = DragonKillsList,
        mGuildTaskHomeResponse = mGuildTaskHomeResponse,
        mGuildBoxResponse = mGuildBoxResponse,
    };
}
