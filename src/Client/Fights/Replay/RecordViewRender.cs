using static Veloria.Client.FightState;

namespace Veloria.Client;

/// <summary>
/// Plays a recorded fight with look-alikes of its units; it decides nothing. The recording may be another player's, so whatever
/// it names is looked up first and whatever it creates is counted. One object serves all replays.
/// </summary>
public sealed partial class RecordViewRender
{
    const int NotPlayable = 169;
    const int VPlayerMaxPos = FightRender.PlayerMaxPos, VEnemyMaxPos = FightRender.EnemyMaxPos;
    const float CameraDepth = 8000;

    /// <summary>Long enough to be seen: the loading picture takes the first second to draw aside.</summary>
    const float RunInSeconds = 1.6f;

    /// <summary>How far each place of a side runs in. A side has no more places.</summary>
    static readonly int[] VPKstartPos = [1300, 1100, 900, 700];

    /// <summary>By the ids of the recording, in the order in which they came; summons too.</summary>
    public readonly OrderedDictionary<int, VActor> MineActorList = [], EnemyActorList = [];
    public readonly OrderedDictionary<int, VPet> MinePetList = [], EnemyPetList = [];

    /// <summary>Scene roots, made anew for each replay and null between replays.</summary>
    public SceneObject? VFontManager, EffectManager, RoleManager;
    SceneObject? PetManager;

    public FightState m_VFightState;

    readonly Lanes lanes = new();
    FightCamera? view;

    /// <summary>Of the fight just computed; none for a stored recording.</summary>
    InstantOutcome? outcome;
    string map = "";

    public static RecordViewRender Instance => Registry.Current.Get<RecordViewRender>();

    /// <summary>The stored recording that <see cref="StartView"/> plays.</summary>
    public byte[]? VideoData { get; set; }

    /// <summary>What is being played; its frames are used up from the front.</summary>
    public FightRecordData? VreadData { get; private set; }

    /// <summary>A stored recording plays, and not the fight just computed.</summary>
    public bool IsRecord => outcome == null;

    public bool Win => outcome is { Won: true };

    /// <summary>Only arena fights are stored.</summary>
    public eFightType FightType => outcome?.FightType ?? eFightType.FightType_PVP;

    static GameClient Client => GameClient.Instance;
    static Time Time => World.Current.Time;
    static RecordVedioControlUI Bar => RecordVedioControlUI.Instance;

    public VActor? VGetActor(int tmpId) =>
        MineActorList.TryGetValue(tmpId, out var unit) || EnemyActorList.TryGetValue(tmpId, out unit) ? unit : null;

    VPet? PetOf(int tmpId) => MinePetList.TryGetValue(tmpId, out var pet) || EnemyPetList.TryGetValue(tmpId, out pet) ? pet : null;

    OrderedDictionary<int, VActor> Side(bool mine) => mine ? MineActorList : EnemyActorList;

    /// <summary>Shows a fight that has just been computed and booked, and then its result. The record stays as it is.</summary>
    /// <param name="mapRes">None for the arena's ground.</param>
    public void PlayFight(FightRecordData record, InstantOutcome result, string? mapRes = null) =>
        Load(Checked(FightRecordData.FromStream(record.ToStream()) ?? new()), result, mapRes);

    /// <summary>Plays <see cref="VideoData"/> from its start.</summary>
    public void StartView()
    {
        if (VideoData == null) return;
        var record = Checked(FightRecordData.ReadDataFromFile(VideoData, out var canPlay));
        if (canPlay && record.actorInfo.Exists(IsMine) && !record.actorInfo.TrueForAll(IsMine)) Load(record, null, null);
        else Dialogs.Tip(NotPlayable);
    }

    static bool IsMine(RecordActorInfo row) => row.isMine == 1;

