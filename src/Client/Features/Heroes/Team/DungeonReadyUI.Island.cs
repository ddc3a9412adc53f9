namespace Veloria.Client;

// On the way to a fight on the island: its team is its own, wounds last, and who has fallen there rests.
partial class DungeonReadyUI
{
    const int FightText = 428, WornOut = 29000, RestText = 29001, AllWornOut = 29002, AllWornOutToday = 29003;
    const int KeepTeamText = 18999, ChooseText = 18998, NotKeptText = 18997;

    [FromLayout] UILabel startLab = null!, hint = null!;

    bool IsForIsland => OpenType == SetRoleType.SetRoleType_Island;

    static FightTarget Target => Client.FightTarget;

    void ShowPurpose()
    {
        var isUnsaved = HasUnsavedTeam;
        StartFight.SetTweenScale(isUnsaved);
        startLab.text = Dialogs.Text(IsForIsland ? FightText : KeepTeamText);
        hint.text = Dialogs.Text(isUnsaved ? NotKeptText : WhyNobodyCanGo()
            ?? (IsForIsland && Target.IslandHeroes.Values.Any(static hero => hero.hp < 1) ? RestText : ChooseText));
    }

    HeroInfo? WoundsOf(int hero) => IsForIsland ? Target.IslandWounds(hero) : null;

    /// <summary>Who can step in stands at the top.</summary>
    List<PBBaseHeroInfo> FallenLast(List<PBBaseHeroInfo> heroes) =>
        IsForIsland ? [.. heroes.OrderBy(hero => WoundsOf(hero.hid) is { hp: < 1 })] : heroes;

    /// <summary>Those of the last team there who can still fight, or else those of the player's own.</summary>
    static List<int> TeamForIsland() => Fit(Target.IslandTeam) is { Count: > 0 } last ? last : Fit(Client.FormationList);

    static List<int> Fit(IEnumerable<int> heroes) => [.. heroes.Where(static hero =>
        Client.HeroData.ContainsKey(hero) && !Client.IsInAidFormation(hero) && Target.IslandWounds(hero) is not { hp: < 1 })];

    int? WhyNobodyCanGo() => !IsForIsland || Fit(Client.HeroData.Keys).Count > 0 ? null
        : ORVMapUI.Instance.CanStartAgain ? AllWornOut : AllWornOutToday;

    void AskForIsland()
    {
        var team = AllList.ConvertAll(static hero => Digits(hero));
        Dialogs.Ask(server => server.ReqIslandStartRequest(team), Texts.OneMoment);
    }

    /// <summary>The server has let the team go.</summary>
    public static void LeaveForIsland(List<int> team)
    {
        Target.IslandTeam = team;
        Client.mControlID = team[0];
        Client.mRunFightType = RunFightType.RunFightType_Normal;
        Client.mNeedRecordFight = false;
        GameClient.ShowLoading(UIName.PVE_LOADING_UI);
        Client.StartORV();
    }
}
