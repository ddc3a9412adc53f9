namespace Veloria.Client;

// Features open with the player's level, some of them sooner for VIP players.
partial class GameClient
{
    const int OpensSoonerForVip = 5513;

    internal int OpenLevel(OpenUILevel feature) => OpenUILevelTable.Instance.GetOpenUILevel(feature, PlayerInfo.vip);

    /// <summary>Whether the player's level opens a feature; if not, a tip says which one would.</summary>
    public bool OpenUIByLevel(OpenUILevel needLv, bool showVipLv = false)
    {
        if (Gates.IsOpen(needLv)) return true;
        MessageBoxManager.Instance.AddShowTips(OpeningText(needLv));
        return false;
    }

    /// <summary>Names the level that opens a feature.</summary>
    /// <param name="soonerForVip">The text for who could open it sooner by a higher VIP level.</param>
    internal string OpeningText(OpenUILevel feature, int soonerForVip = OpensSoonerForVip)
    {
        var level = ("_Level", (object)OpenLevel(feature));
        var vip = OpenUILevelTable.Instance.GetOpenUIVIPLv(feature);
        return vip > PlayerInfo.vip ? Dialogs.Text(soonerForVip, level, ("#", vip)) : Dialogs.Text(Texts.OpensAtLevel, level);
    }
}
