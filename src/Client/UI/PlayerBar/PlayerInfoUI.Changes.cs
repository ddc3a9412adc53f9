using System.Numerics;

namespace Veloria.Client;

// A change stands beside its amount for some seconds. A further one takes its place and begins the time anew.
partial class PlayerInfoUI
{
    [FromLayout] UILabel PowerChange = null!, DiamondChange = null!, VimChange = null!;
    public UILabel MoneyChange = null!, TiliChange = null!;

    /// <summary>The template of a change of fight power that appears as a text of its own.</summary>
    [FromLayout] UILabel AddPower = null!;

    /// <summary>Seconds for which a change can be read.</summary>
    public float PowerShowTime = 2;

    /// <summary>Changes of fight power appear as texts of their own instead of in their label.</summary>
    [FromLayout] bool PowerType;
    [FromLayout] Vector3 PowerScale = new(30, 30, 1), PowerPosition = new(36, -10, -15), PowerScaleStart = new(25, 32, 1);

    /// <summary>Energy and stamina before the server's last push.</summary>
    [Fresh] public int VimOldNum, TiliOldNum;

    /// <summary>Won where the bar is hidden. A large amount of gold is shown in ten thousands, so it alone would not tell of it.</summary>
    int goldOfFight;

    void AnnounceGoldOfFight()
    {
        if (TakeGoldOfFight() is not 0 and var gold) Announce(MoneyChange, gold, nameof(MoneyChangeClear));
    }

    /// <summary>For the first window that shows the player's gold after the fight: only there it is announced.</summary>
    public int TakeGoldOfFight()
    {
        var gold = goldOfFight;
        goldOfFight = 0;
        return gold;
    }

    /// <summary>A currency has a new amount.</summary>
    public void UpdateMoneyData(mMoneyType nMoneyType, int OldNum, int NewNum)
    {
        TowerUI.Opened?.ShowChange(nMoneyType, NewNum - OldNum);
        GrimholdCurrencyBar.Shown?.ShowChange(nMoneyType, NewNum - OldNum);
        ShopUI.Opened?.ShowChange(nMoneyType, NewNum - OldNum);
        AnnounceInArena(nMoneyType, NewNum - OldNum);
        switch (nMoneyType)
        {
            case mMoneyType.MONEY_GOLD:
                if (Client.mGameState == GameState.GameState_Fight) goldOfFight += NewNum - OldNum;
                Announce(MoneyChange, NewNum - OldNum, nameof(MoneyChangeClear));
                break;
            case mMoneyType.MONEY_BOSS when BossUI.Existing is { } bosses:
                Announce(bosses.purse.BossMoneyChange, NewNum - OldNum, nameof(BossMoneyChangeClear));
                break;
            case mMoneyType.MONEY_DIAMOND:
                ChangeLabel.Show(IMiniGameWindow.Opened?.DiamondChangeLabel, NewNum - OldNum);
                ChangeLabel.Show(MysticalUI.Opened?.DiamondChange, NewNum - OldNum);
                if (BossUI.Existing is { } hub) ShowChange(hub.purse.DiamondChange, NewNum - OldNum);
                Announce(DiamondChange, NewNum - OldNum, nameof(DiamondChangeClear));
                if (RewardUI.Existing is { } draws) ShowChange(draws.DiamondChange, NewNum - OldNum);
                break;
        }
    }

    /// <summary>An item has a new count; the draw window tells of its lanterns.</summary>
    public void UpdateReward(int ChengeType, int NewNum, int OldNum)
    {
        if (RewardUI.Existing is not { } draws) return;
        if (ChengeType == Global.normalLotteryItemId) Announce(draws.NormalChange, NewNum - OldNum, nameof(RewardNormalChangeClear));
        if (ChengeType == Global.luxuryLotteryItemId) Announce(draws.LuxuryChange, NewNum - OldNum, nameof(RewardLuxuryChangeClear));
    }

    /// <summary>The team has a new fight power.</summary>
    public void UpdateForceNum(int OldNum, int NewNum)
    {
        if (ForceNum.Owner.Scale.X >= 25.5f) ForceNum.Owner.Scale = PowerScaleStart;
        Client.SetChangeLabAni(Owner, ForceNum, ForceMiddle, Client.teamPower);
        ChangeLabel.Show(PVPUI.Opened?.PVPUI_PowerChange, NewNum - OldNum);
        if (!PowerType) Announce(PowerChange, NewNum - OldNum, nameof(PowerChangeClear));
        else if (isOpen && NewNum != OldNum)
        {
            var shown = AddPower.Owner.Copy(AtkObj);
            shown.Scale = PowerScale;
            shown.Position = PowerPosition;
            shown.Active = true;
            ShowChange(shown.Get<UILabel>()!, NewNum - OldNum);
            shown.Destroy(PowerShowTime);
        }
    }

    void Announce(UILabel label, int difference, string clear)
    {
        CancelScheduled(clear);
        ShowChange(label, difference);
        Schedule(clear, PowerShowTime);
    }

    /// <summary>Writes a difference with its sign, green or red; none leaves the label as it is.</summary>
    public void ShowChange(UILabel TargetLabel, int Dvalue)
    {
        if (Dvalue == 0) return;
        TargetLabel.text = $"{(Dvalue > 0 ? '+' : '-')} {Math.Abs((long)Dvalue)}";
        TargetLabel.color = Dvalue > 0 ? new(0, 1, 0) : new(1, 0, 0);
    }

    public void PowerChangeClear() => PowerChange.text = "";
    public void MoneyChangeClear() => MoneyChange.text = "";
    public void TiliChangeClear() => TiliChange.text = "";
    public void VimChangeClear() => VimChange.text = "";
    public void BossMoneyChangeClear() => BossUI.Existing?.purse.BossMoneyChange.text = "";
    public void RewardNormalChangeClear() => RewardUI.Existing?.NormalChange.text = "";
    public void RewardLuxuryChangeClear() => RewardUI.Existing?.LuxuryChange.text = "";

    public void DiamondChangeClear()
    {
        DiamondChange.text = "";
        BossUI.Existing?.purse.DiamondChange.text = "";
        RewardUI.Existing?.DiamondChange.text = "";
    }
}
