using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Client.FightState;

namespace Veloria.Tests.Client.Fights;

public sealed class ControlBarTests : DirectorTest
{
    readonly HeldKeys keys = new();

    public ControlBarTests()
    {
        game.World.Service<Keyboard>().Source = keys;
        SetWaves([[Minion], [Minion]]);
    }

    static RoleControl Bar => RoleControl.Instance;
    static PlayerActor Hero => Director.PlayerCtrl!;

    void Type(Key key)
    {
        keys.Down(key);
        game.Step();
        keys.Up(key);
        game.Step();
    }

    static void SetPlayer(int level, int vip = 0) => (Client.PlayerInfo.level, Client.PlayerInfo.vip) = (level, vip);

    [Fact]
    public void Keys_can_walk_and_cast_at_the_same_time_and_the_pad_turns_the_hero()
    {
        Begin();
        var from = Hero.Position.Z;
        keys.Down(Key.D);
        game.Step(5);
        Assert.True(Hero.Position.Z > from);
        keys.Down(Key.Left);
        game.Step(3);
        Assert.False(Hero.getLeft());

        var skill = Hero.SkillCDList[1];
        skill.mCDTime = skill.mCDMaxTime;
        Type(Key.Digit2);
        Assert.True(skill.mCDTime < skill.mCDMaxTime);
    }

    [Theory]
    [InlineData(1136, 640)]
    [InlineData(1280, 800)]
    [InlineData(1440, 960)]
    [InlineData(1024, 768)]
    public void Boss_bar_leaves_pad_skills_and_fighters_free(int width, int height)
    {
        const float Feet = 180;
        SetWaves([[Elite]]);
        Begin();
        game.World.Service<WindowSpace>().Resize(width, height);
        game.Step();
        var bar = BoundsOf(Bar.bossInfoSet.root);
        Assert.InRange(bar.Max.Y + game.World.Service<WindowSpace>().Height / 2, 0, Feet);
        foreach (var name in (string[])["move", "Skill0"])
        {
            var button = BoundsOf(Bar.Owner.FindDeep(name)!);
            Assert.True(bar.Min.X > button.Max.X || bar.Max.X < button.Min.X || bar.Min.Y > button.Max.Y, $"the bar lies over {name}");
        }

        static Bounds BoundsOf(SceneObject thing) => Bounds.OfWidgets(thing, null);
    }

    [Fact]
    public void A_tap_shorter_than_a_step_strikes_and_then_stops()
    {
        Begin();
        keys.Down(Key.Space);
        keys.Up(Key.Space);
        for (var i = 0; i < 12; i++) game.World.Frame(0.005f);
        Assert.Equal(RoleState.Role_Attack, Hero.ActorState);
        game.StepUntil(() => Hero.ActorState == RoleState.Role_Stand, limit: 40);
    }

    [Theory]
    [InlineData(1800, "01:30", false)]
    [InlineData(221, "00:12", false)]
    [InlineData(201, "00:11", false)]
    [InlineData(200, "00:10", true)]
    [InlineData(-1, "00:00", true)]
    public void The_clock_counts_a_begun_second_and_blinks_for_the_last_ten(int steps, string shown, bool blinks)
    {
        Launch();
        Director.mFightTime = steps;
        game.Step();
        Assert.Equal((shown, blinks), (game.TextOf("m_TimeLabel"), Bar.m_TimeLabelBG.Enabled));
    }

    [Theory]
    [InlineData(30, 0, new[] { 1.2f, 1.5f, 2, 1.2f })]
    [InlineData(20, 0, new[] { 1.2f, 1.5f, 1.5f, 1.2f, 1.5f, 1.5f })] // the closed top speed is told of once, then passed over
    [InlineData(5, 0, new[] { 1.2f, 1.2f })]
    [InlineData(5, 1, new[] { 1.2f, 1.5f, 1.5f })]
    public void Speed_button_cycles_through_the_unlocked_speeds(int level, int vip, float[] speeds)
    {
        SetPlayer(level, vip);
        Begin();
        game.Press("auto");
        Assert.Equal(1, Time.Scale);
        foreach (var speed in speeds)
        {
            game.Press("ChangeSpeed");
            Assert.Equal(speed, Time.Scale);
        }
    }

