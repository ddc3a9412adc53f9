using System.Numerics;

namespace Veloria.Client;

/// <summary>A "+3" that fades within a second, and may rise meanwhile.</summary>
public sealed class PackUseItem : Component
{
    bool IsMove;

    /// <summary>Units a second.</summary>
    [FromLayout] float movespeed = 60;

    UILabel? label;
    int UseItemNum;
    float mAlpha = 1;

    UILabel UseItemNumLab => label ??= Owner.GetBelow<UILabel>(inactive: true)!;

    protected override void FirstFrame()
    {
        // A number may have been set in the frame in which the label was made.
        if (UseItemNum == 0) UseItemNumLab.text = "";
    }

    /// <summary>Adds to the number, also after it has faded.</summary>
    public void SetUseItemNum(int nam) => SetUseItemNumVal(UseItemNum + nam, IsMove);

    public void SetUseItemNumVal(int num, bool isMove)
    {
        mAlpha = 1;
        IsMove = isMove;
        UseItemNum = num;
        UseItemNumLab.text = "+" + Digits(num);
    }

    protected override void Frame()
    {
        if (UseItemNumLab.text == "") return;
        if (IsMove) Owner.MoveOwn(Vector3.UnitY * movespeed * Time.Delta);
        mAlpha -= Time.Delta;
        UseItemNumLab.alpha = Math.Max(mAlpha, 0);
        if (mAlpha < 0)
        {
            mAlpha = 1;
            UseItemNumLab.text = "";
        }
    }
}
