using static Veloria.Tables.RoleFightType;

namespace Veloria.Client;

// The enemies of a dungeon: waves, reinforcements and bosses. All are built while the loading screen is up.
partial class FightRender
{
    /// <summary>An enemy of a wave stands up to this far from its place.</summary>
    const int Scatter = 100;

    const int TrainingReserve = 3;

    /// <summary>Built and hidden, until a wave asks for them.</summary>
    readonly List<Actor> mAllHeroObjList = [];

    /// <summary>Those of the wave for whom the field had no room.</summary>
    readonly List<EnemyInfo> mAddEnemyList = [];

    /// <summary>Depths at which no enemy stands.</summary>
    readonly List<int> mEnemyDisList = [];

    static RoleFightType? KindOf(EnemyInfo entry) => RoleTable.Instance.getRoleData(entry.mID)?.mRoleType;

    static bool IsBoss(EnemyInfo entry) => KindOf(entry) is RoleFight_Boss or RoleFight_WorldBoss;

    static T Any<T>(IReadOnlyList<T> choices) => choices[Random.Range(0, choices.Count)];

    int BossEntrance() => m_DungeonInfo.BossBirth >= 0 ? m_DungeonInfo.BossBirth : Any(Global.BossBirth);

    void AllHeroInstantiate()
    {
        foreach (var entry in m_DungeonInfo.mEnemyList.SelectMany(static wave => wave))
        {
            var entrance = KindOf(entry) switch
            {
                null => 0,
                RoleFight_Elite or RoleFight_WorldBoss => Any(Global.BossBirth),
                RoleFight_Boss => BossEntrance(),
                _ => Any(Global.NorBirth),
            };
            if (MakeNpc(entry.mID, mine: false, entrance) is not { } enemy) continue;
            enemy.Owner.Active = false;
            mAllHeroObjList.Add(enemy);
        }
    }

    /// <summary>Puts an enemy on the field: one that was built ahead, with the entrance it was built for, or else a new one.</summary>
    Actor? SetHeroModel(int mHeroID, int mBirthtype)
    {
        var enemy = mAllHeroObjList.Find(unit => unit.RoleData!.mID == mHeroID) ?? MakeNpc(mHeroID, mine: false, mBirthtype);
        if (enemy == null) return null;
        mAllHeroObjList.Remove(enemy);
        enemy.Owner.Active = true;
        Join(enemy);
        enemy.ResetMovePos();
        return enemy;
    }

    /// <summary>The wave without its bosses, as far as the field has room.</summary>
    void addEnemy()
    {
        var room = m_DungeonInfo.mMaxEnemy;
        mAddEnemyList.Clear();
        mEnemyDisList.Clear();
        for (var row = 0; row < room; row++) mEnemyDisList.Add(EnemyMaxPos - row * Global.ActorDis);
        foreach (var (count, entry) in Wave.Where(static entry => KindOf(entry) != null).Index())
        {
            if (IsBoss(entry)) continue;
            if (count < room) AddToWave(entry);
            else mAddEnemyList.Add(entry);
        }
        foreach (var enemy in EnemyList) enemy.ResetHP();
        mEnemyDisList.Clear();
        RefillTrainers();
    }

    void AddToWave(EnemyInfo entry)
    {
        var kind = KindOf(entry);
        if (SetHeroModel(entry.mID, Any(kind == RoleFight_Elite ? Global.BossBirth : Global.NorBirth)) is not { } enemy) return;
        enemy.setBirth();
        enemy.BirthOverTime = 0;
        if (kind is RoleFight_Elite or RoleFight_TowerBoss) PlaceOnGround(enemy, BossPos, entry.mPos);
        else PlaceOnGround(enemy, TakeAny(mEnemyDisList), entry.mPos + Random.Range(-Scatter, Scatter));
    }

    /// <summary>Places an enemy within the limits that hold once it fights, or it would jump there at the end of its entrance.</summary>
    void PlaceOnGround(Actor enemy, int depth, int place)
    {
        Place(enemy, depth, LeftPoint + place);
        enemy.checkMove();
    }

    void addLastEnemy(int num)
    {
        foreach (var entry in mAddEnemyList.Take(num)) Reinforce(entry);
        mAddEnemyList.RemoveRange(0, Math.Max(0, num));
        RefillTrainers();
    }

    void Reinforce(EnemyInfo entry)
    {
        var kind = KindOf(entry);
        if (SetHeroModel(entry.mID, Any(kind == RoleFight_Elite ? Global.BossBirth : Global.NorMidBirth)) is not { } enemy) return;
        enemy.setBirth();
        enemy.setTargetList(RoleList);
        foreach (var unit in RoleList) unit.addTarget(enemy);
        foreach (var bullet in EffectList)
            if (bullet.m_Actor.Mine && bullet.m_FlyInfo.mAtkTargetType == 0) bullet.addTarget(enemy);
        PlaceOnGround(enemy, kind is RoleFight_Elite or RoleFight_TowerBoss ? BossPos : FreeRow(), entry.mPos);
        enemy.ResetHP();
    }

    /// <summary>Where a fallen enemy stood; behind all rows if none has left one.</summary>
    int FreeRow()
    {
        if (mEnemyDisList.Count == 0) return EnemyMaxPos - m_DungeonInfo.mMaxEnemy * Global.ActorDis;
        var row = mEnemyDisList[0];
        mEnemyDisList.RemoveAt(0);
        return row;
    }

    void RefillTrainers()
    {
        while (m_FightType == eFightType.FightType_TRAIN && mAddEnemyList.Count < TrainingReserve)
            mAddEnemyList.Add(new(Any(Global.TrainNpcID), Random.Range(200, 1800)));
    }

    void addBoss()
    {
        AddBosses(IsBoss, id => SetHeroModel(id, BossEntrance()), static boss => boss.setBirth());
        Bar.setWarningObj(mBossActor != null);
    }

    /// <summary>It waits on the field; its entrance begins when the team has arrived.</summary>
    void addWorldBoss() => AddBosses(IsBoss, id => SetHeroModel(id, BossEntrance()), static boss => boss.openBirth());

    void AddGuildBoss() => AddBosses(IsBoss, id => addPBActor(id, false));

    void AddORVBoss() => AddBosses(static entry => KindOf(entry) == RoleFight_Boss, id => addActor(id, false, 0), static boss => boss.setBirth());

    void AddBosses(Func<EnemyInfo, bool> wanted, Func<int, Actor?> make, Action<Actor>? enter = null)
    {
        foreach (var entry in Wave.Where(wanted))
        {
            if (make(entry.mID) is not { } boss) continue;
            enter?.Invoke(boss);
            Place(boss, BossPos, LeftPoint + entry.mPos);
            (mBossActor, m_BossWinTime) = (boss, boss.GetWinTime());
        }
    }
}
