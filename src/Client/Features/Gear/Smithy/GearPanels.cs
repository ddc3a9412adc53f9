namespace Veloria.Client;

/// <summary>The piece with all that it gives.</summary>
public sealed class LeftEquipInfoLabels : Component
{
    const int SlotNames = 1250, WornBy = 21000;

    [FromLayout] UILabel equipName = null!, userName = null!, intensifyLv = null!, intensifyLeftLabel = null!, refineLv = null!, refineLabel = null!;
    [FromLayout] EquipBaseUI equip = null!;
    public SetStar pieceStars = null!;

    public void EquipInfo(ShownGear gear)
    {
        var piece = gear.Piece;
        equipName.text = WithPlus(gear.Row.mName, piece.strLevel);
        userName.text = Dialogs.Text(WornBy,
            ("_Hero", RoleTable.Instance.getRoleData(gear.Hero)?.mName ?? ""), ("_Slot", Dialogs.Text(SlotNames + gear.Slot)));
        intensifyLv.text = Digits(piece.strLevel);
        intensifyLeftLabel.text = gear.GetEquipAddition(piece.strLevel, piece.step);
        refineLv.text = Digits(piece.refineLevel);
        refineLabel.text = gear.RefineLines(piece.refineLevel);
        equip.Init(piece.strLevel, gear.Row, piece.step, 0);
        pieceStars.Owner.Active = gear.IsRed;
        pieceStars.SetHeroStar(piece.star, GearMath.MaxStars);
    }
}

/// <summary>The strengthening page: this level, the next, and its price.</summary>
public sealed class EquipIntensifyInfoLabels : Component
{
    [FromLayout] UILabel currentIntensifyLv = null!, currentIntensifyProperty = null!, upgradeIntensifyLv = null!, upgradeIntensifyProperty = null!;
    [FromLayout] UILabel intensifyNeedMoney = null!;
    [FromLayout] SceneObject nextBlow = null!, fullyForged = null!;

    public void SetintensifyInfo(ShownGear gear)
    {
        var level = gear.Piece.strLevel;
        var step = gear.Piece.step;
        currentIntensifyLv.text = Digits(level);
        currentIntensifyProperty.text = gear.GetEquipAddition(level, step);
        nextBlow.Active = level < GearGrowth.MaxLevel(TcpMessageManage.Instance.mMaxTeamLevel);
        fullyForged.Active = !nextBlow.Active;
        (upgradeIntensifyLv.text, upgradeIntensifyProperty.text) = nextBlow.Active
            ? (Digits(level + 1), gear.GetEquipAddition(level + 1, step))
            : ("", "");
        SetPrice(gear);
    }

    public void SetPrice(ShownGear gear)
    {
        var price = gear.PriceOfLevel;
        intensifyNeedMoney.text = GameClient.Instance.GetLabelEnoughColor(price.Need, price.Own) + Digits(price.Need);
    }
}

/// <summary>The step page: the piece on this step and the next, and the materials between them.</summary>
public sealed class EquipStepInfoLabels : Component
{
    [FromLayout] UILabel currentStepInfoLabel = null!, nextStepInfoLabel = null!;
    [FromLayout] EquipBaseUI equip1 = null!, equip2 = null!;
    [FromLayout] UIGrid itemGrid = null!;
    [FromLayout] SceneObject itemParent = null!, topStepHint = null!;

    public void SetStepInfo(ShownGear gear)
    {
        var level = gear.Piece.strLevel;
        var step = gear.Piece.step;
        var atTop = step >= GearGrowth.MaxStep;
        currentStepInfoLabel.text = gear.GetEquipAddition(level, step);
        nextStepInfoLabel.text = atTop ? "" : gear.GetEquipAddition(level, step + 1);
        equip1.Init(0, gear.Row, step, 0);
        equip2.Init(0, gear.Row, atTop ? step : step + 1, 0);
        SetPrice(gear);
    }

    void SetPrice(ShownGear gear)
    {
        var step = gear.Piece.step;
        topStepHint.Active = step >= GearGrowth.MaxStep;
        List<(int Item, int Count)> price = topStepHint.Active ? [] : [.. GearGrowth.PriceOfStep(gear.Row, step)];
        itemGrid.maxPerLine = price.Count;
        itemGrid.Fill(itemParent, price, static (cell, need) =>
        {
            cell.GetBelow<ItemBase>()!.ItemBaseInit(ItemInfoTable.Instance.getItemData(need.Item), 0, needTips: false, needDrag: false);
            cell.SetText("needLabel", new Cost(need.Item, null, need.Count).OwnOfNeed());
        }, static need => "stepUpItem" + Digits(need.Item));
    }
}

