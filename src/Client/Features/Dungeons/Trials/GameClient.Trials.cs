namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Opens the trial fights of a kind, or first asks for the two pages that it has.</summary>
    public void CheckSFightType(SFightType kind)
    {
        FightTarget.Trial = kind;
        var first = Enum.IsDefined(kind) ? Trials.LeftKey((int)kind) : 0;
        if (TryTrainUI.IsKnown(kind))
        {
            UIManager.Instance.OpenUI(UIName.TRY_TRAIN_UI);
            UIManager.Instance.CloseUI(UIName.MAIN_BTN_UI);
            return;
        }
        Dialogs.Ask(server => server.SFightHomeRequest(first), Texts.OneMoment);
        TcpSendBuf.Instance.SFightHomeRequest(first + 1);
    }
}
