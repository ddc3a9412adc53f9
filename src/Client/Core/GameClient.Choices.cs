namespace Veloria.Client;

// What one window or fight leaves for the next.
partial class GameClient
{
    // --- team ---

    public readonly List<int> mFormationList = [], mAidFormationList = [];
    public int formationPetId;

    // --- the next fight ---

    /// <summary>Roles of the own side where no formation fights, and of the other side where players meet.</summary>
    public readonly List<int> mUseRole = [], mPKList = [];

    /// <summary>The hero that the player steers.</summary>
    public int mControlID;

    public ReadyType mReadyType;
    public RunFightType mRunFightType;
    public bool mNeedRecordFight;
    public int DailyChallengeType, DailyChallengeHard;
    public int mSelDungeonID;

    // --- how far the player has come in each series ---

    public int mDungeonNowID, mDungeonJYNowID, mDungeonSYNowID, mDungeonGrimholdNowID;
    int mMaxChapter = 16;

    // --- what the next window shows ---

    public HelpType Help;
    int mSelRoleID;

    /// <summary>The hero or pet just won.</summary>
    int mNewHeroID;

    public int ItemDropDunID;
    public int heroId, jewelId, jewelChipId;

    /// <summary>The player whose jewel is to be grabbed.</summary>
    public string jewelTarget = "";
    public bool jewelGrabSucess;
    public IntKeyValue? getItemInfo;
    public int mSelVideoID;

    /// <summary>Teams of arena fights, by recording.</summary>
    public readonly Dictionary<int, List<PBPVPHeroLog>> mDefendFightTeam = [], mAttackFightTeam = [];

    /// <summary>The arena fight that was last looked up in the chat. Neither side need be the player's.</summary>
    public PBPVPShareResponse? SharedFight;

    // --- what waits for the return from a fight ---

    /// <summary>The window that a training fight returns to; 0 is the hero handbook.</summary>
    public int uiType;

    /// <summary>The story to play; 0 for none.</summary>
    public int StoryID;

    /// <summary>Has joined with the win and is still to be introduced; 0 for nobody.</summary>
    public int HeroOfWin;
    public bool mGetStarReward, mShowBoss;
    public int mBossId;
    public bool m_FightFail, mReStart;

    /// <summary>The sweep guide is running.</summary>
    public bool bSweep;
    public int brachGuidId;

    [On(SessionEvent.LoggedOut)]
    void ForgetChoices()
    {
        mUseRole.Clear();
        mPKList.Clear();
        mDefendFightTeam.Clear();
        mAttackFightTeam.Clear();
        SharedFight = null;
        mControlID = DailyChallengeType = DailyChallengeHard = mSelDungeonID = 0;
        mSelRoleID = mNewHeroID = mSelVideoID = mBossId = uiType = 0;
        mNeedRecordFight = jewelGrabSucess = m_FightFail = false;
        jewelTarget = "";
    }

    public List<int> FormationList => mFormationList;
    public List<int> AidFormationList => mAidFormationList;
    public int DungeonNowID { get => mDungeonNowID; set => mDungeonNowID = value; }
    public int DungeonJYNowID { get => mDungeonJYNowID; set => mDungeonJYNowID = value; }
    public int DungeonSYNowID { get => mDungeonSYNowID; set => mDungeonSYNowID = value; }
    public int DungeonGrimholdNowID { get => mDungeonGrimholdNowID; set => mDungeonGrimholdNowID = value; }
    public int MaxChapter { get => mMaxChapter; set => mMaxChapter = value; }
    public int NewHeroID { get => mNewHeroID; set => mNewHeroID = value; }
    public int SelRoleID { get => mSelRoleID; set => mSelRoleID = value; }
    public int SelDungeonID { get => mSelDungeonID; set => mSelDungeonID = value; }
}
