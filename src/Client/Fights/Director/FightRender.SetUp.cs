using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// The start of each kind of fight, called when its assets are loaded.
partial class FightRender
{
    /// <summary>The run to the field begins with the camera far left and close by.</summary>
    const float OpeningDepth = 8500, OpeningPlace = -1600, OpeningZoom = 0.3f, DuelDepth = 8000;

    /// <summary>Unless a boss waits there, the camera stops this far before the middle of the field.</summary>
    const float CameraLead = 200;

    /// <summary>Where each side's runs end, by place in the team.</summary>
    int[] startPos = Global.startPos, PKstartPos = Global.PKstartPos;

    /// <summary>The fight began with the auto switch as the player had left it.</summary>
    bool playerChoosesAuto;

    public void startDungeon()
    {
        if (Client.mReadyType == ReadyType.Ready_Tower && m_FightType == FightType_Tower) m_DungeonInfo = WithTowerEnemies(m_DungeonInfo);
        var waves = m_DungeonInfo.mEnemyList.TakeWhile(static wave => wave.Count > 0).Count();
        Open(waves > 0 ? waves : Global.MaxEnemyGroup, titled: true);
        if (!AddTeam(Client.mGameSetting.SelHero)) return;
        setStartPos();
        addPetList();
        Bar.setHeroSkillIcon();
        // The boss's entrance brings the wave.
        if (!IsBossRound || !CanAddBoss()) ArmWave(FirstWaveDelay);
        AllHeroInstantiate();
        fightStartSet();
        if (m_FightType == FightType_WORLDBOSS) addWorldBoss();
        RecallAuto();
    }

    public void startGuild()
    {
        if (!OpenWithTeam(Client.mGameSetting.SelHero)) return;
        AddGuildBoss();
        fightStartSet();
        Bar.SetAuto();
    }

    public void startORV()
    {
        const int EnemyTeam = 0, BossNode = 1;
        if (!OpenWithTeam(0)) return;
        var node = Client.mTcpMes.mIslandStartResponse;
        if (node?.stat == EnemyTeam) AddORVEnemy(node);
        else if (node?.stat == BossNode) AddORVBoss();
        fightStartSet();
    }

    public void startPet()
    {
        Open(1, titled: false);
        if (!AddTeam(Client.mGameSetting.SelHero)) return;
        setStartPos();
        addPetList();
        Bar.setHeroSkillIcon();
        AddPkEnemy();
        fightStartSet();
        RecallAuto();
    }

    public void startPK()
    {
        Open(1, titled: false);
        if (!AddDuelTeam()) return;
        Bar.setHeroSkillIcon();
        setPKStartPos();
        AddPkEnemy();
        PkStartSet();
        if (Client.mNeedRecordFight) StartRecording();
    }

    public void startJewel() => startPK();

    public void startTrain()
    {
        Open(1, titled: true);
        addPlayer(Client.mUseRole[0], bControl: true, fashionId: 0);
        if (!TakeLead()) return;
        Bar.setHeroSkillIcon();
        setStartPos();
        ArmWave(FirstWaveDelay);
        fightStartSet();
    }

    /// <summary>Clears what the last fight has left and shows the map of this one.</summary>
    public void SetStart()
    {
        ClearField();
        UIManager.Instance.UICamera?.SeveralTouches = true;
        m_FightState = FightState.FightState_Wait;
        m_bWin = m_bSendResult = m_bGetResult = playerChoosesAuto = false;
        endRequest = null;
        // The tower reads it together with the outcome, which from here on is that of another fight.
        TowerResponse = null;
        Recorder = null;
        m_ActorID = m_DieNum = mKillEnemy = m_BossWinTime = PVEUseTime = m_Round = petSkillCD = 0;
        mAllDps = mMaxDam = 0;
        LevelsAtEnd.Clear();
        mMyDps.Clear();
        mEnemyDps.Clear();
        mMyPassiveSkill = new();
        mEnemyPassiveSkill = new();
        addManager();
        SceneManager.Instance.LoadScene(m_DungeonInfo.mMapRes);
    }

