namespace Veloria.Client;

partial class PlayerInfoUI
{
    /// <summary>False from the start of an arena fight: arena coins would give its outcome away.</summary>
    [Fresh] public bool IsShowPVP = true;

    /// <summary>The change that is held back.</summary>
    int PVPTempCoin;

    /// <summary>The outcome has been seen.</summary>
    public void ShowHeldCoins()
    {
        if (PVPUI.Opened is not { } arena) return;
        ChangeLabel.Show(arena.PVPUI_CoinsChange, PVPTempCoin);
        (IsShowPVP, PVPTempCoin) = (true, 0);
    }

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
            case mMoneyType.MONEY_PVP when IsShowPVP: ChangeLabel.Show(PVPUI.Opened?.PVPUI_CoinsChange, difference); break;
            case mMoneyType.MONEY_PVP: PVPTempCoin += difference; break;
        }
    }
}