    [Fact]
    public void A_closed_speed_names_the_levels_that_open_it()
    {
        SetPlayer(20, 0);
        Client.GameSetting.GameSpeed = Global.DoulbeGameSpeed;
        Begin();
        game.Press("auto");
        game.Press("ChangeSpeed");
        Assert.Equal("The fastest speed opens at level 25, or earlier from VIP 3.", game.TextOf("ShowTipsUI/mTips"));
    }

    [Fact]
    public void The_lesson_on_the_auto_switch_ends_with_its_fight()
    {
        Begin();
        GuidManager.Instance.StartBrachGuid(19);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_CloseWindow, "PVELoadingUI");
        var lesson = GuidManager.Instance.BranchGuidList[^1];
        Assert.NotNull(lesson.mGuidObj);
        UIManager.Instance.CloseUI("ControlUI");
        Assert.True(lesson.bOver);
        Assert.Null(lesson.mGuidObj);
    }

    [Fact]
    public void A_stored_speed_is_capped_by_the_level_and_steering_is_always_normal()
    {
        (Client.GameSetting.GameSpeed, Client.GameSetting.bAuto) = (2, true);
        Begin();
        Assert.Equal(1.5f, Time.Scale);
        game.Press("auto");
        Assert.Equal((1.2f, false), (Time.Scale, game.Exists("ChangeSpeed")));
    }

    [Theory]
    [InlineData(FightState_Pause, 0)]
    [InlineData(FightState_ShowSkill, 0)]
    [InlineData(FightState_SlowPlay, 0.3f)]
    public void Auto_and_speed_buttons_keep_the_time_scale_while_the_fight_is_paused_or_slowed(FightState state, float scale)
    {
        Client.GameSetting.GameSpeed = Global.NorGameSpeed;
        Begin();
        (Director.FightState, Time.Scale) = (state, scale);
        Bar.SetAuto();
        Bar.ChangeSpeed();
        Assert.Equal((scale, 1.5f), (Time.Scale, Bar.GameSpeed));
    }

    [Fact]
    public void Escape_pauses_and_resumes_at_the_chosen_speed()
    {
        (Client.GameSetting.GameSpeed, Client.GameSetting.bAuto) = (1.5f, true);
        Begin();
        Type(Key.Escape);
        Assert.Equal((FightState_Pause, 0), (Director.FightState, Time.Scale));
        Type(Key.Tab);
        Assert.True(Bar.Auto);
        Type(Key.Escape);
        Assert.Equal((FightState_Fight, 1.5f), (Director.FightState, Time.Scale));
    }

    [Theory]
    [InlineData(FightState_ReadyFight)]
    [InlineData(FightState_NextRound)]
    public void Escape_during_a_run_pauses_when_the_wave_begins(FightState run)
    {
        Launch();
        if (run == FightState_NextRound)
        {
            StepTo(FightState_Fight);
            Kill(Living);
            Hero.Position = Hero.Position with { Z = 1900 };
            StepTo(run);
        }
        Type(Key.Escape);
        Assert.Equal(run, Director.FightState);
        game.Step();
        Assert.Contains("A breather, once everybody is in place.", game.Texts);
        StepTo(FightState_Pause);
        game.Step();
        Assert.False(game.Exists("ShowTipsUI"));
        Type(Key.Escape);
        game.Step(5);
        Assert.Equal(FightState_Fight, Director.FightState);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(16, false)]
    [InlineData(17, true)]
    public void Pause_button_is_hidden_during_the_first_lessons(int guidePoint, bool pauses)
    {
        Client.PlayerInfo.guide_point = guidePoint;
        Launch();
        Assert.Equal(pauses, game.Exists("PauseBtn"));
    }

    [Fact]
    public void A_refused_exit_leaves_the_pause_usable()
    {
        game.Server.Answer((PBExitFightRequest _) => new PBExitFightResponse { result = "No" });
        Begin();
        game.Press("PauseBtn");
        game.Press("ExitBtn");
        game.Step(3);
        Assert.Equal(Stage, Assert.Single(game.Server.Sent<PBExitFightRequest>()).fid);
        game.Press("StartBtn");
        Assert.Equal(FightState_Fight, Director.FightState);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void First_clear_shows_the_auto_switch_only_if_auto_is_on(bool storedAuto, bool shown)
    {
        (Client.FightTarget.FirstClear, Client.GameSetting.bAuto) = (true, storedAuto);
        Launch();
        Assert.Equal(shown, game.Exists("auto"));
    }

    [Fact]
    public void Exploration_fight_after_a_first_clear_shows_the_auto_switch()
    {
        Client.FightTarget.FirstClear = true;
        Launch(Client.StartMysticalFight);
        Assert.True(game.Exists("auto"));
    }

    [Fact]
    public void A_speed_chosen_during_a_story_holds_when_it_ends()
    {
        Client.GameSetting.GameSpeed = Global.NorGameSpeed;
        Begin();
        Director.FightState = FightState_PlayStory;
        Bar.SetAuto();
        Bar.ChangeSpeed();
        Director.PlayStoryOver();
        Assert.Equal(1.5f, Time.Scale);
    }

    [Theory]
    [InlineData("Haycart Circle", true)]
    [InlineData("", false)]
    public void Title_ribbon_is_hidden_for_a_stage_without_a_title(string title, bool shown)
    {
        Stages[Stage] = Stages[Stage] with { mDungeonTitle = title };
        Launch();
        Assert.Equal(shown, Bar.startAni.Owner.Active);
    }

    [Theory]
    [InlineData(20, "2", 0.1f)]
    [InlineData(19, "1", 0.095f)]
    [InlineData(1, "1", 0)]
    [InlineData(0, "", 0)]
    public void Skill_button_shows_the_remaining_cool_down(int left, string seconds, float shade)
    {
        Begin();
        (Hero.SkillCDList[0].mCDMaxTime, Hero.SkillCDList[0].mCDTime) = (200, 200 - left);
        Bar.resetCDTime();
        Assert.Equal((seconds, shade, left == 0), (Bar.m_RoleCDNum[0].text, Bar.m_RoleCDBtn[0].fillAmount, Bar.m_RoleCDReady[0].Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ready_skill_is_covered_and_keeps_its_glow_while_a_state_or_another_skill_forbids_it(bool silenced)
    {
        Begin();
        Hero.SkillCDList[0].mCDTime = Hero.SkillCDList[0].mCDMaxTime;
        var silence = SkillStateInfoTable.Instance.mData.Values.First(static row => row.mAddStateInfo.mStateType == StateType.State_NoSkill);
        if (silenced) Hero.State.StateList.Add(new(silence, Hero));
        else Hero.m_State = RoleState.Role_SkillAttack;
        Bar.resetCDTime();
        Assert.Equal((1, true), (Bar.m_RoleCDBtn[0].fillAmount, Bar.m_RoleCDReady[0].Active));
    }

    [Fact]
    public void The_pet_s_button_comes_with_the_pet_and_spends_its_skill()
    {
        Client.formationPetId = PetTable.Instance.mData.Keys.First();
        Client.HeroData[103].pets.Add(new() { key = 0, value = Client.formationPetId });
        Begin();
        Director.PetSkillCD = Director.PetSkillMaxCD;
        game.Step(30);
        Assert.Equal((true, true), (Bar.petCDReady.ActiveInScene, Bar.petAtkBtn.mSprite!.sprite != null));
        var life = Director.PetPlayerCtrl!.NowHP;
        Director.PetPlayerCtrl.SetHp(0);
        Type(Key.Digit4);
        Assert.Equal((false, Director.PetSkillMaxCD), (Bar.petCDReady.Active, Director.PetSkillCD));
        Director.PetPlayerCtrl.SetHp(life);
        Type(Key.Digit4);
        game.StepUntil(() => Bar.petCDNum.text != "", limit: 40);
    }

    [Fact]
    public void Tab_goes_round_the_living_heroes_and_shows_their_skills()
    {
        Begin();
        var steered = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            Type(Key.Tab);
            steered.Add(Hero.RoleData.mID);
            Assert.Equal(Hero.RoleData.mSkillAtkInfo.Select(id => $"{id}"),
                Bar.m_RoleAtkBtn.Skip(1).Where(button => button.Owner.Active).Select(button => button.mSprite!.spriteName));
        }
        Assert.Equal([101, 103, 108], steered.Order());
    }

    [Fact]
    public void When_the_steered_hero_dies_a_living_teammate_can_be_taken_over()
    {
        Begin();
        var survivor = Director.RoleList.Last(unit => unit != Hero);
        Kill(Hero);
        game.Step(2);
        Assert.Single(game.Texts, Dialogs.Text(294));
        game.Press($"Icon{survivor.TmpID}");
        Assert.Same(survivor, Hero);
        game.Step(2);
        Assert.DoesNotContain(Dialogs.Text(294), game.Texts);
    }

    [Fact]
    public void State_icons_follow_their_hero_through_a_switch_and_into_the_next_wave()
    {
        Begin();
        var first = Hero;
        var weaker = SkillStateInfoTable.Instance.mData.Values.First(row =>
            row.mAddStateInfo is { mStateType: StateType.State_ChangeDef, mIconID: > 0, mSurplusTime: > 40 });
        first.State.addState(weaker, 1, first);
        Assert.Single(game.RowsOf("m_PlayerCtrl/states"));
        Type(Key.Tab);
        Assert.Empty(game.RowsOf("m_PlayerCtrl/states"));
        Bar.SetRoundNum(2);
        Assert.Single(game.RowsOf($"item{first.RoleData.mID}/states"));
    }

    [Fact]
    public void A_portrait_follows_a_change_of_the_largest_life()
    {
        Begin();
        Hero.mHP = Hero.MaxHP / 2;
        Hero.changeAttr(RoleATTR.ATTR_LIFE, Hero.MaxHP);
        Assert.Equal(0.75f, Bar.Owner.FindDeep("m_PlayerCtrl")!.Get<PlayerInfoSetItem>()!.hpBar.fillAmount);
    }

    [Fact]
    public void Living_heroes_show_the_life_regained_before_the_next_wave()
    {
        Begin();
        Kill(Director.RoleList.Last(unit => unit != Hero));
        Bar.SetRoundNum(2);
        Assert.Equal(2, game.Texts.Count(text => text == $"+{Hero.MaxHP / 10}"));
        game.Step(40);
        Assert.DoesNotContain($"+{Hero.MaxHP / 10}", game.Texts);
    }

    [Fact]
    public void Healing_skill_can_be_cast_between_two_waves()
    {
        const int Healer = 103;
        SetTeam(attack: 10_000, Healer, 101);
        Begin();
        var skill = Hero.SkillCDList[0];
        skill.mCDTime = skill.mCDMaxTime;
        var wounded = Director.RoleList.First(unit => unit != Hero);
        wounded.changeHP(wounded.NowHP / 2, HitKind.Plain, wounded, false);
        var life = wounded.NowHP;
        Kill(Director.EnemyList);
        game.Step(2);
        Assert.True(Director.CanRunNext());
        Type(Key.J);
        game.StepUntil(() => wounded.NowHP > life, limit: 40);
    }

    [Fact]
    public void Skills_of_a_fallen_hero_lose_their_glow()
    {
        Begin();
        var skill = Hero.SkillCDList[0];
        skill.mCDTime = skill.mCDMaxTime;
        Bar.resetCDTime();
        Assert.True(Bar.m_RoleCDReady[0].Active);
        Kill(Hero);
        Bar.resetCDTime();
        Assert.Equal((1, false), (Bar.m_RoleCDBtn[0].fillAmount, Bar.m_RoleCDReady[0].Active));
    }

    [Fact]
    public void Unhurt_boss_nearly_fills_its_bar()
    {
        Launch();
        var bar = Bar.bossInfoSet;
        for (var life = 1000L; life < 100_000_000; life += life / 150)
        {
            bar.splitNumber = HpBarValueTable.Instance.GetHpBarValue(life);
            Assert.True(bar.getHpbarFillAmount(life) > 0.89f, $"{life} in layers of {bar.splitNumber}");
        }
    }

    [Theory]
    [InlineData(12000, 3, 0.4f)]
    [InlineData(10000, 2, 1)]
    [InlineData(5000, 1, 1)]
    [InlineData(0, 1, 0)]
    [InlineData(30_000_002_500, 6_000_001, 0.5f)]
    public void Boss_bar_shows_the_number_and_the_fill_of_its_layers(long life, long layers, float fill)
    {
        var bar = Bar.bossInfoSet;
        bar.splitNumber = 5000;
        bar.SetInfo(life);
        Assert.Equal(($"x {layers}", fill, layers > 1), (bar.numText.text, bar.hpBar.fillAmount, bar.hpBgBar.Owner.Active));
        Assert.Equal(bar.barColors[(int)((layers - 1) % bar.barColors.Count)], bar.hpBar.color);
    }

    [Fact]
    public void The_bar_of_a_beaten_elite_stays_for_two_seconds()
    {
        SetWaves([[Elite, Minion]]);
        Begin();
        Kill(Living.Where(enemy => enemy.RoleData.mID == Elite));
        var end = Time.Steps + 40;
        game.StepUntil(() => !Bar.bossInfoSet.root.Active, limit: 60);
        Assert.InRange(Time.Steps, end, end + 1);
    }

    [Fact]
    public void Boss_bar_keeps_showing_the_boss_when_an_elite_appears_and_dies()
    {
        SetWaves([[Boss, Elite]], bossModel: 1);
        Begin();
        Kill(Living.Where(enemy => enemy.RoleData.mID == Elite));
        game.Step(60);
        var head = $"L-{Director.mBossActor!.RoleData.mHeadID}";
        Assert.Equal((true, head), (Bar.bossInfoSet.root.Active, Bar.bossInfoSet.headIcon.spriteName));
    }

    [Fact]
    public void Boss_bar_moves_on_from_a_dead_elite_to_a_living_one()
    {
        SetWaves([[Elite, Elite]]);
        Begin();
        Kill(Living.First());
        game.Step(60);
        Assert.Equal((true, false), (Bar.bossInfoSet.root.Active, Bar.bossInfoSet.beaten.Active));
    }

    [Fact]
    public void Boss_bar_is_not_seen_behind_the_warning_or_a_speech_bubble()
    {
        SetWaves([[Boss]], bossModel: 1);
        Begin();
        Assert.True(game.Exists("bossName"));
        Bar.setWarningObj(true);
        Assert.False(game.Exists("bossName"));
        Bar.ShowBossDialog("One", 101, 1);
        Bar.setWarningObj(false);
        Assert.False(game.Exists("bossName"));
        game.StepUntil(() => !game.Exists("speech"), limit: 40);
        Assert.True(game.Exists("bossName"));
    }

    [Fact]
    public void An_enemy_s_bar_shows_after_a_hit_and_fades()
    {
        var bar = AssetStore.Find<SceneObject>("Prefabs/HPBar")!.Copy().Get<EnemyHpBar>()!;
        float AlphaAfter(int steps)
        {
            game.Step(steps);
            return bar.HpBar.alpha;
        }
        Assert.Equal(0, AlphaAfter(1));
        bar.SetHp(0.5f);
        Assert.Equal([1, 0.5f, 0], [AlphaAfter(40), AlphaAfter(5), AlphaAfter(5)]);
        bar.SetHp(0.25f);
        bar.SetHp(0);
        Assert.Equal(0, AlphaAfter(1));
    }

    [Fact]
    public void Second_speech_bubble_survives_the_closing_of_the_first()
    {
        Begin();
        Bar.ShowBossDialog("One", 101, -1);
        Bar.CloseBossDialog();
        Bar.ShowBossDialog("Two", 103, 1);
        game.Step(5);
        Assert.Equal(("Two", false), (game.TextOf("speech"), game.Exists("m_PlayerCtrl")));
        game.Step(20);
        Assert.Equal((false, true), (game.Exists("speech"), game.Exists("m_PlayerCtrl")));
    }

    [Fact]
    public void The_shade_of_the_enemy_row_shows_only_while_that_row_has_a_portrait()
    {
        Begin();
        Bar.Showm_EnemysRootBG();
        Assert.False(Bar.m_EnemysRootBG.Active);
        Bar.AddPlayer(Director.EnemyList[0]);
        Bar.Showm_EnemysRootBG();
        Assert.True(Bar.m_EnemysRootBG.Active);
        Bar.ClearAllEnemy();
        Bar.Showm_EnemysRootBG();
        Assert.False(Bar.m_EnemysRootBG.Active);
    }
}