    void addManager() => (FontManager, EffectManager, RoleManager, PetManager) = NewHolders();

    /// <summary>The scene roots of a fight or a replay.</summary>
    internal static (SceneObject Fonts, SceneObject Effects, SceneObject Roles, SceneObject Pets) NewHolders()
    {
        var fonts = new SceneObject("FontManager");
        fonts.Add<UIPanel>();
        DamageNumbers.WarmUp(fonts);
        return (fonts, new("EffectManager"), new("RoleManager"), new("PetManager"));
    }

    /// <param name="titled">The bar names the dungeon.</param>
    void Open(int rounds, bool titled)
    {
        SetStart();
        m_MaxRound = rounds;
        mFightTime = Global.FightTime;
        m_bAddEnemy = true;
        petSkillMaxCD = ActorManager.Instance != null ? 1 : GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetSkillCD);
        // Made before it is opened, or it would open only with the end of the frame and wipe what is written here.
        var bar = Bar;
        UIManager.Instance.OpenUI(UIName.CONTROL_UI);
        UIManager.Instance.CloseUI(UIName.PVE_LOADING_UI);
        MusicManager.Instance.PlayMusic(MusicType.Misic_Fight, false);
        bar.SetRoundNum(1);
        bar.SetMaxRoundNum(rounds);
        bar.SetLevelNum(titled ? m_DungeonInfo.mDungeonTitle2 : "");
    }

    bool OpenWithTeam(int leader)
    {
        Open(1, titled: true);
        if (!AddTeam(leader)) return false;
        Bar.setHeroSkillIcon();
        setStartPos();
        return true;
    }

    void RecallAuto()
    {
        playerChoosesAuto = true;
        if (Client.mGameSetting.bAuto) Bar.SetAuto();
    }

    static DungeonInfo WithTowerEnemies(DungeonInfo floor)
    {
        List<int> roles = [.. Target.TowerEnemies.SelectMany(static enemy => Enumerable.Repeat(enemy.key, Math.Max(0, enemy.value)))];
        List<EnemyInfo> wave = [];
        while (roles.Count > 0) wave.Add(new(TakeAny(roles), Random.Range(1000, 2000)));
        return floor with { mEnemyList = [wave, [], []] };
    }

    void setStartPos() => PlaceTeam(StartSlots.AgainstMonsters(KeepDistances(RoleList)));

    void setPKStartPos() => PlaceTeam(StartSlots.OwnSide(KeepDistances(RoleList)));

    static List<int> KeepDistances(List<Actor> side) => side.ConvertAll(static unit => unit.getKeepDis());

    /// <summary>The team waits one field's width to the left of its places.</summary>
    void PlaceTeam(int[] places)
    {
        startPos = places;
        for (var i = 0; i < RoleList.Count; i++)
            Place(RoleList[i], i == 0 ? PlayerMaxPos : Global.NpcMaxDis - (i - 1) * Global.ActorDis, places[i] - Global.FightSceneWidth, lane: i);
    }

    void fightStartSet()
    {
        BeginRun(Global.RunStartTime, OpeningDepth, OpeningPlace);
        m_Player!.SetNowSize(OpeningZoom);
        m_RunNextSpeed = (MidPoint - (IsBossRound ? 0 : CameraLead) - OpeningPlace) / Global.RunStartTime;
        Bar.setOpenObj(true);
    }

    void PkStartSet()
    {
        BeginRun(Global.PKRunStartTime / 2, DuelDepth, MidPoint);
        SendTo(EnemyList, PKstartPos, Global.PKRunStartTime / 2, bLeft: false);
    }

    void BeginRun(float seconds, float cameraDepth, float cameraPlace)
    {
        m_FightState = FightState.FightState_ReadyFight;
        Time.Scale = Bar.GameSpeed;
        SendTo(RoleList, startPos, seconds, bLeft: true);
        foreach (var unit in RoleList) unit.ResetHP();
        SceneMoveObj.Position = mainCam.Owner.Position = new(cameraDepth, 0, cameraPlace);
    }
}
