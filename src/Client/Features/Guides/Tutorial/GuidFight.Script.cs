using System.Numerics;
using static Veloria.Client.FightState;

namespace Veloria.Client;

// The thirty steps: what each begins with, what it does in every frame, and what in every fixed step.
partial class GuidFight
{
    const int Wren = 101, Pim = 108, Odette = 112, Hazel = 114, Lumi = 510;
    const int PointAtBoss = -3, PointAtBossWords = -2;
    const float WalkSpeed = 700, CameraSpeed = 900, ZoomEase = 0.4f, MeetingPlace = 800, MinionPlace = 1200, RestPlace = 600, Reach = 100;

    /// <summary>Where the camera stands after the run-in, with the hero at the edge of its view.</summary>
    const float FirstView = 900;

    /// <summary>Fixed steps within the script's steps.</summary>
    const int WalkLessonEnds = 61, BeforePointer = 10, MinionFalls = 180, EntranceEnds = 200, BossStrikes = 340, TeamFalls = 380, CurtainEnds = 60;

    static readonly Vector3 wholeField = new(8000, 0, 1024);

    /// <summary>Longest and present rest of the allies' skills when the last fight begins, so that they come one after another.</summary>
    static readonly (int Most, int Now)[][] allyCoolDowns =
    [
        [(300, 0), (3000, 0), (3000, 2960)],
        [(3000, 2960), (200, 0), (380, 0)],
        [(3000, 2800), (3000, 2996), (380, 0)],
    ];

    static PlayerActor Hero => Fight.PlayerCtrl!;

    /// <summary>The minion, and after its fall the boss.</summary>
    static Actor Enemy => Fight.EnemyList[0];

    static SceneObject Camera => Fight.mainCam.Owner;

    void BeginStep(int step)
    {
        switch (step)
        {
            case 1: MeetMinion(); break;
            case 2: Fight.FightState = FightState_Fight; break;
            case 3: Halt(); Walk(Hero, MeetingPlace); break;
            case 4: Stand(Hero, facesRight: true); Enemy.setNextPoint(MinionPlace, 0.5f, bLeft: false); break;
            case 5 or 16 or 17: Say(Hazel); break;
            case 6: Bar.CloseBossDialog(); break;
            case 7: BeginDuel(); break;
            case 8 or 11: Freeze(); break;
            case 9: Time.Scale = Global.NorGameSpeed; break;
            case 10: CloseIn(); break;
            case 12: LetMinionAnswer(); break;
            case 13: Cast(Enemy, 1); break;
            case 14: StepApart(); break;
            case 15 or 22 or 26: Say(Wren); break;
            case 18: CallBoss(); break;
            case 19: korenSound?.Play(); GuidManager.SetPoint(PointAtBossWords); Say(Wren); break;
            case 20: EndTalk(); Fight.AddGuidNpc(); bgSound?.Play(); break;
            case 21: Say(Pim); break;
            case 23: EndTalk(); Fight.AddGuidNpc2(); break;
            case 24: Say(Odette); break;
            case 25: Say(Lumi); break;
            case 27: BeginLastStand(); break;
            case 28: DropCurtain(); break;
            case LastStep: TidyUp(); Leave(); break;
        }
    }

    public void GuidFightRun()
    {
        if (GuidStep is 10 or 14 or 18) ShowField();
        if (GuidStep == 20 && bgSoundValume > 0.5f) MusicManager.Instance.SetVolume(bgSoundValume -= 0.05f);
        var done = GuidStep switch
        {
            0 => RunIn(),
            3 => FollowHero(),
            4 => Arrive(Fight.EnemyList),
            7 => IsReady(Hero, 2),
            10 => ArriveFacing(Hero, right: true),
            14 => ArriveFacing(Hero, right: true) & ArriveFacing(Enemy, right: false),
            20 or 23 => Arrive(Fight.RoleList),
            _ => false,
        };
        if (done) Next();
    }

