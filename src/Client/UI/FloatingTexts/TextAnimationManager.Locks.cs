namespace Veloria.Client;

// Buttons that are held off while a result is shown, and who hears of its end.
partial class TextAnimationManager
{
    /// <summary>Seconds until the buttons work again, whatever happens.</summary>
    float controlObjTimeLimit = 2;

    List<SceneObject> needControlObj = [];
    AnimationPlayedCallBack? playedCallback;
    AnimationClearCallback? clearCallback;

    /// <summary>Holds off the buttons on these objects, or below them.</summary>
    /// <param name="playedBack">Called once, when a text has played.</param>
    /// <param name="clearBack">Called once, if the texts are cleared before.</param>
    public void RecordNeedControlObj(List<SceneObject>? startObjs, float controlTime, AnimationPlayedCallBack? playedBack, AnimationClearCallback? clearBack)
    {
        needControlObj.Clear();
        needControlObj.AddRange(startObjs ?? []);
        SetClicks(needControlObj, false);
        controlObjTimeLimit = controlTime;
        playedCallback = playedBack;
        clearCallback = clearBack;
    }

    public void ResetNeedControlObj()
    {
        SetClicks(needControlObj, true);
        needControlObj.Clear();
    }

    static void SetClicks(List<SceneObject> objects, bool enabled)
    {
        foreach (var thing in objects)
            if (thing.Alive) thing.GetBelow<MobUIClickButton>(inactive: true)?.clickEnabled = enabled;
    }

    /// <summary>A text has played.</summary>
    public void PlayCallBack()
    {
        if (playedCallback is not { } played) return;
        // Cleared before they are called, since a callback can start the next result.
        playedCallback = null;
        clearCallback = null;
        played();
    }

    /// <summary>Takes away all panels and lines.</summary>
    public void ClearCurrentUIAnimationInfo()
    {
        ResetNeedControlObj();
        var shown = currentUIAnimationInfo;
        currentUIAnimationInfo = [];
        if (clearCallback is { } cleared)
        {
            playedCallback = null;
            clearCallback = null;
            cleared();
        }
        foreach (var text in shown) text.Destroy();
    }

    /// <summary>Takes away the summary and forgets what it would say next.</summary>
    public void ClearRecordAnimation()
    {
        ResetNeedControlObj();
        foreach (var text in recordAnimaton) text.Destroy();
        recordAnimaton.Clear();
        ResetStrongTextList();
    }
}
