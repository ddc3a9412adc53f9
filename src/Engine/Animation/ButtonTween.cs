namespace Veloria.Engine;

/// <summary>Plays the tweens of one group when its button is released.</summary>
public sealed class ButtonTween : Component
{
    /// <summary>The object whose tweens play, those below it included; the button's own without one.</summary>
    public SceneObject? tweenTarget;
    public int tweenGroup;

    /// <summary>Starts each from its beginning instead of from where it stands.</summary>
    public bool resetOnPlay;

    readonly List<Tween> tweens = [];

    public void OnPress(bool down)
    {
        if (!down && Enabled && Get<MobUIClickButton>() is null or { mClickEnabled: true } && !World.Service<PointerEvents>().IsCancelled) Play(true);
    }

    public void Play(bool forward)
    {
        tweens.Clear();
        (tweenTarget ?? Owner).AllBelow(tweens, inactive: true);
        foreach (var tween in tweens)
        {
            if (tween.tweenGroup != tweenGroup) continue;
            if (resetOnPlay) tween.Reset();
            tween.Play(forward);
        }
    }
}
