namespace Veloria.Client;

// Name and signature.
partial class RoleSettingUI
{
    const int NameFirst = 149, RenameQuestion = 458;

    /// <summary>What a new name costs, in diamonds.</summary>
    [FromLayout] int reqNickNameCost = ProfileRules.NamePrice;

    [FromLayout] ChildUICtrl editPanel = null!;
    public ChildUICtrl changeSignPanel = null!;
    public UIInput nickNameLabel = null!, changeSignInput = null!;
    [FromLayout] UILabel roleSign = null!, nameLimit = null!, namePriceLab = null!;
    [FromLayout] SceneObject namePrice = null!;

    /// <summary>A free change has no answer yet.</summary>
    [Fresh] public bool awaitsFreeName;

    static bool IsRenamingFree => Player.nick_name == "" || Client.EditNameCD == 0;

    void OpenEditPanel()
    {
        currentIndex = NamePanel;
        editPanel.Open(true);
        PlayerNames.ShowLimit(nameLimit);
        (namePrice.Active, namePriceLab.text) = (!IsRenamingFree, Digits(reqNickNameCost));
        nickNameLabel.Suggest(Player.nick_name);
        nickNameLabel.submitted = _ => ReqNameOK();
        nickNameLabel.SelectAll();
    }

    /// <summary>Proposes another name.</summary>
    public void RandomNameBtn() => PlayerNames.Propose(nickNameLabel);

    void ReqNameOK()
    {
        var name = PlayerNames.Clean(nickNameLabel.text);
        if (!PlayerNames.Fits(name)) return;
        if (name != "" && name == Player.nick_name) editPanel.Close(true);
        else if (IsRenamingFree)
        {
            awaitsFreeName = true;
            // Behind the waiting box: another name would be paid for unasked.
            Dialogs.Ask(server => server.ReqEditNickNameRequest(name));
        }
        else if (name == "") Dialogs.Tip(NameFirst);
        else
        {
            Dialogs.Confirm(Dialogs.Text(RenameQuestion, ("_Price", reqNickNameCost)), () =>
            {
                if (Client.CostDiamondValidate(reqNickNameCost)) TcpSendBuf.Instance.ReqEditNickNameRequest(name);
            });
        }
    }

    /// <summary>
    /// The answer was lost with the connection, and a renewed login doesn't tell whether the change was booked. If it was, the next one
    /// takes diamonds, so that one asks first.
    /// </summary>
    public void DropPendingName()
    {
        if (awaitsFreeName) Client.EditNameCD = 1;
        awaitsFreeName = false;
    }

    void CancelName()
    {
        if (Player.nick_name == "") Dialogs.Tip(NameFirst);
        else editPanel.Close(true);
    }

    /// <summary>The server has taken the new name.</summary>
    public void ReciveEditNickNameResponse(PBEditNickNameResponse editNickNameResponse)
    {
        Dialogs.Tip(Texts.Saved);
        Player.nick_name = editNickNameResponse.nickname;
        roleName.text = PlayerText.Escape(Player.nick_name);
        editPanel.Close(true);
        MainBtnUI.Existing?.UpdateNickInfo();
        Client.qelModule?.ChangeName(Client.getChangeNameStr());
    }

    void OpenSignPanel()
    {
        changeSignInput.defaultText = Dialogs.Text(Texts.SignPrompt);
        changeSignInput.text = Client.playerSign;
        changeSignPanel.Open(true);
        changeSignInput.submitted = _ => SendSign();
        changeSignInput.SelectAll();
    }

    void SendSign()
    {
        if (changeSignInput.text.Length <= FriendRules.MaxSignature) TcpSendBuf.Instance.ChangeSignRequest(changeSignInput.text);
        else Dialogs.Tip(Texts.SignTooLong);
    }

    public void CloseSignPanel() => changeSignPanel.Close(true);

    /// <summary>Shows the signature that the server last told.</summary>
    public void ShowSign() => roleSign.text = Dialogs.TextOr(PlayerText.Escape(Client.playerSign), Texts.NoSign);
}
