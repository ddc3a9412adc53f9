using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.RoleState;

namespace Veloria.Tests.Client.Replay;

public class ReplayRowTests : ReplayTest
{
    const int Call = 4045021, Crossbow = 4511, Summon = 9;

    static VActor Own => Player.VGetActor(Mine)!;

    static RecordPlayerInfo Row(RoleState state, int skill = 0, int speed = 0, int z = 600, int unit = Mine) =>
        new() { tmpId = (byte)unit, roleState = (byte)state, skillID = skill, moveSpeed = (short)speed, nowPosZ = (short)z };

    static RecordActorInfo Summoning(int role = Crossbow, long call = Call, int tmpId = Summon) =>
        new() { bid = role, tmpId = (byte)tmpId, isMine = 0, startPosition = 900, startHp = call };

    /// <summary>Fills the next frame, and plays it.</summary>
    static void Play(Action<OneFrameData> fill)
    {
        fill(Player.VreadData!.FrameDatas[0]);
        PlayFrames();
    }

    [Fact]
    public void Start_rows_that_are_unknown_doubled_or_beyond_the_fourth_place_are_left_out()
    {
        var record = Duel();
        record.actorInfo.AddRange([Unit(3, true, role: 999_999), Unit(Mine, false, role: 102)]);
        record.actorInfo.AddRange(Enumerable.Range(4, 5).Select(id => Unit(id, true)));
        record.petInfo.AddRange([new() { bid = 5, tmpId = 1 }, new() { bid = Pet, tmpId = 2 }, new() { bid = Pet, tmpId = 2, isMine = 1 }]);
        Watch(record);
        Assert.Equal([Mine, 4, 5, 6], Player.MineActorList.Keys);
        Assert.Equal([Theirs], Player.EnemyActorList.Keys);
        Assert.Equal((0, 2), (Player.MinePetList.Count, Player.EnemyPetList.Keys.Single()));
        Assert.Equal([600, 600, 600, 600], Player.MineActorList.Values.Select(static unit => unit.Position.Z));
    }

    [Theory]
    [InlineData(1000, 300, 0, 700)]
    [InlineData(1000, -300, 0, 1000)]
    [InlineData(1000, 1, RecordPlayerHp.Miss, 1000)]
    [InlineData(0, 300, 1, 700)] // the recording of a real-time fight has no maximum
    public void A_life_row_moves_the_life_and_its_bar(long max, int change, byte kind, long life)
    {
        var record = Duel();
        record.actorInfo[0] = record.actorInfo[0] with { maxHp = max };
        Watch(record);
        Play(frame => frame.hpInfos.Add(new() { tmpId = Mine, changHp = change, atkType = kind }));
        Assert.Equal((life, life / 1000f), (Own.mVHP, Bar.PlayerHeadInfoGrid.Owner.GetBelow<RecordPlayerInfoItem>()!.hpBar.fillAmount));
    }

    [Fact]
    public void A_repeated_attack_row_starts_anew_and_a_repeated_skill_row_does_not()
    {
        var role = RoleTable.Instance.mData.Values.First(static role => role.mID < 700
            && ((int[])[role.mNorAtkInfo[0], role.mSkillAtkInfo[0]]).All(static id => AttackInfoTable.Instance.getAttackInfo(id)!.mAtkInfo
                .mEffectInfoList.Any(static effect => EffectInfoTable.Instance.getEffectInfo(effect)!.mEffectTime > 5)));
        var record = Duel();
        record.actorInfo[0] = Unit(Mine, true, role.mID);
        Watch(record);
        Assert.Equal([true, true, true, false], ((RecordPlayerInfo[])[Row(Role_Attack), Row(Role_Attack),
            Row(Role_SkillAttack, role.mSkillAtkInfo[0]), Row(Role_SkillAttack, role.mSkillAtkInfo[0])]).Select(AddsEffects));

        static bool AddsEffects(RecordPlayerInfo row)
        {
            var before = Own.Objects.Count;
            Own.Show(row);
            return Own.Objects.Count > before;
        }
    }

    [Theory]
    [InlineData(Role_Run, -300, 550)] // it keeps backing away, at the new speed
    [InlineData(Role_Dam, -40, 580)] // a push has a speed of its own
    public void A_speed_row_changes_only_the_size_of_a_run(RoleState state, int speed, float place)
    {
        Watch(Duel());
        Play(frame => frame.roles.Add(Row(state, speed: speed)));
        Play(frame => frame.speedChangeInfos.Add(new() { tmpId = Mine, speedVal = 100 }));
        Own.UpdateFrame(0.5f);
        Assert.Equal(place, Own.Position.Z);
    }

    [Theory]
    [InlineData(300, ActName.Run)]
    [InlineData(-300, ActName.RunBack)]
    public void Whoever_backs_away_runs_backwards(int speed, string clip)
    {
        Watch(Duel());
        Own.Show(Row(Role_Run, speed: speed));
        Assert.True(Own.View.RoleAni!.IsPlaying(clip));
    }

    [Theory]
    [InlineData(1000, Role_Stand, Role_Die)] // real-time fights have no row for a plain death
    [InlineData(999, Role_Stand, Role_Stand)]
    [InlineData(1000, Role_Fly, Role_Fly)] // it comes down first
    public void A_unit_without_life_falls_at_once(int change, RoleState before, RoleState after)
    {
        Watch(Duel());
        Play(frame =>
        {
            frame.roles.Add(Row(before) with { flySpeed = 300, betHitY = -60 });
            frame.hpInfos.Add(new() { tmpId = Mine, changHp = change });
        });
        Assert.Equal((after, true), (Own.VState, Own.Owner.Active));
    }

