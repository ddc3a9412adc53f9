using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Tells a window, by messages that carry the pressed object, that a control was pressed, released without a drag or is
/// held; the window knows the control by its name. Also shows the control enabled, disabled and pressed.
/// </summary>
public class MobUIClickButton : Component
{
    static readonly object yes = true, no = false;

    public bool m_bSelected;

    /// <summary>The sprite's colour at creation is its colour while enabled.</summary>
    public bool m_bWhiteColor = true;
    public Color mOrgColor = Color.White;
    public Color mUnEnableColor = Color.Black;
    public UISprite? mSprite;
    public bool AddSprite = true;
    [RootByDefault] public SceneObject? mSendMessageObj;
    public bool mClickEnabled = true;
    public int mNumber = -1;
    public bool mBagLock;

    /// <summary>Holding the control sends "OnGetPressMessage" every frame.</summary>
    public bool mSendPressed;

    /// <summary>A release after a drag is not reported.</summary>
    public bool mCheckDrag;
    public SceneObject? mSendPressObj;
    public SceneObject? mOnDragObj;
    public bool bPressColor;
    public Color PressColor = Color.White;
    public UILabel? lab;
    public bool mLabelUseColor1;
    public Color mLabColor = Color.White;
    public Color mUnEnableLabColor = Color.Grey;

    /// <summary>Shown as disabled, the control still works.</summary>
    public bool unEnableClick;
    [Fresh] public bool bSendPressed;

    /// <summary>How far the finger has moved since the press, there and back both counted.</summary>
    [Fresh] public Vector2 DeltaMove;

    // Who was told of the press hears of its end, whatever a handler has made of the button meanwhile.
    MobUIDrag? pressedArea;

    bool coloursTaken;

    public bool clickEnabled
    {
        get => mClickEnabled;
        set
        {
            if (value == mClickEnabled && !unEnableClick) return;
            TakeColours();
            mClickEnabled = value;
            if (mSprite == null) AutoAdjust();
            if (mSprite != null)
            {
                mSprite.color = value ? mOrgColor : mUnEnableColor;
                if (Get<BoxCollider>() is { } box) box.Enabled = unEnableClick || value;
            }
            if (lab == null) GetLab();
            if (lab != null)
            {
                lab.color = value ? mLabColor : mUnEnableLabColor;
                if (mLabelUseColor1) lab.UseColor1 = value;
            }
            if (unEnableClick) mClickEnabled = true;
        }
    }

    public bool clickEnabledNoColorChange
    {
        set
        {
            mClickEnabled = value;
            if (Get<BoxCollider>() is { } box) box.Enabled = value;
        }
    }

    protected internal override void Created()
    {
        TakeColours();
        OnAwake();
    }

    /// <summary>Once: a window may disable the button before it is first shown, and the grey is not its colour while enabled.</summary>
    void TakeColours()
    {
        if (coloursTaken) return;
        coloursTaken = true;
        AutoAdjust();
        GetLab();
    }

    /// <summary>For derived buttons: what else is to be set up at creation.</summary>
    protected virtual void OnAwake() { }

    public void AutoAdjust()
    {
        if (mSprite == null && AddSprite) mSprite = Owner.GetBelow<UISprite>();
        if (m_bWhiteColor && mSprite != null) mOrgColor = mSprite.color;
    }

    public void GetLab()
    {
        lab = Owner.GetBelow<UILabel>();
        // The colour may be its style's, which would come with the first frame only.
        lab?.TakeStyle();
        if (lab != null) mLabColor = lab.color;
    }

    public void SetSelColor(bool bSel)
    {
        if (mSprite != null) mSprite.color = (bSel ? Color.White : Color.Grey).With(mSprite.alpha);
    }

    public void OnPress(bool down)
    {
        if (down) Press();
        else Release();
    }

    void Press()
    {
        bSendPressed = mSendPressed && mClickEnabled;
        DeltaMove = default;
        pressedArea = mClickEnabled ? Owner.Parent?.GetAbove<MobUIDrag>() : null;
        if (mOnDragObj == null && Get<UIDragPanelContents>() == null) PullList();
        if (mClickEnabled)
        {
            if (bPressColor && mSprite != null) mSprite.color = PressColor;
            if (InSight)
            {
                World.Service<GameLink>().ButtonPressed(Owner.Name);
                mSendMessageObj?.Send("OnGetChildrenMessage", Owner);
            }
        }
        if (pressedArea is { Alive: true }) pressedArea.Owner.Send("OnPress", yes);
        mSendPressObj?.Send("OnPress", yes);
    }

    /// <summary>A list can be pulled by its buttons. One that a guide has raised out of it has a panel of its own.</summary>
    void PullList()
    {
        if (Owner.Parent?.GetAbove<UIPanel>()?.Get<UIDraggablePanel>() is { } list) World.Service<PointerEvents>().Pull(list);
    }

    void Release()
    {
        bSendPressed = false;
        // A button that was hidden under the finger, with its window perhaps, is no longer meant.
        if (mClickEnabled && mSendMessageObj != null && Owner.ActiveInScene && !World.Service<PointerEvents>().IsCancelled)
        {
            var link = World.Service<GameLink>();
            var most = link.ScreenWidth > 2000 ? 60 : 30;
            if (!mCheckDrag || DeltaMove.X < most && DeltaMove.Y < most)
            {
                link.ButtonReleased(Owner.Name);
                mSendMessageObj.Send("OnGetPressMessageOver", Owner);
            }
        }
        if (mClickEnabled && bPressColor && mSprite != null) mSprite.color = mOrgColor;
        if (pressedArea is { Alive: true }) pressedArea.Owner.Send("OnPress", no);
        pressedArea = null;
        mSendPressObj?.Send("OnPress", no);
    }

    public void OnDrag(Vector2 by)
    {
        DeltaMove += Vector2.Abs(by);
        if (InSight) mOnDragObj?.Send("OnDrag", by);
    }

    /// <summary>Not scrolled out of its panel.</summary>
    bool InSight => Get<Widget>() is not { panel: { } panel } widget || panel.IsVisible(widget);

    protected internal override void Frame()
    {
        if (bSendPressed) mSendMessageObj?.Send("OnGetPressMessage", Owner);
    }

    protected internal override void SwitchedOff()
    {
        m_bWhiteColor = true;
        bSendPressed = false;
    }
}
