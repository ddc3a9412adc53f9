namespace Veloria.Client;

/// <summary>Celebrates a new level of the player: what has grown, what has opened and what comes next.</summary>
public sealed class UpgradeUI : UIBase<UpgradeUI>
{
    const float LeastTime = 1.5f, Turn = -20;
    static readonly Color open = new(0.18f, 0.43f, 0.08f), notYet = new(0.54f, 0.36f, 0.18f);
    const int Exclamation = 98, JustOpened = 465, OpenedEarlier = 466, LevelCaption = 7123;

    /// <summary>Each holds the labels "G1From" and "G3To".</summary>
    public SceneObject levelObj = null!, tiliObj = null!, tiliMaxObj = null!, heroLevelObj = null!, vimObj = null!;

    /// <summary>The places of features: a picture "OpenIcon", a sprite "Lock", labels "OpenDes" and "OpenLevel".</summary>
    public SceneObject[] OpenObj = [];
    [FromLayout] SceneObject WinBG = null!;
    [FromLayout] AudioSource UpLevelAudio = null!;

    /// <summary>The first hero of the team, above a ribbon with the new level.</summary>
    [FromLayout] ShowModel leader = null!;
    [FromLayout] UILabel newLevel = null!;
    [FromLayout] SetRand confetti = null!;

    PBPlayerUpLevelResponse pageData = new();
    float openTime;

    /// <summary>The notice waits for its window to open.</summary>
    bool isUnseen;

    static readonly PressTable<UpgradeUI> presses = new PressTable<UpgradeUI>()
        .On("bg", static ui => ui.Leave())
        .On("WhiteBGClose", static ui => ui.Leave());

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    /// <summary>Sweeps can bring several levels before the player sees any of them; then the comparison starts at the first.</summary>
    public void SetData(PBPlayerUpLevelResponse playerUpLevelResponse)
    {
        if (isUnseen && pageData.n_level == playerUpLevelResponse.level)
        {
            playerUpLevelResponse.level = pageData.level;
            playerUpLevelResponse.cur_power -= pageData.n_cur_power - pageData.cur_power;
            playerUpLevelResponse.max_power = pageData.max_power;
            playerUpLevelResponse.hero_max_level = pageData.hero_max_level;
        }
        pageData = playerUpLevelResponse;
        isUnseen = true;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        openTime = 0;
        isUnseen = false;
        SetPage();
        DungeonMapUI.Opened?.OpenJYBtn();
        DungeonMapUI.Opened?.OpenSYBtn();
    }

    // The notice ignores presses for the first LeastTime seconds, so that quick taps through a fight's result don't close it unread.
    void Leave()
    {
        if (openTime < LeastTime) return;
        CloseSelf();
        if (Client.mGameState != GameState.GameState_Fight) GuidManager.Instance.CheckGuidStart();
    }

    protected override void Frame()
    {
        openTime += Time.Delta;
        WinBG.TurnWorld(new(0, 0, Turn * Time.Delta));
    }

    void SetPage()
    {
        UpLevelAudio.Play();
        confetti.SetSprRand();
        var hero = Client.FormationList.FirstOrDefault();
        leader.AddShowModel(hero, "RoleUI/", Client.HeroData.GetValueOrDefault(hero)?.suits ?? 0);
        newLevel.text = $"{Dialogs.Text(LevelCaption)} {Digits(pageData.n_level)}";
        Compare(levelObj, pageData.level, pageData.n_level);
        // Later sweeps may have cost stamina before the notice could open.
        var stamina = Client.PlayerInfo.curPower;
        Compare(tiliObj, stamina - (pageData.n_cur_power - pageData.cur_power), stamina);
        Compare(tiliMaxObj, pageData.max_power, pageData.n_max_power);
        var energy = Gates.IsOpen(OpenUILevel.VIM);
        vimObj.Active = energy;
        heroLevelObj.Active = !energy;
        if (energy) Compare(vimObj, Client.PlayerInfo.vim - EnergyGained(), Client.PlayerInfo.vim);
        else Compare(heroLevelObj, pageData.hero_max_level, pageData.n_hero_max_level);
        SetLevelOpen();
    }

    /// <summary>The energy that the new levels brought. Levels below the one that opens energy bring none.</summary>
    int EnergyGained()
    {
        var opening = OpenUILevelTable.Instance.GetOpenUILevel(OpenUILevel.VIM, Client.PlayerInfo.vip);
        return PlayerGrowth.EnergyOfLevel * (pageData.n_level - Math.Max(pageData.level, opening - 1));
    }

    static void Compare(SceneObject group, int before, int after)
    {
        group.SetText("G1From", Digits(Math.Max(before, 0)));
        group.SetText("G3To", Digits(after));
    }

    /// <summary>What has just opened comes first, then what is next, then what was opened last.</summary>
    void SetLevelOpen()
    {
        var level = Client.PlayerInfo.level;
        var features = Features(pageData.level + 1, pageData.n_level).OrderByDescending(static info => info.mLevel).Select(static info => (info, JustOpened))
            .Concat(Features(level + 1, Client.TcpMessage.mMaxTeamLevel).OrderBy(static info => info.mLevel).Select(static info => (info, Texts.OpensAtLevelLine)))
            .Concat(Features(0, level - 1).OrderByDescending(static info => info.mLevel).Select(static info => (info, OpenedEarlier)))
            .DistinctBy(static feature => feature.info);
        var place = 0;
        foreach (var (info, state) in features.Take(OpenObj.Length)) SetOpenInfo(info, OpenObj[place++], state);
    }

    static IEnumerable<OpenInfo> Features(int from, int to) => OpenInfoTable.Instance.mData.Values.SelectMany(static infos => infos)
        .Where(info => info.mLevel >= from && info.mLevel <= to);

    static void SetOpenInfo(OpenInfo info, SceneObject place, int state)
    {
        var locked = state == Texts.OpensAtLevelLine;
        if (place.FindDeep("OpenIcon")?.Get<UISprite>() is { } icon)
        {
            icon.spriteName = info.mIcon;
            icon.color = locked ? Obstacles.LockedIcon : Color.White;
            icon.MakePixelPerfect();
        }
        place.FindDeep("Lock")?.Get<UISprite>()?.Enabled = locked;
        place.SetText("OpenDes", info.mDes + Dialogs.Text(Exclamation));
        place.SetText("OpenLevel", Dialogs.Text(state, ("_Level", info.mLevel)));
        place.FindDeep("OpenLevel")?.Get<UILabel>()?.color = locked ? notYet : open;
    }
}
