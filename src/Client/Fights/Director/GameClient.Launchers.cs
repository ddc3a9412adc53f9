using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// Starts a fight that the server has granted: loads what it needs and hands over to the director.
partial class GameClient
{
    internal const int FightUnavailable = 16400;

    const int TutorialHero = 751;

    /// <summary>The other side of the last pet-dungeon fight, as it ended.</summary>
    public readonly List<Actor> enemyTeamActor = [];

    static FightRender Director => FightRender.Instance;

    public void StartFight() => StartDungeon(FightType_PVE);
    public void StartDaily() => StartDungeon(FightType_Daily);
    public void StartDiamondDungeon() => StartDungeon(FightType_DIAMONDDUNGEON);
    public void StartMysticalFight() => StartDungeon(FightType_Mystical);
    public void StartGrimhold() => StartDungeon(FightType_Grimhold);

    void StartDungeon(eFightType type) =>
        Launch(type, TeamList(withPet: true), list => Director.LoadDungeonInfo(list, mSelDungeonID), Director.startDungeon);

    public void StartTower()
    {
        var team = TeamList(withPet: true);
        DownloadManager.Instance.AddRoleRes(team, FightTarget.TowerEnemies.ConvertAll(static enemy => enemy.key), null);
        Launch(FightType_Tower, team, list => Director.LoadDungeonInfo(list, mSelDungeonID), Director.startDungeon);
    }

    public void StartWorldBoss()
    {
        Launch(FightType_WORLDBOSS, TeamList(withPet: true), list => Director.LoadWorldBossDungeonInfo(list, mSelDungeonID), Director.startDungeon);
        mTcpMes.WorldBoss?.num -= FightTarget.BossTickets;
    }

    public void StartGuildTask() =>
        Launch(FightType_Guild, TeamList(withPet: false), list => Director.LoadDungeonInfo(list, FightTarget.GuildStage), Director.startGuild);

    public void StartORV()
    {
        List<PBFightHeroInfo> team = [.. Director.m_FightHeroData.Values];
        Launch(FightType_ORV, ActorManager.Instance != null ? RoleList(mUseRole)
            : RoleList(team.ConvertAll(static hero => hero.hid), team.ConvertAll(static hero => hero.suits)),
            list => mTcpMes.mIslandStartResponse is { } node && Director.LoadORVDungeonInfo(list, node), Director.startORV);
    }

    /// <param name="loaded">The arena's loading screen goes on from here.</param>
    public void StartPK(DownloadManager.DownloadOverCallback loaded) =>
        StartDuel(FightType_PVP, mTcpMes.mStartFightResponse?.target_heroes ?? [], loaded);

    public void StartJewelFight() => StartDuel(FightType_Jewel, [.. Director.m_FightEnemyData.Values], Director.startJewel);

    public void StartPetFight() => StartDuel(FightType_Pet, [.. Director.m_FightEnemyData.Values], Director.startPet);

    void StartDuel(eFightType type, List<PBFightHeroInfo> opponents, DownloadManager.DownloadOverCallback start) =>
        Launch(type, TeamList(withPet: type == FightType_Pet), list =>
        {
            var inTest = ActorManager.Instance != null;
            var roles = inTest ? mPKList : opponents.ConvertAll(static hero => hero.hid);
            var costumes = inTest ? null : opponents.ConvertAll(static hero => hero.suits);
            if (type == FightType_Pet) Director.LoadPetInfo(list, roles, costumes);
            else Director.LoadPKInfo(list, roles, costumes);
            return true;
        }, start);

    /// <summary>Lets the player try a hero against an endless row of trainers. The server knows nothing of it.</summary>
    public void StartTrain(int bid) => StartAlone(FightType_TRAIN, bid, Director.LoadTrainDungeonInfo, Director.startTrain);

    public void StartGuidFight() => StartAlone(FightType_GUID, TutorialHero, Director.LoadGuidDungeonInfo, Director.startGuid);

    void StartAlone(eFightType type, int bid, Action<LoadList> addDungeon, DownloadManager.DownloadOverCallback start)
    {
        mUseRole.Clear();
        mUseRole.Add(mControlID = bid);
        // No window has set these: they would be those of the fight before.
        mReadyType = ReadyType.Ready_PVE;
        mRunFightType = RunFightType.RunFightType_Normal;
        mNeedRecordFight = false;
        ShowLoading(UIName.PVE_LOADING_UI);
        Launch(type, RoleList(mUseRole), list =>
        {
            addDungeon(list);
            return true;
        }, start);
    }

    internal static void ShowLoading(string screen)
    {
        UIManager.Instance.OpenUI(screen);
        UIManager.Instance.CloseAllUI();
    }

    LoadList TeamList(bool withPet)
    {
        var testScene = ActorManager.Instance;
        List<PBBaseHeroInfo> heroes = [.. mFormationList.Where(m_HeroData.ContainsKey).Select(id => m_HeroData[id])];
        var list = testScene != null ? RoleList(mUseRole)
            : RoleList(heroes.ConvertAll(static hero => hero.hid), heroes.ConvertAll(static hero => hero.suits));
        if (withPet && (testScene?.petId ?? formationPetId) is > 0 and var pet)
        {
            DownloadManager.Instance.AddPetRes(list, pet);
            if (PetTable.Instance.GetPetInfoById(pet) is { } row) ExpectIcons([row.mSkillId]);
        }
        return list;
    }

    static LoadList RoleList(List<int> roles, List<int>? costumes = null)
    {
        var list = new LoadList();
        DownloadManager.Instance.AddRoleRes(list, roles, costumes);
        // What the bar shows of a hero whom the player takes over.
        foreach (var (place, id) in roles.Index())
        {
            if (RoleTable.Instance.getRoleData(id) is not { } role) continue;
            var face = FightFace.PathOf(id, costumes?[place] ?? 0);
            list.TryAdd(face, new() { bSaveRes = true, DownLoadPath = face });
            ExpectIcons(role.mSkillAtkInfo);
        }
        return list;
    }

    static void ExpectIcons(IEnumerable<int> skills)
    {
        foreach (var skill in skills.Select(SkillDetailInfoTable.Instance.getSkillDetailData).OfType<SkillDetailInfo>())
            DrawingWarmup.Add(UIManager.Instance.AtlasDic.GetValueOrDefault(skill.mAtlas));
    }

    void Launch(eFightType type, LoadList list, Func<LoadList, bool> addDungeon, DownloadManager.DownloadOverCallback start)
    {
        Director.FightType = type;
        if (!addDungeon(list))
        {
            AbandonFight();
            return;
        }
        DownloadManager.Instance.Expect(list);
        LoadFor(GameState.GameState_Fight, list, start);
    }

    /// <summary>Enters a phase and goes on when its assets are there, unless the player has been sent elsewhere meanwhile.</summary>
    internal void LoadFor(GameState phase, LoadList list, DownloadManager.DownloadOverCallback loaded)
    {
        mGameState = phase;
        DownloadManager.Instance.StartDownload(list, () =>
        {
            if (mGameState == phase) loaded();
            else
                foreach (var screen in UIManager.Instance.NoCloseUI) UIManager.Instance.CloseUI(screen);
        });
    }

    /// <summary>The tables don't have what the fight needs.</summary>
    public void AbandonFight()
    {
        Director.DungeonOver();
        UIManager.Instance.CloseUI(UIName.PVE_LOADING_UI);
        if (ActorManager.Instance != null) return;
        LoadRoom(() =>
        {
            SetBackRoom();
            Dialogs.Tip(FightUnavailable);
        });
    }
}
