using System.Numerics;

namespace Veloria.Client;

/// <summary>A question or a notice with one button or two.</summary>
public sealed class MessageBoxUI : UIBase<MessageBoxUI>
{
    const int UsualCancel = 123;

    /// <summary>Fixed steps after which a press no longer belongs to a series, and how far a hand drifts in one.</summary>
    const int Rest = 8;
    const float Drift = 60;

    [FromLayout] UILabel mTips = null!;
    public UILabel mOKTips = null!, mCancelTips = null!;
    [FromLayout] UIGrid BtnGrid = null!;
    public SceneObject OKBtn = null!, NOBtn = null!, BoxObj = null!;
    [FromLayout] Vector3 NorPos = new(0, 0, -1900), SysPos = new(0, 0, -2500);

    readonly PointerEvents pointer = World.Current.Service<PointerEvents>();
    Vector2 openedUnder;
    long opened;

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
        (openedUnder, opened) = (pointer.Position, Time.RealSteps);
        ReportOpened();
    }

    /// <summary>A series of quick presses on what lies below agrees to nothing, however long it goes on.</summary>
    void Agree()
    {
        var isSeries = Math.Min(pointer.Pace, Time.RealSteps - opened) < Rest && Vector2.Distance(pointer.Position, openedUnder) < Drift;
        if (!isSeries || !NOBtn.Active) Answer(true);
    }

    void Answer(bool ok) => CloseAnswered(ref MessageBoxManager.Instance.mMessageCallBack)?.Invoke(ok);
}