    public void GuidFightCheck()
    {
        if (!IsRunning) return;
        addCount++;
        switch (GuidStep)
        {
            case 2 when Hero.Position.Z > MeetingPlace || addCount >= WalkLessonEnds: Next(); break;
            case 5 or 6 when addCount == BeforePointer: addTarget(addBlock: true); break;
            case 9: CheckDuel(); break;
            case 12 when addCount >= BeforePointer && Enemy.ActorState == RoleState.Role_Stand: Next(); break;
            case 13 when Enemy.ActorState == RoleState.Role_Stand && Fight.isFight(): Next(); break;
            case 15 or 16 or 17 or 21 or 22 or 24 or 25 or 26 when addCount == 1:
                Bar.PauseMask.Active = true;
                addTarget(addBlock: false);
                break;
            case 18 when addCount == MinionFalls: FellMinion(); break;
            case 18 when addCount >= EntranceEnds: Next(); break;
            case 19 when addCount == 1: addTarget(addBlock: true); break;
            case 27: CheckLastStand(); break;
            case 28: FadeOut(); break;
        }
    }

    // --- moving ---

    static bool RunIn()
    {
        // A long frame would else leave the hero behind, out of the picture.
        Camera.Position = Camera.Position with { Z = Math.Min(Camera.Position.Z + CameraSpeed * Time.Delta, FirstView) };
        Fight.SceneMoveObj.Position = Camera.Position;
        Hero.setDieCam(Time.Delta, ZoomEase);
        Bar.hide1.Active = false;
        return Hero.RunToNext(Time.Delta) && Camera.Position.Z >= FirstView;
    }

    static bool FollowHero()
    {
        Hero.setDieCam(Time.Delta, ZoomEase);
        Hero.setCam(Time.Delta);
        return Hero.RunToNext(Time.Delta);
    }

    static void ShowField()
    {
        Fight.SceneMoveObj.Position = Camera.Position = Vector3.Lerp(Camera.Position, wholeField, 0.4f);
        Hero.setDieCam(Time.Delta, ZoomEase);
        FightCamera.SceneMove();
    }

    static void Halt()
    {
        Fight.FightState = FightState_Wait;
        Fight.delAllEffect();
        Bar.bMove = false;
    }

    static void Walk(Actor unit, float to) =>
        unit.setNextPoint(to, Math.Max(Math.Abs(to - unit.Position.Z) / WalkSpeed, Time.Step), bLeft: unit.Position.Z < to);

    static void Stand(Actor unit, bool facesRight)
    {
        unit.SetStand();
        unit.setLeft(facesRight);
    }

    static bool Arrive(List<Actor> side)
    {
        var arrived = true;
        foreach (var unit in side) arrived &= unit.ActorState != RoleState.Role_Run || unit.RunToNext(Time.Delta);
        if (arrived) side.ForEach(static unit => unit.SetStand());
        return arrived;
    }

    static bool ArriveFacing(Actor unit, bool right)
    {
        if (unit.ActorState != RoleState.Role_Run) return true;
        if (!unit.RunToNext(Time.Delta)) return false;
        Stand(unit, right);
        return true;
    }

    // --- the lessons ---

    void MeetMinion()
    {
        Fight.AddGuidEnemy(0);
        // A death would leave the script waiting for ever.
        Hero.KeepsLastLife = Enemy.KeepsLastLife = true;
        Enemy.SetStand();
        Hero.SetStand();
        // An arrow that is held is grey, and would stay so in the raised copy.
        Bar.RestPad();
        addTarget(addBlock: true);
    }

    static bool IsReady(Actor unit, int skill) => unit.SkillCDList[skill].mCDTime >= unit.SkillCDList[skill].mCDMaxTime;

    /// <param name="now">Stays as it is if none is given.</param>
    static void SetCoolDown(Actor unit, int skill, int most, int? now = null)
    {
        if (unit.SkillCDList.ElementAtOrDefault(skill) is { } slot)
        {
            slot.mCDMaxTime = most;
            slot.mCDTime = now ?? slot.mCDTime;
        }
    }

    static void MakeReady(Actor unit, int skill) => unit.SkillCDList[skill].mCDTime = unit.SkillCDList[skill].mCDMaxTime;

    static void Cast(Actor unit, int skill)
    {
        MakeReady(unit, skill);
        unit.setSkillAtk(skill);
    }

    static void BeginDuel()
    {
        SetCoolDown(Hero, 0, 400, 0);
        SetCoolDown(Hero, 1, 200, 0);
        SetCoolDown(Hero, 2, 100, 0);
        SetCoolDown(Enemy, 0, 3000);
        SetCoolDown(Enemy, 1, 240);
        SetCoolDown(Enemy, 2, 140, 0);
        Bar.resetCDTime();
        Bar.hide1.Active = true;
        Fight.SetGuidTarget();
        Fight.FightState = FightState_Fight;
    }

