using System.Numerics;

namespace Veloria.Client;

public delegate void DungeonItemAnimCallBack();

/// <summary>A slot of the formation window: a hero's head and figure, and a copy of the head that flies in and out.</summary>
public sealed class DungeonReadySelItem : Component
{
    public const int Outward = 1, Inward = -1;
    const float FlightDepth = -2200;

    public SceneObject mItem = null!;
    public ShowModel figure = null!;
    public WoundedHero wounds = null!;
    [FromLayout] UISprite mTypeBg = null!;

    /// <summary>The pattern of every flight.</summary>
    [FromLayout] TweenPosition tweenPosAnim = null!;

    /// <summary>Where a hero flies to who came from nowhere.</summary>
    [FromLayout] Vector3 noneTargetPos = new(100, 80, -1100);

    [Fresh] public bool bChoose, isPlaying;
    SceneObject animObj = null!;
    TweenPosition tweenPositionObj = null!;

    TweenAlpha _alphachange = null!;
    DungeonItemAnimCallBack? callback;

    /// <summary>Where the next outward flight goes to, or the next inward one comes from.</summary>
    public SceneObject? animationTarget { private get; set; }

    public void InitAnimObj()
    {
        animObj = mItem.Copy(Owner);
        animObj.Name = nameof(animObj);
        tweenPositionObj = animObj.Add<TweenPosition>();
        tweenPositionObj.MoveLike(tweenPosAnim);
        tweenPositionObj.eventReceiver = Owner;
        tweenPositionObj.callWhenFinished = nameof(AnimCallBack);
        _alphachange = animObj.Add<TweenAlpha>();
        _alphachange.duration = tweenPosAnim.duration;
        animObj.Active = false;
    }

    public void SetPvpBg() => mTypeBg.spriteName = "TX";

    public void SetChoose(bool flag)
    {
        SetPvpBg();
        mItem.Active = figure.Owner.Active = bChoose = flag;
        wounds.ShowWounds(null);
    }

    public void SetInfo(int hid, bool _bChoose)
    {
        if (!GameClient.Instance.HeroData.TryGetValue(hid, out var hero)) return;
        SetChoose(_bChoose);
        mItem.Get<RoleHeadBase>()!.SetHead(hero);
        figure.AddShowModel(hid, "RoleUI/", hero.suits);
    }

    /// <summary>A flight that is under way keeps its two ends and begins again.</summary>
    /// <param name="_callback">Takes the place of what the flight under way would have done at its end.</param>
    public void PlayTweenAnim(int hid, int direction, DungeonItemAnimCallBack _callback)
    {
        SetAnimObjInfo(hid);
        Get<BoxCollider>()!.Enabled = false;
        callback = _callback;
        if (!isPlaying)
        {
            var slot = mItem.WorldPosition with { Z = FlightDepth };
            var other = (animationTarget is { Alive: true } target ? target.WorldPosition : noneTargetPos) with { Z = FlightDepth };
            (tweenPositionObj.from, tweenPositionObj.to) = direction == Outward ? (slot, other) : (other, slot);
        }
        PlayAlphaAnim(Outward);
        tweenPositionObj.Reset();
        tweenPositionObj.PlayForward();
        isPlaying = true;
    }

    public void SetAnimObjInfo(int hid)
    {
        animObj.Active = true;
        if (GameClient.Instance.HeroData.TryGetValue(hid, out var hero)) animObj.Get<RoleHeadBase>()!.SetHead(hero);
    }

    /// <summary>Outward the copy fades away; else it stays opaque.</summary>
    public void PlayAlphaAnim(int direction)
    {
        var fades = direction == Outward;
        _alphachange.from = fades && isPlaying ? animObj.GetBelow<Widget>()!.alpha : 1;
        _alphachange.to = fades ? 0 : 1;
        _alphachange.Reset();
        _alphachange.PlayForward();
    }

    public void AnimCallBack()
    {
        var atEnd = callback;
        EndFlight();
        atEnd?.Invoke();
    }

    // The window has closed; its next opening fills the slots anew.
    protected override void SwitchedOff()
    {
        if (isPlaying) EndFlight();
        animationTarget = null;
    }

    void EndFlight()
    {
        Get<BoxCollider>()!.Enabled = true;
        animObj.Active = isPlaying = false;
        callback = null;
    }
}
