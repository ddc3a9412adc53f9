using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Pages that spring on after a quick flick or to the nearest page after a slow drag, never more than one page a gesture.
/// Vertical pages count up from 0, horizontal ones down, as their content moves left.
/// </summary>
public sealed class MobUITauch : Component, IWheelTarget
{
    public enum enDirection { ed_horizontal, ed_vertical }

    const float Strength = 13, AtOnce = 100000;

    public enDirection mDirection;

    /// <summary>Along the direction; follows from the panel, if there is one.</summary>
    public int mPageSize = 1;
    public int mPageCount = 1;
    [Fresh] public int mCurPageIndex;
    [Fresh] public Vector3 mLastPos;
    [Fresh] public float mLastTm;
    public SceneObject? mTarget;

    /// <summary>Of the last gesture, in units a second.</summary>
    [Fresh] public float mTauchSpeed;
    [Fresh] public Vector3 mTargetPos, mOrgPos;
    [Fresh] public bool mPressed;

    /// <summary>Holds a mark a page, copies of its child "slot".</summary>
    public UIGrid? pageSlot;
    public bool OnlyDrag;
    public SceneObject? mSendMsgObj;
    public UISprite? mPromptUp, mPromptDown;
    public bool AutoHideUnVisible;

    WheelPages wheel;

    public int CurPage
    {
        get => mCurPageIndex;
        set
        {
            if (pageSlot?.Owner.Child("slot") is { } slot) slot.Active = false;
            if (value == mCurPageIndex) return;
            var old = mCurPageIndex;
            mCurPageIndex = value;
            UpdateCurSlot(Math.Abs(old), Math.Abs(value));
        }
    }

    public int PageCount
    {
        get => mPageCount;
        set
        {
            if (value == mPageCount) return;
            mTargetPos = mOrgPos;
            mPageCount = value;
            if (mCurPageIndex == 0) UpdateCurSlot(0, 0);
        }
    }

    public float PageSize => mPageSize;

    bool Vertical => mDirection == enDirection.ed_vertical;
    float Along(Vector3 place) => Vertical ? place.Y : place.X;
    Vector3 With(Vector3 place, float along) => Vertical ? place with { Y = along } : place with { X = along };

    protected internal override void Created()
    {
        if (Get<UIPanel>() is { } panel)
        {
            var clip = panel.clipRange;
            var box = Owner.GetOrAdd<BoxCollider>();
            box.centre = new(clip.X, clip.Y, 0);
            box.size = new(clip.Z, clip.W, 1);
            mPageSize = (int)(Vertical ? clip.W : clip.Z);
        }
        if (mTarget != null) mTargetPos = mOrgPos = mTarget.Position;
        mCurPageIndex = -1;
        CurPage = 0;
    }

    /// <summary>Makes the marks fit the number of pages and lights one.</summary>
    public void UpdateCurSlot(int oldPage, int curPage)
    {
        if (pageSlot?.Owner.Child("slot") is { } slot)
        {
            slot.Active = false;
            var marks = pageSlot.Owner.Children.Count - 1;
            if (marks < mPageCount) pageSlot.maxPerLine = mPageCount;
            for (; marks < mPageCount; marks++) pageSlot.AddChildFromTemplate(slot, marks + "slot", forcecreate: true);
            while (marks > mPageCount && pageSlot.DelChildrenWithName(--marks + "slot")) { }
            for (var i = 0; i < mPageCount; i++)
                if (pageSlot.Owner.Child(i + "slot")?.GetBelow<UISprite>() is { } mark)
                    mark.spriteName = i == curPage ? PageDots.Lit : PageDots.Dim;
            pageSlot.Reposition();
        }
        if (mPromptDown != null) mPromptDown.Owner.Active = mCurPageIndex < mPageCount - 1;
        if (mPromptUp != null) mPromptUp.Owner.Active = mCurPageIndex > 0;
    }

    public void OnPress(bool down)
    {
        var at = new Vector3(World.Service<PointerEvents>().Position, 0);
        var now = (float)Time.Real;
        mPressed = down;
        if (down)
        {
            // A finger on moving content holds it.
            if (mTarget?.Get<SpringPosition>() is { } spring) spring.Enabled = false;
            mSendMsgObj?.Send("OnTauchPressDown");
            mTauchSpeed = 0;
            mLastPos = at;
            mLastTm = now;
            return;
        }
        mTauchSpeed = now > mLastTm ? Along(at - mLastPos) / (now - mLastTm) : 0;
        if (mTarget != null && mPageSize > 0) Settle();
    }

    public void OnDrag(Vector2 by)
    {
        if (mTarget == null) return;
        mTarget.Position += Vertical ? new Vector3(0, by.Y, 0) : new Vector3(by.X, 0, 0);
        mTargetPos = mTarget.Position;
    }

    public bool Wheel(float notches)
    {
        if (wheel.Turn(notches) is not 0 and var page) SwitchToNextPage(Vertical ? page : -page, domove: true);
        return true;
    }

    /// <summary>Springs to the page on which the gesture ends.</summary>
    void Settle()
    {
        int size = mPageSize, count = mPageCount, page = mCurPageIndex;
        int wanted;
        if (MathF.Abs(mTauchSpeed) > size) wanted = (int)Math.Clamp(mTauchSpeed, -1e6f, 1e6f) + size * page;
        else
        {
            var moved = Along(mTarget!.Position - mOrgPos);
            var pages = (int)(moved / size);
            var rest = moved - size * pages;
            if (rest == 0 && pages == page) return;
            if (rest >= size / 2) pages++;
            else if (rest < -size / 2) pages--;
            wanted = pages * size;
        }
        wanted = Vertical ? Math.Clamp(wanted, 0, size * count) : Math.Clamp(wanted, Math.Min(0, (1 - count) * size), 0);
        var goal = Math.Clamp(wanted, size * (page - 1), size * (page + 1));
        if (goal >= size * count) goal = size * (count - 1);
        SpringTo(goal, Strength);
        CurPage = (int)MathF.Round(Along(mTargetPos - mOrgPos)) / size;
        mSendMsgObj?.Send("OnPageChanged", Owner);
    }

    void SpringTo(int offset, float strength)
    {
        mTargetPos = With(mTarget!.Position, Along(mOrgPos) + offset);
        SpringPosition.Begin(mTarget, mTargetPos, strength);
    }

    public bool SwitchToNextPage(int cnt, bool domove)
    {
        var old = mCurPageIndex;
        var page = Vertical ? Math.Clamp(old + cnt, 0, Math.Max(0, mPageCount - 1)) : Math.Clamp(old + cnt, Math.Min(0, 1 - mPageCount), 0);
        if (mTarget != null)
        {
            SpringTo(page * mPageSize, domove ? Strength : AtOnce);
            if (!domove) mTarget.Position = mTargetPos;
        }
        mCurPageIndex = page;
        UpdateCurSlot(Math.Abs(old), Math.Abs(page));
        mSendMsgObj?.Send("OnPageChanged", Owner);
        return true;
    }

    protected internal override void Frame()
    {
        if (mTarget == null || mPressed || OnlyDrag || !AutoHideUnVisible) return;
        if (mTarget.Get<SpringPosition>() is { Enabled: true } && mTarget.Get<UIGrid>() is { } grid && Get<UIPanel>() is { } panel)
            grid.UpdateVisibleGameObject(panel);
    }
}
