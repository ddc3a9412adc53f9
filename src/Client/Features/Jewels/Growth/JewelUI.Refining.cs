namespace Veloria.Client;

// Refining, and what it unlocks in red jewels.
partial class JewelUI
{
    const int NewPower = 22000;

    [FromLayout] UIGrid refinePropGrid = null!;
    [FromLayout] SceneObject refinePropGo = null!;
    [FromLayout] UILabel refineExpendGoldLabel = null!;
    [FromLayout] UILabel curRefineLvLabel = null!, curRefineAttrsLabel = null!, nextRefineLvLabel = null!, nextRefineAttrsLabel = null!;
    [FromLayout] List<SceneObject> refineBtnList = [];

    /// <summary>The files and spare jewels that the next level takes.</summary>
    static List<(int Id, int Own, int Need)> Materials(PBJewelInfo jewel, JewelRefineInfo price)
    {
        List<(int, int, int)> materials = [(Global.jewelRefineId, Client.GetItemNum(Global.jewelRefineId), price.expendPropNum)];
        if (price.expendSelfNum > 0) materials.Add((jewel.bid, Client.SpareJewels(jewel.bid), price.expendSelfNum));
        return materials;
    }

    void SetRefineInfo()
    {
        if (Shown is not var (jewel, row)) return;
        var price = JewelMath.RefinePrice(jewel);
        ShowLevel(curRefineLvLabel, curRefineAttrsLabel, row.jewelRefineAttrs, jewel.refine);
        ShowLevel(nextRefineLvLabel, nextRefineAttrsLabel, row.jewelRefineAttrs, price == null ? null : jewel.refine + 1);
        var materials = price == null ? [] : Materials(jewel, price);
        refinePropGrid.maxPerLine = Math.Max(materials.Count, 1);
        refinePropGrid.Fill(refinePropGo, materials, static (cell, material) =>
        {
            cell.GetBelow<RewardCell>(inactive: true)!.Show(material.Id, 0, tips: false, drag: false);
            cell.SetText("count", $"{Client.GetLabelEnoughColor(material.Need, material.Own)}{material.Own}[-]/{material.Need}");
        }, static material => "refineProp" + Digits(material.Id));
        refineTools.Active = price != null;
        refineTop.Active = price == null;
        ShowPrice(price?.expendGoldNum);
    }

    void JewelRefineRequest()
    {
        if (Shown is not var (jewel, _)) return;
        if (JewelMath.RefinePrice(jewel) is not { } price) Dialogs.Tip(FullyGrown);
        else if (Materials(jewel, price).Exists(static material => material.Own < material.Need)) Dialogs.Tip(Texts.TooFew);
        else if (Gold < price.expendGoldNum) Dialogs.Tip(Texts.NotEnoughGold);
        else
        {
            Remember(SuitMeasure.JewelRefine);
            Dialogs.Ask(server => server.JewelRefineRequest(jewelId));
        }
    }

    public void RefineResponse()
    {
        if (ShowSuccess() is not var (before, jewel)) return;
        AimResult(refineBtnList, SetRefineInfo, curRefineLvLabel);
        FloatingTexts.PlayJewelRefineTextAnimation(jewel, before, changeJewelShow);
        if (NewSuit(SuitMeasure.JewelRefine) is JewelRefineSuit suit)
            FloatingTexts.PlayJewelRefineSuitAnimation(suit, orignalSuit as JewelRefineSuit, Wearer);
        foreach (var unlock in JewelMath.Unlocks(jewel.bid).Where(unlock => unlock.mId == jewel.refine))
        {
            FloatingTexts.Aim(RefineAttrStartPos, RefineAttrDefaultBtn.WorldPosition, SuitDurationOfPos);
            FloatingTexts.PlayArtifactsTextAnimation([unlock], heroId: 0, NewPower, changeJewelShow);
        }
    }

    void SetRefineAttrInfo()
    {
        topSign.Active = false;
        if (Shown is var (jewel, _)) redPowers.Show(JewelMath.Unlocks(jewel.bid), jewel.refine);
    }
}
