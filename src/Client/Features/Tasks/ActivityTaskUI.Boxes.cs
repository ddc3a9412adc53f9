namespace Veloria.Client;

// The boxes above the list, which open at a number of points.
partial class ActivityTaskUI
{
    internal const int PointsText = 1553;
    const int Boxes = 4;

    [FromLayout] UILabel integralLabel = null!, boxPointsLab = null!;
    [FromLayout] UIFilledSprite integralProgress = null!;
    [FromLayout] UILabel[] boxIntegralLabels = [];

    /// <summary>Each with a picture "bg", a light "finishOBJ" and a dot "redPoint".</summary>
    public SceneObject[] cups = [];

    /// <summary>Tells what is in a box.</summary>
    [FromLayout] SceneObject boxDetailPanel = null!, getedBoxBtn = null!;
    [FromLayout] UIGrid boxGrid = null!;
    public MobUIClickButton getBoxBtn = null!;

    /// <summary>The box that is told about, from 0.</summary>
    int boxIdx;

    readonly RewardStrips strips = new();

    static ActiveTaskIntegralInfo? Row(int box) => ActiveTaskIntegralTable.Instance.GetIntergralInfo(box + 1);

    static bool IsOpened(int box) => Cache.mActivityTask?.receive.ElementAtOrDefault(box) is >= '1' and <= '9';

    static bool IsReached(ActiveTaskIntegralInfo row) => Cache.mActivityTask?.mark >= row.mIntegral;

    static bool Waits(int box) => Row(box) is { } row && IsReached(row) && !IsOpened(box);

    /// <summary>The dot says whether a box waits to be opened.</summary>
    internal static void CheckBoxes()
    {
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.TASK_SCORE] = Enumerable.Range(0, Boxes).Any(Waits);
        RedPointManager.Instance.SetTaskSpr();
    }

    void NameBoxes()
    {
        for (var box = 0; box < boxIntegralLabels.Length; box++)
            if (Row(box) is { } row) boxIntegralLabels[box].text = Digits(row.mIntegral) + Dialogs.Text(PointsText);
    }

    public void SetIntegral()
    {
        var mark = Cache.mActivityTask?.mark ?? 0;
        integralLabel.text = Digits(mark);
        integralProgress.fillAmount = mark / Math.Max(taskIntegralAmount, 1);
        SetCupStatus();
    }

    public void SetCupStatus()
    {
        for (var box = 0; box < cups.Length; box++)
        {
            var waits = Waits(box);
            cups[box].SetSprite("bg", IsOpened(box) ? "mapBox1" : "mapBox0");
            cups[box].Show("finishOBJ", waits);
            cups[box].Show("redPoint", waits);
        }
        if (boxDetailPanel.Active) SetBoxDetail(boxIdx);
        CheckBoxes();
    }

    public void SetBoxDetail(int box)
    {
        if (Row(box) is not { } row) return;
        boxIdx = box;
        boxDetailPanel.Active = true;
        boxPointsLab.text = Digits(row.mIntegral);
        boxDetailPanel.SetSprite("chest", IsOpened(box) ? "mapBox1" : "mapBox0");
        boxGrid.ClearActivedChild();
        foreach (var reward in row.rewardList) RewardCell.Make(boxGrid.Owner, reward, drag: false);
        boxGrid.maxPerLine = Math.Max(row.rewardList.Count, 1);
        boxGrid.Reposition();
        getBoxBtn.Owner.Active = !IsOpened(box);
        getedBoxBtn.Active = IsOpened(box);
        getBoxBtn.Get<ClaimLook>()!.Show(IsReached(row));
    }

    /// <summary>The server has opened a box.</summary>
    public void MarkBoxResponse(PBTaskMarkBoxResponse reply)
    {
        Cache.mActivityTask?.receive = reply.receive;
        boxDetailPanel.Active = false;
        SetCupStatus();
        if (!isOpen) return;
        TaskOKAudio.Play();
        strips.Show(Owner, reply.rewards.Select(static reward => new ActiveTaskReward(mId: reward.iid, mType: reward.type, mNum: reward.num)));
    }

    /// <summary>Takes away rewards that are still flying.</summary>
    public void ClearMovePanel() => strips.Clear();
}
