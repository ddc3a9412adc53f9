using System.Numerics;

namespace Veloria.Client;

// The current floor, and the choice of enemies for the next fight.
partial class TowerUI
{
    const int FaceAll = 1417, FirstGrade = 1420, NoChoicesLeft = 1430, ChooseFirst = 1437, ChooseWhom = 1438;
    const int FaceLast = 28006, NobodyLeft = 28007, TopIsEmpty = 28008, TopIsEmptyToday = 28009, FewerLeft = 28010;
    const string ChoiceName = "choiceEnemy";

    /// <summary>The number of the button that takes on all who are left.</summary>
    const int AllMonsters = 100;

    [FromLayout] UILabel curFloorLabel = null!, surplusEnemyNumLabel = null!, surplusChoiceNumLabel = null!, choiceAllEnemyLabel = null!;
    [FromLayout] UILabel PleaseChooseEnemy = null!;
    [FromLayout] SceneObject choiceBtn = null!, reChoiceBtn = null!, itemObj = null!, modelGridPanelUIGrid = null!;
    public SceneObject choiceNumBtns = null!;
    [FromLayout] ButtonEffect choiceBtnEffect = null!;
    [FromLayout] MobUIClickButton choiceAllBtn = null!;

    /// <summary>By grade.</summary>
    [FromLayout] UISprite[] enemyIcons = [], modelEnemyWIcon = [];
    [FromLayout] UILabel[] enemyDistributeLabels = [];

    /// <summary>Where the chosen kinds go, in the order of their grades.</summary>
    [FromLayout] SceneObject[] enemyHeadCreatePos = [];

    /// <summary>A second tap would use up a second choice.</summary>
    [Fresh] public bool AwaitsChoice;

    readonly int[] enemyNum = new int[TowerRules.Grades];
    TowerInfo? towerInfo;
    int currentFloor, surplusChoiceNum, currentNum;

    public int SurplusEnemyNum { get; private set; }

    /// <summary>The next fight's monsters: role and count.</summary>
    public static List<PBIntIntEntry> EnemyList => Client.FightTarget.TowerEnemies;

    public void TowerFloorResponse(PBTowerFloorResponse response)
    {
        awaitsFloor = false;
        if (isReset) FollowReset();
        currentFloor = response.floor;
        SurplusEnemyNum = response.mobs;
        surplusChoiceNum = response.num;
        homeResponse.reset = response.reset;
        ShowResets(response.reset);
        ShowFloor(response.scatter);
        if (currentFloor > homeResponse.maxFloor) RequestShopState();
        if (currentFloor > homeResponse.maxFloor + 1) historyMaxFloorLabel.text = FloorName(homeResponse.maxFloor = currentFloor);
        ShowQuickChallenge();
        ShowChoiceButtons();
    }

    public void ChoiceEnemies(PBTowerChooseResponse response)
    {
        surplusChoiceNum = response.num;
        surplusChoiceNumLabel.text = Digits(response.num);
        if (response.mobs.Count > 0) ShowSelection(response.mobs);
        ShowChoiceButtons();
        // The rest of some quick presses was meant for this choice, and would use up the next.
        foreach (var button in choiceEnemyPanel.AllBelow<MobUIClickButton>()) button.Renew();
        // On the first floor, the last choice makes a reset possible.
        ShowQuickChallenge();
        ShowResetGlow();
    }

    static void RequestShopState() => TcpSendBuf.Instance.AchievementShopRequest((int)ShopType.tower_shop);

    void RequestFloor() => Dialogs.Ask(static server => server.TowerFloorRequest(0));

