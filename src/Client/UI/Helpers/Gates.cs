namespace Veloria.Client;

/// <summary>Whether the player has come far enough for a feature.</summary>
public static class Gates
{
    /// <summary>Silent, for drawing.</summary>
    public static bool IsOpen(OpenUILevel feature) =>
        GameClient.Instance.m_PlayerInfo is { } player && player.level >= OpenUILevelTable.Instance.GetOpenUILevel(feature, player.vip);

    /// <summary>For presses: where it is closed, a tip names the level.</summary>
    public static bool Pass(OpenUILevel feature) => GameClient.Instance.OpenUIByLevel(feature);

    /// <summary>The same for ways that lead straight to a feature. In the arena players meet by name, so who has none is told to choose one.</summary>
    public static bool PassTo(OpenUILevel feature)
    {
        if (!Pass(feature)) return false;
        if (feature != OpenUILevel.PVP || GameClient.Instance.PlayerInfo.nick_name != "") return true;
        Dialogs.Tip(NameFirst);
        return false;
    }

    const int NameFirst = 149;
}