    void Freeze()
    {
        Time.Scale = 0;
        Hero.setLeft(true);
        addTarget(addBlock: true);
    }

    void CheckDuel()
    {
        var over = IsReady(Hero, 1);
        if (Enemy is NpcActor { Auto: true } && (over || IsReady(Enemy, 2)))
        {
            Enemy.setAtk(false);
            Enemy.changeAuto(false);
            if (!over) Cast(Enemy, 2);
        }
        if (over && Fight.isFight()) Next();
    }

    void CloseIn()
    {
        Halt();
        Stand(Hero, facesRight: true);
        Stand(Enemy, facesRight: false);
        if (Enemy.Position.Z - Hero.Position.Z is > 0 and < Reach) Next();
        else Walk(Hero, Enemy.Position.Z - Reach);
    }

    static void LetMinionAnswer()
    {
        Time.Scale = Global.NorGameSpeed;
        Fight.SetGuidTarget();
        Fight.FightState = FightState_Fight;
        Bar.bMove = false;
        Bar.SetHandleStatus(true);
    }

    static void StepApart()
    {
        MakeReady(Hero, 0);
        Bar.resetCDTime();
        Halt();
        Walk(Hero, RestPlace);
        Walk(Enemy, MinionPlace);
    }

    // --- the boss ---

    void Say(int speaker) => Bar.ShowBossDialog(Dialogs.Text(mGuidCheckOver[GuidStep].Text), speaker, time: 0);

    static void EndTalk()
    {
        Bar.CloseBossDialog();
        Bar.PauseMask.Active = false;
    }

    static void CallBoss()
    {
        GuidManager.SetPoint(PointAtBoss);
        EndTalk();
        Bar.ClearAllEnemy();
        // The shape that has been prowling behind the village is the one who comes now.
        foreach (var prowler in World.Current.Roots.SelectMany(static root => root.AllBelow<WendraAI>()).ToList()) prowler.Owner.Active = false;
        Fight.AddGuidBoss();
    }

    static void FellMinion()
    {
        const int BlownAway = 3, SecondsLeft = 5;
        Enemy.setDieAni(BlownAway);
        Enemy.Owner.Destroy(SecondsLeft);
        Fight.EnemyList.RemoveAt(0);
    }

    void BeginLastStand()
    {
        // The tables have no boss to lose to.
        if (Fight.EnemyList.Count == 0)
        {
            Next();
            return;
        }
        EndTalk();
        Bar.SetHandleStatus(false);
        SetCoolDown(Enemy, 0, 440);
        SetCoolDown(Enemy, 2, 3000, 3000 - BossStrikes);
        SetCoolDown(Hero, 0, 400);
        foreach (var (ally, coolDowns) in Fight.RoleList.Skip(1).Zip(allyCoolDowns))
            foreach (var (skill, (most, now)) in coolDowns.Index()) SetCoolDown(ally, skill, most, now);
        Fight.MyPassiveSkill.m_ATTR[(int)RoleATTR.ATTR_ATTACK] = 0;
        Fight.MyPassiveSkill.m_ATTR[(int)RoleATTR.ATTR_CURE_ADD] = 100000;
        Hero.KeepsLastLife = false;
        Enemy.KeepsLastLife = true;
        if (Enemy.isInFight()) Enemy.OverBirth();
        Enemy.SetStand();
        Fight.SetGuidTarget();
        Fight.FightState = FightState_Fight;
    }

    /// <summary>The team is meant to lose, however well it is played.</summary>
    void CheckLastStand()
    {
        if (addCount == BossStrikes) Cast(Enemy, 2);
        if (addCount >= TeamFalls && Fight.isFight())
            foreach (var unit in Fight.RoleList.FindAll(static unit => !unit.isDie())) unit.changeHP(unit.NowHP, HitKind.Plain, Enemy, true);
        if (Fight.RoleList.TrueForAll(static unit => unit.isDie())) Next();
    }

    static void DropCurtain()
    {
        if (Highlight.FindControl(Curtain) is not { } curtain) return;
        curtain.Active = true;
        curtain.GetBelow<TweenAlpha>()?.Replay();
    }

    void FadeOut()
    {
        if (bgSoundValume > 0) MusicManager.Instance.SetVolume(bgSoundValume -= 0.025f);
        else MusicManager.Instance.StopPlay();
        if (bgSound is { volume: > 0 }) bgSound.volume -= 0.05f;
        else bgSound?.Stop();
        if (addCount >= CurtainEnds) Next();
    }
}
