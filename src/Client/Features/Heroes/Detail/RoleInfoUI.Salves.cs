namespace Veloria.Client;

// Levels from potions.
partial class RoleInfoUI
{
    const int ReachesLevel = 1562, NoneChosen = 1563, PlayerLevelFirst = 291, HighestLevel = 18994;

    public LeftUseExpSalveInfo leftUseExpSalveInfo = null!;
    [FromLayout] SceneObject LevelUpObj = null!, LevelUpParent = null!;

    /// <summary>How many of each potion are chosen.</summary>
    [Fresh] public readonly int[] expNums = new int[Global.expSalveIds.Length];

    /// <summary>The next attributes follow potions, and are counted up.</summary>
    [Fresh] public bool IsStepUpResponse;

    int currentLevel, currentExp, oldLevel;

    /// <summary>The choice has been sent: a second tap must not drink it again.</summary>
    bool choiceSent;

    static readonly PressTable<RoleInfoUI> salveReleases = new PressTable<RoleInfoUI>()
        .On("upgradeBtn", static ui => ui.OpenSalvePanel())
        .On("useSalveBtn", static ui => ui.HeroExpUpRequest())
        .On("UseExpCloseBtn", static ui => ui.CloseSalvePanel());

    bool UseExpActive => leftUseExpSalveInfo.Owner.Active;

    void OpenSalvePanel()
    {
        FloatingTexts.ClearRecordAnimation();
        IsFosterResponse = IsStepUpResponse = false;
        HeroFullRequest();
        SetLeftUseExpSalve();
    }

    public void SetLeftUseExpSalve()
    {
        leftUseExpSalveInfo.Owner.Active = true;
        ResetTempExp();
        leftUseExpSalveInfo.SetLeftUseExpSalve(Hero);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "UseExpOpen");
    }

    void CloseSalvePanel()
    {
        leftUseExpSalveInfo.Owner.Active = false;
        ClearLevelUp();
    }

    public void ResetTempExp()
    {
        Array.Clear(expNums);
        currentLevel = Hero.Level();
        currentExp = Hero.levels[0].curExp;
        choiceSent = false;
        ShowSalveObstacle();
    }

    /// <summary>What is chosen is enough for a level.</summary>
    public bool HasChosenLevel => UseExpActive && currentLevel > Hero.Level();

    bool IsNoSalveChosen => Array.TrueForAll(expNums, static count => count == 0);

    void ShowSalveObstacle() => leftUseExpSalveInfo.useSalveBtn.ShowObstacle(IsNoSalveChosen ? Dialogs.Text(NoneChosen) : "");

    public bool CanUseExpSalve() =>
        HeroGrowth.TakesExperience(heroId, currentLevel, currentExp, Client.PlayerInfo.max_hero_level, Client.TcpMessage.mMaxTeamLevel);

    /// <summary>The text that says why the hero takes no more experience.</summary>
    public static int SalveLimit => Client.PlayerInfo.max_hero_level < Client.TcpMessage.mMaxTeamLevel ? PlayerLevelFirst : HighestLevel;

    /// <summary>Changes the count of one potion, and shows where all chosen ones take the hero.</summary>
    public void ChooseSalves(int kind, int count)
    {
        expNums[kind] = count;
        ShowSalveObstacle();
        var chosen = Global.expSalveIds.Zip(expNums, static (potion, number) => (long)HeroGrowth.PotionExperience(potion) * number).Sum();
        var cap = Math.Min(Client.PlayerInfo.max_hero_level, Client.TcpMessage.mMaxTeamLevel);
        (currentLevel, currentExp) = HeroGrowth.AddExperience(heroId, Hero.Level(), Hero.levels[0].curExp, chosen, cap);
        leftUseExpSalveInfo.UpdateLevel(currentLevel, currentExp, HeroGrowth.ExperienceOf(heroId, currentLevel));
    }

    public void HeroExpUpRequest()
    {
        if (choiceSent) return;
        if (IsNoSalveChosen)
        {
            Dialogs.Tip(Global.expSalveIds.Any(Client.mItemList.ContainsKey) ? NoneChosen : Texts.TooFew);
            return;
        }
        IsStepUpResponse = true;
        choiceSent = true;
        oldLevel = Hero.Level();
        TcpSendBuf.Instance.ReqExpUp(heroId, [.. expNums]);
    }

    public void HeroExpUpReponse(PBHeroExpUpResponse reply)
    {
        choiceSent = false;
        if (Dialogs.IsRefused(reply.result) || !Client.HeroData.TryGetValue(reply.hid, out var hero)) return;
        GuidManager.Remember(GuidManager.TeaLesson);
        var level = hero.levels[0];
        level.level = reply.level;
        level.curExp = reply.curexp;
        level.maxExp = HeroGrowth.ExperienceOf(hero.hid, reply.level);
        if (reply.level > oldLevel)
            Dialogs.Tip(ReachesLevel, ("_name", RoleTable.Instance.getRoleData(hero.hid)?.mName ?? ""), ("_level", reply.level));
        MainUI.Existing?.SetShow();
        if (!isOpen) return;
        ResetTempExp();
        leftUseExpSalveInfo.UpdateLevel(Hero.levels[0]);
        if (hero.hid != heroId) return;
        HeroFullRequest();
        CheckStepUp();
        CheckAwakening();
        leftDetialInfo.UpdateLevel(level);
        AddLevelUp();
    }

    void AddLevelUp() => GainEffects.Play(LevelUpObj, LevelUpParent);

    void ClearLevelUp()
    {
        foreach (var effect in LevelUpParent.Children.ToArray()) effect.Destroy();
    }
}
