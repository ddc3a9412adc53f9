namespace Veloria.Client;

// The fight field and its units. Times are fixed steps; z runs across the scene, y is the height, x the depth.
public static partial class Global
{
    /// <summary>Depth of effects behind and before the units.</summary>
    public const int BackPos = 0, FrontPos = 5000;

    /// <summary>Waves of enemies in a dungeon.</summary>
    public const int MaxEnemyGroup = 3;

    /// <summary>Depth of the first unit and of the first summoned one; each further one stands <see cref="ActorDis"/> nearer.</summary>
    public const int NpcMaxDis = 800, CallMaxDis = 2800;

    /// <summary>Places in the depth, and the way from one to the next.</summary>
    public const int MaxActor = 20, ActorDis = 200;

    /// <summary>A chain of hits ends this long after its last one.</summary>
    public const int HitOverTime = 40;

    public const float earthHight = FightRules.earthHight;

    /// <summary>How far the steered hero may go before the camera follows.</summary>
    public const float CamMoveLerp = 0;

    public const float FightSceneWidth = FightRules.FightSceneWidth;

    /// <summary>The way between two waves.</summary>
    public const float RunSceneWidth = 512;

    /// <summary>The nearest that the camera comes, as a part of <see cref="orthographicSize"/>.</summary>
    public const float MinCamSize = 0.8f;

    public const int FightTime = FightRules.FightTime;

    /// <summary>Seconds of the run to the field, among players, and to the next wave.</summary>
    public const float RunStartTime = 3, PKRunStartTime = 5, RunNextTime = 1.5f;

    /// <summary>Where the run to the field ends, by place in the team.</summary>
    public static readonly int[] startPos = [500, 400, 300, 200], PKstartPos = [500, 400, 300, 200];

    /// <summary>What elites and bosses do when they stand up: a state put on them, and their attack.</summary>
    public const int BossBeResistID = FightRules.BossBeResistID, BossBeResistAtkID = FightRules.BossBeResistAtkID;
    public const int WorldBossBeResistID = FightRules.WorldBossBeResistID;

    public const int AddHPEffectID = 900013;

    /// <summary>Percent of their life that survivors regain after a fight on the island map.</summary>
    public const int ORVAddHp = 10;

    public static readonly Color OutLineColor = Shaders.OutlineAtRest;

    /// <summary>How long a dead unit stays.</summary>
    public static readonly int[] DieRemoveTime = FightRules.DieRemoveTime;

    /// <summary>The death clip of each kind; -1 is the unit's own.</summary>
    public static readonly int[] DieAni = [-1, -1, 0, 2, 2, 1, 2, -1, 2, 1, 1, 1, 1, 2, 1, 2, -1];

    public static readonly int[] BirthOverTime = [20, 30, 30, 20, 40, 40, 50, 60, 60, 60, 40, 1, 20, 30];

    public static readonly string[] BirthPlayAni =
    [
        "stand00", "stand00", "stand00", "stand00", "stand00", "stand00", "stand00",
        "stand00", "stand00", "stand00", "stand00", "stand00", "run00", "stand00",
    ];

    /// <summary>Roles with an entrance of their own, and what they do during it. Others take 60 steps and their first clip.</summary>
    public static readonly IReadOnlyDictionary<int, int> WorldBirthOverTime = new Dictionary<int, int>
    {
        [2126] = 50, [2127] = 160, [2128] = 60, [3101] = 116, [855] = 40, [2129] = 104,
        [3102] = 280, [3103] = 280, [3105] = 160, [3106] = 160, [3107] = 116,
    };

    public static readonly IReadOnlyDictionary<int, string> WorldBirthPlayAni = new Dictionary<int, string>
    {
        [2126] = "SkillAtt00", [2127] = "stand00", [2128] = "run00", [3101] = "RunStop03", [855] = "stand00", [2129] = "stand00",
        [3102] = "RunStop03", [3103] = "RunStop03", [3105] = "stand00", [3106] = "stand00", [3107] = "RunStop03",
    };

    /// <summary>Entrances to choose from: at the start, in a running fight, and for elites and bosses.</summary>
    public static readonly int[] NorBirth = [1, 2, 3, 4], NorMidBirth = [1, 2, 3, 4, 5, 6], BossBirth = [7, 8, 9, 10];

    public static readonly int[] TrainNpcID = [805, 806, 807, 808, 813, 814, 815, 904, 906, 907, 908, 915, 916, 917, 922, 923, 924];

    /// <summary>The units of the first fight; the first three stand at the player's side.</summary>
    public static readonly int[] GuidNpcID = [760, 761, 762, 759, 3102];
    public static readonly int[] GuidNpcStartPos = [1000, 800, 400];

    public static readonly string[] PVPMap = ["map_6002"];
    public static readonly string[] ORVMap = ["map_0001", "map_0005", "map_0011"];
    public static readonly string[] TrainMap = ["map_0001", "map_0002", "map_0003", "map_0005", "map_0011", "map_0008", "map_0009"];
    public static readonly string[] PetMap = ["map_6005"];

    public const float NorGameSpeed = 1.2f, DoulbeGameSpeed = 1.5f;
}
