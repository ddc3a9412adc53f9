using System.Numerics;

namespace Veloria.Client;

/// <summary>Gold, diamonds, stamina and grim coins above both windows of the elite chapters. The part Kit/Elite/Currencies holds one.</summary>
public sealed class GrimholdCurrencyBar : Component
{
    const int CoinMiddle = 35;

    public UILabel goldAmount = null!, diamondAmount = null!, coinAmount = null!, powerNow = null!, powerMax = null!;
    public UILabel MoneyChange = null!, DiamondChange = null!, W_MoneyChange = null!, TiliChange = null!;
    public Vector3 labelScale = new(25, 32, 1);

    static GameClient Client => GameClient.Instance;

    /// <summary>The bar that the player sees, if any.</summary>
    public static GrimholdCurrencyBar? Shown => GrimholdDungeonUI.Opened?.currencies ?? GrimholdUI.Opened?.currencies;

    /// <summary>When its window opens: the amounts stand there without counting.</summary>
    public void Open()
    {
        foreach (var label in (ReadOnlySpan<UILabel>)[goldAmount, diamondAmount, coinAmount, powerNow, powerMax])
        {
            label.text = "";
            if (Client.Platform.HasLongWords) label.color = goldAmount.color.With(1);
        }
        Refresh();
    }

    public void Refresh()
    {
        if (Client.m_PlayerInfo is not { } player || !Owner.ActiveInScene) return;
        ShowAmount(goldAmount, mMoneyType.MONEY_GOLD, Global.UIMoneyPos);
        ShowAmount(diamondAmount, mMoneyType.MONEY_DIAMOND, Global.UIDiamondPos);
        ShowAmount(coinAmount, mMoneyType.MONEY_GRIMHOLD, CoinMiddle);
        (powerNow.Owner.Scale, powerMax.text) = (labelScale, $"/{player.maxPower}");
        if (!PlayerInfoUI.ShowNumber(powerNow, player.curPower, player.maxPower) && Client.Platform.AnimatesAmounts)
            powerNow.Get<Animation>()?.Play("NumChange");
        PlayerInfoUI.PlaceBefore(powerNow, powerMax, Global.UIPowerPos);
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

    void ShowAmount(UILabel label, mMoneyType money, float middle)
    {
        label.Owner.Scale = labelScale;
        Client.ResetMoneyPos(label, middle);
        Client.SetChangeLabAni(Owner, label, middle, Client.MoneyData.GetValueOrDefault(money));
    }
}
