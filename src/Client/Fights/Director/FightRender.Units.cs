namespace Veloria.Client;

// Makes the units of both sides. One that has no row, record or model is left out.
partial class FightRender
{
    /// <summary>Depths that became free when summons died, and the next unused depth.</summary>
    readonly List<int> mCallDisList = [];
    int mCallNowDis = Global.CallMaxDis;

    /// <summary>A hero of the own side from the server's record.</summary>
    public PlayerActor? addPBPlayer(int id, bool bControl) => JoinAsPlayer(unit => unit.setPBActor(id, true, bControl, 0));

    /// <summary>A hero of the own side from the tables.</summary>
    public PlayerActor? addPlayer(int id, bool bControl, int fashionId) => JoinAsPlayer(unit => unit.setActor(id, true, bControl, 0, fashionId));

    public NpcActor? addPBActor(int id, bool bLeft) => Join(MakeNpc(bLeft, unit => unit.setPBActor(id, bLeft, false, 0)));

    public NpcActor? addActor(int id, bool bLeft, int birthtype) => Join(MakeNpc(id, bLeft, birthtype));

    /// <summary>A summon joins its side when the step is over. Its master gives it its place along the field.</summary>
    public NpcActor? addCallActor(int id, bool bLeft, Actor Master, int skillid, int skillLv, CallInfo call)
    {
        var summon = Make(new NpcActor(new("Call", RoleManager)), bLeft, unit => unit.setCallActor(id, bLeft, Master, skillid, skillLv, call));
        if (summon == null) return null;
        NewActorList.Add(summon);
        if (mCallDisList.Count == 0)
        {
            mCallDisList.Add(mCallNowDis);
            mCallNowDis -= Global.ActorDis;
        }
        summon.Position = summon.Position with { X = TakeAny(mCallDisList) };
        summon.SetCallHeight();
        summon.View.EnterField(summon.MyHeight);
        return summon;
    }

    PlayerActor? JoinAsPlayer(Func<PlayerActor, bool> setUp)
    {
        var hero = Make(new PlayerActor(new("Player", RoleManager)), mine: true, setUp);
        hero?.setInit();
        return Join(hero);
    }

    NpcActor? MakeNpc(int id, bool mine, int birthtype) => MakeNpc(mine, unit => unit.setActor(id, mine, false, birthtype, 0));

    NpcActor? MakeNpc(bool mine, Func<NpcActor, bool> setUp) => Make(new NpcActor(new(mine ? "Npc" : "Enemy", RoleManager)), mine, setUp);

    T? Make<T>(T unit, bool mine, Func<T, bool> setUp) where T : Actor
    {
        m_ActorID++;
        unit.setMine(mine);
        if (setUp(unit)) return unit;
        unit.Owner.Destroy();
        return null;
    }

    T? Join<T>(T? unit) where T : Actor
    {
        if (unit == null) return null;
        getMyTeam(unit.Mine).Add(unit);
        if (unit.Mine) mMyDps.TryAdd(unit.DpsID, 0);
        else SetHeroHead(unit);
        return unit;
    }

    /// <summary>Enemies that count have their place on the bar and in the statistics.</summary>
    void SetHeroHead(Actor ea)
    {
        if (ea.RoleData!.mRoleType is RoleFightType.RoleFight_Normal or RoleFightType.RoleFight_TowerElite) return;
        mEnemyDps.TryAdd(ea.DpsID, 0);
        if (ea.isPlayer()) Bar.AddPlayer(ea);
        else Bar.AddBoss(ea);
    }

    static void Place(Actor unit, float depth, float z, int lane = 0)
    {
        unit.Position = new(depth, unit.Position.Y, z);
        unit.SetHeight(lane);
        unit.checkBodyRect();
        unit.View.EnterField(unit.MyHeight);
    }

    static int TakeAny(List<int> list)
    {
        var index = Random.Range(0, list.Count);
        var taken = list[index];
        list.RemoveAt(index);
        return taken;
    }

