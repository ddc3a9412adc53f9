using static Veloria.Rules.eFightType;

namespace Veloria.Rules;

/// <summary>The player's side of an instant fight, beyond the fight records that the server has sent.</summary>
/// <param name="Formation">Hero ids in the order of their slots.</param>
public sealed record QuickTeam(IReadOnlyList<int> Formation, IReadOnlyDictionary<int, PBBaseHeroInfo> Heroes)
{
    public string Name { get; init; } = "";
    public int Level { get; init; } = 1;
    public int PetId { get; init; }

    /// <summary>The slot of the lead hero.</summary>
    public int Lead { get; init; }
}

/// <summary>The player behind the other team.</summary>
public sealed record QuickOpponent(string Id = "", string Name = "", int Power = 0);

// Makes and places both sides. A unit or pet without its row or record is left out.
partial class QuickBattle
{
    /// <summary>How the ids of the arena's computer-run players begin.</summary>
    const string BotPrefix = "bot_";

    /// <summary>By hero id. The other side stands in the order of its entries.</summary>
    public readonly OrderedDictionary<int, PBFightHeroInfo> FightHeroData = [], FightEnemyData = [];

    QuickTeam team = new([], new Dictionary<int, PBBaseHeroInfo>());
    bool doubled;
    int m_PetId;

    /// <summary>The opponent of a guild task or dragon fight.</summary>
    public PBFightInfo? FightBossInfo { get; set; }

    /// <summary>The opponent's pet, and the hero that it runs with.</summary>
    public PBIntIntEntry? EnemyPet { get; set; }
    public int MyFightPoint { get; set; }
    public int TargetFightPoint { get; private set; }
    public int? AmendLevel { get; private set; }
    public int ActorID { get; private set; }

    internal bool HasBossRecord => FightType is FightType_Guild or FightType_Dragon;

    public PBFightHeroInfo? HeroRecord(int id, bool bMine) => (bMine ? FightHeroData : FightEnemyData).GetValueOrDefault(id);

    /// <summary>Takes the records of a fight between two teams.</summary>
    public void TakeTeams(IEnumerable<PBFightHeroInfo> own, IEnumerable<PBFightHeroInfo> other, PBIntIntEntry? otherPet = null, int myPower = 0)
    {
        FightHeroData.Clear();
        FightEnemyData.Clear();
        foreach (var hero in own) FightHeroData[hero.hid] = hero;
        foreach (var hero in other) FightEnemyData[hero.hid] = hero;
        EnemyPet = otherPet;
        MyFightPoint = myPower;
    }

    /// <summary>Takes the records of a fight against a boss; a world boss has none.</summary>
    public void TakeTeam(IEnumerable<PBFightHeroInfo> own, PBFightInfo? boss = null)
    {
        TakeTeams(own, []);
        FightBossInfo = boss;
    }

    // --- the three kinds of set-up ---

    /// <summary>Arena, jewel contest, cross-server contest and pet dungeon.</summary>
    public void SetUpTeams(eFightType type, QuickTeam own, QuickOpponent opponent, bool record)
    {
        SetStart(type, own, new() { mMaxEnemy = 4 }, record);
        IsPvp = type is FightType_PVP or FightType_Jewel or FightType_COS;
        if (IsPvp) TargetFightPoint = opponent.Power;
        if (type == FightType_PVP && opponent.Id.StartsWith(BotPrefix, StringComparison.Ordinal)) AmendLevel = own.Level;
        AddOwnSide();
        AddPkEnemy();
        Ready(opponent.Name);
    }

    /// <summary>The bosses of the dungeon's first wave. They never die.</summary>
    public void SetUpWorldBoss(QuickTeam own, DungeonInfo dungeon, bool isDoubleFight)
    {
        SetStart(FightType_WORLDBOSS, own, dungeon, record: false);
        EnemyPet = null;
        doubled = isDoubleFight;
        AddOwnSide();
        addWorldBoss();
        Ready("");
        if (doubled && (RoleList.ElementAtOrDefault(own.Lead) ?? RoleList.FirstOrDefault()) is { } lead)
            lead.addState(SkillStateInfoTable.Instance.getSkillStateInfo(FightRules.WorldBossBeResistID), 1, lead);
    }

    /// <summary>Guild task and dragon: the boss of <see cref="FightBossInfo"/>.</summary>
    public void SetUpBoss(eFightType type, QuickTeam own, DungeonInfo dungeon)
    {
        SetStart(type, own, dungeon, record: true);
        EnemyPet = null;
        AddOwnSide();
        addBoss();
        Ready("");
    }

