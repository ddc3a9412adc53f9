using protobuf;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.RoleState;
using static Veloria.Tables.StateType;

namespace Veloria.Tests.Rules.Fights;

public sealed class InstantStepTests : InstantTest
{
    void MeetCaster(string role = "")
    {
        Meet([Dummy($"mSkillAtkInfo={Skill} {role}")], [Dummy()]);
        Own.setSkillAtk(0);
    }

    [Theory]
    [InlineData(false, false, FightOutcome.Lost, 1801, 1800)]
    [InlineData(false, true, FightOutcome.Won, 6, 5)]
    [InlineData(true, false, FightOutcome.Lost, 6, 5)]
    [InlineData(true, true, FightOutcome.Lost, 6, 5)]
    public void The_fight_ends_with_a_side_or_the_time(bool ownFalls, bool otherFalls, int result, int frames, int used)
    {
        Meet([Dummy()], [Dummy()]);
        Step(5);
        if (ownFalls) Own.changeHP(5000, 0, Other, true);
        if (otherFalls) Other.changeHP(5000, 0, Own, true);
        Quick.startFight();
        Assert.Equal((result, frames, used), (Quick.Result, Record.FrameDatas.Count, Quick.UsedSteps));
        Assert.Equal((ownFalls ? 1 : 0, otherFalls ? 1 : 0, otherFalls ? 1000 : 0), (Quick.DieNum, Quick.KillEnemy, Quick.AllDps));
    }

    [Fact]
    public void A_win_pays_stolen_life_and_removes_bullets_in_the_last_frame()
    {
        Attack(Skill, "mAtkType=1 mAddHPTime=100", Fly("mEffectType=1", "mAtkMoveSpeed=10"));
        MeetCaster();
        Step(3);
        Own.changeHP(300, 0, Other, true);
        Own.DamAddHP(70);
        Other.SetHp(0);
        Step();
        Assert.Equal((770, -70, 0), (Own.NowHP, Frame.hpInfos[0].changHp, Frame.effectInfos[0].flyInfoId));
    }

    [Fact]
    public void A_runner_moves_within_its_step_and_its_rows_keep_the_sign_of_the_speed()
    {
        Meet([Fighter()], [Dummy()]);
        Step(2);
        Assert.Equal(new() { bid = Own.RoleData.mID, tmpId = 1, roleState = (byte)Role_Run, moveSpeed = 400, nowPosZ = 725 }, Frame.roles[0]);
        Step(3);
        Assert.Equal(785, Own.Position.Z);
        Own.bForward = false;
        Own.AddRecordInfo(0, default);
        Assert.Equal(-400, Frame.roles[0].moveSpeed);
    }

    [Fact]
    public void A_normal_attack_stands_still_while_a_skill_waits()
    {
        var lunge = Attack(1002, "", Hit("mAtkMoveSpeed=100"));
        Meet([Dummy($"mNorAtkInfo={lunge} mSkillAtkInfo={Attack(Skill, "mCDTime=999", Hit())}")], [Dummy()]);
        Own.NorAtk();
        Step();
        Own.setSkillAtk(0);
        Step(3);
        Assert.Equal((Role_Attack, 730), (Own.m_State, Own.Position.Z));
    }

    [Theory]
    [InlineData(false, Role_Lie)]
    [InlineData(true, Role_Die)]
    public void A_unit_knocked_up_at_600_lands_in_its_ninth_step(bool killed, RoleState landed)
    {
        Meet([Dummy()], [Dummy(), Dummy()]);
        Strike(Own, Other, "mDamType=1 m_DamFlySpeed=600");
        if (killed) Other.changeHP(5000, 0, Own, true);
        Step(4);
        Assert.Equal(FightRules.earthHight + 57.5f, Other.Position.Y);
        Assert.Equal(5, StepsTo(() => Other.m_State != Role_Fly));
        Assert.Equal((landed, (byte)landed, FightRules.earthHight), (Other.m_State, Frame.roles[0].roleState, Other.Position.Y));
    }

    [Fact]
    public void Bodies_block_within_the_step()
    {
        Meet([Dummy()], [Dummy()]);
        Put(Own, Other.Position.Z - 30);
        Step();
        Assert.Equal(Other.Position.Z - 101, Own.Position.Z);
    }

