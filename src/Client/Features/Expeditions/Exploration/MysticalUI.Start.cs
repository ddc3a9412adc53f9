namespace Veloria.Client;

// The info panel, and in it the way from an idle map to a hero who sets out.
partial class MysticalUI
{
    const int AboutText = 5809, SoulsFromText = 5810, FindsFromText = 5811, KindLockedText = 5803, FromVipText = 5817, OwnSoulsTip = 5512;
    const int NoteRoom = 10;

    [FromLayout] SceneObject mysticalInfoPanel = null!, mysticalLeftIntroduce = null!, mysticalLeftFightControl = null!, mysticalLeftResult = null!;
    [FromLayout] SceneObject mysticalRightChooseHeroTip = null!, mysticalRightChooseHeroBtn = null!, itemBase = null!;
    [FromLayout] UILabel mysticalInfoTitle = null!;
    [FromLayout] UISprite mysticalRightHoleBG = null!;
    [FromLayout] MysticalHeroAI mysticalRightModel = null!;

    [FromLayout] UILabel introduceTitle_1 = null!, introduceTitle_2 = null!, introduceTitle_3 = null!, introduceLabel_3 = null!;
    [FromLayout] UIGrid introduceGrid_1 = null!, introduceGrid_2 = null!;

    [FromLayout] SceneObject mysticalChooseHeroPanel = null!, rolePrefabs = null!, noHeroHint = null!;
    [FromLayout] VirtualGrid roleList = null!;
    [FromLayout] RadioButtonGroup PageBtn = null!;

    [FromLayout] RewardCell ownSouls = null!;
    [FromLayout] UIGrid fightControlGrid = null!;
    [FromLayout] UILabel numShowEffect = null!, ownSoulsTip = null!, costNum = null!;
    [FromLayout] UISprite costType = null!;
    [FromLayout] SceneObject[] timeChooseCheckBoxGroup = [], typeChooseCheckBoxGroup = [];

    /// <summary>The names of the kinds 1 and 2, then their notes of the VIP level.</summary>
    [FromLayout] UILabel[] VIPLabelChoose = [];

    static readonly PressTable<MysticalUI> startReleases = new PressTable<MysticalUI>()
        .On("CloseMysticalInfoUI", static ui => ui.CloseInfoPanel())
        .On("CloseWindows", static ui => ui.CloseInfoPanel())
        .On("AddDungeonHeroBtn", static ui => ui.InitDungeonHeroPanel(0))
        .On("addDungeonheroBtn", static ui => ui.InitDungeonHeroPanel(0))
        .On("CloseChooseHeroPanel", static ui => ui.mysticalChooseHeroPanel.Active = false)
        .On("StartFightBtn", static ui => ui.SetOut())
        .OnPrefix("Page", static (ui, type) => ui.InitDungeonHeroPanel(type))
        .OnPrefix("RoleInfo_", static (ui, hero) => ui.OpenMysticalFightControl(hero))
        .OnPrefix("CheckBox_Type", static (ui, kind) => ui.ChooseKind(kind))
        .OnPrefix("CheckBox_Time", static (ui, length) => ui.Choose(ui.CurrentChooseType, length));

    public int CurrentChooseType { get; private set; }

    public int CurrentChooseTime { get; private set; }

    public int CurrentChooseHeroID { get; private set; }

    ExploreCost Cost => ExploreCostTable.Instance.GetExploreCost(ExplorationRules.CostCode(CurrentChooseType, CurrentChooseTime))!;

    void OpenInfoPage(SceneObject page, MysticalInfo map)
    {
        mysticalInfoPanel.Active = true;
        foreach (var each in (ReadOnlySpan<SceneObject>)[mysticalLeftIntroduce, mysticalLeftFightControl, mysticalLeftResult])
            each.Active = each == page;
        mysticalRightChooseHeroTip.Active = page == mysticalLeftIntroduce;
        mysticalRightChooseHeroBtn.Active = page == mysticalLeftFightControl;
        mysticalRightModel.Owner.Active = mysticalChooseHeroPanel.Active = mysticalHelpPanel.Active = FinshReward.Active = false;
        mysticalInfoTitle.text = map.mTitle;
        mysticalRightHoleBG.spriteName = BGNameList[map.mBGId];
        quakeAnimaion.Stop();
    }

    /// <summary>The answer hides the panel, so that the maps behind it are never out of date.</summary>
    void CloseInfoPanel() => Dialogs.Ask(_ => RequestMaps());

