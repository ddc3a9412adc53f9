using System.Numerics;

namespace Veloria.Client;

/// <summary>Gives each sliced sprite below an object a slow drift of its own and a colour tween.</summary>
public sealed class CloudFX : FxScript
{
    /// <summary>How one of the two tweens moves.</summary>
    public abstract class CloudTween
    {
        [FromLayout] float delay;

        /// <summary>Counts instead of the easing where it is set.</summary>
        [FromLayout] AnimationCurve? curve;
        [FromLayout] protected TweenStyle style;

        /// <summary>The easing, by its name in clip files.</summary>
        [FromLayout] protected AnimationCurve method = AnimationCurve.Linear;
        [FromLayout] protected bool isPlayOnStar;

        internal void SetUp(Tween tween, float seconds) =>
            (tween.duration, tween.delay, tween.curve, tween.style, tween.Enabled) = (seconds, delay, curve ?? method, style, isPlayOnStar);
    }

    [LayoutRecord]
    public sealed class CloudTweenPosition : CloudTween
    {
        /// <summary>The farthest drift along each axis.</summary>
        public Vector3 randomRange;
        public Vector2 durationRange = new(0.8f, 3);

        public CloudTweenPosition() => (style, method, isPlayOnStar) = (TweenStyle.PingPong, new(new(0, 0), new(1, 1)), true);
    }

    [LayoutRecord]
    public sealed class CloudTweenColor : CloudTween
    {
        public Color form, to;
        public float duration;
    }

    public SceneObject? fxParent;
    public CloudTweenPosition tweenPosFX = new();
    [FromLayout] CloudTweenColor tweenColorFX = new();

    protected override void Created()
    {
        if (fxParent == null) Global.DebugLog("--");
        foreach (var cloud in fxParent?.AllBelow<UISlicedSprite>() ?? [])
        {
            var drift = cloud.Owner.GetOrAdd<TweenPosition>();
            tweenPosFX.SetUp(drift, Chance.Range(tweenPosFX.durationRange.X, tweenPosFX.durationRange.Y));
            drift.from = cloud.Owner.Position;
            drift.to = drift.from + Draw(-tweenPosFX.randomRange, tweenPosFX.randomRange);

            var shade = cloud.Owner.GetOrAdd<TweenColor>();
            (shade.from, shade.to) = (tweenColorFX.form, tweenColorFX.to);
            tweenColorFX.SetUp(shade, tweenColorFX.duration);
        }
    }
}
