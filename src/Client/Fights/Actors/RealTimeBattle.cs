namespace Veloria.Client;

/// <summary>Gives the rules what they need of the director, the control bar and the player's state.</summary>
public sealed class RealTimeBattle : IBattle
{
    const int LongMonthCard = 2;

    public static RealTimeBattle Instance => Registry.Current.Get<RealTimeBattle>();

    static FightRender Director => FightRender.Instance;
    static GameClient Client => GameClient.Instance;

    public FightVariant Variant => FightVariant.RealTime;
    public eFightType FightType => Director.FightType;
    public bool IsPvp => Director.IsPvp;
    public DungeonInfo NowDungeonInfo => Director.NowDungeonInfo;
    public int Round => Director.Round;
    public float LeftPoint => Director.LeftPoint;
    public bool CanRunNext => Director.CanRunNext();
    public bool FreeSkills => ActorManager.Instance != null;
    public int? AmendLevel => HitFormula.AmendsLevels(FightType) && ActorManager.Instance == null ? Client.PlayerInfo.level : null;
    public FightRecorder? Recorder => Director.Recorder;
    public BattleUnit? PlayerCtrl => Director.PlayerCtrl;

    public IReadOnlyList<BattleUnit> getMyTeam(bool bMine) => Director.getMyTeam(bMine);
    public PassiveSkillInfo TeamPassives(bool bMine) => bMine ? Director.MyPassiveSkill : Director.EnemyPassiveSkill;
    public int Draw(int from, int to) => World.Current.Random.Range(from, to);
    public float Draw(float from, float to) => World.Current.Random.Range(from, to);

    public int ActorID => Director.ActorID;
    public bool HasMonthCard => Client.HoldsCard(LongMonthCard);

    public PBFightHeroInfo? HeroRecord(int id, bool bMine) => (bMine ? Director.FightHeroData : Director.FightEnemyData).GetValueOrDefault(id);

    public SavedUnit? Saved(BattleUnit unit)
    {
        if (ActorManager.Instance is { } test)
            return unit.Mine && test.ORVDungeonCount >= 1 && test.ORVRoleInfo.TryGetValue(unit.TmpID, out var kept)
                ? new(kept.mHp, kept.mORVRoleCD)
                : null;
        var island = Client.FightTarget;
        var hero = unit.Mine
            ? island.IslandHeroes.GetValueOrDefault(unit.DpsID)
            : island.IslandTargets.FindLast(enemy => enemy.hid == unit.DpsID);
        if (hero == null) return null;
        var coolDowns = new Dictionary<int, int>();
        foreach (var skill in hero.skills) coolDowns[skill.key] = skill.value;
        return new(hero.hp, coolDowns);
    }

    public void MissingRow(string what) => Log.WarnOnce($"A unit is set up without the table row for {what}.");

    public BattleUnit? addCallActor(int id, bool bLeft, BattleUnit Master, int skillid, int skillLv, CallInfo call) =>
        Director.addCallActor(id, bLeft, (Actor)Master, skillid, skillLv, call);

    public void RemoveSummon(BattleUnit summon) => Director.RemoveCallList.Add((Actor)summon);
    public void ResetTarget(bool bMine, int dis) => Director.ResetTarget(bMine, dis);
    public void ResetPassiveSkill() => Director.ResetPassiveSkill();
    public void addEffect(Bullet bullet) => Director.addEffect((EffectObj)bullet);
    public void addNewEffect(Bullet bullet) => Director.addNewEffect((EffectObj)bullet);
    public void addDelEffect(Bullet bullet) => Director.addDelEffect((EffectObj)bullet);

    public long DamageToEnemy(BattleUnit attacker, long dam)
    {
        if (Director.FightType != eFightType.FightType_WORLDBOSS) return dam;
        dam = HitFormula.AgainstWorldBoss(dam, attacker, Client.HeroData, Client.FightTarget.IsDoubleFight);
        Director.MaxDam = Math.Max(Director.MaxDam, dam);
        return dam;
    }

    public void AddDps(bool bMine, string id, long dps) => Director.AddDps(bMine, id, dps);

    public void CountDamageToEnemy(long dam)
    {
        if (!Director.CountsDamageAndDeaths) return;
        Director.AllDps += dam;
        if (RoleControl.Existing is { ShowDam: true } bar) bar.ChangeDps(Director.AllDps);
    }

    public void CountDeath(BattleUnit unit)
    {
        var bar = RoleControl.Existing;
        if (!unit.Mine)
        {
            Director.KillEnemy++;
            if (bar is { ShowKill: true }) bar.ChangeKillEnemy(Director.KillEnemy);
        }
        else if (unit.m_Type != RoleType.Role_Call && Director.CountsDamageAndDeaths) Director.DieNum++;
        if (unit.isElite() || unit.isBoss()) bar?.HideBossInfo();
    }

    public void addHit() => Director.addHit();
}
