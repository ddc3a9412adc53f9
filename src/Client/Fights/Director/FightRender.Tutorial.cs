namespace Veloria.Client;

// The first fight of a new account. Its script, GuidFight, says when each unit comes.
partial class FightRender
{
    const float TutorialRun = Global.RunStartTime * 0.5f, TutorialEntry = 100, TutorialEnemyPlace = 1700;

    public void startGuid()
    {
        Open(1, titled: false);
        addPlayer(Client.mUseRole[0], bControl: true, fashionId: 0);
        if (!TakeLead()) return;
        AllHeroInstantiate();
        Bar.setHeroSkillIcon();
        RunIn(m_Player!, PlayerMaxPos, TutorialEntry, lane: 0);
        m_Player!.ResetHP();
        SceneMoveObj.Position = mainCam.Owner.Position = new(DuelDepth, 0, m_Player.Position.Z);
        GuidFight.Instance.GuidStart();
    }

    void RunIn(Actor unit, float depth, float place, int lane)
    {
        Place(unit, depth, LeftPoint + place - Global.FightSceneWidth / 2, lane);
        unit.setNextPoint(LeftPoint + place, TutorialRun, bLeft: true);
    }

    public void AddGuidEnemy(int type)
    {
        foreach (var (row, entry) in m_DungeonInfo.mEnemyList[type].Index())
            if (SetHeroModel(entry.mID, 0) is { } enemy) Place(enemy, EnemyMaxPos - row * Global.ActorDis, TutorialEnemyPlace);
        foreach (var enemy in EnemyList) enemy.ResetHP();
    }

    /// <summary>Lets everybody aim at all who have come by now, and at each once.</summary>
    public void SetGuidTarget()
    {
        foreach (var unit in RoleList.Concat(EnemyList)) unit.TargetList.Clear();
        foreach (var unit in RoleList) unit.setTargetList(EnemyList);
        foreach (var unit in EnemyList) unit.setTargetList(RoleList);
    }

    public void AddGuidNpc() => AddGuidAllies(0);

    public void AddGuidNpc2() => AddGuidAllies(1, 2);

    void AddGuidAllies(params int[] places)
    {
        foreach (var place in places)
        {
            if (addActor(Global.GuidNpcID[place], true, 0) is not { } ally) continue;
            RunIn(ally, Global.NpcMaxDis - Math.Max(place - 1, 0) * Global.ActorDis, Global.GuidNpcStartPos[place], lane: place + 1);
            m_Player!.m_NpcCtrl[place] = ally;
        }
        // A hidden grid would leave the portraits lying on each other.
        Bar.hide1.Active = true;
        Bar.ResetPlayerandNPC();
        foreach (var enemy in EnemyList) enemy.ResetHP();
        SetGuidTarget();
    }

    /// <summary>Without a boss in the tables nothing happens.</summary>
    public void AddGuidBoss()
    {
        if (m_DungeonInfo.mEnemyList[1] is not [var entry, ..] || !IsBoss(entry) || SetHeroModel(entry.mID, BossEntrance()) is not { } boss) return;
        boss.openBirth();
        Place(boss, BossPos, LeftPoint + entry.mPos);
        (mBossActor, m_BossWinTime) = (boss, boss.GetWinTime());
        m_FightState = FightState.FightState_ShowBoss;
        m_ShowBossTime = 0;
        boss.setBirth();
    }
}
