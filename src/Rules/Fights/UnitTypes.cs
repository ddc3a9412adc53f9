namespace Veloria.Rules;

public enum RoleType { Role_Player, Role_Npc, Role_Enemy, Role_Call }

/// <summary>What a unit is doing. <see cref="Role_InFight"/> is its entrance.</summary>
public enum RoleState
{
    Role_Stand, Role_Run, Role_Attack, Role_SkillAttack, Role_Dam, Role_Fly, Role_Lie, Role_Die, Role_Remove,
    Role_Frozen, Role_Glide, Role_InFight, Role_Sleep, Role_Exile, Role_Wait,
}

public enum PetState { Pet_Stand, Pet_Run, Pet_Skill, Pet_Hide }

public enum AtkAttriBute { Atk_Physics, Atk_Magic, Atk_Per }

public enum DamType { Dam_Nor, Dam_Fly }

/// <summary>The kinds of a hit, as damage numbers and recordings know them.</summary>
public static class HitKind
{
    public const int Plain = 0, Critical = 1, Blocked = 2;
}

/// <summary>What passive skills add to each attribute.</summary>
public sealed class PassiveSkillInfo
{
    public readonly long[] m_ATTR = new long[(int)RoleATTR.ATTR_FightMax];

    public void Clear() => Array.Clear(m_ATTR);

    /// <summary>Adds a skill to this side's sums if it strengthens all of them, or takes it from the other side's if it weakens those.</summary>
    public void AddTeamSkill(SkillDetailInfo skill, int level, PassiveSkillInfo otherSide)
    {
        const int ForOwnSide = 1, AgainstOtherSide = 2;
        long value = SkillLevelInfoTable.Instance.getSkillLevelData(skill.mID, level);
        if (skill.mSkillAutoType == ForOwnSide) m_ATTR[skill.mSkillPer] += value;
        else if (skill.mSkillAutoType == AgainstOtherSide) otherSide.m_ATTR[skill.mSkillPer] -= value;
    }
}

/// <summary>A skill slot; it is ready when <see cref="mCDTime"/> has counted up to <see cref="mCDMaxTime"/>.</summary>
public sealed class SkillInfo
{
    public int mId, mLevel = 1, mCDTime, mCDMaxTime;
}

/// <summary>A unit that can be struck, and whether the running count has struck it.</summary>
public sealed class TargetAtkInfo(BattleUnit target)
{
    public readonly BattleUnit Target = target;
    public bool bAtk;
}

/// <summary>What a unit brings from its last fight on the island map: its life, and cool-down counters by attack id.</summary>
public sealed record SavedUnit(long Hp, IReadOnlyDictionary<int, int> CoolDowns);

/// <summary>A battle pet as its master drives it.</summary>
public interface IUnitPet
{
    void UpdateFrame(float deltaTime);
    void UpdateFrameRate();
    void SetNextPoint(float point, float time, bool bLeft);
    bool RunToNext(float deltaTime);

    /// <summary>The master has died.</summary>
    void Dismiss();
}

/// <summary>The names of the clips that every fighting figure has.</summary>
public static class ActName
{
    public const string Stand = "stand00", Run = "run00", RunBack = "RunBack01", RunStop = "RunStop03";
    public const string KnockedUp = "BruiseUp00", Airborne = "BruiseSky00", KnockedDown = "BruiseDown00";

    static readonly string[] attacks = Numbered("att0"), skills = Numbered("SkillAtt0"), bruises = Numbered("bruise0");

    public static string Attack(int index) => At(attacks, index);
    public static string Skill(int slot) => At(skills, slot);
    public static string Bruise(int index) => At(bruises, index);

    static string[] Numbered(string stem) => [.. Enumerable.Range(0, 10).Select(digit => stem + digit)];

    static string At(string[] names, int index) => (uint)index < names.Length ? names[index] : names[0][..^1] + index;
}
