namespace Veloria.Client;

// The orders in which heroes are shown and placed.
partial class GameClient
{
    const int CallFromList = 18996;

    /// <summary>Highest level first, then as <see cref="CompaterHeroQuality"/>.</summary>
    public int CompareHeroLevel(PBBaseHeroInfo p1, PBBaseHeroInfo p2)
    {
        var levels = p2.Level().CompareTo(p1.Level());
        return levels != 0 ? levels : CompaterHeroQuality(p1.hid, p2.hid);
    }

    /// <summary>Highest quality first, then the lowest number.</summary>
    public int CompaterHeroQuality(int hid1, int hid2)
    {
        var qualities = QualityOf(hid2).CompareTo(QualityOf(hid1));
        return qualities != 0 ? qualities : hid1.CompareTo(hid2);
    }

    public int CompareUnopenHeroListByQuality(PBHeroSP p1, PBHeroSP p2) => CompaterHeroQuality(p1.bid, p2.bid);

    /// <summary>Nearest fighter first, then the lowest role.</summary>
    public int SortByKeepDis(_HeroInfoDun p1, _HeroInfoDun p2)
    {
        var distances = p1.dis.CompareTo(p2.dis);
        return distances != 0 ? distances : p1.bid.CompareTo(p2.bid);
    }

    /// <summary>The heroes of a type; below 1 all.</summary>
    public List<PBBaseHeroInfo> SortHeroList(int type) =>
        Heroes(hero => type < 1 || RoleTable.Instance.getRoleData(hero.hid)?.mHeroType == type);

    /// <summary>The heroes that don't stand in the formation.</summary>
    public List<PBBaseHeroInfo> SiftHeroListByUnformtion() => Heroes(hero => !mFormationList.Contains(hero.hid));

    public List<PBBaseHeroInfo> SiftHeroListByLevel(int level) => Heroes(hero => hero.Level() >= level);

    /// <summary>The player's heroes of these numbers from front to back.</summary>
    public List<int> GetSortList(List<int> hids)
    {
        var team = hids.ConvertAll(hid =>
            RoleTable.Instance.getRoleData(hid) is { } role ? new _HeroInfoDun(hid, role.mKeepDis, role.mID) : new(hid, 0, hid));
        team.Sort(SortByKeepDis);
        return team.ConvertAll(hero => hero.hid);
    }

    public List<PBHeroSP> SortNoUnOpenHeroList(List<PBHeroSP> heroes)
    {
        heroes.Sort(CompareUnopenHeroListByQuality);
        return heroes;
    }

    /// <summary>Whether the player has the soul stones that call a hero who hasn't joined.</summary>
    public bool CanSummon(PBHeroSP missing) => RoleTable.Instance.getRoleData(missing.bid) is { } row && GetItemNum(row.mSPID) >= missing.MaxNum;

    public bool CanSummon(int hero) => mSPlist.Exists(missing => missing.bid == hero && CanSummon(missing));

    /// <summary>Opens the sources of the soul stones that call the hero.</summary>
    public void ShowWayTo(int hero, UIBase from)
    {
        GetItemWay(HeroGrowth.SoulOf(hero), from);
        if (CanSummon(hero)) Dialogs.Tip(CallFromList);
    }

    /// <summary>A hero has been won and is no longer among those that the player lacks.</summary>
    public void UpdateSPlist(int bid) => mSPlist.RemoveAll(hero => hero.bid == bid);

    List<PBBaseHeroInfo> Heroes(Func<PBBaseHeroInfo, bool> wanted)
    {
        var heroes = m_HeroData.Values.Where(wanted).ToList();
        heroes.Sort(CompareHeroLevel);
        return heroes;
    }

    static int QualityOf(int hid) => RoleTable.Instance.getRoleData(hid)?.mQualityID ?? 0;
}
