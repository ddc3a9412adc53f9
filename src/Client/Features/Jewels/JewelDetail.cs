namespace Veloria.Client;

/// <summary>A jewel's picture, name and attributes, in a scroll view. The part Kit/Jewels/Detail holds one.</summary>
public sealed class JewelDetail : Component
{
    [FromLayout] JewelBase detailInfoJewel = null!;
    [FromLayout] UILabel jewelNameLabel = null!, jewelTypeLabel = null!, jewelDesLabel = null!;
    [FromLayout] UILabel jewelStrLvLabel = null!, jewelStrAttrsLabel = null!, jewelRefineLvLabel = null!, jewelRefineAttrsLabel = null!;
    [FromLayout] PowerList RefineAttrInfoPanel = null!;
    [FromLayout] UITable jewelInfoTable = null!;
    [FromLayout] UIDraggablePanel jewelDragPanel = null!;

    /// <param name="owned">Null shows the kind as a new jewel has it.</param>
    public void Show(JewelInfo row, PBJewelInfo? owned)
    {
        var jewel = owned ?? new() { strth = 1 };
        detailInfoJewel.Init(jewel, row, needTips: false, needDrag: false);
        jewelNameLabel.text = row.mName;
        jewelTypeLabel.text = row.GetJewelType();
        jewelDesLabel.text = row.mDes;
        jewelStrLvLabel.text = Digits(jewel.strth);
        jewelStrAttrsLabel.text = JewelTexts.Attributes(row.jewelStrongAttrs, jewel.strth);
        jewelRefineLvLabel.text = Digits(jewel.refine);
        jewelRefineAttrsLabel.text = JewelTexts.Attributes(row.jewelRefineAttrs, jewel.refine);
        RefineAttrInfoPanel.Show(JewelMath.Unlocks(row.mID), owned?.refine, asleep: Cost.Red);
        jewelInfoTable.Reposition();
        jewelDragPanel.ResetPosition();
    }
}
