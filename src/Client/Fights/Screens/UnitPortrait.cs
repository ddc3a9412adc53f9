namespace Veloria.Client;

/// <summary>How a nearly empty life bar blinks.</summary>
[LayoutRecord]
public sealed class HpbarTweenColor
{
    public Color form = Color.White, to = Color.White;
    public float duration = 1;
    public TweenStyle style = TweenStyle.PingPong;

    /// <summary>The share of life below which it does.</summary>
    public float lowerHp = 0.1f;
}

/// <summary>What the control bars of fights and replays show of a unit: head, life and states.</summary>
public abstract class UnitPortrait : Component
{
    /// <summary>Darkens the head of a unit that is down. The heads are round, so black would leave a blot.</summary>
    internal static readonly Color Fallen = new(0.5f, 0.48f, 0.6f);

    [FromLayout] UISprite headIcon = null!;
    public UIFilledSprite hpBar = null!;
    public UIGrid states = null!;
    [FromLayout] SceneObject stateTemplate = null!;
    [FromLayout] UISprite? XIcon;

    TweenColor? tcolor;
    float lowerHp;

    public StateInfoAction? Icons { get; private set; }

    protected void Begin(int tmpId, RoleData role, HpbarTweenColor hTColor)
    {
        Owner.Active = true;
        lowerHp = hTColor.lowerHp;
        tcolor = hpBar.Owner.GetOrAdd<TweenColor>();
        (tcolor.from, tcolor.to) = (hTColor.form, hTColor.to);
        tcolor.duration = hTColor.duration;
        tcolor.style = hTColor.style;
        SetIcon(role.mHeadID);
        SetIconName("Icon" + Digits(tmpId));
        XIconActive(false);
        Icons = new(states, stateTemplate);
    }

    public void UpdateInfo(long nowHp, long maxHp)
    {
        var fill = maxHp > 0 ? Math.Max(nowHp, 0) / (float)maxHp : 0;
        SetHpBar(fill);
        tcolor!.Enabled = fill < lowerHp;
        var colours = Global.HPChangeColors;
        hpBar.color = colours[Math.Clamp((int)(fill * colours.Length), 0, colours.Length - 1)];
        headIcon.color = nowHp > 0 ? Color.White : Fallen;
        XIconActive(nowHp <= 0);
    }

    public void SetHpBar(float fill) => hpBar.fillAmount = fill;
    public void SetIcon(int headId) => headIcon.SetLargeHead(headId, "Clip");
    public void SetIconName(string name) => headIcon.Owner.Name = name;
    public void XIconActive(bool shown) => XIcon?.Owner.Active = shown;
}
