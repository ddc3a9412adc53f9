using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>
/// Measures the campaign: fights each new stage on auto, and repeats old ones for a while after a defeat or when the level is too low.
/// Fights and purchases are the client's; the heroes' growth is done on the server, and what lies between fights takes a fixed time.
/// </summary>
sealed partial class CampaignPlayer : SimulationDriver
{
    const int RepeatsAfterDefeat = 4, FightsBetweenRetries = 10, MostDefeats = 10;

    static readonly TimeSpan eveningLength = TimeSpan.FromHours(3), betweenFights = TimeSpan.FromSeconds(45), repeatLength = TimeSpan.FromSeconds(40);

    sealed record Attempt(DungeonInfo Stage, bool Won, double Seconds, int Level, string When);

    readonly List<Attempt> attempts = [];
    int nextNormal = Campaign.FirstNormal, repeatsDue, fightsAtTop;

    /// <summary>Of the elite and the master tier: the next stage, and the level at which it is tried again after a defeat.</summary>
    readonly (int Next, int RetryLevel)[] tiers = [(Campaign.FirstElite, 0), (Campaign.FirstMaster, 0)];

    public bool HasFinished => nextNormal == 0 && Array.TrueForAll(tiers, static tier => tier.Next == 0);

    static FightRender Director => FightRender.Instance;

    /// <summary>Without the guides, but with the two heroes of a real new player.</summary>
    public void Begin()
    {
        Enter(Start.Newcomer);
        EditPlayer(Newcomer.SendCompanionsAway);
        LogInAgain();
    }

    public string PlayEvening(int number)
    {
        var start = Simulation.Clock.Now;
        var waited = TimeSpan.Zero;
        bought.Clear();
        dailyDefeats.Clear();
        while (Simulation.Clock.Now - start < eveningLength && !HasFinished)
        {
            Spending.CollectAndGrow(Simulation.Server, Account);
            Shop();
            if (!PlayDaily() && !PlayOne($"{number}, {Simulation.Clock.Now - start:h\\:mm}")) waited += betweenFights;
            MoveClock(betweenFights);
        }
        var summary = $"level {Client.PlayerInfo.level}, next stage {nextNormal}, power {Client.teamPower}, "
            + $"{waited.TotalMinutes:F0} minutes without stamina; {ReadPlayer(Spending.Describe)}; {DescribePurchases()}";
        MoveClock(start.AddDays(1) - Simulation.Clock.Now);
        return summary;
    }

    /// <summary>False when the stamina allows nothing.</summary>
    bool PlayOne(string when)
    {
        var (normal, level) = (DungeonInfoTable.Instance.getDungeonInfo(nextNormal), Client.PlayerInfo.level);
        if (Client.PlayerInfo.curPower < Stage(Campaign.FirstElite).mUseVitality) return false;
        if (level == PlayerGrowth.MaxLevel && ++fightsAtTop % FightsBetweenRetries == 0)
            for (var i = 0; i < tiers.Length; i++) tiers[i].RetryLevel = 0;
        if (repeatsDue == 0 && normal != null && level >= normal.mMinLevel)
        {
            if (Attack(normal, when)) nextNormal = normal.mNextDungeon;
            else repeatsDue = RepeatsAfterDefeat;
        }
        else if (Array.FindIndex(tiers, IsDue) is >= 0 and var tier)
        {
            var stage = Stage(tiers[tier].Next);
            tiers[tier] = Attack(stage, when) || GivesUp(stage) ? (stage.mNextDungeon, 0) : (stage.mID, level + 1);
        }
        else
        {
            repeatsDue = Math.Max(repeatsDue - 1, 0);
            Repeat();
        }
        return true;
    }

    /// <summary>A stage that is too hard for this team is booked as won, so that those behind it are measured too.</summary>
    bool GivesUp(DungeonInfo stage)
    {
        if (Client.PlayerInfo.level < PlayerGrowth.MaxLevel || attempts.Count(fight => fight.Stage == stage) < MostDefeats) return false;
        EditPlayer(player => player.Stages[stage.mID] = 1);
        return true;
    }

