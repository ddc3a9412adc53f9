using System.Numerics;

namespace Veloria.Client;

/// <summary>Something that can be fed: a tap chooses one more, its minus one less, and both go on while they are held.</summary>
public sealed class StrongItem : Component
{
    const int FirstRepeat = 17, RepeatEvery = 7, MoveSpace = 15, Full = 292, NoMore = 299;

    [FromLayout] ItemBase cell = null!;

    readonly HoldRepeat hold = new(FirstRepeat, RepeatEvery);
    Vector2 DeltaMove;
    bool repeated;
    int HaveMaxNum;

    public ItemInfo Item => cell.itemInfo!;

    public int NowUseNum { get; private set; }

    static StrongUI Window => StrongUI.Instance;

    public void SetItemInitInfo(ItemInfo row, PBItemInfo held)
    {
        cell.ItemBaseInit(ItemBaseType.M_StrongEquipItem, row, held);
        NowUseNum = 0;
        HaveMaxNum = held.num;
    }

    /// <param name="by">1 on the cell, -1 on its minus.</param>
    public void Press(int by)
    {
        DeltaMove = default;
        repeated = false;
        hold.Press(_ =>
        {
            repeated = true;
            if (DeltaMove.X >= MoveSpace || DeltaMove.Y >= MoveSpace || !Change(by)) hold.Release();
        }, atOnce: false);
    }

    public void Release(int by)
    {
        hold.Release();
        if (!repeated && Change(by) && by > 0) EquipRefineInfoLabels.FlyInto(Window.UseItemPlayAniPatObj, cell, 0.5f);
    }

    // A press that has become a drag of the list is never released as a button.
    public void OnPress(bool down)
    {
        if (!down) hold.Release();
    }

    public void OnDrag(Vector2 by) => DeltaMove += Vector2.Abs(by);

    protected override void FixedStep() => hold.Step();

    bool Change(int by)
    {
        if (by > 0 && (NowUseNum >= HaveMaxNum || Window.IsExpFull))
        {
            Dialogs.Tip(NowUseNum >= HaveMaxNum ? NoMore : Full);
            return false;
        }
        if (NowUseNum + by < 0) return false;
        NowUseNum += by;
        cell.ItemNumLab.text = $"{NowUseNum}/{HaveMaxNum}";
        Window.AddUseItemInfo();
        if (by > 0) Window.ShowGain(Item.mItemStrongExp);
        return true;
    }
}
