namespace Veloria.Client;

/// <summary>Tells on the label beside it when the boss tickets are full again.</summary>
public sealed class TicketCountdown : Component
{
    const int FullIn = 1634, Full = -1;

    int? shown;

    /// <summary>"7/10".</summary>
    public static string Tickets => $"{Digits(GameClient.Instance.PlayerInfo.bosscount)}/{Digits(Global.BOSS_MAX_NUM)}";

    protected override void FixedStep()
    {
        var client = GameClient.Instance;
        var seconds = client.m_PlayerInfo?.bosscount < Global.BOSS_MAX_NUM ? (int)Math.Max(0, client.boss_renewAll / 1000) : Full;
        if (seconds == shown) return;
        shown = seconds;
        Get<UILabel>()!.text = seconds == Full ? "" : Dialogs.Text(FullIn, ("$", UIManager.Instance.GetCountDownTime(seconds)));
    }
}