    bool IsDue((int Next, int RetryLevel) tier) =>
        DungeonInfoTable.Instance.getDungeonInfo(tier.Next) is { } stage && Gates.IsOpen(Campaign.Gate(stage.mID)!.Value)
        && Client.PlayerInfo.level >= Math.Max(stage.mMinLevel, tier.RetryLevel) && Client.PlayerInfo.curPower >= stage.mUseVitality
        && (nextNormal == 0 || Campaign.Normal + stage.mID % 10_000 < nextNormal);

    static DungeonInfo Stage(int id) => DungeonInfoTable.Instance.getDungeonInfo(id)!;

    bool Attack(DungeonInfo stage, string when, ReadyType mode = ReadyType.Ready_PVE)
    {
        var level = Client.PlayerInfo.level;
        (Client.mReadyType, Client.SelDungeonID) = (mode, stage.mID);
        Client.FormationList.Clear();
        Client.FormationList.AddRange(ReadPlayer(player => player.Team));
        SetRoleReadyUI.Instance.PressStart();
        WaitUntil(Director.isFight);
        if (!RoleControl.Instance.Auto) RoleControl.Instance.SetAuto();
        var began = Now;
        WaitUntil(() => Director.FightState == FightState.FightState_SlowPlay, seconds: 400);
        attempts.Add(new(stage, Director.Win, Now - began, level, when));
        WaitFor("FightResultUI/BackRoom");
        UIManager.Instance.CloseUI("UpgradeUI");
        Tap("FightResultUI/BackRoom");
        WaitUntil(() => Client.mGameState == GameState.GameState_Room && !Sees("LoadingUI"));
        UIManager.Instance.CloseAllUI();
        return attempts[^1].Won;
    }

    /// <summary>A sweep pays as a win does, so it stands for the fight; the time of a fight passes all the same.</summary>
    void Repeat()
    {
        var stage = ReadPlayer(player => player.Stages
            .Where(won => won.Value == Campaign.MostStars && player.RunsLeft(Stage(won.Key)) > 0).Select(won => won.Key)
            .OrderByDescending(id => Campaign.IsElite(id) && Spending.HasSoulsFor(player, Stage(id))).ThenBy(Campaign.IsElite).ThenByDescending(id => id)
            .FirstOrDefault());
        if (stage != 0) TcpSendBuf.Instance.ReqFubenSweepRequest(stage, 1);
        MoveClock(repeatLength);
        UIManager.Instance.CloseAllUI();
    }

    public string Table() => string.Join('\n',
    [
        "| chapter | begun on evening, at | level | ordinary fights won | seconds | boss fights won | seconds | elite fights won | master fights won |",
        "|---|---|---|---|---|---|---|---|---|",
        .. from attempt in attempts
           where Campaign.Holds(attempt.Stage.mID)
           group attempt by attempt.Stage.mID % 10_000 / 100 into chapter
           let normal = chapter.Where(fight => Campaign.Gate(fight.Stage.mID) == null).ToLookup(fight => fight.Stage.mID % 100 == 8)
           select $"| {chapter.Key} | {chapter.First().When} | {chapter.First().Level} | {Rate(normal[false])} | {Length(normal[false])} "
               + $"| {Rate(normal[true])} | {Length(normal[true])} | {Rate(chapter.Where(fight => Campaign.IsElite(fight.Stage.mID)))} "
               + $"| {Rate(chapter.Where(fight => Campaign.IsMaster(fight.Stage.mID)))} |",
        "",
        "Daily fights won, by difficulty: " + string.Join("; ",
            from attempt in attempts
            where !Campaign.Holds(attempt.Stage.mID)
            group attempt by attempt.Stage.mID % 100 into difficulty
            select $"{difficulty.Key}: {Rate(difficulty)} from level {difficulty.First().Level}"),
    ]);

    static string Rate(IEnumerable<Attempt> fights) => $"{fights.Count(fight => fight.Won)} of {fights.Count()}";

    static string Length(IEnumerable<Attempt> fights) =>
        $"{fights.Where(fight => fight.Won).Select(fight => fight.Seconds).DefaultIfEmpty().Average():F0}";
}
