namespace Veloria.Client;

/// <summary>Asks for a text or a number.</summary>
public sealed class MessageInputUI : UIBase<MessageInputUI>
{
    [FromLayout] UILabel mTips = null!;
    public UIInput mInput = null!;

    static readonly PressTable<MessageInputUI> presses = new PressTable<MessageInputUI>()
        .On("OKBtn", box => box.Answer(true))
        .On("1NOBtn", box => box.Answer(false));

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        var request = MessageBoxManager.Instance;
        mTips.text = request.mMessageInputInfo;
        mInput.digitsOnly = request.mMessageInputType == MessageInputType.MessageInput_Num;
        mInput.text = "";
        mInput.submitted = _ => Answer(true);
        mInput.selected = true;
    }

    void Answer(bool ok) => CloseAnswered(ref MessageBoxManager.Instance.mMessageInputCallBack)?.Invoke(ok, mInput.text);
}
