namespace Veloria.Client;

// Comes after all other components: windows have had their step when the state behind them goes on.
partial class DownloadManager
{
    protected override bool Late => true;

    protected override void Frame()
    {
        Call("FightRender.Update", static () => FightRender.Instance.Update());
        Call("RecordViewRender.Update", static () => RecordViewRender.Instance.Update());
        Call("TcpConnect.AnalyzeProtocol", static () => TcpConnect.Instance.AnalyzeProtocol());
    }

    protected override void FixedStep()
    {
        Call("FightRender.FixedUpdate", static () => FightRender.Instance.FixedUpdate());
        Call("GameClient.FixedStep", static () => GameClient.Instance.FixedStep());
        Call("RecordViewRender.FixedUpdate", static () => RecordViewRender.Instance.FixedUpdate());
    }

    // A fault in one of them must not cost the others their turn.
    static void Call(string what, Action call)
    {
        try { call(); }
        catch (Exception fault) { Log.Fault(what, fault); }
    }
}
