namespace Veloria.Client;

/// <summary>
/// A task in its list: what is to be done, how far it is and what it brings. Once its reward has been taken, the row
/// lights up and slides away.
/// </summary>
public abstract class TaskRow : Component
{
    public UILabel TaskName = null!, TaskPlab = null!;
    public UISprite TitleIcon = null!;

    /// <summary>Says that the reward can be taken.</summary>
    public SceneObject TaskComplete = null!;

    public Tween? ItemBGAnimation;
    public TweenPosition ItemAnimation = null!;

    [Fresh] public PBTaskInfo taskInfo = new();

    /// <summary>Runs when the row has gone.</summary>
    [Fresh] public Action? callback;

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
    protected static string RewardText(params ReadOnlySpan<(string? Name, int Id, int Num)> rewards)
    {
        var text = "";
        foreach (var (name, id, num) in rewards)
            if (id > 0 && name != null) text += $"{(text == "" ? "" : "   ")}{name} X {num}";
        return text;
    }
}
