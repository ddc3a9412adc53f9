namespace Veloria.Client;

/// <summary>The mailbox: a tab for mail with attachments and one for plain letters. Each showing of a tab asks for the whole list.</summary>
public sealed class MailNewUI : UIBase<MailNewUI>
{
    const int RewardTitle = 5911, ReadTitle = 5912, NoMailText = 5913;
    const int ReadMail = 0, RewardMail = 1, MostOnAStrip = 4, UnknownItem = 2001, Postmistress = 2812;

    [FromLayout] UILabel UITitle = null!, NoMail = null!;
    [FromLayout] RadioButtonGroup Group = null!;
    [FromLayout] UISprite RP_Mail_Reward = null!, RP_Mail_Read = null!;
    [FromLayout] SceneObject rewardPage = null!, readPage = null!, Item1 = null!, Item2 = null!, emptyBox = null!;
    [FromLayout] VirtualGrid Table1 = null!, Grid2 = null!;
    [FromLayout] TweenPosition RewardAni = null!, ReadAni = null!;
    [FromLayout] AudioSource gainSound = null!;
    [FromLayout] ShowModel postmistress = null!;

    readonly RewardStrips showrewardPanels = new();

    /// <summary>The last list: unread mail first, each part newest first.</summary>
    List<PBMail> Mails = [];
    int shownType = RewardMail;

    /// <summary>The mail last opened or collected.</summary>
    string TargetMainID = "";

    static readonly PressTable<MailNewUI> releases = new PressTable<MailNewUI>()
        .On("CloseBtn", static ui => ui.CloseSelf())
        .On("Btn1", static ui => ui.ShowTab(RewardMail))
        .On("Btn2", static ui => ui.ShowTab(ReadMail));

    /// <summary>The server's time of the last list.</summary>
    public long MailLastTime { get; set; }

    public static bool CanCollect(PBMail mail) => mail is { stat: 0, rewards.Count: > 0 };

    /// <summary>Whether the dots of its tab and at home tell of the mail: it is unread, or its attachments are still there.</summary>
    public static bool IsWaiting(PBMail mail) => mail.open == 0 || CanCollect(mail);

    /// <summary>An attachment as cells show it: currencies are items.</summary>
    public static ActiveTaskReward RewardOf(PBMailReward attachment)
    {
        var isMoney = (RewardItemType)attachment.type is >= RewardItemType.Diamond and <= RewardItemType.Relive;
        var id = isMoney ? Client.GetMoneyItemIdByType(Client.getMoneyType(attachment.type)) : attachment.iid;
        return new(mId: id, mType: attachment.type, mNum: attachment.num);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        Item1.Active = Item2.Active = RP_Mail_Reward.Enabled = RP_Mail_Read.Enabled = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        postmistress.AddShowModel(Postmistress, "RoleUI/", 0);
        ShowTab(RewardMail);
    }

    public override void CloseWindow()
    {
        showrewardPanels.Clear();
        Client.SetMailTipsSpr(TcpMessageManage.Instance.mMailList);
        base.CloseWindow();
    }

    public void OpenMail(string id)
    {
        TargetMainID = id;
        TcpSendBuf.Instance.ReqMailOpenRequest(id);
        UIManager.Instance.OpenUI(MailDetailUI.Instance.Name);
        // What the list knows can be read while the server is still asked.
        if (Mails.Find(mail => mail.id == id) is { } known) MailDetailUI.Instance.ShowPage(known);
    }

    public void Collect(string id) => TcpSendBuf.Instance.ReqMailReceiveRequest(TargetMainID = id);

    public void ReceiveMailList(PBMailListResponse reply)
    {
        MailLastTime = reply.create_time;
        // Mail on show stays in its order, below what has come since.
        List<string> shown = rewardPage.Active || readPage.Active ? Mails.ConvertAll(static mail => mail.id) : [];
        Mails = [.. reply.mails.Where(static mail => mail.open is 0 or 1).OrderBy(mail => (shown.IndexOf(mail.id), mail.open, -mail.create_time))];
        if (!HasWaiting()) TcpSendBuf.Instance.RedPointEraseQequest((int)RedPointType.MAIL_RECEIVE);
        ShowRows(added: Mails.Count(mail => mail.mailType == shownType && !shown.Contains(mail.id)));
    }

    public void ReceiveMailDetail(PBMailOpenResponse reply)
    {
        if (IsGone(reply.result) || Mails.Find(mail => mail.id == TargetMainID) is not { } opened)
        {
            MailDetailUI.Opened?.CloseSelf();
            return;
        }
        opened.open = 1;
        if (isOpen) ShowRows();
        AskForNewerMail();
        MailDetailUI.Opened?.ShowPage(opened);
    }

