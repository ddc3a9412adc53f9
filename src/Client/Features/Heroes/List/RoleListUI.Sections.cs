namespace Veloria.Client;

// The three sections of the list, one below the other.
partial class RoleListUI
{
    /// <summary>Summonable, owned, not yet summonable.</summary>
    public VirtualGrid RoleGrid1 = null!, UnRoleGrid2 = null!, RoleGrid3 = null!;
    [FromLayout] SceneObject RoleBase1 = null!, UnRoleBase2 = null!, RoleBase3 = null!;

    /// <summary>All heroes that the player lacks; of the tab's those with enough soul stones, and the rest.</summary>
    List<PBHeroSP> spList = [];
    [Fresh] public readonly List<PBHeroSP> spList1 = [], spList3 = [];

    public void ResetList(bool toStart = false)
    {
        SortSouls(selPage);
        RoleGrid1.SetEntries(RoleBase1, spList1, AddItem_No, static souls => $"Can_Role{souls.bid}");
        UnRoleGrid2.SetEntries(UnRoleBase2, Client.SortHeroList(selPage), AddItem, static hero => $"Role_{hero.hid}");
        RoleGrid3.SetEntries(RoleBase3, spList3, AddItem_No, static souls => $"No_Role{souls.bid}");
        VirtualGrid.Stack([RoleGrid1, UnRoleGrid2, RoleGrid3], toStart);
    }

    /// <summary>Lists the heroes whom the player lacks. The catalogue's pages follow this list too, so their openers fill it.</summary>
    public void SortSouls(int page)
    {
        spList = Client.mSPlist;
        spList1.Clear();
        spList3.Clear();
        foreach (var souls in spList)
        {
            if (RoleTable.Instance.getRoleData(souls.bid) is not { } role || page >= 1 && role.mHeroType != page) continue;
            souls.curNum = Client.GetItemNum(role.mSPID);
            (souls.curNum < souls.MaxNum ? spList3 : spList1).Add(souls);
        }
        Client.SortNoUnOpenHeroList(spList3);
    }

    static void AddItem_No(SceneObject cell, PBHeroSP souls)
    {
        var role = RoleTable.Instance.getRoleData(souls.bid)!;
        var head = cell.GetBelow<RoleHeadBase>(inactive: true)!;
        head.SetRole(role);
        head.SetIconGray();
        ShowRole(cell, role, role.mName);
        cell.SetText("PowerLabel", $"{Digits(souls.curNum)}/{Digits(souls.MaxNum)}");
        cell.GetBelow<UIFilledSprite>(inactive: true)!.fillAmount = souls.curNum >= souls.MaxNum ? 1 : (float)souls.curNum / souls.MaxNum;
    }

    static void AddItem(SceneObject cell, PBBaseHeroInfo hero)
    {
        cell.GetBelow<RoleHeadBase>(inactive: true)!.SetHead(hero);
        cell.SetText("lv", Digits(hero.Level()));
        if (RoleTable.Instance.getRoleData(hero.hid) is { } role) ShowRole(cell, role, WithPlus(role.mName, hero.Step()));
    }

    static void ShowRole(SceneObject cell, RoleData role, string name)
    {
        cell.SetText("1LabelName", name);
        cell.SetText("quailty", RoleQuality.GetQualityName(role.mQualityID).ToUpperInvariant());
        cell.FindDeep("SpriteType")!.Get<UISprite>()!.SetRow(role.mHeroType);
    }
}
