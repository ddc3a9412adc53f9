namespace Veloria.Client;

public enum SFightType { ST_FightA, ST_FightB, ST_FightC }

/// <summary>
/// What a fight is about, beyond its dungeon. The window that leads to the fight writes its part before the start request;
/// set-up, end request and the way back read it.
/// </summary>
public sealed class FightTarget
{
    /// <summary>The other player of an arena or pet-dungeon fight.</summary>
    public string OpponentID = "";

    /// <summary>Name and fight power of the other player in the arena or the jewel contest.</summary>
    public string OpponentName = "";
    public int OpponentPower;

    /// <summary>The dragon as it is before the fight.</summary>
    public PBDragonHomeResponse? Dragon;

    /// <summary>The stage has no star yet: its fight offers no auto switch, its victory no second go.</summary>
    public bool FirstClear;

    public int GuildTask, GuildStage;

    /// <summary>The tower floor's enemies: role and count.</summary>
    public List<PBIntIntEntry> TowerEnemies = [];

    /// <summary>
    /// The row of DailyDungeonTable at which the chosen daily dungeon's reward tiers begin. Its start request sends a hundredth of the
    /// number.
    /// </summary>
    public int dailyRewardRuleId;

    public int BookDungeon, BookPage, BookStage;

    /// <summary>The book and the Grim Castle come back with their ready panel open, unless the fight was begun.</summary>
    public bool IsOnDungeonReadyUI, NeedOpenFightReadyUI;

    public int MysticalID;
    public SFightType Trial;

    /// <summary>The row of the Grim Castles that has the star conditions.</summary>
    public int GrimholdDetailID;

    /// <summary>What the world boss fight costs.</summary>
    public int BossTickets = 1;

    /// <summary>The world boss takes two and a half times the damage.</summary>
    public bool IsDoubleFight;

    /// <summary>The last pet-dungeon fight was lost or left.</summary>
    public bool PetFightFailed;

    /// <summary>The own heroes as the last island fight left them, by damage key.</summary>
    public readonly Dictionary<string, HeroInfo> IslandHeroes = [];

    /// <summary>The enemies of the island's current node; empty once it is passed.</summary>
    public List<HeroInfo> IslandTargets = [];

    public bool IslandPassed;

    /// <summary>Who went into the last island fight. The player's own team stays as it is, since who falls there can go on elsewhere.</summary>
    public List<int> IslandTeam = [];

    /// <summary>What the island has left of an own hero; null for who hasn't fought there in this run.</summary>
    public HeroInfo? IslandWounds(int hero) => IslandHeroes.GetValueOrDefault(BattleUnit.KeyOf(mine: true, hero));

    /// <summary>The same of a hero of the rival at the current node.</summary>
    public HeroInfo? IslandRival(int hero) => IslandTargets.FindLast(enemy => enemy.hid == BattleUnit.KeyOf(mine: false, hero));
}

partial class GameClient
{
    public FightTarget FightTarget = new();

    /// <summary>The heroes who fight: the player's team, or the island's.</summary>
    public List<int> FieldedTeam =>
        Director.FightType == eFightType.FightType_ORV && FightTarget.IslandTeam.Count > 0 ? FightTarget.IslandTeam : FormationList;
}
