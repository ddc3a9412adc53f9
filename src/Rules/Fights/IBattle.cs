namespace Veloria.Rules;

/// <summary>The fight as its units and bullets see it. Whoever steps them provides it.</summary>
public interface IBattle
{
    FightVariant Variant { get; }
    eFightType FightType { get; }
    bool IsPvp { get; }
    DungeonInfo NowDungeonInfo { get; }

    /// <summary>The wave, from 0, and the left edge of its field.</summary>
    int Round { get; }
    float LeftPoint { get; }

    /// <summary>The wave is cleared and another follows.</summary>
    bool CanRunNext { get; }

    /// <summary>The player's heroes need not wait for their cool-downs.</summary>
    bool FreeSkills { get; }

    /// <summary>The player's level where differences of level change the damage.</summary>
    int? AmendLevel { get; }

    /// <summary>Takes the rows of the running step, in a fight that is recorded.</summary>
    FightRecorder? Recorder => null;

    BattleUnit? PlayerCtrl { get; }
    IReadOnlyList<BattleUnit> getMyTeam(bool bMine);
    PassiveSkillInfo TeamPassives(bool bMine);

    /// <summary>A whole number from the first bound up to the second, which is excluded.</summary>
    int Draw(int from, int to);

    /// <summary>A real number between the bounds, both included.</summary>
    float Draw(float from, float to);

    // --- set-up ---

    /// <summary>The id of the unit that is being set up.</summary>
    int ActorID { get; }
    PBFightHeroInfo? HeroRecord(int id, bool bMine);

    /// <summary>The player holds the month card that shortens the steered hero's cool-downs further.</summary>
    bool HasMonthCard { get; }
    SavedUnit? Saved(BattleUnit unit);

    /// <summary>A table lacks a row that the set-up needs.</summary>
    void MissingRow(string what);

    // --- units and bullets that come and go ---

    BattleUnit? addCallActor(int id, bool bLeft, BattleUnit Master, int skillid, int skillLv, CallInfo call);
    void RemoveSummon(BattleUnit summon);

    /// <summary>A unit of this side is gone, from this depth or 0: the other side looks for new targets.</summary>
    void ResetTarget(bool bMine, int dis);
    void ResetPassiveSkill();
    void addEffect(Bullet bullet);

    /// <summary>Adds a bullet while the bullets are being stepped.</summary>
    void addNewEffect(Bullet bullet);
    void addDelEffect(Bullet bullet);

    // --- totals ---

    /// <summary>What a change of life comes to on a unit that is not the player's: a world boss takes more.</summary>
    long DamageToEnemy(BattleUnit attacker, long dam);
    void AddDps(bool bMine, string id, long dps);
    void CountDamageToEnemy(long dam);
    void CountDeath(BattleUnit unit);
    void addHit();
}
