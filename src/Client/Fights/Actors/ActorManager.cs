using Veloria.Rules;

namespace Veloria.Client;

/// <summary>What an island fight leaves of a hero for the next one: its life, and its skills' cool-down counters by attack.</summary>
public sealed class ORVSaveInfo
{
    public long mHp;
    public readonly Dictionary<int, int> mORVRoleCD = [];
}

/// <summary>
/// Starts a real-time fight without login or server, for developers. While it exists the led hero's skills have no
/// cool-down, and levels don't amend damage.
/// </summary>
public sealed partial class ActorManager : Component
{
    public eFightType FightType;

    /// <summary>The led hero; its pet and its costume (counted per hero) are left out below 1.</summary>
    public int playerID = 101, petId = 6001, playerFashionID;

    public int[] npcList = [];

    /// <summary>The three waves of a free dungeon; in the arena the first holds the opposing heroes.</summary>
    public int[] EnemyList = [], EnemyList2 = [], EnemyList3 = [];

    /// <summary>The dungeon to fight; below 1 a free one, made of the enemy lists, the map and <see cref="AddBoss"/>.</summary>
    public int DungeonID = 1;
    public string DungeonMap = "";
    public bool AddBoss;

    /// <summary>A chain of island fights, how many of them are over, and what they left of each unit.</summary>
    public int[] ORVDungeonList = [];
    public int ORVDungeonCount;
    public readonly Dictionary<int, ORVSaveInfo> ORVRoleInfo = [];

    /// <summary>Null in normal play.</summary>
    public static ActorManager? Instance => World.Current.ExistingService<ActorManager>();

    public int DungeonCount { get => ORVDungeonCount; set => ORVDungeonCount = value; }

    protected override void Created() => World.SetService(this);
}
