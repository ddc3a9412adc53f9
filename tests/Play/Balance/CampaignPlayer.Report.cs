using Veloria.Rules;

namespace Veloria.Play;

// The table that content/world.md shows.
partial class CampaignPlayer
{
    const int BossPlace = 8;

    public string Table() => string.Join('\n',
    [
        "| chapter | from evening, at | level | wave, s | stage, s | blows an enemy takes | life left, % | led hero's damage, % "
            + "| three stars at once | lost at once | boss stage, s | three stars | lost | lost by only walking on | elite won | master won |",
        "|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|",
        .. from attempt in attempts
           where Campaign.Holds(attempt.Stage.mID)
           group attempt by ChapterOf(attempt.Fight) into chapter
           select $"| {chapter.Key} | {chapter.First().When} | {chapter.First().Level} {Pace(fight => ChapterOf(fight) == chapter.Key)}"
               + $"| {Rate(chapter.Where(fight => Campaign.IsElite(fight.Stage.mID)))} "
               + $"| {Rate(chapter.Where(fight => Campaign.IsMaster(fight.Stage.mID)))} |",
        $"| all | | {Pace(static _ => true)}| | |",
        "",
        $"Lost at once: on auto {LostStages(attempts.Select(static attempt => attempt.Fight))}; by hand {LostStages(byHand)}",
        "Daily fights won, by difficulty: " + string.Join("; ",
            from attempt in attempts
            where !Campaign.Holds(attempt.Stage.mID)
            group attempt by attempt.Stage.mID % 100 into difficulty
            select $"{difficulty.Key}: {Rate(difficulty)} from level {difficulty.First().Level}"),
    ]);

    static string LostStages(IEnumerable<FightPace> fights) => string.Join(", ", FirstTries(fights)
        .Where(static fight => !fight.Won).Select(static fight => $"{fight.Stage.mDungeonTitle2} ({fight.Level})").DefaultIfEmpty("none"));

    static IEnumerable<FightPace> FirstTries(IEnumerable<FightPace> fights) => fights
        .Where(static fight => Campaign.Holds(fight.Stage.mID) && Campaign.Gate(fight.Stage.mID) == null).DistinctBy(static fight => fight.Stage);

    static int ChapterOf(FightPace fight) => fight.Stage.mID % 10_000 / 100;

    /// <summary>The first tries of each stage of the first tier, on auto and by hand.</summary>
    string Pace(Func<FightPace, bool> isMeant)
    {
        var (auto, hand) = (ByKind(attempts.Select(static attempt => attempt.Fight)), ByKind(byHand));
        return Both(false, Mean(static fight => fight.WaveSeconds)) + Both(false, Mean(static fight => fight.Seconds))
            + Both(false, Mean(static fight => fight.Blows)) + Both(false, Mean(static fight => fight.LifeLeft))
            + Both(false, Mean(static fight => fight.SteeredShare)) + Both(false, Stars) + Both(false, Lost)
            + Both(true, Mean(static fight => fight.Seconds)) + Both(true, Stars) + Both(true, Lost)
            + $"| {Lost(byWalking.Where(isMeant))} ";

        ILookup<bool, FightPace> ByKind(IEnumerable<FightPace> fights) =>
            FirstTries(fights).Where(isMeant).ToLookup(static fight => fight.Stage.mID % 100 == BossPlace);

        string Both(bool boss, Func<IEnumerable<FightPace>, string> tell) => $"| {tell(auto[boss])} / {tell(hand[boss])} ";
    }

    static Func<IEnumerable<FightPace>, string> Mean(Func<FightPace, double> of) => fights => $"{fights.Select(of).DefaultIfEmpty().Average():F0}";

    static string Stars(IEnumerable<FightPace> fights) => $"{fights.Count(static fight => fight.Stars == Campaign.MostStars)} of {fights.Count()}";

    static string Lost(IEnumerable<FightPace> fights) => $"{fights.Count(static fight => !fight.Won)}";

    static string Rate(IEnumerable<Attempt> fights) => $"{fights.Count(static fight => fight.Won)} of {fights.Count()}";
}
