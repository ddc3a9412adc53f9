namespace Veloria.Client;

// What this machine remembers of the player: one line, under the player's id.
partial class GameClient
{
    static Settings? Kept => World.Current.ExistingService<Settings>();

    /// <summary>To be called after every change of <see cref="GameSetting"/>.</summary>
    public void SaveData()
    {
        Kept?.Set(PlayerInfo.pid, mGameSetting.SaveData());
        Kept?.Flush();
    }

    /// <summary>Brings back a player's settings. Where there are none, or damaged ones, all begins anew.</summary>
    /// <param name="isNew">What is kept belongs to a player of another server, or of a game that is gone.</param>
    public void LoadData(string Account, bool isNew = false)
    {
        mGameSetting.Clear();
        if (isNew) SaveData();
        if (Kept is not { } kept || !kept.Has(Account)) return;
        try { mGameSetting.LoadData(kept.GetText(Account)); }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            Log.Warn($"The settings kept for player {Account} are damaged: {fault.Message}");
            mGameSetting = new();
        }
    }
}
