using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// A row of pages that follows the finger and, once let go, glides to the nearest page. Position 1 is the last page and
/// position <see cref="mPageNum"/> the first, since the content moves right to show earlier ones.
/// </summary>
public sealed class MobUIDrag : Component, IWheelTarget
{
    const float Glide = 50, Follow = 1.5f;
    const int DotStep = 30;

    public int mPageNum = 2;

    /// <summary>Where the content stands for the last page, and how wide a page is; both follow from the panel, if there is one.</summary>
    public float mLeftPosx;
    public int mPageLength;
    public bool mIsMoveSelf;
    public SceneObject? mMoveObject;
    public SceneObject? mOnPressSendMsgObj, mOnChangeSendMsgObj;

    /// <summary>Holds the dots; one of its sprites is called "dot".</summary>
    public SceneObject? mDots;
    [Fresh] public bool mIsPress;
    [Fresh] public float mRightPosx;
    public BoxCollider? mCollider;
    [Fresh] public bool mIsUpdate;

    /// <summary>The position that the page buttons ask for, or -1.</summary>
    [Fresh] public int mIsBtnMove = -1;
    [Fresh] public int mCurPageNumber;
    public UIPanel? mPanel;
    [Fresh] public Vector3 mPosition;
    [Fresh] public Dictionary<int, UISprite> mDotSprDict = [];

    WheelPages wheel;

    protected internal override void Created()
    {
        mIsUpdate = true;
        mRightPosx = PlaceOf(mPageNum);
        if (mIsMoveSelf || mMoveObject == null) mMoveObject = Owner;
        mPanel = Get<UIPanel>();
        if (mPanel == null) return;
        var clip = mPanel.clipRange;
        mCollider = Get<BoxCollider>();
        if (mCollider == null)
        {
            mCollider = Owner.Add<BoxCollider>();
            mCollider.size = new(clip.Z, clip.W, 1);
            mCollider.centre = new(clip.X, clip.Y, 0);
        }
        mPageLength = (int)clip.Z;
        UpdateDragParams();
    }

    public void OnPress(bool down)
    {
        mIsPress = down;
        if (!down) mIsUpdate = true;
        mOnPressSendMsgObj?.Send("OnPressFunc", down);
    }

    public void OnDrag(Vector2 by)
    {
        if (mMoveObject != null) X += Follow * by.X;
    }

    public bool Wheel(float notches)
    {
        if (wheel.Turn(notches) is not 0 and var page) OnClickChangePage(page > 0);
        return true;
    }

    protected internal override void Frame()
    {
        if (mIsPress || mMoveObject is not { Alive: true }) return;
        if (mIsBtnMove >= 0) ChangeRolePositionByBtn(mIsBtnMove);
        else if (mIsUpdate && mPageNum >= 1) ChangeRolePosition(NearestPosition);
    }

    /// <summary>Between two pages the earlier one wins, so that the content never rests in the middle.</summary>
    int NearestPosition =>
        mPageLength < 1 ? mPageNum : Math.Clamp((int)MathF.Floor((X - mLeftPosx) / mPageLength + 0.5f) + 1, 1, mPageNum);

    float PlaceOf(int position) => mLeftPosx + mPageLength * (position - 1);

    float X
    {
        get => mMoveObject!.Position.X;
        set => mMoveObject!.Position = mMoveObject.Position with { X = value };
    }

    /// <summary>One step towards a page position.</summary>
    public void ChangeRolePosition(int nPage) => Step(nPage);

    public void ChangeRolePositionByBtn(int nPage)
    {
        if (Step(nPage)) mIsBtnMove = -1;
    }

    bool Step(int position)
    {
        ChangeDots(mPageNum - position + 1);
        var goal = PlaceOf(position);
        X = X < goal ? MathF.Min(goal, X + Glide) : MathF.Max(goal, X - Glide);
        var arrived = X == goal;
        mCurPageNumber = mPageNum - position;
        mOnChangeSendMsgObj?.Send("OnChangeFunc", Owner);
        return arrived;
    }

    public void OnClickChangePage(bool isNext)
    {
        if (isNext && mCurPageNumber < mPageNum - 1) mIsBtnMove = mPageNum - 1 - mCurPageNumber;
        else if (!isNext && mCurPageNumber >= 1) mIsBtnMove = mPageNum - mCurPageNumber + 1;
    }

    /// <summary>Jumps to a page, 0 = first.</summary>
    public void SetRolePosition(int nPage)
    {
        ChangeDots(nPage + 1);
        if (mMoveObject != null) X = mRightPosx - nPage * mPageLength;
        mCurPageNumber = nPage;
        mOnChangeSendMsgObj?.Send("OnChangeFunc", Owner);
    }

    /// <summary>Makes one dot a page from the first.</summary>
    public void UpdateCurSlot(int pageNum)
    {
        if (mDots == null) return;
        mDotSprDict.Clear();
        foreach (var sprite in mDots.AllBelow<UISprite>())
        {
            if (sprite.Owner.Name != "dot")
            {
                sprite.Owner.Destroy();
                continue;
            }
            sprite.spriteName = "pagesmall";
            mDotSprDict[1] = sprite;
            mPosition = sprite.Owner.Position = sprite.Owner.Position with { X = -DotStep * (pageNum / 2) };
        }
        if (!mDotSprDict.TryGetValue(1, out var first)) return;
        for (var i = 2; i <= pageNum; i++)
        {
            var dot = AddChildFromTemplate(first.Owner, "dot" + i);
            dot.Position = mPosition with { X = mPosition.X + DotStep * (i - 1) };
            if (dot.Get<UISprite>() is { } sprite) mDotSprDict[i] = sprite;
        }
    }

    public void ChangeDots(int num)
    {
        if (mDots == null) return;
        foreach (var (page, dot) in mDotSprDict)
            if (dot.Alive) dot.spriteName = page == num ? PageDots.Lit : PageDots.Dim;
    }

    public SceneObject AddChildFromTemplate(SceneObject template, string? sname = null)
    {
        var copy = template.Copy(template.Parent);
        copy.Active = true;
        if (!string.IsNullOrEmpty(sname)) copy.Name = sname;
        return copy;
    }

    public void IsPress(bool isPress) => mIsPress = isPress;

    public void UpdateDragParams() => mLeftPosx = (1 - mPageNum) * mPageLength;

    public void SetCollider(float posx)
    {
        if (mCollider != null) mCollider.size = mCollider.size with { X = 2 * mPageNum * mPageLength };
    }

    /// <summary>Does nothing; controls in layouts may still call it.</summary>
    public void CheckCollider() { }
}

/// <summary>The pictures of page dots.</summary>
static class PageDots
{
    public const string Lit = "分页点", Dim = "分页背景";
}
