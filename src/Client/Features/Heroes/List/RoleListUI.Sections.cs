namespace Veloria.Client;

// The three sections of the list, one below the other.
partial class RoleListUI
{
    const float OwnedDepth = -15;

    /// <summary>Summonable, owned, not yet summonable: each grid holds its template.</summary>
    public UIGrid RoleGrid1 = null!, UnRoleGrid2 = null!, RoleGrid3 = null!;
    public SceneObject RoleBase1 = null!, UnRoleBase2 = null!, RoleBase3 = null!;

    /// <summary>The header of the owned heroes, below the first section.</summary>
    public SceneObject Head2 = null!;
    public float startY = 100, offsetY = 30;

    /// <summary>All heroes that the player lacks; of the tab's those with enough soul stones, and the rest.</summary>
    [Fresh] public List<PBHeroSP> spList = [];
    [Fresh] public readonly List<PBHeroSP> spList1 = [], spList3 = [];

    public void ResetList()
    {
        spList = Client.mSPlist;
        spList1.Clear();
        spList3.Clear();
        foreach (var souls in spList)
        {
            if (RoleTable.Instance.getRoleData(souls.bid) is not { } role || selPage >= 1 && role.mHeroType != selPage) continue;
            souls.curNum = Client.GetItemNum(role.mSPID);
            (souls.curNum < souls.MaxNum ? spList3 : spList1).Add(souls);
        }
        RoleGrid1.Owner.Parent!.Active = spList1.Count > 0;
        RoleGrid3.Owner.Parent!.Active = spList3.Count > 0;
        AddRoleInfo1();
        AddRoleInfo2();
        AddRoleInfo3();
        // The list may have become shorter than where it was scrolled to.
        RoleDrag.PullBack(atOnce: true);
    }

    void AddRoleInfo1()
    {
        RoleGrid1.Owner.Parent!.Position = new(0, startY, 0);
        RoleGrid1.Fill(RoleBase1, spList1, AddItem_No, static souls => $"Can_Role{souls.bid}", pooled: true);
        Head2.Position = Head2.Position with { Y = -Bounds.OfWidgets(RoleGrid1.Owner).Size.Y };
    }

    void AddRoleInfo2()
    {
        var owned = Client.SortHeroList(selPage);
        Head2.Active = owned.Count > 0;
        UnRoleGrid2.Owner.Position = new(0, startY - GetHeight(RoleGrid1) + offsetY, OwnedDepth);
        UnRoleGrid2.Fill(UnRoleBase2, owned, AddItem, static hero => $"Role_{hero.hid}", pooled: true);
    }

    void AddRoleInfo3()
    {
        RoleGrid3.Owner.Parent!.Position = new(0, startY - GetHeight(RoleGrid1) - GetHeight(UnRoleGrid2) - offsetY, 0);
        RoleGrid3.Fill(RoleBase3, Client.SortNoUnOpenHeroList(spList3), AddItem_No, static souls => $"No_Role{souls.bid}", pooled: true);
    }

    float GetHeight(UIGrid grid) => grid.SectionHeight(offsetY);

    static void AddItem_No(SceneObject cell, PBHeroSP souls)
    {
        var role = RoleTable.Instance.getRoleData(souls.bid)!;
        var head = cell.GetBelow<RoleHeadBase>(inactive: true)!;
        head.SetRelivedHead(role.mID, 0, role.mQualityID, 0, false, false);
        head.SetIconGray();
        ShowRole(cell, role, role.mName);
        cell.SetText("PowerLabel", $"{Digits(souls.curNum)}/{Digits(souls.MaxNum)}");
        cell.GetBelow<UIFilledSprite>(inactive: true)!.fillAmount = souls.curNum >= souls.MaxNum ? 1 : (float)souls.curNum / souls.MaxNum;
    }

    static void AddItem(SceneObject cell, PBBaseHeroInfo hero)
    {
        cell.GetBelow<RoleHeadBase>(inactive: true)!.SetHead(hero);
        cell.SetText("lv", Digits(hero.Level()));
        if (RoleTable.Instance.getRoleData(hero.hid) is { } role) ShowRole(cell, role, $"{role.mName}+{hero.Step()}");
    }

    static void ShowRole(SceneObject cell, RoleData role, string name)
    {
        cell.SetText("1LabelName", name);
        cell.SetText("quailty", RoleQuality.GetQualityName(role.mQualityID));
        cell.SetSprite("SpriteType", $"BZ-{role.mHeroType}");
    }
}
