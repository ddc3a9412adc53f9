namespace Veloria.Client;

partial class GuildUI
{
    const int AlreadySigned = 1518, AskSignIn = 1516;

    [FromLayout] GuildSignInfo signInfo = new();
    [FromLayout] SceneObject guildSignPanel = null!, guildSignResultPanel = null!, signBoxDeatilPanel = null!, getedBoxBtn = null!;
    [FromLayout] ClaimLook getBoxBtn = null!;
    [FromLayout] ItemBase itemBase = null!;
    [FromLayout] AudioSource gainSound = null!;

    int signId, signBoxId;

    static readonly PressTable<GuildUI> signReleases = new PressTable<GuildUI>()
        .On("GuildSignObj", static ui => ui.OpenSignPanel())
        .On("CloseSignUI", static ui => ui.guildSignPanel.Active = false)
        .On("CloseBoxDetialUI", static ui => ui.signBoxDeatilPanel.Active = false)
        .On("CloseGuildSignResultUI", static ui => ui.guildSignResultPanel.Active = false)
        .On("OKBtn", static ui => ui.guildSignResultPanel.Active = false)
        .On("getBtn", static ui => ui.ClaimBox())
        .OnPrefix("signItem", static (ui, kind) => ui.ChooseSignKind(kind))
        .OnPrefix("box", static (ui, index) => ui.ShowBox(index + 1));

    /// <summary>True while the day's progress is short of a box.</summary>
    public bool SignBoxEnabldStatus(int box) => GuildHomeInfo is { } home && GuildSignInfo.IsLocked(home, box);

    public void CheckSignRedPoint()
    {
        if (GuildHomeInfo is { } home) GuildSignInfo.SetRedPoints(home);
    }

    public void GuildSignUpResponse(PBGuildSignUpResponse response)
    {
        if (GuildHomeInfo is not { info: { } guild, boxes.Count: > 0 } home) return;
        home.progress = response.progress;
        home.boxes[0] = signId;
        (guild.level, guild.exp) = GuildRules.Grow(guild.level, guild.exp, response.exp);
        guild.active += response.active;
        // The answer makes known what a new level opens.
        if (guild.level > Client.guildLevel) TcpSendBuf.Instance.SendGuildHomeRequest();
        signInfo.SetSignInfo(home);
        guildInfo.SetGuildInfo(home);
        CheckSignRedPoint();
        guildSignResultPanel.Active = true;
        guildSignResultPanel.SetSprite("guildIcon", GuildSignInfo.IconOf(signId));
        guildSignResultPanel.SetText("reward1", GuildSignInfo.Gain(response.exp));
        guildSignResultPanel.SetText("reward2", GuildSignInfo.Gain(response.money));
        guildSignResultPanel.SetText("reward3", GuildSignInfo.ProgressGain(response.added));
        if (isOpen) gainSound.Play();
    }

    public void GuildSignBoxResponse(PBGuildSignBoxResponse response)
    {
        if (GuildHomeInfo is not { info: { } guild } home) return;
        // The player may have turned to another box since: the lists tell which one was opened.
        var box = Enumerable.Range(1, GuildRules.SignBoxes)
            .FirstOrDefault(box => response.boxes.ElementAtOrDefault(box) != home.boxes.ElementAtOrDefault(box), signBoxId);
        home.boxes = response.boxes;
        signInfo.SetSignInfo(home);
        CheckSignRedPoint();
        signBoxDeatilPanel.Active = false;
        if (isOpen && GuildRules.BoxReward(guild.level, box) is { } reward) ShowGain(reward);
    }

    void OpenSignPanel()
    {
        if (GuildHomeInfo is not { } home) return;
        guildSignPanel.Active = true;
        signInfo.SetSignInfo(home);
    }

    void ChooseSignKind(int id)
    {
        if (GuildHomeInfo is not { } home || GuildSignTable.Instance.GetGuildSign(id) is not { } kind) return;
        if (GuildSignInfo.SignedKind(home) != 0) Dialogs.Tip(AlreadySigned);
        else if (Client.PlayerInfo.vip < GuildRules.VipForSignIn(id)) Dialogs.Tip(GuildSignInfo.NeedsVip, ("_Level", GuildRules.VipForSignIn(id)));
        else if (Client.CanPay([new Cost(0, (mMoneyType)kind.mPayType, kind.mPayNumber)]))
        {
            signId = id;
            Dialogs.Confirm(Dialogs.Text(AskSignIn, ("$", kind.GetPayTypeNum())), () => Dialogs.Ask(server => server.GuildSignUpRequest(id)));
        }
    }

    void ShowBox(int box)
    {
        if (GuildHomeInfo is not { info: { } guild } home || GuildRules.BoxReward(guild.level, box) is not { } signBox) return;
        signBoxDeatilPanel.Active = true;
        signBoxId = box;
        itemBase.ItemBaseInit(ItemInfoTable.Instance.getItemData(signBox.mId), signBox.mNum, needTips: true, needDrag: false);
        signBoxDeatilPanel.SetText("rewardName", RewardCell.NameOf(signBox));
        getedBoxBtn.Active = home.boxes.ElementAtOrDefault(box) == GuildSignInfo.Opened;
        getBoxBtn.Owner.Active = !getedBoxBtn.Active;
        getBoxBtn.Show(!SignBoxEnabldStatus(box));
    }

    void ClaimBox()
    {
        if (!SignBoxEnabldStatus(signBoxId)) TcpSendBuf.Instance.GuildSignBoxRequest(signBoxId);
    }
}
