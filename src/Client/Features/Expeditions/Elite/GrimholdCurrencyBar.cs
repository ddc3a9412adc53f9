using System.Numerics;

namespace Veloria.Client;

/// <summary>Gold, diamonds, stamina and grim coins above both windows of the Grim Castles. The part Kit/Expeditions/Currencies holds one.</summary>
public sealed class GrimholdCurrencyBar : Component
{
    const int CoinMiddle = 35;

    [FromLayout] UILabel goldAmount = null!, diamondAmount = null!, coinAmount = null!, powerNow = null!, powerMax = null!;
    [FromLayout] UILabel MoneyChange = null!, DiamondChange = null!, W_MoneyChange = null!, TiliChange = null!;
    [FromLayout] Vector3 labelScale = new(25, 32, 1);

    static GameClient Client => GameClient.Instance;

    /// <summary>The bar that the player sees, if any.</summary>
    public static GrimholdCurrencyBar? Shown => GrimholdDungeonUI.Opened?.currencies ?? GrimholdUI.Opened?.currencies;

    /// <summary>When its window opens: the amounts stand there without counting.</summary>
    public void Open()
    {
        ReadOnlySpan<UILabel> labels = [goldAmount, diamondAmount, coinAmount, powerNow, powerMax];
        foreach (var label in labels) label.text = "";
        AmountLabels.MatchColours(labels);
        Refresh();
        ShowChange(mMoneyType.MONEY_GOLD, PlayerInfoUI.Instance.TakeGoldOfFight());
    }

    public void Refresh()
    {
        if (Client.m_PlayerInfo is not { } player || !Owner.ActiveInScene) return;
        AmountLabels.Show(Owner, goldAmount, Global.UIMoneyPos, mMoneyType.MONEY_GOLD, labelScale);
        AmountLabels.Show(Owner, diamondAmount, Global.UIDiamondPos, mMoneyType.MONEY_DIAMOND, labelScale);
        AmountLabels.Show(Owner, coinAmount, CoinMiddle, mMoneyType.MONEY_GRIMHOLD, labelScale);
        powerNow.Owner.Scale = labelScale;
        powerMax.text = $"/{player.maxPower}";
        AmountLabels.ShowReserve(powerNow, player.curPower, powerMax, player.maxPower, Global.UIPowerPos);
    }

    public void ShowChange(mMoneyType money, int difference)
    {
        var label = money switch
        {
            mMoneyType.MONEY_GOLD => MoneyChange,
            mMoneyType.MONEY_DIAMOND => DiamondChange,
            mMoneyType.MONEY_GRIMHOLD => W_MoneyChange,
            _ => null,
        };
        if (label != null) ChangeLabel.Show(label, difference);
    }

    public void ShowStaminaChange(int difference) => ChangeLabel.Show(TiliChange, difference);
}
