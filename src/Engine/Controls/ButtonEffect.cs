using System.Numerics;

namespace Veloria.Engine;

/// <summary>A glow and a gentle pulse on a control that has something to collect or do.</summary>
public sealed class ButtonEffect : Component
{
    const float Nearer = 50;

    /// <summary>The effect takes its place and size from this object.</summary>
    public SceneObject? scaleReferObj;
    public SceneObject? effectObj;
    public bool isAuto;

    /// <summary>The effect moves by itself, so the control doesn't pulse.</summary>
    public bool isParticle;
    public int effectY;

    /// <summary>Added to the size of the reference.</summary>
    public Vector3 effectPos;
    public SceneObject? effectGo;
    public TweenScale? tweenScale;
    public Vector3 V;

    protected internal override void FirstFrame()
    {
        if (isAuto) SetHideShow(true);
    }

    public void SetHideShow(bool active)
    {
        CreateEffect();
        if (effectGo != null) effectGo.Active = active;
        if (!isParticle) SetTweenScale(active);
    }

    public void CreateEffect()
    {
        if (effectGo is { Alive: true } || effectObj == null) return;
        effectGo = effectObj.Copy(Owner);
        V.Y = effectY;
        effectGo.Scale = (scaleReferObj?.Scale ?? Vector3.One) + effectPos;
        effectGo.Position = (scaleReferObj?.Position ?? default) + V - new Vector3(0, 0, Nearer);
    }

    public void SetTweenScale(bool active)
    {
        if (tweenScale == null)
        {
            tweenScale = Owner.Add<TweenScale>();
            tweenScale.style = TweenStyle.PingPong;
            tweenScale.duration = 0.4f;
            tweenScale.to = new(1.1f, 1.1f, 1);
        }
        tweenScale.Enabled = active;
        if (active)
        {
            tweenScale.Reset();
            tweenScale.PlayForward();
        }
        else Owner.Scale = Vector3.One;
    }
}
