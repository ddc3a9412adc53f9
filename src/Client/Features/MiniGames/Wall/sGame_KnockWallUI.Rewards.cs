namespace Veloria.Client;

// What the present wall holds, and the box in which it is collected.
partial class sGame_KnockWallUI
{
    const int RewardColumns = 2;
    const float CellScale = 0.7f, PopTime = 0.25f;

    [FromLayout] UIGrid RewardGrid = null!, GetRewardItems = null!;
    [FromLayout] UIDraggablePanel RewardParent = null!, GetRewardDP = null!;

    /// <summary>The rows that fit before the list scrolls, and how far it scrolls for the first one that doesn't.</summary>
    [FromLayout] int RewardFitNum = 2;
    [FromLayout] float Skewing = 55;

    /// <summary>Seconds before a drop's cell appears in the list.</summary>
    [FromLayout] float RewardTSTime = 1;

    readonly List<ActiveTaskReward> RewardItemInfo = [];
    readonly List<SceneObject> ObjReward = [];

    /// <summary>Called by the bubble's clip, once the first cells have appeared.</summary>
    public void OpenDragUI() => RewardParent.Enabled = true;

    void ClearRewards()
    {
        Destroy(ObjReward);
        RewardItemInfo.Clear();
        ScrollRewards(0);
    }

    void ScrollRewards(float fromStart)
    {
        RewardParent.StopSpring();
        RewardParent.MoveBy(new(0, RewardParent.panel.clipRange.Y + fromStart, 0));
    }

    void ShowReward(ActiveTaskReward reward, float delay)
    {
        if (sGame_MonopolyUI.GridAddItem(RewardGrid, reward, canDrag: true) is not { } cell) return;
        var rowsBeyond = ObjReward.Count / RewardColumns - RewardFitNum;
        if (rowsBeyond >= 0) ScrollRewards(RewardGrid.cellHeight * rowsBeyond + Skewing);
        RewardItemInfo.Add(reward);
        ObjReward.Add(cell);
        RewardGrid.Reposition();
        cell.Scale = Flat(0);
        TweenScale.Begin(cell, PopTime, Flat(CellScale)).delay = delay;
    }

    void FillBox()
    {
        sGame_MonopolyUI.FillGrid(GetRewardItems, RewardItemInfo);
        GetRewardDP.ResetPosition();
    }

    void ClaimBox()
    {
        if (BeginRequest()) Server.RequestGetWallBoxReward();
    }

    public void ReceiveGetWallBoxRewardResponse()
    {
        PopupConrol(HideAll, false);
        gainSound.Play();
        GetRewardItems.ClearActivedChild();
        ClearScene();
        RequestHome();
    }
}
