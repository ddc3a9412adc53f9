namespace Veloria.Engine;

public enum TweenDirection { Reverse = -1, Toggle, Forward }

/// <summary>Plays the tweens of one group when its button is released.</summary>
public sealed class ButtonTween : Component
{
    /// <summary>The object whose tweens play, those below it included; the button's own without one.</summary>
    public SceneObject? tweenTarget;
    public int tweenGroup;
    public TweenDirection playDirection = TweenDirection.Forward;

    /// <summary>Starts each from its beginning instead of from where it stands.</summary>
    public bool resetOnPlay;

    readonly List<Tween> tweens = [];

    public void OnPress(bool down)
    {
        if (!down && Enabled && Get<MobUIClickButton>() is null or { mClickEnabled: true }) Play(true);
    }

    public void Play(bool forward)
    {
        tweens.Clear();
        (tweenTarget ?? Owner).AllBelow(tweens, inactive: true);
        foreach (var tween in tweens)
        {
            if (tween.tweenGroup != tweenGroup) continue;
            var ahead = playDirection == TweenDirection.Toggle ? tween.Share < 0.5f : playDirection == TweenDirection.Forward;
            if (resetOnPlay) tween.Reset();
            tween.Play(ahead == forward);
        }
    }
}
