namespace Veloria.Client;

// The experience bars under the heroes.
partial class FightResult
{
    const int FullText = 146;
    const float LevelMarkSeconds = 1;

    // One of each for every place in the team.
    public List<SceneObject> RoleExpObj = [];
    public List<UILabel> RoleExpLab = [], RoleLevelLab = [];
    public List<UIFilledSprite> RoleExpSpr = [];
    [FromLayout] List<AudioSource> LevelUpAudio = [];

    [FromLayout] SceneObject LevelupLab = null!;

    /// <summary>By hero.</summary>
    readonly Dictionary<int, AddExpInfo> AddExpList = [];

    readonly List<(int Row, AddExpInfo Bar)> heroRows = [];
    bool bAddRoleExp;
    float mAddRolePer;
    int mRoleExp;

    /// <summary>Notes where the heroes' bars start and end; for the moment when the answer is in.</summary>
    public void setExp() => NoteExp(Fight.FightResponse?.rewardExp);

    public void setExp(eFightType type) =>
        NoteExp(type == eFightType.FightType_DIAMONDDUNGEON ? Fight.BookEndFightResponse?.rewardExp : null);

    void NoteExp(List<PBRewardExp>? gains)
    {
        AddExpList.Clear();
        foreach (var gain in gains ?? [])
            if (Fight.LevelsAtEnd.TryGetValue(gain.hid, out var before)) AddExpList[gain.hid] = new(before, gain);
    }

    public void AddExp() => StartHeroRows(Fight.FightResponse?.exp ?? 0);

    public void AddExp(eFightType type)
    {
        if (type == eFightType.FightType_DIAMONDDUNGEON) StartHeroRows(Fight.BookEndFightResponse?.exp ?? 0);
    }

    void StartHeroRows(int exp)
    {
        mRoleExp = exp;
        mAddRolePer = 0;
        bAddRoleExp = true;
        heroRows.Clear();
        for (var i = 0; i < Fight.RoleList.Count && i < RoleExpObj.Count; i++)
        {
            if (!AddExpList.TryGetValue(Fight.RoleList[i].RoleData.mID, out var bar)) continue;
            heroRows.Add((i, bar));
            RoleExpObj[i].Active = true;
            ShowHeroRow(i, bar);
        }
    }

    void FillHeroRows(float seconds)
    {
        mAddRolePer = MathF.Min(mAddRolePer + seconds, 1);
        var done = mAddRolePer == 1;
        foreach (var (row, bar) in heroRows)
        {
            if (bar.Advance(seconds)) ShowLevelUp(row);
            ShowHeroRow(row, bar);
            done &= bar.bAddOver;
        }
        if (!done) return;
        bAddRoleExp = false;
        StartItems();
    }

    void ShowHeroRow(int row, AddExpInfo bar)
    {
        RoleExpSpr[row].fillAmount = bar.AddAmount;
        RoleLevelLab[row].text = Digits(bar.Level);
        RoleExpLab[row].text = bar.bFullExp ? Dialogs.Text(FullText) : "Exp+" + Counted(mRoleExp, mAddRolePer);
    }

    void ShowLevelUp(int row)
    {
        LevelUpAudio[row].Play();
        var mark = LevelupLab.Copy(RoleExpObj[row]);
        mark.Active = true;
        mark.Destroy(LevelMarkSeconds);
    }
}
