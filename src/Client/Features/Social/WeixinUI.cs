namespace Veloria.Client;

/// <summary>Offers to copy the name of the game's official messenger account.</summary>
[WindowName(UIName.WEIXIN_UI)]
public sealed class WeixinUI : UIBase<WeixinUI>
{
    [FromLayout] UILabel accountName = null!;

    static readonly PressTable<WeixinUI> releases = new PressTable<WeixinUI>()
        .On("closeBtn", static ui => ui.Leave())
        .On("BlackBG", static ui => ui.Leave())
        .On("ClickCopyBtn", static _ =>
        {
            Client.CopyText(Client.OfficialAccount);
            Dialogs.Tip(Texts.Copied);
        });

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        accountName.text = Client.OfficialAccount;
    }

    void Leave()
    {
        CloseSelf();
        MainBtnUI.Instance.PlayWeChatAni();
    }
}
