using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>
/// Measures the campaign: fights each new stage on auto, and repeats old ones for a while after a defeat or when the level is too low.
/// Only the fights are played by the client; what lies between them is done on the server and takes a fixed time.
/// </summary>
sealed class CampaignPlayer : SimulationDriver
{
    const int RepeatsAfterDefeat = 4;

    static readonly TimeSpan eveningLength = TimeSpan.FromHours(3), betweenFights = TimeSpan.FromSeconds(45), repeatLength = TimeSpan.FromSeconds(40);

    sealed record Attempt(DungeonInfo Stage, bool Won, double Seconds, int Level, string When);

    readonly List<Attempt> attempts = [];
    int nextNormal = Campaign.FirstNormal, nextElite = Campaign.FirstElite, repeatsDue, eliteRetryLevel;

    public bool HasFinished => nextNormal == 0;

    static FightRender Director => FightRender.Instance;

    public string PlayEvening(int number)
    {
        var start = Simulation.Clock.Now;
        var waited = TimeSpan.Zero;
        while (Simulation.Clock.Now - start < eveningLength && !HasFinished)
        {
            Spending.CollectAndGrow(Simulation.Server, Account);
            if (!PlayOne($"{number}, {Simulation.Clock.Now - start:h\\:mm}")) waited += betweenFights;
            MoveClock(betweenFights);
        }
        var summary = $"level {Client.PlayerInfo.level}, next stage {nextNormal}, power {Client.teamPower}, "
            + $"{waited.TotalMinutes:F0} minutes without stamina; {ReadPlayer(Spending.Describe)}";
        MoveClock(start.AddDays(1) - Simulation.Clock.Now);
        return summary;
    }

    /// <summary>False when the stamina allows nothing.</summary>
    bool PlayOne(string when)
    {
        var (normal, elite, level) = (Stage(nextNormal), DungeonInfoTable.Instance.getDungeonInfo(nextElite), Client.PlayerInfo.level);
        if (Client.PlayerInfo.curPower < (elite ?? normal).mUseVitality) return false;
        if (repeatsDue == 0 && level >= normal.mMinLevel)
        {
            if (Attack(normal, when)) nextNormal = normal.mNextDungeon;
            else repeatsDue = RepeatsAfterDefeat;
        }
        else if (elite != null && level >= Math.Max(elite.mMinLevel, eliteRetryLevel) && Campaign.TwinOf(nextElite) < nextNormal)
        {
            if (Attack(elite, when)) nextElite = elite.mNextDungeon;
            else eliteRetryLevel = level + 1;
        }
        else
        {
            repeatsDue = Math.Max(repeatsDue - 1, 0);
            Repeat();
        }
        return true;
    }

    static DungeonInfo Stage(int id) => DungeonInfoTable.Instance.getDungeonInfo(id)!;

    bool Attack(DungeonInfo stage, string when)
    {
        var level = Client.PlayerInfo.level;
        (Client.mReadyType, Client.SelDungeonID) = (ReadyType.Ready_PVE, stage.mID);
        Client.FormationList.Clear();
        Client.FormationList.AddRange(ReadPlayer(player => player.Team));
        TcpSendBuf.Instance.StartFight(stage.mID, Client.FormationList, 0);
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
        "| chapter | begun on evening, at | level | ordinary fights won | seconds | boss fights won | seconds | elite fights won |",
        "|---|---|---|---|---|---|---|---|",
        .. from attempt in attempts
           group attempt by attempt.Stage.mID % 10_000 / 100 into chapter
           let normal = chapter.Where(fight => !Campaign.IsElite(fight.Stage.mID)).ToLookup(fight => fight.Stage.mID % 100 == 8)
           select $"| {chapter.Key} | {chapter.First().When} | {chapter.First().Level} | {Rate(normal[false])} | {Length(normal[false])} "
               + $"| {Rate(normal[true])} | {Length(normal[true])} | {Rate(chapter.Where(fight => Campaign.IsElite(fight.Stage.mID)))} |",
    ]);

    static string Rate(IEnumerable<Attempt> fights) => $"{fights.Count(fight => fight.Won)} of {fights.Count()}";

    static string Length(IEnumerable<Attempt> fights) =>
        $"{fights.Where(fight => fight.Won).Select(fight => fight.Seconds).DefaultIfEmpty().Average():F0}";
}
