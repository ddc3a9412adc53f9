using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>
/// Measures the campaign: fights each new stage on auto, and repeats old ones for a while after a defeat or when the level is too low.
/// A new stage of the first tier is tried by hand, too, with the same team, and a chapter's boss also by only walking on; such a fight
/// pays nothing and takes no time.
/// Fights and purchases are the client's; the heroes' growth is done on the server, and what lies between fights takes a fixed time.
/// </summary>
sealed partial class CampaignPlayer : SimulationDriver
{
    const int RepeatsAfterDefeat = 4, FightsBetweenRetries = 10, MostDefeats = 10, LongestFight = 400;

    static readonly TimeSpan eveningLength = TimeSpan.FromHours(3), betweenFights = TimeSpan.FromSeconds(45), repeatLength = TimeSpan.FromSeconds(40);

    sealed record Attempt(FightPace Fight, string When)
    {
        public DungeonInfo Stage => Fight.Stage;
        public bool Won => Fight.Won;
        public int Level => Fight.Level;
    }

    readonly List<Attempt> attempts = [];
    readonly List<FightPace> byHand = [], byWalking = [];
    int nextNormal = Campaign.FirstNormal, repeatsDue, fightsAtTop;
    DateTimeOffset start;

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
        start = Simulation.Clock.Now;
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
            if (!attempts.Exists(fight => fight.Stage == normal))
            {
                byHand.Add(Try(normal, new SteeringPlayer().Act));
                if (normal.mID % 100 == BossPlace) byWalking.Add(Try(normal, static _ => SteeringPlayer.WalkOn()));
            }
            if (Attack(normal, when)) nextNormal = normal.mNextDungeon;
            else repeatsDue = RepeatsAfterDefeat;
        }
        else if (Array.FindIndex(tiers, IsDue) is >= 0 and var tier)
        {
            repeatsDue = Math.Max(repeatsDue - 1, 0);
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
        attempts.Add(new(Fight(stage, mode), when));
        WaitFor("FightResultUI/BackRoom");
        UIManager.Instance.CloseUI("UpgradeUI");
        Tap("FightResultUI/BackRoom");
        ComeHome();
        return attempts[^1].Won;
    }

    FightPace Try(DungeonInfo stage, Action<double> steer)
    {
        var began = Simulation.Clock.Now;
        var pace = Fight(stage, ReadyType.Ready_PVE, steer);
        WaitFor("MessageBoxUI/OKBtn");
        Tap("MessageBoxUI/OKBtn");
        ComeHome();
        start += Simulation.Clock.Now - began;
        return pace;
    }

    /// <param name="steer">What the player does in each frame; null for a fight on auto.</param>
    FightPace Fight(DungeonInfo stage, ReadyType mode, Action<double>? steer = null)
    {
        (Client.mReadyType, Client.SelDungeonID) = (mode, stage.mID);
        Client.FormationList.Clear();
        Client.FormationList.AddRange(ReadPlayer(player => player.Team));
        SetRoleReadyUI.Instance.PressStart();
        WaitUntil(Director.isFight);
        // Fresh settings make auto slower than steering until the speed button is pressed.
        if (RoleControl.Instance.RunSpeed < Global.NorGameSpeed) RoleControl.Instance.ChangeSpeed();
        if (RoleControl.Instance.Auto == steer is not null) RoleControl.Instance.SetAuto();
        // The server then refuses the result, as of any fight that it doesn't know.
        if (steer != null) EditPlayer(static player => player.EndOpenFight());
        var meter = new FightMeter(Now);
        for (var end = Now + LongestFight; !IsDecided; meter.Look(Now))
        {
            Check(Now < end, "the fight ends");
            steer?.Invoke(Now);
            Frame();
        }
        return meter.Result();
    }

    static bool IsDecided => Director.FightState is FightState.FightState_SlowPlay or FightState.FightState_Wait;

    void ComeHome()
    {
        WaitUntil(() => Client.mGameState == GameState.GameState_Room && !Sees("LoadingUI"));
        UIManager.Instance.CloseAllUI();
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
}