    [Fact]
    public void An_arc_that_lands_is_removed_without_a_last_strike()
    {
        var arc = Fly("mTargetType=3", "mAtkRectMove=0,60 mAtkMoveSpeed=1200 mAtkWidth=10");
        Attack(Skill, "mAtkType=1", arc);
        MeetCaster();
        Put(Own, 700);
        Put(Other, 1300);
        StepsTo(() => Quick.EffectList.Count > 0);
        var made = Frame.effectInfos[0];
        Assert.Equal((arc, -40, 700, 1, 1300), (made.flyInfoId, made.startPosY, made.startPosZ, made.isParabola, made.parabolaTarPos));
        Assert.Equal(9, StepsTo(() => Quick.EffectList.Count == 0));
        Assert.Equal(made with { flyInfoId = 0, startPosY = -100, startPosZ = 1300 }, Frame.effectInfos[0]);
        Assert.Equal(1000, Other.NowHP);
    }

    [Fact]
    public void Jumps_and_misses_have_rows()
    {
        Attack(Skill, "mAtkType=3", Hit("mAtkRectMove=-120,0"));
        MeetCaster();
        StepsTo(() => Own.Position.Z > 1000);
        Assert.Equal(1203, Frame.roles[0].nowPosZ);
        Other.mMissNorAtk = 10000;
        Own.NorAtk();
        StepsTo(() => Frame.hpInfos.Count > 0);
        Assert.Equal((new RecordPlayerHp { tmpId = 2, changHp = 1, atkType = RecordPlayerHp.Miss }, 1000), (Frame.hpInfos[0], Other.NowHP));
    }

    [Theory]
    [InlineData(StateTargetType.Target_All, 1)]
    [InlineData(StateTargetType.Target_AllEnemy, 0)]
    public void A_state_attack_reaches_friends_but_no_enemy(StateTargetType target, int states)
    {
        Attack(Skill, "mAtkType=2", Hit($"mAddStateList={StateRow(StateType.State_NoFly, $"mTarget={(int)target}").mID}"));
        MeetCaster();
        StepsTo(() => Own.m_State == Role_SkillAttack && Own.m_AtkCount > 0);
        Assert.Equal((states, 0), (Own.State.StateList.Count, Other.State.StateList.Count));
    }

    [Fact]
    public void A_summon_has_no_entrance_and_its_rows_name_its_side_whichever_way_it_faces()
    {
        Row(SkillLevelInfoTable.Instance, 7, "mSkill=5000");
        var helper = Role("mRoleType=0");
        Attack(Skill, "mAtkType=4 mLevelPer=7 mCDTime=0", Row(CallInfoTable.Instance, 31, $"mCallID={helper} mCallPos=160 mLiveTime=3 mDelay=1"));
        MeetCaster();
        Put(Own, 1800);
        StepsTo(() => Quick.RoleList.Count == 2);
        var entered = new RecordActorInfo { bid = helper, tmpId = 3, isMine = 1, startPosition = 1640, startHp = 31 };
        Assert.Equal((entered, Role_Stand, false), (Frame.callActorInfos[0], Quick.RoleList[1].m_State, Quick.RoleList[1].m_Left));
        Assert.Equal(3, StepsTo(() => Quick.RoleList.Count == 1));
        Assert.Equal(entered with { bid = 0, startPosition = 0 }, Frame.callActorInfos[0]);
        Assert.Equal((0, 1), (Quick.DieNum, Other.TargetList.Count));
    }

    [Fact]
    public void A_skill_for_the_whole_team_ends_with_the_fight()
    {
        Meet([Dummy()], [Dummy()]);
        Passive(987, kind: 1, (int)RoleATTR.ATTR_ATTACK, 30);
        Quick.AddPassiveSkillInfo(false, SkillDetailInfoTable.Instance.getSkillDetailData(987)!, 1);
        Assert.Equal((100, 130), (Own.Atk, Other.Atk));
        Meet([Dummy()], [Dummy()]);
        Assert.Equal(100, Other.Atk);
    }

    [Fact]
    public void The_end_of_a_life_debuff_revives_nobody_and_each_state_ends_once()
    {
        Meet([Dummy()], [Dummy(), Dummy()]);
        Step();
        var (curse, poison) = (StateRow(State_ChangeHPMax, "mChangePer=-50 mSurplusTime=1"), StateRow(State_ChangeHP, "mChangePer=-300 mUseTime=1"));
        Other.addState(curse, 1, Own);
        Other.addState(poison, 1, Own);
        Step(2);
        Assert.Equal((0, 1), (Other.NowHP, Quick.KillEnemy));
        Assert.Equal([curse.mID, poison.mID], Record.FrameDatas[1].stateInfos.Rows.ToArray().Select(row => row.tmpId));
    }

