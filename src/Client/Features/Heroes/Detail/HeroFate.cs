namespace Veloria.Client;

/// <summary>The page of a hero's fates, and of what it gives as an aid.</summary>
public sealed class HeroFate : Component
{
    [FromLayout] SceneObject fateItem = null!, aidInfo = null!;
    [FromLayout] UIGrid fateTable = null!;
    [FromLayout] UILabel aidPosLab = null!, aidAppendLab = null!, aidStepAppendLab = null!;
    [FromLayout] UITable table = null!;
    [FromLayout] UIDraggablePanel dragpanel = null!;

    static GameClient Client => GameClient.Instance;

    public void SetFate(int id)
    {
        fateTable.Fill(fateItem, Fates.Of(id), static (row, fate) => row.Get<RoleFateInfo>()!.SetHeroFateInfo(fate),
            static fate => $"fateinfo_{fate.mID % 10}");
        var aid = AidHeroTable.Instance.GetAidHeroById(id);
        aidInfo.Active = aid?.mHeroType >= 0;
        if (aid != null)
        {
            AidUI.SetHeroType(aidPosLab, aid.mHeroType, append: false);
            aidAppendLab.text = Client.GetAttrStr(aid.mAttrType, aid.mAttrNum, heroId: id);
            aidStepAppendLab.text = Client.GetAttrStr(aid.mAttrType, Client.HeroData[id].Step() * aid.mStepAppend, true, id);
        }
        table.Reposition();
        dragpanel.ResetPosition();
    }
}

/// <summary>One fate: the heroes that it needs, the missing ones dark, and its bonus.</summary>
public sealed class RoleFateInfo : Component
{
    [FromLayout] UILabel title = null!, attrinfo = null!;
    [FromLayout] UISprite plate = null!;
    [FromLayout] UIGrid roleGrid = null!;

    /// <summary>Marks a fate whose heroes are all there.</summary>
    [FromLayout] SceneObject whole = null!;

    /// <summary>A button with a hero's head in it.</summary>
    [FromLayout] SceneObject roleHeadBase = null!;
    [FromLayout] Color fateActiveColor = new(0, 1, 0), fateUnactiveColor = new(0.5f, 0.5f, 0.5f);

    public void SetHeroFateInfo(FateInfo fateInfo)
    {
        title.text = fateInfo.FateName;
        whole.Active = SetHeroBaseGrid([.. Fates.Partners(fateInfo)]);
        (attrinfo.color, plate.spriteName) = whole.Active ? (fateActiveColor, "row-green") : (fateUnactiveColor, "row");
        attrinfo.text = HeroTexts.FateBonus(fateInfo);
    }

    /// <returns>Whether the player owns them all.</returns>
    public bool SetHeroBaseGrid(IReadOnlyList<int> heroIds)
    {
        var roles = heroIds.Select(RoleTable.Instance.getRoleData).OfType<RoleData>().ToList();
        roleGrid.Fill(roleHeadBase, roles, static (cell, role) =>
        {
            cell.GetBelow<RoleHeadBase>(inactive: true)!.SetRoleOrShadow(role);
            cell.SetText("partner", role.mName);
            var callable = GameClient.Instance.CanSummon(role.mID);
            cell.Show("callable", callable);
            cell.Show("missing", !callable && !IsOwned(role));
            cell.Get<MobUIClickButton>()!.mCheckDrag = !IsOwned(role);
        }, static role => IsOwned(role) ? $"hero_{role.mID}" : $"get_hero_{role.mID}");
        return roles.TrueForAll(IsOwned);
    }

    static bool IsOwned(RoleData role) => GameClient.Instance.HeroData.ContainsKey(role.mID);
}
