namespace Veloria.Client;

partial class MusicManager
{
    /// <summary>First and last day of each festival: as month and day every year, or as whole dates.</summary>
    static readonly (int First, int Last)[] everyYear = [(1225, 1231), (101, 131), (213, 215)];
    static readonly (int First, int Last)[] once = [(20160206, 20160212), (20160220, 20160222), (20160402, 20160405)];

    /// <summary>Whether it is a festival day here, by the server's time.</summary>
    public bool IsFestival()
    {
        var now = UIManager.Local(GameClient.Instance.GetSynNowTime());
        var day = now.Month * 100 + now.Day;
        return everyYear.Any(festival => day >= festival.First && day <= festival.Last)
            || once.Any(festival => now.Year * 10000 + day >= festival.First && now.Year * 10000 + day <= festival.Last);
    }
}