    void InitLeftIntroducePanel(MysticalInfo map)
    {
        OpenInfoPage(mysticalLeftIntroduce, map);
        introduceTitle_1.text = Dialogs.Text(AboutText, ("#", map.mName));
        introduceTitle_2.text = Dialogs.Text(SoulsFromText, ("#", map.mName));
        introduceTitle_3.text = Dialogs.Text(FindsFromText, ("#", map.mName));
        introduceLabel_3.text = map.mIntroduce;
        ShowItems(introduceGrid_1, map.mHeroPatch, "heroPatch");
        ShowItems(introduceGrid_2, map.mReward, "reward");
    }

    void ShowItems(UIGrid grid, IEnumerable<ItemInfo> items, string prefix) =>
        grid.Fill(itemBase, items, static (cell, item) => cell.Get<RewardCell>()!.Show(item.mID, 0, drag: false), item => $"{prefix}{item.mID}");

    /// <param name="type">0 for all heroes.</param>
    void InitDungeonHeroPanel(int type)
    {
        mysticalChooseHeroPanel.Active = true;
        PageBtn.SelectIndex(type);
        var heroes = Client.SortHeroList(type).FindAll(hero => !CheckHeroIsSearching(hero.hid));
        noHeroHint.Active = heroes.Count == 0;
        roleList.Fill(rolePrefabs, heroes, static (cell, hero) => cell.Get<MysticalRoleInfo>()!.InitMysticalRoleInfo(hero),
            static hero => $"RoleInfo_{hero.hid}");
    }

    bool CheckHeroIsSearching(int hero) => mysticalOfMaps.Exists(map => map.hero == hero);

    void OpenMysticalFightControl(int hero)
    {
        var map = CurrentMystical!;
        CurrentChooseHeroID = hero;
        OpenInfoPage(mysticalLeftFightControl, map);
        ShowLockedKinds();
        Choose(0, 0);
        ownSouls.Show(ExplorationRules.SoulStoneOf(hero), 0, drag: false);
        ownSoulsTip.text = Dialogs.Text(OwnSoulsTip);
        ShowItems(fightControlGrid, map.mHeroPatch.Concat(map.mReward), "reward");
        mysticalRightModel.Show(hero, StateOfMysticalHero.ReadyToSearch);
    }

    void ShowLockedKinds()
    {
        for (var kind = 1; kind < typeChooseCheckBoxGroup.Length; kind++)
        {
            var name = VIPLabelChoose[kind - 1].Owner;
            var note = VIPLabelChoose[kind + 1];
            var isLocked = IsLocked(kind);
            (note.Owner.Active, note.text) = (isLocked, Dialogs.Text(FromVipText, ("#", ExplorationRules.VipLevelOf(kind))));
            name.Position = name.Position with { Y = isLocked ? NoteRoom : 0 };
        }
    }

    static bool IsLocked(int kind) => Client.PlayerInfo.vip < ExplorationRules.VipLevelOf(kind);

    void ChooseKind(int kind)
    {
        if (IsLocked(kind)) Dialogs.Tip(KindLockedText);
        else Choose(kind, CurrentChooseTime);
    }

    void Choose(int kind, int length)
    {
        CurrentChooseType = kind;
        CurrentChooseTime = length;
        foreach (var (i, tick) in typeChooseCheckBoxGroup.Index()) tick.Active = i == kind;
        foreach (var (i, tick) in timeChooseCheckBoxGroup.Index()) tick.Active = i == length;
        var (least, most) = ExplorationRules.Souls(length);
        numShowEffect.text = least == most ? Digits(least) : $"{least}~{most}";
        costType.spriteName = Cost.mCostType == ExplorationRules.CostsEnergy ? "DW-vim" : "DW-zuanshi";
        costNum.text = Digits(Cost.mCostNum);
    }

    void SetOut()
    {
        var cost = Cost;
        if (cost.mCostType == ExplorationRules.CostsEnergy && Client.PlayerInfo.vim < cost.mCostNum) Client.OpenQuickBuyVim(false);
        else if (cost.mCostType == ExplorationRules.CostsEnergy || Client.CostDiamondValidate(cost.mCostNum))
            Dialogs.Ask(server => server.StartMysticalRequest(CurrentMystical!.mId, cost.mId, CurrentChooseHeroID));
    }
}