    void ShowFloor(List<PBIntIntEntry> scatter)
    {
        surplusEnemyNumLabel.text = Digits(SurplusEnemyNum);
        surplusChoiceNumLabel.text = Digits(surplusChoiceNum);
        curFloorLabel.text = FloorName(currentFloor);
        towerInfo = TowerTable.Instance.GetTowerInfo(currentFloor);
        for (var slot = 0; slot < enemyIcons.Length; slot++)
        {
            enemyNum[slot] = scatter.ElementAtOrDefault(slot)?.value ?? 0;
            if (MonsterOf(slot) is { } role) enemyIcons[slot].SetHead(role.mHeadID);
        }
        Client.SelDungeonID = towerInfo?.mDunId ?? 0;
        ShowSelection(scatter);
        SlideButtonsIn();
        choiceAllEnemyLabel.text = Dialogs.Text(SurplusEnemyNum switch { 0 => NobodyLeft, 1 => FaceLast, _ => FaceAll }, ("$", SurplusEnemyNum));
        challengeBtn.Get<MobUIClickButton>()!.Refuse(SurplusEnemyNum > 0 ? "" : Dialogs.Text(Prompt));
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "ChoiceEnemyOpen");
    }

    RoleData? MonsterOf(int slot)
    {
        var role = towerInfo != null ? RoleTable.Instance.getRoleData(towerInfo.mMonsterList[slot].mId) : null;
        if (role == null) Global.DebugLogWarning("the monster can't found");
        return role;
    }

    void ShowChoiceButtons()
    {
        var obstacle = Dialogs.Text(surplusChoiceNum > 0 && SurplusEnemyNum > 0 ? FewerLeft : Prompt);
        var most = surplusChoiceNum > 0 ? SurplusEnemyNum : 0;
        choiceAllBtn.Refuse(most > 0 ? "" : Dialogs.Text(Prompt));
        foreach (var button in choiceNumBtns.AllBelow<MobUIClickButton>(inactive: true))
        {
            button.Refuse(int.TryParse(button.Owner.Name.AsSpan(ChoiceName.Length), out var count) && most >= count ? "" : obstacle);
            foreach (var label in button.Owner.AllBelow<UILabel>(inactive: true).Where(static label => label.Owner.Name.StartsWith("FontLab_")))
            {
                label.Owner.Scale = new(26, 26, 1);
                label.color = new(1, 1, 0.3f);
            }
        }
    }

    void OpenChoice()
    {
        if (surplusChoiceNum < 1) Dialogs.Tip(NoChoicesLeft);
        else ShowInterface(true);
    }

    /// <summary>A button takes the panel's place and brings it back.</summary>
    void FoldChoice()
    {
        choiceEnemyPanel.Active = false;
        choiceBtn.Active = currentNum < 1;
        reChoiceBtn.Active = currentNum > 0;
    }

    void Choose(int count)
    {
        if (IsBusy) return;
        AwaitsChoice = true;
        TcpSendBuf.Instance.TowerChooseRequest(count == AllMonsters ? 0 : count);
    }

    void ShowSelection(List<PBIntIntEntry> slots)
    {
        ClearSelection();
        ClearEnemies();
        foreach (var (slot, entry) in slots.Take(TowerRules.Grades).Index())
        {
            var all = towerInfo?.mMonsterList[slot].mNum;
            enemyDistributeLabels[slot].text = $"{Dialogs.Text(FirstGrade + slot)}{enemyNum[slot] - entry.key}/{all}";
            if (entry.key < 1 || MonsterOf(slot) is not { } role) continue;
            var anchor = enemyHeadCreatePos[EnemyList.Count].Position;
            AddHeadCell(slot, role, entry.key, anchor);
            AddModel(role, entry.key, anchor.X);
            EnemyList.Add(new() { key = role.mID, value = entry.key });
            currentNum += entry.key;
        }
        ShowPrompt();
        PleaseChooseEnemy.Owner.Active = currentNum < 1;
        choiceBtnEffect.SetHideShow(currentNum < 1 && surplusChoiceNum > 0 && SurplusEnemyNum > 0);
        StartReveal();
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "SetTowerEnemyOver");
    }

    void ShowPrompt() => PleaseChooseEnemy.text = Dialogs.Text(Prompt);

    int Prompt => SurplusEnemyNum < 1 ? resetCount < resetAmount ? TopIsEmpty : TopIsEmptyToday : surplusChoiceNum < 1 ? NoChoicesLeft : ChooseWhom;

    /// <summary>It flies from its grade's slot to its place, each a little later than the one before.</summary>
    void AddHeadCell(int slot, RoleData role, int count, Vector3 anchor)
    {
        var cell = itemObj.Copy(modelGridPanelUIGrid);
        cell.Active = true;
        cell.Position = new(-496.5f, 24 - 80 * slot, 0);
        var flight = cell.Get<TweenPosition>()!;
        (flight.from, flight.to) = (cell.Position, anchor);
        flight.delay = 0.2f * (EnemyList.Count + 1);
        var head = cell.GetBelow<RoleHeadBase>()!;
        head.SetRelivedHead(role.mID, 0, 0, 0, false, false);
        head.HeadBorder.spriteName = modelEnemyWIcon[slot].spriteName;
        var label = cell.FindDeep("lab")!.Get<UILabel>()!;
        label.alpha = 0;
        label.text = $"{Dialogs.Text(FirstGrade + slot)}X {count}";
        label.Get<TweenAlpha>()!.delay = flight.delay + 0.5f;
    }

    void ClearSelection()
    {
        currentNum = 0;
        EnemyList.Clear();
        foreach (var cell in modelGridPanelUIGrid.Children.ToArray()) cell.DestroyNow();
    }

    void Challenge()
    {
        if (IsBusy) return;
        if (currentNum < 1)
        {
            Dialogs.Tip(surplusChoiceNum < 1 ? NoChoicesLeft : ChooseFirst);
            return;
        }
        Client.mReadyType = ReadyType.Ready_Tower;
        Client.SelDungeonID = towerInfo!.mDunId;
        GoTo(UIName.SET_ROLE_READY_UI);
    }
}
