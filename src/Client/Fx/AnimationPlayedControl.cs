namespace Veloria.Client;

/// <summary>Ends a floating text: its time runs out, the buttons that it held off work again, and it is gone.</summary>
public sealed class AnimationPlayedControl : Component
{
    /// <summary>Seconds until the text has played, and until its buttons work again.</summary>
    public float duration, limitTime;
    public bool startplay;

    /// <summary>The changes that the text summed up are forgotten with it.</summary>
    public bool needClearSpecialInfoList;

    protected override void Frame()
    {
        if (!startplay) return;
        duration -= Time.Delta;
        limitTime -= Time.Delta;
        var texts = TextAnimationManager.Existing;
        if (limitTime <= 0) texts?.ResetNeedControlObj();
        if (duration > 0) return;
        startplay = false;
        if (needClearSpecialInfoList) texts?.ClearRecordAnimation();
        texts?.ResetNeedControlObj();
        texts?.PlayCallBack();
        Owner.Destroy();
    }
}