/// <summary>The refining page: this level, the next, the bar between them and the whetstones.</summary>
public sealed class EquipRefineInfoLabels : Component
{
    [FromLayout] UILabel currentRefineLv = null!, currentRefineProperty = null!, upgradeRefineLv = null!, upgradeRefineProperty = null!, refineExp = null!;
    [FromLayout] UIFilledSprite refineProgress = null!;
    [FromLayout] UIGrid stoneGrid = null!;
    [FromLayout] SceneObject parentItemObj = null!, flyTarget = null!, refineTools = null!, fullyRefined = null!;
    [FromLayout] float flyTime = 1;

    public void SetRefineInfo(ShownGear gear)
    {
        var piece = gear.Piece;
        currentRefineLv.text = Digits(piece.refineLevel);
        currentRefineProperty.text = gear.RefineLines(piece.refineLevel);
        upgradeRefineProperty.text = gear.RefineLines(piece.refineLevel + 1);
        upgradeRefineLv.text = upgradeRefineProperty.text == "" ? "" : Digits(piece.refineLevel + 1);
        refineTools.Active = piece.refineMax > 0;
        fullyRefined.Active = !refineTools.Active;
        refineExp.text = refineTools.Active ? $"{piece.refineExp} / {piece.refineMax}" : "";
        refineProgress.fillAmount = refineTools.Active ? (float)piece.refineExp / piece.refineMax : 1;
    }

    public void SetRefineItemGrid(ShownGear gear)
    {
        stoneGrid.Fill(parentItemObj, Global.refineItemIds.Index(), static (cell, stone) =>
        {
            cell.GetBelow<ItemBase>(inactive: true)!.ItemBaseInit(ItemBaseType.M_RefineItem,
                ItemInfoTable.Instance.getItemData(stone.Item), GameClient.Instance.mItemList.GetValueOrDefault(stone.Item));
            cell.SetText("expNumLabel", "+" + Digits(GearGrowth.WhetstoneExperience(stone.Item)));
        }, static stone => "refineItem_" + Digits(stone.Index));
        CountStones(gear);
    }

    /// <summary>What the player has of each whetstone, and how many of them the next level takes.</summary>
    public void CountStones(ShownGear gear)
    {
        var taken = gear.WhetstonesForLevel;
        foreach (var (place, item) in Global.refineItemIds.Index())
        {
            var cost = new Cost(item, null, (taken.ElementAtOrDefault(place)?.value ?? 0) + (place == 0 ? gear.WhetstonesLacking : 0));
            CellOf(place)?.SetText("ItemNumLab", cost.Need > 0 ? cost.OwnOfNeed() : cost.Own > 0 ? Digits(cost.Own) : "");
        }
    }

    /// <summary>A whetstone flies from its cell.</summary>
    public void RefineSuccedAni(int place)
    {
        if (CellOf(place)?.GetBelow<ItemBase>() is { } cell) FlyInto(flyTarget, cell, flyTime);
    }

    SceneObject? CellOf(int place) => stoneGrid.Owner.Child("refineItem_" + Digits(place));

    /// <summary>A copy of an item's picture shrinks on its way to a place.</summary>
    internal static void FlyInto(SceneObject target, ItemBase cell, float seconds)
    {
        var copy = cell.ItemSprite.Owner.Copy(target);
        copy.Position = target.ToLocal(cell.Owner.WorldPosition) with { Z = 0 };
        TweenPosition.Begin(copy, seconds, default);
        TweenScale.Begin(copy, seconds, System.Numerics.Vector3.UnitZ);
        copy.Destroy(seconds);
    }
}

/// <summary>The relic powers of a piece.</summary>
public sealed class EquipArtifactsLabels : Component
{
    [FromLayout] PowerList relicPowers = null!;
    public SceneObject asleepHint = null!, awakeHint = null!;

    public void SetArtifactsLabels(ShownGear gear) => relicPowers.Show(gear.RelicPowers, gear.Piece.refineLevel, gear.Hero);
}