    /// <summary>Drops the start rows that the tables don't know, whose id is taken, or that have no place on their side.</summary>
    static FightRecordData Checked(FightRecordData record)
    {
        Keep(record.actorInfo, static row => RoleTable.Instance.getRoleData(row.bid) != null, static row => (row.tmpId, row.isMine));
        Keep(record.petInfo, static row => PetTable.Instance.GetPetInfoById(row.bid) != null, static row => (row.tmpId, row.isMine));
        return record;

        static void Keep<T>(List<T> rows, Func<T, bool> isKnown, Func<T, (byte Id, byte IsMine)> of)
        {
            T[] kept = [.. rows.Where(isKnown).DistinctBy(row => of(row).Id).GroupBy(row => of(row).IsMine == 1)
                .SelectMany(static side => side.Take(VPKstartPos.Length))];
            rows.Clear();
            rows.AddRange(kept);
        }
    }

    static int CostumeOf(RecordActorInfo row) => row.fashionId == 0 ? 0 : row.bid * 100 + row.fashionId;

    void Load(FightRecordData record, InstantOutcome? result, string? mapRes)
    {
        VDungeonOver();
        VreadData = record;
        outcome = result;
        map = mapRes ?? Global.PVPMap[World.Current.Looks.Range(0, Global.PVPMap.Length)];
        GameClient.ShowLoading(UIName.PVE_LOADING_UI);

        var list = new LoadList();
        var roles = record.actorInfo.ConvertAll(static row => row.bid);
        DownloadManager.Instance.AddRoleRes(list, roles, record.actorInfo.Select(CostumeOf));
        foreach (var pet in record.petInfo) DownloadManager.Instance.AddPetRes(list, pet.bid);
        // Both sides cast their great skills at once, and each lands on four: the pool has to hold several copies of an effect.
        foreach (var effect in list.Values) effect.Copies = Math.Max(effect.Copies, 4);
        list.TryAdd(map, new() { bSaveRes = true, DownLoadPath = "Map/" + map });
        MusicManager.Instance.addPKFightMusic(list);
        FightRender.ExpectBar(Bar, roles);
        Client.LoadFor(IsRecord ? GameState.GameState_Room : GameState.GameState_Fight, list, () =>
        {
            if (VreadData == record) StartViewVedio();
        });
    }

    /// <summary>Builds the field once its assets are loaded. Without a record that waits for this it does nothing.</summary>
    public void StartViewVedio()
    {
        if (VreadData is not { } record || RoleManager != null) return;
        MusicManager.Instance.PlayMusic(MusicType.Misic_Fight, false);
        addManager();
        SceneManager.Instance.LoadScene(map);
        TryOutSummons(record);
        foreach (var row in record.actorInfo) addPBActor(row);
        foreach (var row in record.petInfo) addPetObj(row);
        SetRoleTargetList();
        m_VFightState = FightState_ReadyFight;
        VIsVedioEnd = false;
        EndTime = 0;
        mVCallNowDis = FirstCallDepth;

        var camera = StartScene.MainCamera;
        camera.OrthoSize = FightCamera.maxCamSize * Global.orthographicSize;
        camera.Owner.Position = new(CameraDepth, 0, Global.FightSceneWidth / 2);
        FightCamera.SceneMove();
        view = new();

        var bar = Bar;
        UIManager.Instance.OpenUI(UIName.RECORD_VEDIO_CONTROL_UI);
        bar.SetInfo();
        UIManager.Instance.CloseUI(UIName.PVE_LOADING_UI);
    }

    void addManager()
    {
        (VFontManager, EffectManager, RoleManager, PetManager) = FightRender.NewHolders();
        ownerless = new(EffectManager, EffectManager);
    }

    void addPBActor(RecordActorInfo row)
    {
        var mine = IsMine(row);
        if (MakeActor(mine ? "Npc" : "Enemy", row, CostumeOf(row), null) is not { } unit) return;
        var place = Side(mine).Count - 1;
        unit.Position = new((mine ? VPlayerMaxPos : VEnemyMaxPos) - place * Global.ActorDis, Global.earthHight, row.startPosition);
        unit.View.EnterField(Global.earthHight);
        unit.VsetNextPoint(VPKstartPos[place], RunInSeconds);
    }

