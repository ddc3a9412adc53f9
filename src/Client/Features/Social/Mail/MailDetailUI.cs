namespace Veloria.Client;

/// <summary>One mail: its text, the sender's picture and the attachments. Its button closes it and collects them.</summary>
public sealed class MailDetailUI : UIBase<MailDetailUI>
{
    const int CloseCaption = 43, CollectCaption = 45, StandInHero = 101, StandInItem = 2101;
    const float LineGap = 5, LeastTextHeight = 100, IconGap = 3, AppendGap = 80;

    [FromLayout] UILabel title = null!, content = null!, btnLabel = null!, senderName = null!;
    [FromLayout] UISprite textPicL = null!, textPicS = null!;
    [FromLayout] SceneObject textPicOBJ = null!, append = null!, attachmentRow = null!, letter = null!;
    [FromLayout] UIGrid appendGrid = null!;
    [FromLayout] UIDraggablePanel dragContentPage = null!;
    [FromLayout] FittingPanel panel = null!;

    /// <summary>The most height that the panel gives up when the text is short; the sender's picture needs the rest.</summary>
    [FromLayout] float stampRoom;

    [Fresh] public PBMail? mailInfo;

    static readonly PressTable<MailDetailUI> releases = new PressTable<MailDetailUI>()
        .On("CloseBtn", static ui => ui.CloseAndCollect())
        .On("BlackBG", static ui => ui.CloseSelf());

    bool CanCollect => mailInfo is { } mail && MailNewUI.CanCollect(mail);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        mailInfo = null;
        letter.Active = false;
        ShowButton();
    }

    public void ShowPage(PBMail mail)
    {
        mailInfo = mail;
        ShowButton();
        letter.Active = true;
        title.text = mail.title;
        content.text = mail.content;
        senderName.text = PlayerText.Escape(mail.rName);
        textPicL.SetLargeHead(MailItem.IconOf(mail));
        textPicS.SetLargeHead(MailItem.IconOf(mail), "Clip");
        var textEnd = content.Owner.Position.Y - GetContentHeight();
        textPicOBJ.Position = textPicOBJ.Position with { Y = textEnd - IconGap };
        append.Position = append.Position with { Y = textEnd - AppendGap };
        append.Active = mail.rewards.Count > 0;
        appendGrid.Fill(attachmentRow, mail.rewards.Select(Attachment), static (row, reward) =>
        {
            row.GetBelow<RewardCell>(inactive: true)!.Show(reward with { mNum = 0 }, tips: false, drag: false);
            row.SetText("name", reward.mType == (int)RewardItemType.Hero ? RewardCell.NameOf(reward) : $"{RewardCell.NameOf(reward)} {Times(reward.mNum)}");
        }, static reward => "Item_" + Digits(reward.mId));
        dragContentPage.ResetPosition();
        panel.GiveUp(Math.Clamp(dragContentPage.panel.clipRange.W - Bounds.OfWidgets(dragContentPage.Owner).Size.Y, 0, stampRoom));
    }

    /// <summary>The attachments of the mail that is shown have been collected meanwhile.</summary>
    public void MailReceiveResponse()
    {
        mailInfo?.stat = 1;
        ShowButton();
    }

    void ShowButton()
    {
        btnLabel.text = Dialogs.Text(CanCollect ? CollectCaption : CloseCaption);
        btnLabel.Owner.Parent!.SetSprite("back", CanCollect ? "btn-green" : "btn-gold");
    }

    float GetContentHeight() => MathF.Max((int)content.relativeSize.Y * (content.Owner.Scale.Y + LineGap), LeastTextHeight);

    void CloseAndCollect()
    {
        CloseSelf();
        if (CanCollect) TcpSendBuf.Instance.ReqMailReceiveRequest(mailInfo!.id);
        mailInfo = null;
    }

    static ActiveTaskReward Attachment(PBMailReward attachment)
    {
        if (MailNewUI.RewardOf(attachment) is { mId: >= 1 } reward) return reward;
        Global.DebugLogError($"A mail's attachment of type {attachment.type} has the id {attachment.iid}.");
        attachment.iid = attachment.type == (int)RewardItemType.Hero ? StandInHero : StandInItem;
        return MailNewUI.RewardOf(attachment);
    }
}
