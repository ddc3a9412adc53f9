namespace Veloria.Client;

partial class ActorManager
{
    const int ArenaTeam = 4;
    const string UsualMap = "map_0001";

    static GameClient Client => GameClient.Instance;
    static FightRender Director => FightRender.Instance;

    /// <summary>Takes the place of the login window once tables, windows and music are loaded; may be called again after a fight.</summary>
    public void Begin()
    {
        Client.mGameState = GameState.GameState_Fight;
        Client.mControlID = playerID;
        Director.FightType = FightType;
        Client.mUseRole.Clear();
        Client.mUseRole.AddRange([playerID, .. npcList]);
        var list = new LoadList();
        DownloadManager.Instance.AddRoleRes(list, Client.mUseRole, playerFashionID > 0 ? [playerID * 100 + playerFashionID] : null);
        if (FightType == eFightType.FightType_PVP) StartPK(list);
        else StartFight(list);
    }

    void StartFight(LoadList list)
    {
        DownloadManager.Instance.AddPetRes(list, petId);
        var onIsland = FightType == eFightType.FightType_ORV && ORVDungeonList.Length > 0;
        if (onIsland && ORVDungeonCount >= ORVDungeonList.Length) return;
        if (!onIsland && DungeonID < 1)
            Director.LoadTestDungeonInfo(list, EnemyList, EnemyList2, EnemyList3, AddBoss, DungeonMap == "" ? UsualMap : DungeonMap);
        else if (!Director.LoadDungeonInfo(list, Client.mSelDungeonID = onIsland ? ORVDungeonList[ORVDungeonCount] : DungeonID))
        {
            Log.Error($"There is no dungeon {Client.mSelDungeonID}.");
            return;
        }
        DownloadManager.Instance.StartDownload(list, Director.startDungeon);
    }

    void StartPK(LoadList list)
    {
        Client.mPKList.Clear();
        Client.mPKList.AddRange(EnemyList.Take(ArenaTeam));
        Director.LoadPKInfo(list, Client.mPKList, null);
        DownloadManager.Instance.StartDownload(list, Director.startPK);
    }
}
