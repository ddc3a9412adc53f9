namespace Veloria.Client;

partial class PlayerInfoUI
{
    /// <summary>False from the start of a fight in the arena or the contest: what it brings would give its outcome away.</summary>
    [Fresh] public bool IsShowPVP = true;

    /// <summary>The gains that are held back.</summary>
    readonly Dictionary<mMoneyType, int> PVPTempCoin = [];

    /// <summary>The outcome has been seen.</summary>
    public void ShowHeldCoins()
    {
        IsShowPVP = true;
        foreach (var (money, gain) in PVPTempCoin) AnnounceInArena(money, gain);
        PVPTempCoin.Clear();
    }

    /// <summary>The changes beside the amounts of the arena and of the contest.</summary>
    void AnnounceInArena(mMoneyType money, int difference)
    {
        if (!IsShowPVP && difference > 0)
        {
            PVPTempCoin[money] = PVPTempCoin.GetValueOrDefault(money) + difference;
            return;
        }
        switch (money)
        {
            case mMoneyType.MONEY_PVP: ChangeLabel.Show(PVPUI.Opened?.PVPUI_CoinsChange, difference); break;
            case mMoneyType.MONEY_COMBAT_SERVER:
                ChangeLabel.Show(COSPointPVPUI.Opened?.COSChangeLabel ?? COSWarPVPUI.Opened?.COSPVPChange, difference);
                break;
            case mMoneyType.MONEY_GOLD: ChangeLabel.Show(PVPUI.Opened?.PVPUI_MoneyChange, difference); break;
            case mMoneyType.MONEY_DIAMOND:
                ChangeLabel.Show(PVPUI.Opened?.PVPUI_DiamondChange, difference);
                ChangeLabel.Show(COSPointPVPUI.Opened?.DiamondChange ?? COSWarPVPUI.Opened?.DiamondChange, difference);
                break;
        }
    }
}
