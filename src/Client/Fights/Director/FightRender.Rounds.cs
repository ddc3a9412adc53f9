using System.Globalization;
using static Veloria.Client.FightState;
using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// From the run to the field over the boss's entrance to the first blow, and on to the next wave.
partial class FightRender
{
    /// <summary>Steps of a run after which its wave appears.</summary>
    const int FirstWaveDelay = 40, NextWaveDelay = 10;

    /// <summary>How fast the view widens during a run.</summary>
    const float OpeningEase = 0.4f, NextRoundEase = 3, DuelEase = 100;

    /// <summary>Steps of a boss's entrance: its followers get the first to appear, its pose the second to sink in.</summary>
    const int FollowersTime = 30, PoseRest = 10;

    int m_RunNextTime, m_AddEnemyTime, m_BossWinTime;
    bool m_bAddEnemy;
    float m_RunNextSpeed;

    IReadOnlyList<EnemyInfo> Wave => m_DungeonInfo.mEnemyList[m_Round];
    bool HasNextRound => m_Round + 1 < m_MaxRound && m_DungeonInfo.mEnemyList[m_Round + 1].Count > 0;
    bool IsBossRound => !HasNextRound && m_DungeonInfo.mBossModel > 0 && Wave.Any(IsBoss);

    /// <summary>How the settings remember that this dungeon's stories have been told.</summary>
    string StoryKey => m_DungeonInfo.mID.ToString(CultureInfo.InvariantCulture);

    void ArmWave(int delay)
    {
        m_bAddEnemy = false;
        m_RunNextTime = 0;
        m_AddEnemyTime = delay;
    }

    void CheckNextRound()
    {
        if (++m_RunNextTime > m_AddEnemyTime) AddArmedWave();
    }

    void AddArmedWave()
    {
        if (m_bAddEnemy) return;
        m_bAddEnemy = true;
        addEnemy();
    }

    public void goNextRound()
    {
        EndShowSkill();
        m_FightState = FightState_NextRound;
        m_Round++;
        delEnemyList();
        ResetPassiveSkill();
        SendTo(RoleList, startPos, Global.RunNextTime, bLeft: true);
        Bar.SetRoundNum(m_Round + 1);
        if (IsBossRound) m_bAddEnemy = true;
        else ArmWave(NextWaveDelay);
        m_bCanRunNext = false;
        Bar.SetCanRunNext(false);
        delAllEffect();
        m_RunNextSpeed = (MidPoint - mainCam.Owner.Position.Z) / Global.RunNextTime;
        Bar.setHit(0, 0);
        mFightTime = Global.FightTime;
    }

    /// <summary>Summons have no place of their own: they keep to the hindmost hero.</summary>
    void SendTo(List<Actor> side, int[] places, float seconds, bool bLeft)
    {
        for (var i = 0; i < side.Count; i++)
            if (!side[i].isDie()) side[i].setNextPoint(LeftPoint + (i < places.Length ? places[i] : places.Min()), seconds, bLeft);
    }

    void RunReadyFight()
    {
        if (!isPvp) PanCamera();
        m_Player?.setDieCam(Time.Delta, isPvp ? DuelEase : OpeningEase);
        if (!(Run(RoleList) & (!isPvp || Run(EnemyList)))) return;
        Bar.setOpenObj(false);
        Arrive(IsBossRound && CanAddBoss());
    }

    void RunNextRound()
    {
        PanCamera();
        m_Player?.setDieCam(Time.Delta, NextRoundEase);
        if (Run(RoleList)) Arrive(IsBossRound);
    }

    void PanCamera() => MoveCamera(mainCam.Owner.Position.Z + Time.Delta * m_RunNextSpeed);

    void MoveCamera(float z) => SceneMoveObj.Position = mainCam.Owner.Position = mainCam.Owner.Position with { Z = z };

    /// <summary>Lets a side run for a frame; true when all have arrived.</summary>
    static bool Run(List<Actor> side)
    {
        var arrived = true;
        foreach (var unit in side) arrived &= unit.RunToNext(Time.Delta);
        return arrived;
    }

    void Arrive(bool bossShows)
    {
        // After a long frame the team can arrive before the wave's delay is over. Without enemies the wave would count as beaten.
        AddArmedWave();
        if (!bossShows)
        {
            startFight();
            return;
        }
        foreach (var unit in RoleList)
            if (!unit.isDie()) unit.SetStand();
        m_FightState = FightState_ShowBoss;
        m_ShowBossTime = 0;
        if (m_FightType == FightType_WORLDBOSS && mBossActor != null) mBossActor.setBirth();
        else addBoss();
    }

    void CheckShowBoss()
    {
        if (mBossActor is not { } boss)
        {
            addEnemy();
            startFight();
            return;
        }
        var sinceBirth = ++m_ShowBossTime - Math.Max(1, boss.BirthOverTime);
        var poses = m_BossWinTime > 0;
        if (sinceBirth == 0)
        {
            if (poses) boss.PlayWin();
            boss.OverBirth();
            boss.PlayBossAni();
            if (!poses) boss.SetStand();
        }
        var followed = Wave.Count > 1;
        var followersAt = poses ? PoseRest : 0;
        if (followed && sinceBirth == followersAt) addEnemy();
        var fightAt = followed ? followersAt + FollowersTime + 1 : poses ? m_BossWinTime + PoseRest + 1 : 0;
        if (sinceBirth < fightAt) return;
        boss.AddDungeonState();
        // The first fight's script says when it goes on.
        if (m_FightType != FightType_GUID) startFight();
    }

    public void startFight()
    {
        SetGuidTarget();
        frameHit = 0;
        totalHit = 0;
        hitTime = Global.HitOverTime;
        m_FightState = FightState_Fight;
        mBossActor?.SetStand();
        mCallDisList.Clear();
        mCallNowDis = Global.CallMaxDis;
        var story = m_Round == 0 ? m_DungeonInfo.mDungeonStory[0] : m_Round == m_MaxRound - 1 ? m_DungeonInfo.mDungeonStory[1] : 0;
        Bar.setWarningObj(false);
        if (story == 0 || Client.mGameSetting.story.Contains(StoryKey)) return;
        // The state is set first, since a story without rows calls PlayStoryOver at once.
        m_FightState = FightState_PlayStory;
        StoryUI.Play(story);
    }

    /// <summary>The story window has closed. One that was told elsewhere changes nothing here.</summary>
    public void PlayStoryOver()
    {
        if (m_FightState != FightState_PlayStory) return;
        m_FightState = FightState_Fight;
        Time.Scale = Bar.GameSpeed;
    }
}
