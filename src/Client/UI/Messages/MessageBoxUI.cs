using System.Numerics;

namespace Veloria.Client;

/// <summary>A question or a notice with one button or two.</summary>
public sealed class MessageBoxUI : UIBase<MessageBoxUI>
{
    const int UsualCancel = 123;

    [FromLayout] UILabel mTips = null!;
    public UILabel mOKTips = null!, mCancelTips = null!;
    [FromLayout] UIGrid BtnGrid = null!;
    public SceneObject OKBtn = null!, NOBtn = null!, BoxObj = null!;
    [FromLayout] Vector3 NorPos = new(0, 0, -1900), SysPos = new(0, 0, -2500);

    static readonly PressTable<MessageBoxUI> presses = new PressTable<MessageBoxUI>()
        .On("OKBtn", box => box.Agree())
        .On("1NOBtn", box => box.Answer(false));

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        // Another question in place of an open one has new buttons, which a press that was meant for the old ones must not answer.
        Owner.Active = false;
        base.OpenWindow();
        var request = MessageBoxManager.Instance;
        mTips.text = request.mMessageInfo;
        mOKTips.text = Dialogs.TextOr(request.mMessageOKInfo, Texts.OK);
        mCancelTips.text = Dialogs.TextOr(request.mMessageCancelInfo, UsualCancel);
        var type = request.mMessageBoxType;
        var two = type is MessageBoxType.MessageBox_OkNO or MessageBoxType.MessageBox_SystemOkNO;
        NOBtn.Active = two;
        BtnGrid.maxPerLine = two ? 2 : 1;
        BoxObj.Position = type >= MessageBoxType.MessageBox_SystemOk ? SysPos : NorPos;
        BtnGrid.Reposition();
        ReportOpened();
    }

    void Agree()
    {
        if (!NOBtn.Active || !World.Service<PointerEvents>().IsStray(OKBtn)) Answer(true);
    }

    void Answer(bool ok) => CloseAnswered(ref MessageBoxManager.Instance.mMessageCallBack)?.Invoke(ok);
}
