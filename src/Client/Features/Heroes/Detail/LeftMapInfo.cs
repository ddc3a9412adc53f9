namespace Veloria.Client;

/// <summary>The hero's figure with its name, gear, jewels and awakening stars.</summary>
public sealed class LeftMapInfo : Component
{
    [FromLayout] UILabel heroNameLabel = null!, heroGrowupLabel = null!, roleAwakeLabel = null!;
    [FromLayout] UISprite heroQualitySpr = null!, vocationSprite = null!;
    [FromLayout] ShowModel heroModelObj = null!;
    [FromLayout] UIGrid equipGrid = null!;

    /// <summary>Holds an <see cref="EquipBaseUI"/> and a "redPoint".</summary>
    [FromLayout] SceneObject equipObj = null!;
    [FromLayout] JewelBase leftJewelCell = null!, rightJewelCell = null!;
    [FromLayout] SceneObject leftJewelRedPoint = null!, rightJewelRedPoint = null!;
    [FromLayout] SetStar awakeStars = null!;
    [FromLayout] Color frontColor = new(1, 0, 0), middleColor = new(1, 235 / 255f, 4 / 255f), behindColor = new(0, 0, 1);

    static GameClient Client => GameClient.Instance;

    public static bool Awakens(int heroId) => Gates.IsOpen(OpenUILevel.AWAKE) && RoleTable.Instance.getRoleData(heroId)?.mAwakeID > 0;

    public void SetRoleModelInfo(int heroId)
    {
        if (RoleTable.Instance.getRoleData(heroId) is not { } role) return;
        var hero = Client.HeroData[heroId];
        heroModelObj.AddShowModel(heroId, "RoleUI/", hero.suits);
        UpdateStep(heroId);
        heroQualitySpr.SetQuality(role);
        heroGrowupLabel.text = Digits(role.mGrow);
        setHeroType(role.mHeroType);
        SetEquipGrid(hero);
        SetLeftJewel(hero.jewels.ElementAtOrDefault(0));
        SetRightJewel(hero.jewels.ElementAtOrDefault(1));
        if (Awakens(heroId)) SetRoleStar(hero.Awakening(), hero.max_star);
    }

    public void UpdateStep(int heroId) =>
        heroNameLabel.text = WithPlus(RoleTable.Instance.getRoleData(heroId)?.mName, Client.HeroData[heroId].Step());

    public void setHeroType(int type)
    {
        if (type is < 1 or > 3) return;
        vocationSprite.SetRow(type);
        heroNameLabel.color1 = type switch { 1 => frontColor, 2 => middleColor, _ => behindColor };
    }

    public void SetEquipGrid(PBBaseHeroInfo hero)
    {
        equipGrid.Fill(equipObj, hero.props.Index(), (cell, slot) =>
        {
            if (GearMath.Piece(hero.hid, slot.Index) is not { } row) return;
            cell.GetBelow<EquipBaseUI>(inactive: true)!.Init(slot.Item.strLevel, row, slot.Item.step, slot.Item.star);
            cell.Show("redPoint", CheckEquipStepUp(row, slot.Item));
        }, static slot => $"equipBase_{slot.Index}");
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "SetEquipOver");
    }

    public static bool CheckEquipStepUp(EquipBase equipBase, PBPropsInfo propInfo) =>
        Gates.IsOpen(OpenUILevel.EQUIP_STEPUP) && GearGrowth.CanStepUp(equipBase, propInfo.step, Client.GetItemNum);

    public void SetLeftJewel(int jewelId)
    {
        ShowJewel(leftJewelCell, jewelId);
        leftJewelRedPoint.Active = ShowRedPoint(JewelType.Book, jewelId);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "SetEquipJewelOver");
    }

    public void SetRightJewel(int jewelId)
    {
        ShowJewel(rightJewelCell, jewelId);
        rightJewelRedPoint.Active = ShowRedPoint(JewelType.Crystal, jewelId);
    }

    static void ShowJewel(JewelBase cell, int jewelId)
    {
        if (Client.mJewelList.TryGetValue(jewelId, out var jewel) && jewel.Row() is { } row) cell.Init(jewel, row, false, false);
        else cell.SetEmpty();
    }

    /// <summary>Whether a jewel of this kind lies unworn that is better than the worn one.</summary>
    public static bool ShowRedPoint(JewelType type, int nowJewelId)
    {
        var worn = Client.mJewelList.TryGetValue(nowJewelId, out var jewel) ? jewel.Row()?.mQuailty ?? -1 : -1;
        return Gates.IsOpen(OpenUILevel.JEWEL)
            && Client.mJewelList.Values.Any(spare => spare.stat == 0 && spare.Row() is { } row && row.mType == type && row.mQuailty > worn);
    }

    public void SetRoleStar(int rolestar, int maxStar)
    {
        roleAwakeLabel.text = HeroTexts.AwakeningState(rolestar);
        awakeStars.SetHeroStar(rolestar / Awakening.StatesOfStar, maxStar);
    }
}
