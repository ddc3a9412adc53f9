using System.Numerics;

namespace Veloria.Client;

/// <summary>The guild's tasks: bosses with one life for all members, fought as instant fights.</summary>
public sealed partial class GuildTaskUI2 : UIBase<GuildTaskUI2>
{
    const int AllDone = 2364, NewTasksIn = 600, NothingKnown = 36003, MoneyX = 52, DiamondX = 47;

    /// <summary>Milliseconds before what has run out is asked for again.</summary>
    const long RetryDelay = 5000;

    [FromLayout] UILabel moneyLab = null!, diamondLab = null!, popoLabel = null!, refreshNumLab = null!;
    [FromLayout] TweenPosition NPCTweenPos = null!;
    [FromLayout] ShowModel steward = null!;
    [FromLayout] int stewardRole;
    [FromLayout] SceneObject NPCPopo = null!, taskObj = null!, redPoint = null!, noTasks = null!;
    [FromLayout] UIGrid taskList_top = null!, taskList_bottom = null!;

    /// <summary>The height of the upper row when it is the only one, and when there are two.</summary>
    [FromLayout] float taskList_top_1Y, taskList_top_2Y = 100;

    [FromLayout] SceneObject ui_dungeonReady = null!;
    [FromLayout] UISprite enemyHead = null!;
    [FromLayout] UIFilledSprite enemyProgressBar = null!;
    [FromLayout] UILabel enemyName = null!, dungeonTitle = null!, dungeonExplain = null!, rewardLabel = null!, enemyProgressLabel = null!;

    [FromLayout] SceneObject ui_pewviewReward = null!, rewardLeftObj = null!;
    [FromLayout] UIGrid previewRewardList = null!;

    /// <summary>Null until the tasks are known.</summary>
    long? curRefreshTime;
    long nextRetry;
    int curRefreshCount, shownRefreshSeconds;
    bool isTaskAllFinished;

    static readonly PressTable<GuildTaskUI2> releases = new PressTable<GuildTaskUI2>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .On("addBtn", static ui => ui.AskToBuyAttempts())
        .On("CloseDungeonReadyUI", static ui => ui.ui_dungeonReady.Active = false)
        .On("StartDungeon", static ui => ui.EnterTeamChangeUI())
        .On("previewRewardBtn", static ui => ui.InitPreviewRewardInfo())
        .On("ClosePreviewRewardUI", static ui => ui.ui_pewviewReward.Active = false)
        .On("HelpBtn", static _ => HelpUI.Show(HelpType.Guild))
        .OnPrefix("task_", static (ui, index) => ui.OpenChooseGuildTask(index));

    public PBGuildTaskNew? CurrentTask { get; private set; }

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    public static bool CheckTaskIsFinished(List<PBGuildTaskNew> tasks) => tasks.TrueForAll(static task => task.life <= 0);

