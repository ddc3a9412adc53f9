using System.Numerics;

namespace Veloria.Client;

/// <summary>The strip at the top of the screen: what the player owns, and for a moment how it has changed.</summary>
public sealed partial class PlayerInfoUI : UIBase<PlayerInfoUI>
{
    const int ForceMiddle = 50;

    /// <summary>The groups of gold, diamonds and stamina, and the place of the fight power.</summary>
    [FromLayout] SceneObject MoneyObj = null!, DiamondObj = null!, PowerObj = null!, AtkObj = null!;
    public UILabel MoneyLab = null!, DiamondLab = null!, PowerNowLab = null!, PowerMaxLab = null!, VimNowLabel = null!, ForceNum = null!;
    [FromLayout] UILabel VimMaxLabel = null!;
    [FromLayout] Animation PowerNowAni = null!, VimAni = null!;

    /// <summary>What moves when the bar goes nearer or farther.</summary>
    public SceneObject mThisObj = null!;

    /// <summary>Width and height of the amounts' letters.</summary>
    [FromLayout] int FontNum = 25, FontNum1 = 32;

    PlayerType mPlayerType = PlayerType.P_MoyDiTi;

    static readonly PressTable<PlayerInfoUI> releases = new PressTable<PlayerInfoUI>()
        .On("AddTili", static _ => Client.OpenQuickBuyPower(true))
        .On("ShowTiliInfo", static _ => Client.OpenQuickBuyPower(true))
        .On("AddMoney", static _ => Client.OpenQuickBuymoney(true))
        .On("AddVim", static _ => Client.OpenQuickBuyVim(true))
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true));

    public PlayerType MPlaerType { get => mPlayerType; set => mPlayerType = value; }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        AddPower.Owner.Active = false;
        AmountLabels.MatchColours(MoneyLab, DiamondLab, PowerNowLab, PowerMaxLab, VimNowLabel, VimMaxLabel, ForceNum);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        tiliRoot.Active = false;
        SetPlayerInfo();
        AnnounceGoldOfFight();
    }

    /// <summary>Shows all amounts anew; those that have changed are counted there.</summary>
    public override void SetPlayerInfo()
    {
        SetMoneyPos();
        if (Client.m_PlayerInfo is not { } player) return;
        if (Client.MoneyData.TryGetValue(mMoneyType.MONEY_GOLD, out var gold)) Client.SetChangeLabAni(Owner, MoneyLab, Global.UIMoneyPos, gold);
        if (Client.MoneyData.TryGetValue(mMoneyType.MONEY_DIAMOND, out var diamonds)) Client.SetChangeLabAni(Owner, DiamondLab, Global.UIDiamondPos, diamonds);
        Client.SetChangeLabAni(Owner, ForceNum, ForceMiddle, Client.teamPower);
        UpdateTili(player);
        PowerMaxLab.text = $"/{player.maxPower}";
        VimMaxLabel.text = $"/{Global.MaxNumOfVim}";
        AmountLabels.PlaceBefore(PowerNowLab, PowerMaxLab, Global.UIPowerPos);
        UpdateVim(player);
        AmountLabels.PlaceBefore(VimNowLabel, VimMaxLabel, Global.UIVimPos);
        MoneyObj.Active = DiamondObj.Active = true;
        PowerObj.Active = mPlayerType != PlayerType.P_MoyDi;
    }

    void SetMoneyPos()
    {
        var size = new Vector3(FontNum, FontNum1, 1);
        if (Client.Platform >= PlatformType.RukoAndroid) size = size with { X = size.X * 0.75f, Y = size.Y * 0.75f };
        foreach (var label in (ReadOnlySpan<UILabel>)[MoneyLab, DiamondLab, VimNowLabel, VimMaxLabel, PowerNowLab, PowerMaxLab]) label.Owner.Scale = size;
        Client.ResetMoneyPos(MoneyLab, Global.UIMoneyPos);
        Client.ResetMoneyPos(DiamondLab, Global.UIDiamondPos);
    }

    void UpdateTili(PBPlayerInfo player)
    {
        if (AmountLabels.ShowNumber(PowerNowLab, player.curPower, player.maxPower)) return;
        if (TiliOldNum != 0) Announce(TiliChange, player.curPower - TiliOldNum, nameof(TiliChangeClear));
        if (isOpen && Client.Platform.AnimatesAmounts) PowerNowAni.Play("NumChange");
    }

    void UpdateVim(PBPlayerInfo player)
    {
        if (AmountLabels.ShowNumber(VimNowLabel, player.vim, Global.MaxNumOfVim)) return;
        if (VimOldNum != 0) Announce(VimChange, player.vim - VimOldNum, nameof(VimChangeClear));
        if (VimOldNum != 0) ChangeLabel.Show(MysticalUI.Opened?.VimChange, player.vim - VimOldNum);
        if (VimOldNum != 0) ChangeLabel.Show(PVPUI.Opened?.PVPUI_VimChange, player.vim - VimOldNum);
        if (isOpen && !Client.Platform.IsRuko) VimAni.Play("NumChange");
    }
}
