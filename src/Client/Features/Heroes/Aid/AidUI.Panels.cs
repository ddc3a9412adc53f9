using System.Numerics;

namespace Veloria.Client;

// The panel in which aid heroes are chosen, and the one that lists all who could be.
partial class AidUI
{
    const int FightsInTeam = 5617, BonusNow = 5601, BonusOfOneStep = 5615;

    [FromLayout] SceneObject selHeroPanel = null!, aidRolePreafab = null!, heroFlyobj = null!;
    [FromLayout] VirtualGrid selHeroGrid = null!;
    [FromLayout] SceneObject[] formationHero = [];

    /// <summary>Stands in the selection list while the player owns nobody who can aid.</summary>
    [FromLayout] SceneObject noAidHeroes = null!;

    [FromLayout] SceneObject previewPanel = null!, previewRolePrefab = null!, nothaveRolePrefab = null!;
    [FromLayout] VirtualGrid ownHeroGrid = null!, nothaveHeroGrid = null!;

    RoleHeadBase[] formationHeadList = [];
    SceneObject[] lockSprs = [];
    [Fresh] public readonly List<int> ownHeroList = [], notHaveHeroList = [];

    /// <summary>No head is flying; while one is, list and slots take no presses.</summary>
    [Fresh] public bool flyEnd = true;

    bool flyForward = true;
    int formationPos;

    public void HeroListGrouping()
    {
        ownHeroList.Clear();
        notHaveHeroList.Clear();
        foreach (var hid in AidHeroTable.Instance.OpenHeroList) (Client.HeroData.ContainsKey(hid) ? ownHeroList : notHaveHeroList).Add(hid);
    }

    public void ChangeAidRole()
    {
        ShowPage(SelectionPage);
        selHeroGrid.Fill(aidRolePreafab, ownHeroList, (cell, hid) =>
        {
            SetAidHeroInfo(cell, AidHeroTable.Instance.GetAidHeroById(hid)!, false);
            SetFormationHeroStatus(hid);
        }, CellName);
        noAidHeroes.Active = ownHeroList.TrueForAll(Client.FormationList.Contains);
    }

    static string CellName(int hid) => $"selAidRole{hid}";

    public void PreivewAidRole()
    {
        ShowPage(PreviewPage);
        ownHeroGrid.SetEntries(previewRolePrefab, ownHeroList, Preview, static hid => $"previewAidRole{hid}");
        nothaveHeroGrid.SetEntries(nothaveRolePrefab, notHaveHeroList, Preview, static hid => $"unGetRole{hid}");
        VirtualGrid.Stack([ownHeroGrid, nothaveHeroGrid], toStart: !ComesBack);

        static void Preview(SceneObject cell, int hid) => SetAidHeroInfo(cell, AidHeroTable.Instance.GetAidHeroById(hid)!, true);
    }

    /// <param name="isPreview">Shows what one step adds instead of what the hero's steps do.</param>
    public static void SetAidHeroInfo(SceneObject go, AidHero aidHero, bool isPreview)
    {
        go.Get<UIDragPanelContents>()?.FindDraggablePanel();
        var role = RoleTable.Instance.getRoleData(aidHero.mId);
        var hero = Client.HeroData.GetValueOrDefault(aidHero.mId);
        var head = go.GetBelow<RoleHeadBase>(inactive: true)!;
        var step = 0;
        if (isPreview || hero == null) head.SetRelivedHead(aidHero.mId, 0, role?.mQualityID ?? 0, 0, false, false);
        else
        {
            head.SetHead(hero);
            step = hero.Step();
        }
        if (hero == null) head.SetIconGray();
        go.SetText("name", WithPlus(role?.mName, step));
        go.SetText("aidAppend", BonusText(aidHero, aidHero.mAttrNum));
        go.SetText("stepAppend", BonusText(aidHero, aidHero.mStepAppend * (isPreview ? 1 : step)));
        go.SetText("FontLab_5601", Dialogs.Text(isPreview ? BonusOfOneStep : BonusNow));
        SetHeroType(go.FindDeep("aidType")!.Get<UILabel>()!, aidHero.mHeroType, false);
        ShowMarks(go, inTeam: false, inAid: false);
    }

    public void SetFormationHeroStatus(int id)
    {
        if (selHeroGrid.CellOf(CellName(id)) is { } cell) ShowMarks(cell, Client.FormationList.Contains(id), formationDic.Contains(id));
    }

    static void ShowMarks(SceneObject cell, bool inTeam, bool inAid)
    {
        cell.Show("selectBg", inTeam || inAid);
        cell.Show("fightTeam", inTeam);
        cell.Show("select", inAid);
    }

    void PressListedHero(int hid)
    {
        if (!flyEnd) return;
        if (Client.FormationList.Contains(hid))
        {
            Dialogs.Tip(FightsInTeam);
            return;
        }
        SetHeroFormation(hid);
        SetFormationHeroStatus(hid);
    }

    void PressSlot(int slot)
    {
        if (!flyEnd) return;
        if (formationDic[slot] is > 0 and var hid)
        {
            TakeOut(slot);
            SetFormationHeroStatus(hid);
        }
        else if (slot >= openPosNum) TellOpeningLevel(slot);
    }

    /// <summary>Takes a placed hero out, and puts another into the first free slot if that is open.</summary>
    public void SetHeroFormation(int id)
    {
        var placed = Array.IndexOf(formationDic, id);
        var slot = placed >= 0 ? placed : Array.IndexOf(formationDic, 0);
        if (slot < 0 || slot >= openPosNum) return;
        if (placed >= 0)
        {
            TakeOut(slot);
            return;
        }
        formationHeadList[slot].SetHead(Client.HeroData[id]);
        formationDic[slot] = id;
        formationPos = slot;
        HeroFlyAni(id, slot, true);
    }

    void TakeOut(int slot)
    {
        var hid = formationDic[slot];
        formationHeadList[slot].Owner.Active = false;
        formationDic[slot] = 0;
        HeroFlyAni(hid, slot, false);
    }

    /// <param name="forward">From the list to the slot <paramref name="fid"/>.</param>
    public void HeroFlyAni(int hid, int fid, bool forward)
    {
        var depth = heroFlyobj.WorldPosition.Z;
        var slot = formationHeadList[fid].Owner.WorldPosition with { Z = depth };
        var list = (selHeroGrid.CellOf(CellName(hid))?.GetBelow<RoleHeadBase>()?.Owner.WorldPosition ?? Vector3.Zero) with { Z = depth };
        flyForward = forward;
        flyEnd = false;
        heroFlyobj.Active = true;
        heroFlyobj.GetBelow<RoleHeadBase>()!.SetHead(Client.HeroData[hid]);
        var flight = heroFlyobj.Get<TweenPosition>()!;
        (flight.from, flight.to) = forward ? (list, slot) : (slot, list);
        flight.Reset();
        flight.PlayForward();
    }

    public void TweenPosEnd()
    {
        heroFlyobj.Active = false;
        flyEnd = true;
        if (flyForward) formationHeadList[formationPos].Owner.Active = true;
    }
}
