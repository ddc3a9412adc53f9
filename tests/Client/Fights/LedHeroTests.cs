using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

public sealed class LedHeroTests : DirectorTest
{
    const int Piglet = 6001;

    static PlayerActor Hero => Director.PlayerCtrl!;
    static float Zoom => Director.mainCam.OrthoSize / Global.orthographicSize;
    static float CameraAt => Director.mainCam.Owner.Position.Z;

    /// <summary>A hero, a companion and a monster, of whom only the hero is stepped from here on.</summary>
    (Actor Companion, Actor Enemy) Meet()
    {
        game.World.Service<WindowSpace>().Resize(1920, 1080);
        SetTeam(attack: 1, 101, 103);
        SetWaves([[Minion]]);
        Begin();
        game.StepUntil(() => Living.Any(static enemy => enemy.IsUsable));
        return (Director.RoleList[1], Living.First());
    }

    static void Put(Actor unit, float z)
    {
        unit.Position = unit.Position with { Z = z };
        unit.checkBodyRect();
    }

    static void StepHero(int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            Hero.UpdateFrameRate();
            Hero.UpdateFrame(Time.Step);
        }
    }

    [Theory]
    [InlineData(1000, 1200, 900, 0.8f, 1000)] // all near: as close as it gets, on the hero
    [InlineData(1000, 1804, 900, 0.9f, 1000)] // the enemy near the screen's edge, in full
    [InlineData(1000, 1200, 196, 0.9f, 1000)] // so is the companion
    [InlineData(100, 2000, 200, 2048 / 1920f, 1024)] // never more than the wave's ground
    [InlineData(100, 400, 200, 0.8f, 708)] // the view stops a little beyond the ground's edge
    [InlineData(1948, 1700, 1800, 0.8f, 1340)]
    public void The_camera_shows_the_nearest_enemy_and_the_farthest_companion(float hero, float foe, float friend, float zoom, float at)
    {
        var (companion, enemy) = Meet();
        Put(Hero, hero);
        Put(enemy, foe);
        Put(companion, friend);
        StepHero(100);
        Assert.Equal(zoom, Zoom, 0.005);
        Assert.Equal(at, CameraAt, 2.0);
    }

    [Fact]
    public void A_near_enemy_who_shows_a_skill_takes_no_companion_out_of_the_picture()
    {
        var (companion, enemy) = Meet();
        Put(Hero, 1000);
        Put(companion, 196);
        StepHero(100);
        Hero.setShowSkill(enemy);
        StepHero(15);
        Assert.Equal(0.9, Zoom, 0.005);
    }

    [Fact]
    public void Allies_who_join_the_introduction_make_no_blow_count_twice()
    {
        var (_, enemy) = Meet();
        Director.SetGuidTarget();
        Director.SetGuidTarget();
        Assert.Same(enemy, Hero.TargetList.Single().Target);
    }

    [Fact]
    public void A_final_blow_draws_the_camera_in_and_a_dead_hero_widens_it()
    {
        var (_, enemy) = Meet();
        Hero.SetHp(0);
        StepHero(100);
        Assert.Equal(2048 / 1920f, Zoom, 0.005);

        Put(enemy, 1700);
        enemy.PlayFinal();
        StepHero(100);
        Assert.Equal(0.5, Zoom, 0.005);
        Assert.Equal(1700, CameraAt, 1.0);
    }

    [Fact]
    public void A_switch_of_heroes_does_not_jerk_the_zoom()
    {
        var (companion, enemy) = Meet();
        Put(enemy, Hero.Position.Z + 300);
        StepHero(100);
        Director.ChangePlayer(companion.TmpID);
        StepHero(1);
        Assert.Equal(0.8, Zoom, 0.01);
    }

    Pet MeetWithPet()
    {
        SetTeam(attack: 1, 101, 103);
        SetWaves([[Minion]]);
        Client.formationPetId = Piglet;
        Client.m_HeroData[101].pets = [new() { key = 0, value = Piglet }];
        Begin();
        return Hero.mPet!;
    }

    [Fact]
    public void The_pet_runs_after_its_master_and_then_stands_still_beside_it()
    {
        var pet = MeetWithPet();
        Put(Hero, pet.Owner.Position.Z + 600);
        StepHero(1);
        Assert.Equal(PetState.Pet_Run, pet.State);
        for (var steps = 0; pet.State == PetState.Pet_Run && steps < 40; steps++) StepHero(1);
        for (var steps = 0; steps < 40; steps++)
        {
            Assert.Equal(PetState.Pet_Stand, pet.State);
            StepHero(1);
        }
        Assert.InRange(Hero.Position.Z - pet.Owner.Position.Z, 100, 170);

        Kill(Hero);
        Assert.False(pet.Owner.Active);
    }

    [Fact]
    public void On_auto_the_pet_casts_when_the_cool_down_is_full_and_its_states_arrive_once()
    {
        var pet = MeetWithPet();
        var skill = AttackInfoTable.Instance.getAttackInfo(pet.SkillInfo.mId)!.mAtkInfo;
        Hero.SetPetAuto(true);
        Director.PetSkillCD = Director.PetSkillMaxCD - 1;
        StepHero(1);
        Assert.Equal(PetState.Pet_Stand, pet.State);

        Director.PetSkillCD++;
        var before = Hero.State.StateList.Count;
        StepHero(1);
        Assert.Equal((PetState.Pet_Skill, 0, FightState.FightState_ShowSkill), (pet.State, Director.PetSkillCD, Director.FightState));
        StepHero(skill.mAtkTime);
        Assert.Equal(PetState.Pet_Stand, pet.State);
        Assert.Equal(before + skill.getAtkCountInfo(0)!.mDamInfo.mAddStateList.Count, Hero.State.StateList.Count);
    }

    [Fact]
    public void Only_the_pet_in_the_sides_slot_casts()
    {
        var pet = MeetWithPet();
        Director.PetSkillCD = Director.PetSkillMaxCD;
        Director.m_PetPlayer = (PlayerActor)Director.RoleList[1];
        Hero.PetAtk();
        Assert.Equal(PetState.Pet_Stand, pet.State);
    }
}