    /// <summary>None for a role without a row or without a loaded figure.</summary>
    VActor? MakeActor(string name, RecordActorInfo row, int costume, CallInfo? call)
    {
        if (RoleTable.Instance.getRoleData(row.bid) is not { } role) return null;
        var unit = new VActor(new(name, RoleManager), EffectManager!, role, row, call);
        if (unit.VsetActor(costume)) return Side(unit.VMine)[row.tmpId] = unit;
        unit.Owner.Destroy();
        return null;
    }

    void addPetObj(RecordPetInfo row)
    {
        var mine = row.isMine == 1;
        var master = Side(mine).Values.FirstOrDefault(unit => unit.m_VRoleData.mID == row.masterId);
        var pet = new VPet(new(mine ? "MinePet" : "EnemyPet", PetManager), EffectManager!, master);
        pet.SetPet(row.bid);
        pet.setLeft(mine);
        pet.Position = new((mine ? VPlayerMaxPos : VEnemyMaxPos) + Global.ActorDis, FightRules.PetHeight, row.startPosition);
        pet.VsetNextPoint(VPKstartPos[1], RunInSeconds);
        (mine ? MinePetList : EnemyPetList)[row.tmpId] = pet;
    }

    // Summons neither block nor are blocked, so the lists stay as they are when those come and go.
    void SetRoleTargetList()
    {
        foreach (var unit in MineActorList.Values) unit.VTargetList.AddRange(EnemyActorList.Values);
        foreach (var unit in EnemyActorList.Values) unit.VTargetList.AddRange(MineActorList.Values);
    }

    public void Update()
    {
        if (IsPause) return;
        if (m_VFightState == FightState_ReadyFight) VRunReadyFight();
        else if (m_VFightState == FightState_Fight) VRunFight();
        if (m_VFightState is FightState_ReadyFight or FightState_Fight) SpreadUnits();
    }

    void SpreadUnits()
    {
        lanes.Clear();
        for (var i = 0; i < MineActorList.Count + EnemyActorList.Count; i++)
            if (FigureAt(i) is VActor { IsDown: false } unit) lanes.Add(unit.View);
        lanes.Spread(Time.Delta);
    }

    public void FixedUpdate()
    {
        if (!IsPause && m_VFightState == FightState_Fight) VCheckFight();
    }

    int FigureCount => MineActorList.Count + EnemyActorList.Count + MinePetList.Count + EnemyPetList.Count;

    /// <summary>Units before pets, the own side before the other.</summary>
    VFigure FigureAt(int index)
    {
        if (index < MineActorList.Count) return MineActorList.GetAt(index).Value;
        if ((index -= MineActorList.Count) < EnemyActorList.Count) return EnemyActorList.GetAt(index).Value;
        if ((index -= EnemyActorList.Count) < MinePetList.Count) return MinePetList.GetAt(index).Value;
        return EnemyPetList.GetAt(index - MinePetList.Count).Value;
    }

    void VRunReadyFight()
    {
        var arrived = true;
        for (var i = 0; i < FigureCount; i++) arrived &= FigureAt(i).VRunToNext(Time.Delta);
        if (arrived) m_VFightState = FightState_Fight;
    }

    /// <summary>The view is just as wide as the ground, so that it would cut off half of a figure that is driven to the edge.</summary>
    void ShowEdges()
    {
        var (left, right) = (0f, 0f);
        for (var i = 0; i < MineActorList.Count + EnemyActorList.Count; i++)
        {
            if (FigureAt(i) is not VActor { IsDown: false, m_VIsCall: false } unit) continue;
            var half = unit.m_VRoleData.mBodyWidth / 2;
            left = Math.Max(left, FightCamera.EdgeRoom + half - unit.Position.Z);
            right = Math.Max(right, FightCamera.EdgeRoom + half - (Global.FightSceneWidth - unit.Position.Z));
        }
        view!.MoveTo(Global.FightSceneWidth / 2 + right - left, Time.Delta);
        FightCamera.SceneMove();
    }

    void VRunFight()
    {
        for (var i = 0; i < FigureCount; i++) FigureAt(i).UpdateFrame(Time.Delta);
        foreach (var bullet in VEffectList) bullet.UpdateFrame(Time.Delta);
        ShowEdges();
    }
}