    public override void OnGetPressMessageOver(SceneObject pressed) =>
        _ = releases.Run(pressed) || boxReleases.Run(pressed) || rankReleases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        taskObj.Active = rankRow.Active = rewardLeftObj.Active = rewardRightObj.Active = false;
        ForgetGuild();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        GuildUI.HidePlayerBar();
        NPCPopo.Active = false;
        steward.AddShowModel(stewardRole, "RoleUI/", 0);
        NPCTweenPos.Replay();
        ui_rewardPanel.Active = ui_rankPanel.Active = ui_dungeonReady.Active = ui_pewviewReward.Active = redPoint.Active = false;
        isSendAddPointMsg = false;
        AskForTasks();
        moneyLab.text = diamondLab.text = "";
        SetPlayerInfo();
    }

    public override void CloseWindow()
    {
        showrewardPanels.Clear();
        base.CloseWindow();
    }

    public override void SetPlayerInfo()
    {
        AmountLabels.Show(Owner, moneyLab, MoneyX, mMoneyType.MONEY_GUILD);
        AmountLabels.Show(Owner, diamondLab, DiamondX, mMoneyType.MONEY_DIAMOND);
    }

    /// <summary>The steward has come in.</summary>
    public void MoveFinished() => NPCPopo.Active = true;

    public void ReceiveGuildTaskHomeResponse(PBGuildTaskHomeResponse response)
    {
        isTaskAllFinished = CheckTaskIsFinished(response.info);
        SetRefreshAndChallengeNum(response.refresh, response.refreshCount, response.fightCount);
        InitTaskList(response.info);
        redPoint.Active = response.point != 0;
    }

    public void SetRefreshAndChallengeNum(long refreshTime, int refreshCount, int fightCount)
    {
        var most = GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_MaxGuildTaskCount);
        refreshNumLab.text = $"{Digits(refreshCount)}/{Digits(most)}";
        RefreshTaskCount(Math.Max(fightCount, 0));
        curRefreshTime = refreshTime;
        curRefreshCount = refreshCount;
        shownRefreshSeconds = int.MinValue;
        if (IsDoneForToday) popoLabel.text = Dialogs.Text(AllDone);
        else ShowRefreshTime(Client.SecondsUntil(refreshTime));
    }

    /// <summary>The player has left the guild or logged out.</summary>
    public void ForgetGuild()
    {
        curRefreshTime = null;
        CurrentTask = null;
        currentOpenBoxInfo = null;
        boxInfoList = [];
        curNextGetCountTime = 0;
        refreshNumLab.text = challengeLastNumLab.text = "";
        popoLabel.text = Dialogs.Text(NothingKnown);
        InitTaskList([]);
    }

    protected override void FixedStep()
    {
        SetRefreshTimeShow();
        if (ui_rewardPanel.Active && currentOpenBoxInfo is { } list) SetLastTime(list.time);
        RegenerateAttempts();
    }

    bool IsDoneForToday => curRefreshCount < 0 || curRefreshCount == 0 && isTaskAllFinished;

    static string Clock(int seconds) => UIManager.Instance.GetHourCountDownTime(seconds);

    void SetRefreshTimeShow()
    {
        if (curRefreshTime is not { } time || IsDoneForToday) return;
        var seconds = Client.SecondsUntil(time);
        if (seconds >= 0) ShowRefreshTime(seconds);
        else if (Client.GetSynNowTime() >= nextRetry) AskForTasks();
    }

    void ShowRefreshTime(int seconds)
    {
        if (seconds == shownRefreshSeconds) return;
        shownRefreshSeconds = seconds;
        popoLabel.text = Dialogs.Text(NewTasksIn, ("$", Clock(seconds)));
    }

    /// <summary>A fight was refused: the others have changed what is on the board.</summary>
    public void RenewTasks()
    {
        ui_dungeonReady.Active = false;
        AskForTasks();
    }

    void AskForTasks()
    {
        nextRetry = Client.GetSynNowTime() + RetryDelay;
        Dialogs.Ask(static server => server.GuildTaskHomeRequest());
    }

    void InitTaskList(List<PBGuildTaskNew> tasks)
    {
        var twoRows = tasks.Count > 3;
        var upper = !twoRows ? tasks.Count : tasks.Count == 5 ? 3 : 2;
        var posters = tasks.Select((task, index) => (Index: index, Task: task, Row: GuildTaskInfoTable.Instance.GetGuildTaskInfo(task.id)))
            .Where(poster => poster.Row != null).ToLookup(poster => poster.Index < upper);
        noTasks.Active = posters.Count == 0;
        taskList_top.Owner.Position = taskList_top.Owner.Position with { Y = twoRows ? taskList_top_2Y : taskList_top_1Y };
        foreach (var grid in (UIGrid[])[taskList_top, taskList_bottom])
        {
            var row = posters[grid == taskList_top];
            // A grid centres a full line.
            grid.maxPerLine = Math.Max(row.Count(), 1);
            grid.Owner.Scale = Vector3.One * Math.Min(1, 3f / grid.maxPerLine);
            grid.Fill(taskObj, row,
                static (cell, poster) => cell.Get<GuildTaskItemInfo>()!.InitTaskItemInfo(poster.Row!, poster.Task),
                static poster => "task_" + Digits(poster.Index));
        }
    }

    void OpenChooseGuildTask(int index)
    {
        if (Cache.mGuildTaskHomeResponse?.info.ElementAtOrDefault(index) is not { } task) return;
        CurrentTask = task;
        Client.FightTarget.GuildTask = task.id;
        // Attempts serve the other bosses, too.
        if (curNumOfTaskTimes < 1) AskToBuyAttempts();
        else if (task.life <= 0) Dialogs.Tip(Texts.AlreadyFallen);
        else InitDungeonRedayUI(task);
    }

    void InitDungeonRedayUI(PBGuildTaskNew task)
    {
        if (GuildTaskInfoTable.Instance.GetGuildTaskInfo(task.id) is not { } row) return;
        ui_dungeonReady.Active = true;
        GuildTaskItemInfo.ShowProgress(task, enemyProgressLabel, enemyProgressBar);
        rewardLabel.text = Digits(row.mSingleReward);
        if (DungeonInfoTable.Instance.getDungeonInfo(row.mDungeonID) is not { } dungeon) return;
        dungeonTitle.text = dungeon.mDungeonTitle2;
        dungeonExplain.text = dungeon.mDungeonExplain;
        if (RoleTable.Instance.getRoleData(dungeon.mBossModel) is not { } boss) return;
        enemyHead.SetLargeHead(boss.mHeadID);
        enemyName.text = boss.mName;
    }

    void EnterTeamChangeUI()
    {
        if (CurrentTask is not { } task) return;
        Client.mReadyType = ReadyType.Ready_Guild;
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        Dialogs.Ask(server => server.GuildTaskFightRequest(task.id));
        Record(false);
    }

    void InitPreviewRewardInfo()
    {
        ui_pewviewReward.Active = true;
        previewRewardList.Fill(rewardLeftObj, GuildTaskRewardTable.Instance.rewardList, static (cell, kind) =>
        {
            cell.Get<GuildTaskRewardItemUI>()!.InitRewardItemInfo(kind.mRewardId, kind.mRewardNum, kind.mRewardBounds);
            cell.SetText("itemName", ItemInfoTable.Instance.getItemData(kind.mRewardId)?.mItemName ?? "");
        }, static _ => "rewardItem");
    }
}