    [Fact]
    public void A_unit_killed_in_the_air_comes_down_and_does_not_stand_up_at_the_end()
    {
        Watch(Duel(steps: 1));
        Play(frame =>
        {
            frame.roles.Add(Row(Role_Fly) with { flySpeed = 300, betHitY = -60 });
            frame.hpInfos.Add(new() { tmpId = Mine, changHp = 5000 });
        });
        Assert.Equal(-60, Own.Position.Y);
        game.StepUntil(static () => Own.Position.Y == Global.earthHight && !Player.VIsVedioEnd);
        RushToEnd();
        Assert.Equal((false, true), (Own.Owner.Active, Player.VGetActor(Theirs)!.Owner.Active));
    }

    [Fact]
    public void Each_state_has_one_icon_until_it_ends_or_its_carrier_dies()
    {
        const int Stacking = 5;
        HeadlessGame.AddRows(SkillStateInfoTable.Instance, $"mID={Stacking} mIconID=11 mStateResList=900149;900150");
        var icons = new List<int>();
        Watch(Duel());
        foreach (var put in (byte[])[1, 1, 0]) Count(frame => frame.stateInfos.Add(new() { tmpId = Stacking, actorId = Mine, isCreate = put }));
        Count(frame =>
        {
            frame.roles.Add(Row(Role_Die) with { bid = 99 });
            frame.stateInfos.Add(new() { tmpId = Stacking, actorId = Mine, isCreate = 1 });
        });
        Assert.Equal([1, 2, 1, 0], icons);

        void Count(Action<OneFrameData> fill)
        {
            Play(fill);
            icons.Add(Bar.PlayerHeadInfoGrid.Owner.GetBelow<RecordPlayerInfoItem>()!.states.Owner.Children.Count(static icon => icon.Active));
        }
    }

    [Fact]
    public void A_summon_joins_its_side_and_leaves_nothing_behind()
    {
        var record = Duel(steps: 200);
        record.actorInfo[1] = Unit(Theirs, false, Summoner);
        Watch(record);
        Play(frame =>
        {
            RecordActorInfo[] rows = [Summoning(call: 5, tmpId: 20), Summoning(role: 102, tmpId: 21), Summoning(tmpId: Mine), Summoning()];
            foreach (var row in rows) frame.callActorInfos.Add(row);
        });
        Assert.Equal([Theirs, Summon], Player.EnemyActorList.Keys);
        var summon = Player.VGetActor(Summon)!.Owner;
        Play(frame => frame.hpInfos.Add(new() { tmpId = Summon, changHp = 5 }));
        Play(frame =>
        {
            frame.callActorInfos.Add(Summoning(role: 0));
            frame.callActorInfos.Add(Summoning(role: 0, tmpId: Theirs));
        });
        Assert.Equal([Theirs], Player.EnemyActorList.Keys);
        Assert.True(summon.Find("diemodel/ModelDie_1")!.ActiveInScene);
        game.Step(135);
        Assert.Equal((false, 0), (summon.Alive, Player.EffectManager!.Children.Count));
    }

    [Fact]
    public void An_arc_comes_down_on_its_target_and_stays_until_its_row()
    {
        var fly = FlyInfoTable.Instance.mData.Values.First(static row => row.mTargetType == TargetType.Target_Parabola);
        Watch(Duel());
        Play(frame =>
        {
            frame.effectInfos.Add(new() { tmpId = 7, actorId = 99, startPosZ = 600, isParabola = 1, parabolaTarPos = 1100, flyInfoId = fly.mID });
            frame.effectInfos.Add(new() { tmpId = 8, flyInfoId = -4 });
        });
        var bullet = Assert.Single(Player.VEffectList);
        for (var frame = 0; frame < 2000; frame++) bullet.UpdateFrame(0.002f);
        Assert.Equal(1100, bullet.Position.Z, tolerance: 10);
        Play(frame => frame.effectInfos.Add(new() { tmpId = 8 }));
        Assert.Single(Player.VEffectList);
        Play(frame => frame.effectInfos.Add(new() { tmpId = 7 }));
        Assert.Empty(Player.VEffectList);
    }

    [Fact]
    public void A_pet_runs_by_its_row_and_stays_hidden_once_it_has_gone()
    {
        var record = Duel();
        record.petInfo.Add(new() { bid = Pet, tmpId = 1, isMine = 1, startPosition = 500 });
        Watch(record);
        var pet = Player.MinePetList[1];
        Play(frame => frame.pets.Add(new() { tmpId = 1, left = 1, petState = (byte)PetState.Pet_Run, moveSpeed = 300, nowPosZ = 400 }));
        pet.UpdateFrame(0.5f);
        Assert.Equal(250, pet.Position.Z);
        foreach (var state in (PetState[])[PetState.Pet_Hide, PetState.Pet_Skill])
            Play(frame => frame.pets.Add(new() { tmpId = 1, petState = (byte)state }));
        Assert.Equal((false, 0), (pet.Owner.Active, pet.Objects.Count));
    }
}
