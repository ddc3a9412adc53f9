using System.Globalization;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Play;

/// <summary>
/// A new player's first three hours, by buttons alone. The player looks at the game's state to decide, and changes it only by presses:
/// again and again the first errand that is due is done.
/// </summary>
sealed partial class EveningRoad : Road
{
    const int Hours = 3, LeastLevel = 25;
    const double Minute = 60, Hour = 60 * Minute;

    /// <summary>Something worth doing.</summary>
    /// <param name="Pause">Minutes until the player thinks of it again.</param>
    sealed record Errand(string Name, OpenUILevel? Gate, double Pause, Func<Player, bool> IsDue, Action Do)
    {
        public double NextAt { get; set; }
        public string? First { get; set; }
        public int Times { get; set; }
        public double Seconds { get; set; }
        public long Gold { get; set; }
    }

    readonly List<string> timeline = [];
    readonly List<long> memoryByHour = [];
    readonly List<string> defeats = [];
    string occupation = "";
    int fights, newStages, threeStars;

    /// <summary>Varies the pauses, so that guides and level-ups find the player at other places with each seed.</summary>
    Random whim = null!;

    /// <summary>Read only.</summary>
    Player Me => ReadPlayer(static player => player);

    static int Level => Client.PlayerInfo.level;

    static string Watch => TimeSpan.FromSeconds(Now).ToString("h\\:mm", CultureInfo.InvariantCulture);

    long ServerNow => Simulation.Clock.Now.ToUnixTimeMilliseconds();

    [Leg(Start.Title, Introduction = true, IsLong = true)]
    void ThreeHours()
    {
        whim = new(Simulation.Seed);
        LogIn();
        PlayTutorial();
        ChooseName();
        WaitFor("StoryUI");
        List<Errand> errands = [.. Collecting(), .. Growing(), .. Features(), .. Strolling(), .. Travelling()];
        try
        {
            while (Now < Hours * Hour)
            {
                DoNext(errands);
                TakeNotes();
            }
        }
        finally
        {
            Report(errands);
        }
        ObeyGuides();
        GoHome();
        Picture("home");
        Check(Level >= LeastLevel);
        Check(Me is { ArenaFights: > 0, GuildId: > 0, TeamPet: > 0 }, "the player has fought in the arena, is in a guild and has a pet along");
        CheckMemory();
    }

    void DoNext(List<Errand> errands)
    {
        ObeyGuides();
        var me = Me;
        var errand = errands.Find(errand => Now >= errand.NextAt && IsDue(errand, me));
        Check(errand != null, $"there is something to do at {Watch}, on level {Level}");
        var (before, began, gold) = (Fingerprint(), Now, me.Holds(Currencies.Gold));
        occupation = errand.Name;
        if (!UnlessGuided(errand.Do)) return;
        Check(Fingerprint() != before, $"'{errand.Name}' changes something at {Watch}");
        errand.First ??= $"{TimeSpan.FromSeconds(began):h\\:mm} | {Level}";
        errand.NextAt = Now + errand.Pause * Minute * (0.5 + whim.NextDouble());
        errand.Times++;
        errand.Seconds += Now - began;
        errand.Gold += Me.Holds(Currencies.Gold) - gold;
    }

    static bool IsDue(Errand errand, Player me) => (errand.Gate is not { } gate || me.IsOpen(gate)) && errand.IsDue(me);

    /// <summary>What playing changes, and waiting does not.</summary>
    string Fingerprint() => ReadPlayer(me => string.Join(' ', fights, looks, me.Power(), me.GuildId, me.TeamPet, me.Friends.Count,
        me.Day.EnergySentTo.Count, me.Day.EnergyClaimed, me.Heroes.Count, me.AidTeam.Count, me.Explorations.Count, me.Day.Tasks.Count,
        me.Mails.Count, me.Jewels.Count, me.Hammers.Count, string.Join(',', me.Money), string.Join(',', me.Items)));

    void TakeNotes()
    {
        if (Now >= (timeline.Count + 1) * Hour / 2)
            timeline.Add($"| {Watch} | {Level} | {Campaign.ChapterOf(Client.DungeonNowID) % 100} | {Client.teamPower} | {Client.HeroData.Count} "
                + $"| {fights - defeats.Count} of {fights} | {threeStars} of {newStages} | {Client.PlayerInfo.curPower} "
                + $"| {Client.Holds(Currencies.Diamonds)} | {Client.Holds(Currencies.Gold)} | {PriceOfFullGear(Me)} |");
        if (Now < (memoryByHour.Count + 1) * Hour) return;
        Sounds.Clear();
        memoryByHour.Add(GC.GetTotalMemory(forceFullCollection: true));
    }

    void Report(List<Errand> errands) => Console.WriteLine(string.Join('\n',
    [
        "| time | level | chapter | power | heroes | fights won | new stages with three stars | stamina | diamonds | gold | gear up to its limit |",
        "|---|---|---|---|---|---|---|---|---|---|---|",
        .. timeline,
        "",
        "Lost: " + string.Join(", ", defeats),
        "",
        "| what | first at | level | times | minutes | gold gained, in thousands |",
        "|---|---|---|---|---|---|",
        .. from errand in errands
           where errand.First != null
           orderby errand.First
           select $"| {errand.Name} | {errand.First} | {errand.Times} | {errand.Seconds / Minute:F0} | {errand.Gold / 1000} |",
        "",
        "Never due: " + string.Join(", ", from errand in errands where errand.First == null select errand.Name),
        "Managed memory after each hour, in MB: " + string.Join(", ", memoryByHour.Select(static bytes => $"{bytes / 1e6:F1}")),
    ]));

    // What grows is bounded: windows that are opened for the first time, the figures that stand in them, and the bots that the server
    // makes up as they are met. Most of that has been seen after two hours, and from the third on the memory stays level.
    void CheckMemory()
    {
        const long MostSinceFirstHour = 50_000_000, MostInLastHour = 20_000_000;
        Check(memoryByHour[^1] - memoryByHour[0] <= MostSinceFirstHour);
        Check(memoryByHour[^1] - memoryByHour[^2] <= MostInLastHour);
    }
}
