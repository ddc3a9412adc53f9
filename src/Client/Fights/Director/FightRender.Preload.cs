namespace Veloria.Client;

// Chooses the dungeon of a fight and adds its enemies, map and music to the load list. Rows of the table are never changed.
partial class FightRender
{
    const int UsualPieces = 4, TutorialPiece = 5, TeamSize = 4;

    static DownloadManager Loader => DownloadManager.Instance;
    static MusicManager Music => MusicManager.Instance;

    /// <summary>False, with nothing added, if there is no such dungeon.</summary>
    public bool LoadDungeonInfo(LoadList list, int DungeonID) => LoadRow(list, DungeonID, AddUsualMusic);

    public bool LoadWorldBossDungeonInfo(LoadList list, int DungeonID) => LoadRow(list, DungeonID, Music.addWorldBossMusic);

    bool LoadRow(LoadList list, int id, Action<LoadList> addMusic)
    {
        if (DungeonInfoTable.Instance.getDungeonInfo(id) is not { } row) return false;
        foreach (var state in row.mEnemyStateList) Loader.addStateRes(list, state);
        Load(list, row, addMusic);
        return true;
    }

    public bool LoadORVDungeonInfo(LoadList list, PBIslandStartResponse IslandStart)
    {
        if (DungeonInfoTable.Instance.getDungeonInfo(IslandStart.fid) is not { } row) return false;
        row = row with
        {
            mEnemyStar = IslandStart.star,
            mEnemyLevel = IslandStart.level,
            mEnemyStep = IslandStart.step,
            mMapRes = Any(Global.ORVMap),
        };
        Load(list, row, AddUsualMusic, [.. RolesOf(row), .. IslandStart.target_heroes.Select(static hero => hero.hid)],
            IslandStart.target_heroes.ConvertAll(static hero => hero.suits));
        return true;
    }

    public void LoadPKInfo(LoadList list, List<int> PkList, List<int>? fashionList) => LoadDuel(list, Global.PVPMap, PkList, fashionList);

    public void LoadPetInfo(LoadList list, List<int> PkList, List<int>? fashionList) => LoadDuel(list, Global.PetMap, PkList, fashionList);

    void LoadDuel(LoadList list, string[] maps, List<int> heroes, List<int>? costumes) =>
        Load(list, Built(Any(maps), TeamSize), Music.addPKFightMusic, heroes, costumes);

    public void LoadTrainDungeonInfo(LoadList list)
    {
        EnemyInfo[] trainers = [new(Any(Global.TrainNpcID), 1000), new(Any(Global.TrainNpcID), 1200), new(Any(Global.TrainNpcID), 1400)];
        var row = Built(Any(Global.TrainMap), trainers.Length) with { mMinEnemy = trainers.Length, mEnemyList = [trainers, [], []] };
        Load(list, row, AddUsualMusic, [.. Global.TrainNpcID]);
    }

    public void LoadGuidDungeonInfo(LoadList list)
    {
        const int Minion = 759, Boss = 3102;
        var row = Built("map_0033", 2) with
        {
            mEnemyLevel = 20,
            mEnemyStep = 3,
            // The tutorial's boss has six times its usual life, since it fights four heroes.
            mHPRatio = new Dictionary<RoleFightType, int> { [RoleFightType.RoleFight_Boss] = 600 },
            mEnemyList = [[new(Minion, 1200 + Random.Range(-50, 50))], [new(Boss, 1900)], []],
        };
        Load(list, row, static wishes => Music.addFightMusic(wishes, TutorialPiece), [.. Global.GuidNpcID]);
    }

    public void LoadTestDungeonInfo(LoadList list, int[] EnemyList, int[] EnemyList2, int[] EnemyList3, bool AddBoss, string mapname)
    {
        const int AnyModel = 101;
        int[][] waves = [EnemyList, EnemyList2, EnemyList3];
        Load(list, Built(mapname, waves.Max(static wave => wave.Length)) with
        {
            mBossModel = AddBoss ? AnyModel : 0,
            mEnemyList = [.. waves.Select(static wave => wave.Select(static (role, place) => new EnemyInfo(role, 1200 + 50 * place)).ToArray())],
        }, AddUsualMusic);
    }

    // Without any training, units that are made from the tables would have no skills.
    static DungeonInfo Built(string map, int room) => new() { mMapRes = map, mMaxEnemy = room, mEnemyPractice = 1 };

    void Load(LoadList list, DungeonInfo row, Action<LoadList> addMusic, List<int>? roles = null, List<int>? costumes = null)
    {
        m_DungeonInfo = row;
        roles ??= RolesOf(row);
        Loader.AddRoleRes(list, roles, costumes);
        AddSkillShow(list);
        ExpectBar(Bar, roles);
        list.TryAdd(row.mMapRes, new() { bSaveRes = true, DownLoadPath = "Map/" + row.mMapRes });
        addMusic(list);
    }

    /// <summary>The pictures that the bar comes to show in mid-fight lie in large atlases, which take several frames to read.</summary>
    internal static void ExpectBar(UIBase bar, List<int> enemies)
    {
        DrawingWarmup.Add(bar.Owner);
        foreach (var role in enemies.Select(RoleTable.Instance.getRoleData))
            if (role is { mRoleType: not RoleFightType.RoleFight_Normal } && HeadTable.Instance.GetHeadIconById(role.mHeadID) is { } head)
                DrawingWarmup.Add(UIManager.Instance.AtlasDic.GetValueOrDefault("Clip" + head.lAtlas));
    }

    static List<int> RolesOf(DungeonInfo row) => [.. row.mEnemyList.SelectMany(static wave => wave).Select(static enemy => enemy.mID).Distinct()];

    static void AddUsualMusic(LoadList list) => Music.addFightMusic(list, World.Current.Looks.Range(1, UsualPieces + 1));
}