    [Fact]
    public void HP_rows_add_up_to_the_life_while_states_move_its_maximum()
    {
        Meet([Dummy()], [Dummy()]);
        Step();
        Other.addState(StateRow(State_ChangeHPMax, "mChangePer=30"), 1, Own);
        Other.changeHP(200, 0, Own, true);
        Other.changeHP(1050, 0, Own, true);
        Other.addState(StateRow(State_ChangeHPMax, "mChangePer=-90"), 1, Own);
        Other.changeHP(-5000, 0, Other, true);
        Other.clearState();
        Assert.Equal([950, -350, 300, -900], Frame.hpInfos.Rows.ToArray().Select(row => row.changHp));
        Assert.Equal(1000, Other.NowHP);
    }

    [Fact]
    public void A_hit_beyond_32_bits_is_recorded_at_the_limit()
    {
        Meet([Dummy()], [Dummy()]);
        Step();
        Other.changeHP(5_000_000_000, 0, Own, true);
        Assert.Equal(int.MaxValue, Frame.hpInfos[0].changHp);
    }

    // --- pets ---

    QuickPet MeetWithPet(eFightType type = eFightType.FightType_Pet)
    {
        Row(GlobalValueTable.Instance, (int)GlobalValueType.Global_PetSkillCD, "mGlobalValue=20");
        Row(GlobalValueTable.Instance, (int)GlobalValueType.Global_PVPPetSkillCD, "mGlobalValue=30");
        var heal = StateRow(State_ChangeHPPer, "mChangePer=20 mTarget=2");
        OwnPet = Row(PetTable.Instance, 6001, $"mAIRange=120 mSkillId={Attack(Skill, "mAtkType=2", Hit($"mAddStateList={heal.mID}"))}");
        PBFightHeroInfo[] own = [Fighter(speed: 300), Dummy()];
        Heroes[own[0].hid] = new() { pets = [new() { key = 0, value = OwnPet }] };
        Meet(own, [Dummy()], type);
        Own.m_bAuto = false;
        return Own.mPet!;
    }

    PetState[] PetRows => Array.ConvertAll(Frame.pets.Rows.ToArray(), row => (PetState)row.petState);

    [Theory]
    [InlineData(eFightType.FightType_Pet, 21, 300)]
    [InlineData(eFightType.FightType_PVP, 31, 120)]
    public void A_pet_casts_after_its_own_cool_down_and_heals_a_tenth_among_players(eFightType type, int step, long life)
    {
        var pet = MeetWithPet(type);
        Quick.RoleList[1].SetHp(100);
        Assert.Equal(step, StepsTo(() => pet.State == PetState.Pet_Skill));
        Assert.Equal([PetState.Pet_Skill], PetRows);
        Assert.Equal(10, StepsTo(() => pet.State == PetState.Pet_Stand));
        Assert.Equal(life, Quick.RoleList[1].NowHP);
    }

    [Fact]
    public void A_pet_finishes_a_skill_before_it_follows()
    {
        var pet = MeetWithPet();
        Step(20);
        Put(Own, pet.Position.Z + 200);
        Step();
        Assert.Equal(PetState.Pet_Skill, pet.State);
    }

    [Fact]
    public void A_pet_follows_its_master_and_hides_once_when_the_master_falls()
    {
        var pet = MeetWithPet();
        Put(Own, pet.Position.Z + 200);
        Step();
        Assert.Equal((PetState.Pet_Run, 740f, 0), (Assert.Single(PetRows), pet.Position.Z, (int)Frame.pets[0].left));
        Assert.Equal(3, StepsTo(() => pet.State == PetState.Pet_Stand));
        Assert.Equal([PetState.Pet_Stand, PetState.Pet_Stand], PetRows);
        Own.changeHP(5000, 0, Other, true);
        Step();
        Assert.Equal([PetState.Pet_Hide], PetRows);
        Step(40);
        Assert.All(Record.FrameDatas[^40..], frame => Assert.Equal(0, frame.pets.Count));
    }
}
