namespace Veloria.Client;

/// <summary>A hero's portrait in the control bar of a real-time fight, by which the player can take that hero over.</summary>
public sealed class PlayerInfoSetItem : UnitPortrait
{
    const int ChooseAnother = 294;

    [FromLayout] MobUIClickButton headIconBtn = null!;
    [FromLayout] UISprite? headIconBg;
    [FromLayout] UILabel? hpShow, changeInfotext;
    [FromLayout] SceneObject? arrowRoot, keyCap;

    [Fresh] public Actor? actor;

    SceneObject? parent;

    public bool CanBeSteered => actor is { Mine: true, NowHP: > 0 };

    public void StartInfo(Actor mactor, SceneObject mparent, HpbarTweenColor hTColor, bool canClick)
    {
        actor = mactor;
        parent = mparent;
        Begin(mactor.TmpID, mactor.RoleData, hTColor);
        setActive(true);
        HeadIconbgActive(false);
        SetArrow(canClick);
        SetIconClick(canClick);
        SetKey(false);
        SetAddHp("");
        SetChangeInfotext(false);

        // Portraits are made anew when the player changes heroes; the states go on.
        Icons?.AddAll(mactor.m_StateManager.StateList);
    }

    public void UpdateInfo()
    {
        if (actor != null) UpdateInfo(actor.NowHP, actor.MaxHP);
    }

    public void setActive(bool shown) => (parent ?? Owner).Active = shown;
    public void HeadIconbgActive(bool shown) => headIconBg?.Owner.Active = shown;
    public void HpShowActive(bool shown) => hpShow?.Owner.Parent!.Active = shown;
    public void SetArrow(bool shown) => arrowRoot?.Active = shown;

    /// <summary>A portrait that doesn't answer still holds touches off what lies behind it.</summary>
    public void SetIconClick(bool answers) => headIconBtn.mClickEnabled = answers;

    public void SetIconClickParent(SceneObject root) => headIconBtn.mSendMessageObj = root;

    /// <summary>For a portrait that is laid out from right to left.</summary>
    public void SetHpBarMirror()
    {
        hpBar.Owner.Parent!.Rotation = new(0, 180, 0);
        states.Owner.Scale = new(-1, 1, 1);
    }

    public void ClearAll() => Owner.Destroy();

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

    public void SetChangeInfotext(bool shown)
    {
        changeInfotext?.Owner.Parent!.Active = shown;
        changeInfotext?.text = shown ? Dialogs.Text(ChooseAnother) : "";
    }

    public void AddState(StateInfo state) => Icons?.Add(state);
    public void UpdateStates() => Icons?.Update();
    public void RemoveAllStates() => Icons?.RemoveAllState();
}
