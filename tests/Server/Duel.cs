using protobuf;
using Veloria.Rules;
using Veloria.Server;

namespace Veloria.Tests.Server;

/// <summary>An instant fight that counts who uses skills.</summary>
sealed class Duel(int seed) : QuickBattle
{
    readonly Random random = new(seed);

    public int Heroes { get; private set; }
    public int HeroCasts { get; private set; }
    public bool HasPets { get; private set; }
    public int PetCasts { get; private set; }

    /// <summary>A whole arena fight.</summary>
    public void Play(Player own, Player other)
    {
        var otherPet = new PBIntIntEntry { key = other.TeamPet, value = other.Pets.GetValueOrDefault(other.TeamPet)?.Master ?? 0 };
        TakeTeams(own.FightersAgainst(other), other.FightersAgainst(own), otherPet, own.Power());
        var team = new QuickTeam(own.Team, own.Team.ToDictionary(id => id, own.OwnedHeroRecord)) { PetId = own.TeamPet };
        SetUpTeams(eFightType.FightType_PVP, team, new(Power: other.Power()), record: false);
        Heroes = RoleList.Count + EnemyList.Count;
        List<SkillInfo> heroSkills = [.. RoleList.Concat(EnemyList).SelectMany(static hero => hero.SkillCDList)];
        List<SkillInfo> petSkills = [.. MinePetList.Concat(EnemyPetList).Select(static pet => pet.SkillInfo)];
        HasPets = petSkills.Count > 0;
        while (Result == Running)
        {
            List<int> heroes = CoolDowns(heroSkills), pets = CoolDowns(petSkills);
            _checkFight();
            HeroCasts += Restarts(heroes, heroSkills);
            PetCasts += Restarts(pets, petSkills);
        }
    }

    static List<int> CoolDowns(List<SkillInfo> skills) => skills.ConvertAll(static skill => skill.mCDTime);

    /// <summary>A cool-down starts over with each cast.</summary>
    static int Restarts(List<int> before, List<SkillInfo> skills) => before.Zip(skills).Count(static pair => pair.Second.mCDTime < pair.First);

    public override int Draw(int from, int to) => random.Next(from, to);
    public override float Draw(float from, float to) => from + random.NextSingle() * (to - from);
    public override void MissingRow(string what) => Assert.Fail(what);
}
