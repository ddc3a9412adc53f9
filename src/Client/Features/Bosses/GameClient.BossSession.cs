namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The marks begin anew, and the dragon goes to sleep.</summary>
    [On(SessionEvent.DayBegan)]
    void RenewBossWindows()
    {
        if (BossUI.Opened != null) TcpSendBuf.Instance.RequestWBossHome();
        if (WorldBossUI.Opened != null) TcpSendBuf.Instance.DragonHomeRequest();
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetBosses() => BossUI.Existing?.IsFirstOpenRule = true;
}