public sealed class TestSceneTests : IDisposable
{
    readonly HeadlessGame game = new();

    static FightRender Director => FightRender.Instance;

    public void Dispose() => game.Dispose();

    void Begin(ActorManager scene)
    {
        if (ActorManager.Instance == null) new SceneObject("ActorManager").Add(scene);
        scene.Begin();
        game.StepUntil(() => Director.isFight(), limit: 600);
    }

    [Fact]
    public void Developer_fight_needs_no_login_and_has_no_cool_downs()
    {
        Begin(new() { DungeonID = 0, npcList = [103], EnemyList = [2011, 2011] });
        var hero = Director.PlayerCtrl!;
        Assert.Equal(("map_0001", 2, 2), (Director.NowDungeonInfo.mMapRes, Director.RoleList.Count, Director.EnemyList.Count));
        Assert.NotNull(hero.mPet);
        hero.UISetAtk(1);
        game.StepUntil(() => hero.ActorState == RoleState.Role_SkillAttack, limit: 3);
        Assert.True(hero.canUseSkill(1));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void The_arena_takes_the_first_four_opponents()
    {
        Begin(new() { FightType = eFightType.FightType_PVP, EnemyList = [102, 103, 104, 105, 106, 107] });
        Assert.Equal([102, 103, 104, 105], Director.EnemyList.Select(static enemy => enemy.RoleData.mID));
    }

    [Fact]
    public void An_island_chain_goes_on_with_the_life_that_the_last_fight_left()
    {
        var scene = new ActorManager { FightType = eFightType.FightType_ORV, ORVDungeonList = [10101, 10102], DungeonCount = 1 };
        scene.ORVRoleInfo[1] = new() { mHp = 7 };
        Begin(scene);
        Assert.Equal((10102, 7), (Director.NowDungeonInfo.mID, Director.PlayerCtrl!.NowHP));
    }
}
