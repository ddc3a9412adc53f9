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

/// <summary>A hero's portrait in the control bar: head, life, states.</summary>
public sealed class PlayerInfoSetItem : Component
{
    const int ChooseAnother = 294;

    /// <summary>Darkens the head of a unit that is down. The heads are round, so black would leave a blot.</summary>
    internal static readonly Color Fallen = new(0.5f, 0.48f, 0.6f);

    public UISprite headIcon = null!;
    public MobUIClickButton headIconBtn = null!;
    public UIFilledSprite hpBar = null!;
    public UIGrid states = null!;
    public SceneObject stateTemplate = null!;
    public UISprite? XIcon, headIconBg;
    public UILabel? hpShow, changeInfotext;
    public SceneObject? arrowRoot, keyCap;

    [Fresh] public Actor? actor;

    SceneObject? parent;
    StateInfoAction? action;
    TweenColor? tcolor;
    float lowerHp;

    public bool CanBeSteered => actor is { Mine: true, NowHP: > 0 };

    public void StartInfo(Actor mactor, SceneObject mparent, HpbarTweenColor hTColor, bool canClick)
    {
        (actor, parent, lowerHp) = (mactor, mparent, hTColor.lowerHp);
        Owner.Active = true;
        setActive(true);
        tcolor = hpBar.Owner.GetOrAdd<TweenColor>();
        (tcolor.from, tcolor.to, tcolor.duration, tcolor.style) = (hTColor.form, hTColor.to, hTColor.duration, hTColor.style);
        SetIcon(mactor.RoleData.mHeadID);
        SetIconName("Icon" + Digits(mactor.TmpID));
        XIconActive(false);
        HeadIconbgActive(false);
        SetArrow(canClick);
        SetIconClick(canClick);
        SetKey(false);
        SetAddHp("");
        SetChangeInfotext(false);

        // Portraits are made anew when the player changes heroes; the states go on.
        action = new(states, stateTemplate);
        foreach (var state in mactor.m_StateManager.StateList)
            if (state.mIconID > 0) AddState(state);
    }

    public void UpdateInfo()
    {
        if (actor == null) return;
        var fill = actor.MaxHP > 0 ? actor.NowHP / (float)actor.MaxHP : 0;
        SetHpBar(fill);
        tcolor!.Enabled = fill < lowerHp;
        var colours = Global.HPChangeColors;
        hpBar.color = colours[Math.Clamp((int)(fill * colours.Length), 0, colours.Length - 1)];
        headIcon.color = actor.NowHP > 0 ? Color.White : Fallen;
        XIconActive(actor.NowHP <= 0);
    }

    public void SetHpBar(float fill) => hpBar.fillAmount = fill;
    public void SetIcon(int headId) => headIcon.SetLargeHead(headId, "Clip");
    public void SetIconName(string name) => headIcon.Owner.Name = name;
    public void setActive(bool shown) => (parent ?? Owner).Active = shown;
    public void XIconActive(bool shown) => XIcon?.Owner.Active = shown;
    public void HeadIconbgActive(bool shown) => headIconBg?.Owner.Active = shown;
    public void HpShowActive(bool shown) => hpShow?.Owner.Parent!.Active = shown;
    public void SetArrow(bool shown) => arrowRoot?.Active = shown;

    /// <summary>A portrait that doesn't answer still holds touches off what lies behind it.</summary>
    public void SetIconClick(bool answers) => headIconBtn.mClickEnabled = answers;

    /// <summary>Whether the key that changes heroes picks this one.</summary>
    public void SetKey(bool picks)
    {
        keyCap?.Active = picks;
        headIconBtn.Get<KeyFinger>()?.Enabled = picks;
    }

    public void SetAddHp(string value)
    {
        HpShowActive(value != "");
        hpShow?.text = value;
    }

    public void SetChangeInfotext(bool shown) => changeInfotext?.text = shown ? Dialogs.Text(ChooseAnother) : "";

    public void AddState(StateInfo state) => action?.Add(state);
    public void UpdateStates() => action?.Update();
    public void RemoveAllStates() => action?.RemoveAllState();
}
