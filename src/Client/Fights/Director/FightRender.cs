using static Veloria.Rules.eFightType;

namespace Veloria.Client;

/// <summary>
/// Directs the real-time fight: both sides, their bullets, the waves, the clock and the end. Rules advance in fixed steps,
/// movement and the camera in frames; the loader's pump calls both. One object serves all fights.
/// </summary>
public sealed partial class FightRender
{
    /// <summary>Depths of the leading hero, of bosses and elites, and of the first row of other enemies.</summary>
    public const int PlayerMaxPos = Global.MaxActor * Global.ActorDis, BossPos = PlayerMaxPos - Global.ActorDis,
        EnemyMaxPos = BossPos - Global.ActorDis;

    /// <summary>Where the field of each wave begins.</summary>
    static readonly float[] m_LeftPointList =
        [.. Enumerable.Range(0, Global.MaxEnemyGroup).Select(round => round * (Global.RunSceneWidth + Global.FightSceneWidth))];

    /// <summary>The server's records of both sides' heroes, by hero, in the order in which they came.</summary>
    public readonly OrderedDictionary<int, PBFightHeroInfo> m_FightHeroData = [], m_FightEnemyData = [];

    public readonly List<Actor> RoleList = [], EnemyList = [];

    // Summons come and go in the middle of a step, while the two lists above are being walked.
    readonly List<Actor> NewActorList = [], mRemoveCallList = [];

    PlayerActor? m_Player;
    public PlayerActor? m_PetPlayer;
    public Actor? mBossActor;

    eFightType m_FightType;
    bool isPvp;
    FightState m_FightState;
    DungeonInfo m_DungeonInfo = new();
    public int m_Round, m_MaxRound = 1;

    /// <summary>Steps left for this wave.</summary>
    public int mFightTime;

    /// <summary>Steps since the own pet's last skill, and how many it has to rest.</summary>
    int petSkillCD, petSkillMaxCD;

    int m_ShowBossTime;
    int m_ActorID;
    bool m_bCanRunNext;

    /// <summary>Scene roots, made anew for each fight and null between fights.</summary>
    SceneObject? FontManager, RoleManager, PetManager;
    public SceneObject? EffectManager;

    /// <summary>Follows the camera while it travels; scrolling ground follows this.</summary>
    public readonly SceneObject SceneMoveObj = new("SceneMoveObj");

    Camera? camera;

    public static FightRender Instance => Registry.Current.Get<FightRender>();

    public Camera mainCam => camera ??= StartScene.MainCamera;

    public eFightType FightType
    {
        get => m_FightType;
        set => (m_FightType, isPvp) = (value, value is FightType_PVP or FightType_Jewel);
    }

    public bool IsPvp { get => isPvp; set => isPvp = value; }
    public FightState FightState { get => m_FightState; set => m_FightState = value; }
    public DungeonInfo NowDungeonInfo { get => m_DungeonInfo; set => m_DungeonInfo = value; }
    public int Round => m_Round;
    public float LeftPoint => m_LeftPointList[m_Round];
    public float MidPoint => LeftPoint + Global.FightSceneWidth * 0.5f;
    public List<Actor> MyTeam => RoleList;
    public List<Actor> EnemyTeam => EnemyList;
    public PlayerActor? PlayerCtrl => m_Player;
    public PlayerActor? PetPlayerCtrl => m_PetPlayer;

    /// <summary>The id of the unit that is being set up.</summary>
    public int ActorID => m_ActorID;

    public int FightTime => mFightTime;
    public int ShowBossTime { get => m_ShowBossTime; set => m_ShowBossTime = value; }
    public int PetSkillCD { get => petSkillCD; set => petSkillCD = value; }
    public int PetSkillMaxCD => petSkillMaxCD;
    public List<Actor> RemoveCallList => mRemoveCallList;
    public OrderedDictionary<int, PBFightHeroInfo> FightHeroData => m_FightHeroData;
    public OrderedDictionary<int, PBFightHeroInfo> FightEnemyData => m_FightEnemyData;

    static Time Time => World.Current.Time;

    public bool isFight() => m_FightState == FightState.FightState_Fight;

    /// <summary>What units do counts, also in the rest of the step in which a great skill has stopped time.</summary>
    public bool CountsDamageAndDeaths => m_FightState is FightState.FightState_Fight or FightState.FightState_ShowSkill;

    /// <summary>The wave is beaten and another follows.</summary>
    public bool CanRunNext() => m_bCanRunNext;

    public List<Actor> getMyTeam(bool bMine) => bMine ? RoleList : EnemyList;

    /// <summary>Whether a fight of this kind opens with its boss's entrance when it has one wave only.</summary>
    public bool CanAddBoss() =>
        m_FightType is FightType_PVE or FightType_Daily or FightType_WORLDBOSS or FightType_DIAMONDDUNGEON or FightType_Mystical;
}
