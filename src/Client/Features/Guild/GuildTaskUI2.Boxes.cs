namespace Veloria.Client;

// Each fallen boss leaves a list of boxes, of which every member may open one.
partial class GuildTaskUI2
{
    const int ListNotWon = 2375;

    [FromLayout] int MaxBoxNum = 48;
    [FromLayout] SceneObject ui_rewardPanel = null!, rewardRightObj = null!, lastTimeTip = null!, noBoxes = null!;
    [FromLayout] RadioButtonGroup radioBtnGroup = null!;
    [FromLayout] List<SceneObject> leftBoxObj = [];
    [FromLayout] VirtualGrid rewardRightList = null!;
    [FromLayout] UILabel boxSurplusLabel = null!, lastTimeCount = null!;
    [FromLayout] AudioSource gainSound = null!;

    readonly RewardStrips showrewardPanels = new();
    List<PBGuildBoxList> boxInfoList = [];
    PBGuildBoxList? currentOpenBoxInfo;
    long nextBoxRetry;
    int shownBoxSeconds;

    static readonly PressTable<GuildTaskUI2> boxReleases = new PressTable<GuildTaskUI2>()
        .On("AwardBtn", static ui => ui.AskForBoxes())
        .On("CloseGetAewardUI", static ui => ui.CloseBoxes())
        .OnPrefix("boxItem", static (ui, position) => ui.OpenBox(position))
        .OnPrefix("box_", static (ui, tab) => ui.SelectBoxList(tab - 1))
        .OnPrefix("unbox_", static (_, _) => Dialogs.Tip(ListNotWon));

    public void ReceiveGuildBoxResponse(PBGuildBoxResponse response)
    {
        var shown = ui_rewardPanel.Active ? currentOpenBoxInfo?.id : null;
        (ui_rewardPanel.Active, boxInfoList) = (true, response.info);
        foreach (var (index, tab) in leftBoxObj.Index())
        {
            var list = boxInfoList.ElementAtOrDefault(index);
            tab.Name = (list == null ? "unbox_" : "box_") + Digits(index + 1);
            tab.Show("lock", list == null);
        }
        SetBoxRedPointState();
        var place = boxInfoList.FindIndex(list => list.id == shown);
        SelectBoxList(Math.Max(place, 0), toStart: place < 0);
    }

    /// <summary>The server has other lists: a box was refused, or further ones wait for a free tab.</summary>
    public void RenewBoxes()
    {
        if (ui_rewardPanel.Active) AskForBoxes();
    }

    public void ReceiveGuildBoxRewardResponse(PBGuildBoxRewardResponse response)
    {
        if (currentOpenBoxInfo is not { } list || list.box.ElementAtOrDefault(response.index - 1) is not { } box) return;
        // A closed box doesn't tell its kind; its prize does.
        box.id = GuildTaskRewardTable.Instance.rewardList
            .FirstOrDefault(kind => kind.mRewardId == response.iid && kind.mRewardNum == response.num)?.mID ?? box.id;
        box.pid = Client.PlayerInfo.nick_name;
        list.point = 0;
        SetSurplusBoxNum(--list.left);
        rewardRightList.Refresh();
        SetBoxRedPointState();
        if (!isOpen) return;
        showrewardPanels.Show(Owner, new ActiveTaskReward(mId: response.iid, mType: response.type, mNum: response.num));
        if (!redPoint.Active && boxInfoList.Count == leftBoxObj.Count) RenewBoxes();
    }

    public void SetSurplusBoxNum(int count) => boxSurplusLabel.text = $"{Digits(count)}/{Digits(MaxBoxNum)}";

    /// <summary>Shows how long the list lasts, or asks for the lists again when it has run out.</summary>
    public void SetLastTime(long time)
    {
        var seconds = Client.SecondsUntil(time);
        if (seconds < 0 && Client.GetSynNowTime() >= nextBoxRetry) AskForBoxes();
        if (seconds < 0 || seconds == shownBoxSeconds) return;
        shownBoxSeconds = seconds;
        lastTimeCount.text = Clock(seconds);
    }

    void AskForBoxes()
    {
        nextBoxRetry = Client.GetSynNowTime() + RetryDelay;
        Dialogs.Ask(static server => server.GuildBoxRequest(GuildUI.Instance.GuildHomeInfo?.info?.id ?? 0));
    }

    void SetBoxRedPointState()
    {
        foreach (var (index, tab) in leftBoxObj.Index()) tab.Show("redpoint", boxInfoList.ElementAtOrDefault(index)?.point == 1);
        redPoint.Active = boxInfoList.Exists(static list => list.point == 1);
    }

    void SelectBoxList(int index, bool toStart = true)
    {
        var list = currentOpenBoxInfo = boxInfoList.ElementAtOrDefault(index);
        radioBtnGroup.SelectIndex(list == null ? radioBtnGroup.amount : index);
        lastTimeTip.Active = list != null;
        noBoxes.Active = list == null;
        shownBoxSeconds = -1;
        SetSurplusBoxNum(list?.left ?? MaxBoxNum);
        rewardRightList.Fill<int>(rewardRightObj, [.. Enumerable.Range(1, list?.box.Count ?? MaxBoxNum)],
            (cell, position) => ShowBox(cell, position, list?.box[position - 1]), toStart);
        if (list != null) SetLastTime(list.time);
    }

    /// <param name="box">Null for the dark shapes that stand there while no list is won.</param>
    static void ShowBox(SceneObject cell, int position, PBGuildBox? box)
    {
        cell.Name = (box == null ? "lockBoxItem" : box.pid == "" ? "boxItem" : "getBoxItem") + Digits(position);
        var view = cell.Get<GuildTaskRewardItemUI>()!;
        view.Init(position, locked: box == null);
        if (box is { pid: not "" } && GuildTaskRewardTable.Instance.GetGuildTaskReward(box.id) is { } kind)
            view.OpenBoxReward(kind.mRewardId, kind.mRewardNum, box.pid);
    }

    void OpenBox(int position)
    {
        if (currentOpenBoxInfo is { } list && list.box.ElementAtOrDefault(position - 1) is { } box)
            Dialogs.Ask(server => server.GuildBoxRewardRequest(box.id, position, list.id));
    }

    void CloseBoxes()
    {
        ui_rewardPanel.Active = false;
        showrewardPanels.Clear();
    }
}