    void SetStart(eFightType type, QuickTeam own, DungeonInfo dungeon, bool record)
    {
        FightType = type;
        team = own;
        NowDungeonInfo = dungeon;
        NeedRecordFight = record;
        ActorID = DieNum = KillEnemy = TargetFightPoint = 0;
        Result = Running;
        mFightTime = FightRules.FightTime;
        AllDps = 0;
        IsPvp = false;
        doubled = false;
        AmendLevel = null;
        // The last fight's totals and recording may still be on the screen.
        MyDps = [];
        EnemyDps = [];
        fightRecordData = new();
        Recorder = null;
        DungeonOver();
        ResetPassiveSkill();
    }

    void Ready(string opponentName)
    {
        foreach (var unit in RoleList) unit.ResetHP();
        addPetList();
        foreach (var unit in RoleList) unit.setTargetList(EnemyList);
        foreach (var unit in EnemyList) unit.setTargetList(RoleList);
        if (!NeedRecordFight) return;
        Recorder = new(fightRecordData, team.Name, opponentName);
        foreach (var unit in RoleList.Concat(EnemyList))
        {
            var full = !unit.Mine && HasBossRecord ? Math.Max(FightBossInfo!.maxLife, unit.NowHP) : unit.NowHP;
            Recorder.AddStartUnit(unit, unit.Position.Z, unit.FashionId, full);
        }
        foreach (var pet in MinePetList.Concat(EnemyPetList)) Recorder.AddStartPet(pet);
    }

    // --- units ---

    void AddOwnSide()
    {
        foreach (var id in team.Formation) addPBActor(id, true);
        Place(RoleList, StartSlots.OwnSide);
    }

    void AddPkEnemy()
    {
        foreach (var hero in FightEnemyData.Values) addPBActor(hero.hid, false);
        PlaceOtherSide();
    }

    void addBoss()
    {
        if (FightBossInfo != null) addPBActor(FightBossInfo.hid, false);
        PlaceOtherSide();
    }

    void addWorldBoss()
    {
        foreach (var entry in NowDungeonInfo.mEnemyList[0])
            if (RoleTable.Instance.getRoleData(entry.mID)?.mRoleType is RoleFightType.RoleFight_Boss or RoleFightType.RoleFight_WorldBoss)
                Join(Make(unit => unit.setActor(entry.mID, false, false, 0, 0)))?.PlaceAt(entry.mPos);
    }

    void PlaceOtherSide()
    {
        Place(EnemyList, StartSlots.OtherSide);
        foreach (var unit in EnemyList) unit.ResetHP();
    }

    static void Place(List<QuickActor> side, Func<IReadOnlyList<int>, int[]> slots)
    {
        foreach (var (unit, z) in side.Zip(slots(side.ConvertAll(static unit => unit.getKeepDis())))) unit.PlaceAt(z);
    }

    void addPBActor(int id, bool bLeft) => Join(Make(unit => unit.setPBActor(id, bLeft, false, 0)));

    /// <summary>A summon joins its side when the step is over.</summary>
    public BattleUnit? addCallActor(int id, bool bLeft, BattleUnit Master, int skillid, int skillLv, CallInfo call)
    {
        var summon = Make(unit => unit.setCallActor(id, bLeft, Master, skillid, skillLv, call));
        if (summon != null) NewActorList.Add(summon);
        return summon;
    }

    QuickActor? Make(Func<QuickActor, bool> setUp)
    {
        ActorID++;
        var unit = new QuickActorAI(this);
        return setUp(unit) ? unit : null;
    }

    QuickActor? Join(QuickActor? unit)
    {
        if (unit == null) return null;
        Side(unit.Mine).Add(unit);
        if (unit.Mine || !unit.IsMinion) AddDps(unit.Mine, unit.DpsID, 0);
        return unit;
    }

    // --- pets ---

    void addPetList()
    {
        MinePetList.Clear();
        EnemyPetList.Clear();
        var keeper = RoleList.Find(unit => team.Heroes.GetValueOrDefault(unit.RoleData.mID)?.GuardPet() == team.PetId);
        if (keeper != null && PetTable.Instance.GetPetInfoById(team.PetId) is { } own) AddPet(MinePetList, own, keeper, ++m_PetId);
        if (EnemyPet is not { key: >= 1, value: >= 1 } other) return;
        foreach (var unit in EnemyList)
        {
            m_PetId++;
            if (unit.RoleData.mID != other.value) continue;
            if (PetTable.Instance.GetPetInfoById(other.key) is { } row) AddPet(EnemyPetList, row, unit, m_PetId);
            return;
        }
    }

    static void AddPet(List<QuickPet> side, PetInfo row, QuickActor master, int tmpId)
    {
        var pet = new QuickPet(row, master, tmpId);
        master.AddPet(pet);
        side.Add(pet);
    }
}
