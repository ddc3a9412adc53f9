namespace Veloria.Client;

/// <summary>
/// Leads from a hero's gear over a material that its next step needs to the stage that drops it, and there to the sweep button.
/// The targets depend on what the player owns, so the windows on the way call the steps.
/// </summary>
public sealed class SweepGuid
{
    const int FirstStage = 10201;

    /// <summary>Levels after the opening of sweeps from which a player is taken to know them.</summary>
    const int Outgrown = 15;

    /// <summary>How many levels the lesson's sweeps may bring.</summary>
    const int LevelsOfSweeps = 2;

    const int ForgeFirst = 1818;

    /// <summary>The hint that leads back from the map.</summary>
    const int WayBack = 10002;

    static readonly Dictionary<int, int> mGuidLab = new() { [0] = 1813, [1] = 1814, [2] = 1815, [3] = 1816, [6] = 1817 };

    Highlight? highlight;
    int heroId, equipIndex;

    public static SweepGuid Instance => Registry.Current.Get<SweepGuid>();

    public int mGuidStep { get; private set; }

    static GameClient Client => GameClient.Instance;

    List<PBPropsInfo> Pieces => Client.HeroData.GetValueOrDefault(heroId)?.props ?? [];

    /// <summary>Starts the guide once, at home and while no main guide runs. True if it did.</summary>
    public bool StartIfDue()
    {
        if (Client.mGameState != GameState.GameState_Room || GuidManager.Instance.MainGuid != null) return false;
        var open = Client.PlayerInfo.level - OpenUILevelTable.Instance.GetOpenUILevel(OpenUILevel.SWEEP, Client.PlayerInfo.vip);
        if (open is < 0 or >= Outgrown || Client.GameSetting.bSweep || Client.DungeonNowID < FirstStage || !EndsInSweep()) return false;
        // The box behind the stage that was just won comes first; the lesson would lead away from it.
        if (Client.CanClaimBox(Client.SelDungeonID)) return false;
        // The next lesson would start at once, or with the level that a sweep brings.
        if (GuidManager.Instance.mCheckGuidInfo is { } next && next.mNeedDungeon <= Client.DungeonNowID
            && next.mNeedLevel <= Client.PlayerInfo.level + LevelsOfSweeps) return false;
        Client.bSweep = true;
        MarkKnown();
        StartGuid();
        return true;
    }

    /// <summary>Whoever has swept needs no lesson on it.</summary>
    static void MarkKnown()
    {
        if (Client.GameSetting.bSweep) return;
        Client.GameSetting.bSweep = true;
        Client.SaveData();
    }

    /// <summary>The lesson began at the gear that needs what was swept, and the player wouldn't find back to it from the map.</summary>
    public void Swept()
    {
        MarkKnown();
        if (Client.bSweep) GuidManager.Instance.StartBrachGuid(WayBack);
    }

    public void StartGuid()
    {
        GuidManager.ResetToHome();
        Guid0();
    }

    public void Guid0()
    {
        if (!Begin(0)) return;
        var place = ChooseHero();
        addTarget($"MainUI/Anchor1/Panel/BG/HeroList/Hero{place}", dialogDir: place % 2 == 0 ? "_right" : "_left");
    }

    public void Guid1()
    {
        if (!Begin(1)) return;
        ChoosePiece();
        addTarget($"RoleInfoUI/leftMapInfo/equipGrid/equipBase_{equipIndex}");
    }

    public void Guid2()
    {
        if (!Begin(2)) return;
        var gear = EquipIntensifyUI.Instance.Gear;
        // A step that raises nothing would waste its materials. Whoever has no gold for the forge is shown the way to them all the same.
        if (gear.GrowsByStep || gear.PriceOfLevel.IsShort) addTarget("EquipIntensifyUI/Anchor1/Panel/Page/StepBtn");
        else addTarget("EquipIntensifyUI/Anchor1/Panel/equipIntensifyInfoLabels/nextBlow/Intensify5Btn", text: ForgeFirst);
    }

