namespace Veloria.Client;

/// <summary>
/// A task in its list: what is to be done, how far it is and what it brings. Once its reward has been taken, the row
/// lights up and slides away.
/// </summary>
public abstract class TaskRow : Component
{
    [FromLayout] UILabel TaskName = null!, TaskPlab = null!;
    [FromLayout] UISprite TitleIcon = null!;
    [FromLayout] protected RewardCell firstReward = null!;

    /// <summary>The bar on which <see cref="TaskPlab"/> stands.</summary>
    [FromLayout] SceneObject progress = null!;
    [FromLayout] UIFilledSprite progressFill = null!;

    /// <summary>Says that the reward can be taken.</summary>
    [FromLayout] SceneObject TaskComplete = null!;

    [FromLayout] Tween? ItemBGAnimation;
    [FromLayout] TweenPosition ItemAnimation = null!;

    [Fresh] public PBTaskInfo taskInfo = new();

    /// <summary>Runs when the row has gone.</summary>
    [Fresh] public Action? callback;

    protected void ShowTask(string name, string icon)
    {
        TaskName.text = name;
        TitleIcon.spriteName = icon;
        TaskPlab.text = $"{taskInfo.complete_num}/{taskInfo.max_num}";
        progressFill.fillAmount = taskInfo.complete_num / (float)Math.Max(taskInfo.max_num, 1);
        progress.Active = taskInfo.stat == TaskState.Open;
        TaskComplete.Active = taskInfo.stat == TaskState.Done;
    }

    /// <summary>The cell takes no touches, so that a tap anywhere on the row collects.</summary>
    protected static void ShowReward(RewardCell cell, int type, int id, int num)
    {
        cell.Owner.Active = type > 0 && id > 0;
        if (cell.Owner.Active) cell.Show(new(mId: id, mType: type, mNum: num), tips: false, drag: false);
    }

    public void PlayReqTaskAnim()
    {
        Get<BoxCollider>()?.Enabled = false;
        if (ItemBGAnimation is { } light) Run(light, BGAnimationCallBack);
        else BGAnimationCallBack();
    }

    void BGAnimationCallBack()
    {
        // It only slides sideways, wherever in the list it stands.
        var height = Owner.Position.Y;
        ItemAnimation.from.Y = ItemAnimation.to.Y = height;
        Run(ItemAnimation, ItemAnimCallBack);
    }

    void ItemAnimCallBack()
    {
        Get<BoxCollider>()?.Enabled = true;
        callback?.Invoke();
    }

    static void Run(Tween tween, Action over)
    {
        tween.onFinished = _ => over();
        tween.Reset();
        tween.PlayForward();
    }

    /// <summary>"Gold X 500   Diamonds X 20", without what is no reward.</summary>
    protected static string RewardText(params ReadOnlySpan<ActiveTaskReward> rewards)
    {
        var text = "";
        foreach (var reward in rewards)
            if (reward.mId > 0 && RewardCell.NameOf(reward) is not "" and var name) text += (text == "" ? "" : "   ") + WithAmount(name, reward.mNum);
        return text;
    }
}
