namespace Veloria.Client;

// Features open with the player's level, some of them sooner for VIP players.
partial class GameClient
{
    int OpenLevel(OpenUILevel feature) => OpenUILevelTable.Instance.GetOpenUILevel(feature, PlayerInfo.vip);

    /// <summary>Whether the player's level opens a feature; if not, a tip says which one would.</summary>
    public bool OpenUIByLevel(OpenUILevel needLv, bool showVipLv = false)
    {
        if (Gates.IsOpen(needLv)) return true;
        var level = ("_Level", (object)OpenLevel(needLv));
        if (OpenUILevelTable.Instance.GetOpenUIVIPLv(needLv) is var vip and >= 1) Dialogs.Tip(5513, level, ("#", vip));
        else Dialogs.Tip(115, level);
        return false;
    }
}