    public void Guid3()
    {
        if (!Begin(3)) return;
        addTarget($"EquipIntensifyUI/Anchor1/Panel/StepPanel/needProp/grid/stepUpItem{Material.Item}");
    }

    public void Guid4(int dropDungeonId)
    {
        if (Begin(4)) addTarget($"GetStarSPUI/Anchor/Panel/GetPanel/GetIteminfo/CentreInfo/otherDrop/AllSprObj/itemDropDungeon{dropDungeonId}");
    }

    public void Guid5(int dungeonId)
    {
        if (Begin(5)) addTarget($"DungeonMapUI/Anchor1/Panel/MapPanel/PTMapObj/Chapter{dungeonId % 10000 / 100}/Dungeon_{dungeonId}");
    }

    public void Guid6()
    {
        if (Begin(6)) addTarget("DungeonInfoUI/Anchor1/Panel/SaoDangObj/SaodangBtn10", addBlock: false);
    }

    public void GuidOver()
    {
        RemoveHighlight();
        Client.bSweep = false;
    }

    /// <summary>The stage to which the guide leads for a material. Only one that was won with all stars can be swept.</summary>
    public static int StageFor(ItemInfo material) => DropPaths.ReachedFirst(material).OrderByDescending(Client.StarsOf).FirstOrDefault();

    /// <summary>Something is missing for a step, and where it is found the player can sweep now.</summary>
    bool EndsInSweep()
    {
        ChooseHero();
        ChoosePiece();
        return IsShort(Material) && ItemInfoTable.Instance.getItemData(Material.Item) is { } material
            && DungeonInfoTable.Instance.getDungeonInfo(StageFor(material)) is { } stage
            && Client.DungeonData.GetValueOrDefault(stage.mID) is { star: >= Campaign.MostStars, num: > 0 }
            && Client.PlayerInfo.curPower >= stage.mUseVitality;
    }

    int ChooseHero()
    {
        var place = Math.Max(0, Client.FormationList.FindIndex(static id => Client.HeroData.GetValueOrDefault(id)?.props.Exists(IsUnstepped) == true));
        heroId = Client.FormationList.ElementAtOrDefault(place);
        return place;
    }

    // The way leads on to where materials are found, so a piece that lacks some comes first.
    void ChoosePiece() => equipIndex = Enumerable.Range(0, Pieces.Count).Where(slot => IsUnstepped(Pieces[slot]))
        .OrderByDescending(slot => PriceOfStep(slot).Any(IsShort)).ThenByDescending(GrowsByStep).FirstOrDefault();

    (int Item, int Count) Material => PriceOfStep(equipIndex).OrderByDescending(IsShort).FirstOrDefault();

    bool GrowsByStep(int slot) => new ShownGear(heroId, slot).GrowsByStep;

    static bool IsUnstepped(PBPropsInfo piece) => piece.step <= 0;

    static bool IsShort((int Item, int Count) need) => Client.Holds(need.Item) < need.Count;

    IEnumerable<(int Item, int Count)> PriceOfStep(int slot) =>
        GearMath.Piece(heroId, slot) is { } row && slot < Pieces.Count ? GearGrowth.PriceOfStep(row, Pieces[slot].step) : [];

    bool Begin(int step)
    {
        RemoveHighlight();
        if (Client.bSweep) mGuidStep = step;
        return Client.bSweep;
    }

    void RemoveHighlight()
    {
        highlight?.Remove();
        highlight = null;
    }

    void addTarget(string targetName, bool addBlock = true, string dialogDir = "", int text = 0)
    {
        if (Highlight.FindControl(targetName) is not { ActiveInScene: true } target || target.Get<MobUIClickButton>() is { clickEnabled: false })
        {
            GuidOver();
            return;
        }
        highlight = Highlight.On(target);
        highlight.Refused = GuidOver;
        highlight.HoldStill();
        highlight.Lift();
        if (addBlock)
        {
            highlight.Block();
            highlight.Dim();
        }
        highlight.Point($"Guid/sweep/{mGuidStep}{dialogDir}", text > 0 || mGuidLab.TryGetValue(mGuidStep, out text) ? Dialogs.Text(text) : "");
    }
}
