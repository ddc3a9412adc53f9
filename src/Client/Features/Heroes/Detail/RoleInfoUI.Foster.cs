namespace Veloria.Client;

partial class RoleInfoUI
{
    const int FosterTimes = 1368, AtFosterCap = 18995, Keep = 1;

    public LeftFosterInfo leftFosterInfo = null!;
    [FromLayout] RadioButtonGroup fosterRadioBtnGroup = null!;
    [FromLayout] SceneObject selectFosterNumObj = null!;
    [FromLayout] UILabel fosterNumLabel = null!;

    /// <summary>How many tries are rolled at once.</summary>
    [Fresh] public int FosterNum = 1;

    /// <summary>The next foster values follow a kept roll, and are counted up.</summary>
    [Fresh] public bool IsFosterResponse;

    /// <summary>What the player chose last. For that hero it is newer than the mode of the last roll.</summary>
    (int Hero, int Mode) chosenFosterMode;

    /// <summary>The roll has been sent to be kept: a second tap would only be refused.</summary>
    bool keepSent;

    static readonly PressTable<RoleInfoUI> fosterReleases = new PressTable<RoleInfoUI>()
        .OnDeal("reqFosterBtn", static ui => ui.EducateUpRequest())
        .On("saveBtn", static (ui, button) => ui.KeepRoll(button))
        .On("selectNum", static ui => ui.selectFosterNumObj.Active = true)
        .On("selectFosterboxBg", static ui => ui.selectFosterNumObj.Active = false)
        .OnPrefix("selectFosterNum", static (ui, count) => ui.ChooseFosterNum(count))
        .OnPrefix("fosterradioButton", static (ui, mode) =>
        {
            ui.chosenFosterMode = (ui.heroId, mode);
            ui.ChooseFosterMode(mode);
        });

    /// <summary>Why the hero can't be fostered; empty while a roll could gain something.</summary>
    public string FosterObstacle => Fostering.IsAtCap(Hero, Client.PlayerInfo.level) ? Dialogs.Text(AtFosterCap) : "";

    void ShowFosterNum() => fosterNumLabel.text = Dialogs.Text(FosterTimes, ("$", FosterNum));

    void ShowFosterCosts() => leftFosterInfo.ExpendInfo(fosterRadioBtnGroup.selectIndex, FosterNum);

    void ChooseFosterNum(int count)
    {
        FosterNum = count;
        selectFosterNumObj.Active = false;
        ShowFosterNum();
        ShowFosterCosts();
    }

    void ChooseFosterMode(int mode)
    {
        if (mode >= 0 && mode < Fostering.Modes.Count) fosterRadioBtnGroup.SelectIndex(mode);
        ShowFosterCosts();
    }

    public void EducateHomeRequest()
    {
        // At once, so that the last hero's roll can't be kept for this one.
        leftFosterInfo.SetRoleFosterInfo(heroId);
        keepSent = false;
        ChooseFosterMode(fosterRadioBtnGroup.selectIndex);
        TcpSendBuf.Instance.ReqEducateHome(heroId);
    }

    public void EducateHomeResponse(PBEducateHomeResponse reply)
    {
        if (reply.hid != heroId) return;
        ChooseFosterMode(chosenFosterMode.Hero == heroId ? chosenFosterMode.Mode : reply.type);
        leftFosterInfo.NewFasterInfo(reply.attrs);
    }

    public void EducateUpRequest()
    {
        var type = fosterRadioBtnGroup.selectIndex;
        var mode = Fostering.Modes[type];
        if (FosterObstacle is not "" and var obstacle) MessageBoxManager.Instance.AddShowTips(obstacle);
        else if (Client.Holds(Global.roleFosterItemId) < mode.Material * FosterNum) ShowSources(Global.roleFosterItemId);
        else if (Client.Holds(Currencies.Gold) < mode.Gold * FosterNum) Dialogs.Tip(Texts.NotEnoughGold);
        else if (Client.CostDiamondValidate(mode.Diamonds * FosterNum)) Dialogs.Ask(server => server.ReqEducateUp(heroId, type, FosterNum));
    }

    public void EducateUpResponse(PBEducateUpResponse reply)
    {
        if (reply.hid == heroId) leftFosterInfo.NewFasterInfo(reply.attrs);
        ShowFosterCosts();
    }

    void KeepRoll(SceneObject button)
    {
        // One that only gains has to be kept, so it needn't be read first.
        if (!leftFosterInfo.reqFosterBtn.Owner.Active || !World.Service<PointerEvents>().IsStray(button)) EducateSaveRequest(Keep);
    }

    public void EducateSaveRequest(int type)
    {
        if (keepSent) return;
        keepSent = true;
        TcpSendBuf.Instance.ReqEducateSave(heroId, type);
    }

    public void EducateSaveResponse(PBEducateSaveResponse reply)
    {
        keepSent = false;
        if (Dialogs.IsRefused(reply.result) || !isOpen || reply.hid != heroId) return;
        IsFosterResponse = true;
        leftFosterInfo.ClearFasterInfo();
        // It may have moved to where "Keep" was pressed.
        leftFosterInfo.reqFosterBtn.Renew();
        leftFosterInfo.AddSuccess();
    }
}
