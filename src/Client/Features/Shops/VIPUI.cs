namespace Veloria.Client;

/// <summary>The operator's contact number, and a field for the player's own.</summary>
public sealed class VIPUI : UIBase<VIPUI>
{
    public UIInput input = null!;
    [FromLayout] UILabel contact = null!;

    static readonly PressTable<VIPUI> releases = new PressTable<VIPUI>()
        .On("CloseUI", static ui =>
        {
            ui.CloseSelf();
            if (!Client.GameSetting.bVipWaiter) MainBtnUI.Instance.PlayVipWaiterAni();
        })
        .On("CopyBtn", static _ =>
        {
            Client.CopyText(Client.ServiceContact);
            Dialogs.Tip(Texts.Copied);
        })
        .On("submitBtn", static ui =>
        {
            if (ui.input.text != "") TcpSendBuf.Instance.SendQQ(ui.input.text);
        });

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        contact.text = Client.ServiceContact;
    }
}
