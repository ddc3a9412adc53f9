namespace Veloria.Client;

partial class PlayerInfoUI
{
    /// <summary>False holds the next change of arena coins back, which would give a fight's outcome away.</summary>
    [Fresh] public bool IsShowPVP = true;

    int PVPTempCoin;

    public void ForgetHeldCoins() => (IsShowPVP, PVPTempCoin) = (true, 0);

    /// <summary>The changes beside the amounts of the arena and of the contest.</summary>
    void AnnounceInArena(mMoneyType money, int difference)
    {
        switch (money)
        {
            case mMoneyType.MONEY_GOLD: ChangeLabel.Show(PVPUI.Opened?.PVPUI_MoneyChange, difference); break;
            case mMoneyType.MONEY_DIAMOND:
                ChangeLabel.Show(PVPUI.Opened?.PVPUI_DiamondChange, difference);
                ChangeLabel.Show(COSPointPVPUI.Opened?.DiamondChange ?? COSWarPVPUI.Opened?.DiamondChange, difference);
                break;
            case mMoneyType.MONEY_COMBAT_SERVER:
                ChangeLabel.Show(COSPointPVPUI.Opened?.COSChangeLabel ?? COSWarPVPUI.Opened?.COSPVPChange, difference);
                break;
            case mMoneyType.MONEY_PVP when IsShowPVP:
                ChangeLabel.Show(PVPUI.Opened?.PVPUI_CoinsChange, difference + PVPTempCoin);
                PVPTempCoin = 0;
                break;
            case mMoneyType.MONEY_PVP: (IsShowPVP, PVPTempCoin) = (true, difference); break;
        }
    }
}