    public void ReceiveMailRewards(PBMailReceiveResponse reply)
    {
        if (IsGone(reply.result)) return;
        var id = reply.eid != "" ? reply.eid : TargetMainID;
        if (MailDetailUI.Opened is { } detail && detail.mailInfo?.id == id) detail.MailReceiveResponse();
        // Only the reply knows of a hero that has joined since the mails were listed.
        ShowGains(reply.rewards.Count > 0 ? reply.rewards : Mails.Find(mail => mail.id == id)?.rewards ?? []);
        Mails.RemoveAll(mail => mail.id == id);
        AskForNewerMail();
        if (isOpen) ShowRows();
    }

    public void ReceiveMailDelete(PBMailDelResponse reply)
    {
        if (Dialogs.IsRefused(reply.result)) MailDetailUI.Opened?.CloseSelf();
        else if (isOpen)
        {
            HasWaiting();
            RefreshMail();
        }
    }

    void ShowTab(int mailType)
    {
        shownType = mailType;
        var rewards = mailType == RewardMail;
        UITitle.text = Dialogs.Text(rewards ? RewardTitle : ReadTitle);
        Group.SelectIndex(rewards ? 0 : 1);
        RefreshMail();
    }

    void RefreshMail()
    {
        rewardPage.Active = readPage.Active = emptyBox.Active = false;
        Dialogs.Ask(_ => RenewList(), Texts.GettingReady);
    }

    /// <param name="added">Rows at the top that are new.</param>
    void ShowRows(int added = 0)
    {
        var (page, grid, template, slide) = shownType == RewardMail ? (rewardPage, Table1, Item1, RewardAni) : (readPage, Grid2, Item2, ReadAni);
        // A list that comes while its page is shown only renews it.
        var toStart = !page.Active;
        if (toStart)
        {
            page.Active = true;
            slide.Reset();
            slide.PlayForward();
        }
        var shown = Mails.FindAll(mail => mail.mailType == shownType);
        grid.MakeRoomAbove(added);
        grid.Fill(template, shown, static (row, mail) => row.Get<MailItem>()!.Show(mail), static mail => "Item_" + mail.id, toStart);
        emptyBox.Active = shown.Count == 0;
        NoMail.text = Dialogs.Text(NoMailText);
    }

    /// <summary>Also lights the tabs' dots.</summary>
    bool HasWaiting()
    {
        RP_Mail_Reward.Enabled = Mails.Exists(static mail => mail.mailType == RewardMail && IsWaiting(mail));
        RP_Mail_Read.Enabled = Mails.Exists(static mail => mail.mailType == ReadMail && IsWaiting(mail));
        return RP_Mail_Reward.Enabled || RP_Mail_Read.Enabled;
    }

    /// <summary>The dot at home goes out only for mail that has been listed.</summary>
    void AskForNewerMail()
    {
        if (!HasWaiting()) RenewList();
    }

    // Only the low 32 bits go out, sign included.
    void RenewList() => TcpSendBuf.Instance.ReqMailListRequest(unchecked((int)MailLastTime));

    /// <summary>A mail is refused only if the list is out of date.</summary>
    bool IsGone(string result)
    {
        if (!Dialogs.IsRefused(result)) return false;
        RenewList();
        return true;
    }

    void ShowGains(List<PBMailReward> attachments)
    {
        PresentEach(new(attachments.Where(static gain => (RewardItemType)gain.type is RewardItemType.Hero or RewardItemType.Fashion)));
        var rewards = attachments.ConvertAll(RewardOf);
        if (rewards.Count > MostOnAStrip) ShowRewardUI.Instance.ShowRewardPanel(rewards, "", null, "", clickEnabled: true, showCloseBtn: false);
        else if (isOpen)
        {
            showrewardPanels.Show(Owner, rewards.Select(static reward =>
                reward.mId == 0 ? new(mId: UnknownItem, mType: (int)RewardItemType.Item, mNum: reward.mNum) : reward));
        }
        if (isOpen) gainSound.Play();
    }

    /// <summary>Presents heroes and costumes one after the other: each may have something to say of what it was turned into.</summary>
    static void PresentEach(Queue<PBMailReward> newcomers)
    {
        // A logout closes the window, too.
        if (Client.mGameState == GameState.GameState_Room && newcomers.TryDequeue(out var next))
            GetRoleUI.Present(next.iid, next.hero_sp, next.hero_sp_num, () => PresentEach(newcomers));
    }
}