    /// <summary>Heroes that the player can steer in turn, the chosen one first.</summary>
    bool AddTeam(int leader)
    {
        var testScene = ActorManager.Instance;
        var team = testScene != null ? Client.mUseRole : Client.FieldedTeam;
        if (testScene != null || leader < 0 || leader >= team.Count) leader = 0;
        foreach (var place in Enumerable.Range(0, team.Count).OrderBy(place => place != leader))
        {
            var id = team[place];
            var leads = RoleList.Count == 0;
            var hero = testScene == null ? addPBPlayer(id, leads) : addPlayer(id, leads, leads ? id * 100 + testScene.playerFashionID : 0);
            if (hero != null && !leads) Release(hero);
        }
        return TakeLead();
    }

    /// <summary>Among players only the first hero can be steered.</summary>
    bool AddDuelTeam()
    {
        var fromTables = ActorManager.Instance != null;
        foreach (var id in fromTables ? Client.mUseRole : Client.mFormationList)
        {
            if (RoleList.Count == 0) _ = fromTables ? addPlayer(id, true, 0) : addPBPlayer(id, true);
            else _ = fromTables ? addActor(id, true, 0) : addPBActor(id, true);
        }
        return TakeLead();
    }

    /// <summary>Gives the first hero to the player and tells each hero its companions. Without a hero there is no fight.</summary>
    bool TakeLead()
    {
        m_Player = RoleList.FirstOrDefault() as PlayerActor;
        if (m_Player == null)
        {
            Client.AbandonFight();
            return false;
        }
        foreach (var hero in RoleList.OfType<PlayerActor>())
            foreach (var (place, companion) in RoleList.OfType<NpcActor>().Where(unit => unit != hero).Take(hero.m_NpcCtrl.Length).Index())
                hero.m_NpcCtrl[place] = companion;
        return true;
    }

    static void Release(PlayerActor hero) => Steer(hero, false);

    static void Steer(PlayerActor hero, bool steered)
    {
        hero.bControl = steered;
        hero.setAuto(!steered);
        hero.SetPoint(steered);
    }

    public void ChangePlayer(int tmpID)
    {
        if (RoleList.Find(unit => unit.TmpID == tmpID) is not PlayerActor next) return;
        if (m_Player != null) Release(m_Player);
        Steer(m_Player = next, true);
        m_PetPlayer?.SetPetAuto(next.Auto);
    }

    /// <summary>The team's pet runs with the hero who has it in the fighting slot.</summary>
    void addPetList()
    {
        var testScene = ActorManager.Instance;
        var id = testScene?.petId ?? Client.formationPetId;
        if (id < 1 || PetTable.Instance.GetPetInfoById(id) == null) return;
        if ((testScene != null ? m_Player : RoleList.Find(Keeps)) is not PlayerActor keeper) return;
        var pet = new Pet(new("pet", PetManager));
        pet.SetPet(id, keeper);
        keeper.AddPet(pet);
        m_PetPlayer = keeper;

        bool Keeps(Actor hero) => Client.m_HeroData.GetValueOrDefault(hero.RoleData.mID)?.GuardPet() == id;
    }

    void AddPkEnemy()
    {
        if (ActorManager.Instance != null) Client.mPKList.ForEach(id => addActor(id, false, 0));
        else
            foreach (var hero in m_FightEnemyData.Values) addPBActor(hero.hid, false);
        PlaceEnemyTeam(Global.FightSceneWidth);
    }

    void AddORVEnemy(PBIslandStartResponse node)
    {
        foreach (var hero in node.target_heroes) addPBActor(hero.hid, false);
        PlaceEnemyTeam(0);
    }

    /// <param name="beyond">How far to the right of its places the team waits.</param>
    void PlaceEnemyTeam(float beyond)
    {
        PKstartPos = StartSlots.OtherSide(KeepDistances(EnemyList));
        for (var i = 0; i < EnemyList.Count; i++)
        {
            Place(EnemyList[i], EnemyMaxPos - i * Global.ActorDis, beyond + PKstartPos[i]);
            EnemyList[i].ResetHP();
        }
    }
}
