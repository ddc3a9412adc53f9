namespace Veloria.Client;

/// <summary>The player's boss currency and diamonds, in the corner of a boss window.</summary>
public sealed class BossPurse : Component
{
    const int Middle = 45, FontNum = 27;

    [FromLayout] UILabel bossMoneyLabel = null!, diamondLabel = null!;
    public UILabel BossMoneyChange = null!, DiamondChange = null!;

    public void Show()
    {
        AmountLabels.MatchColours(bossMoneyLabel, diamondLabel);
        AmountLabels.Show(Owner, bossMoneyLabel, Middle, mMoneyType.MONEY_BOSS, new(FontNum, FontNum, 1));
        AmountLabels.Show(Owner, diamondLabel, Middle, mMoneyType.MONEY_DIAMOND, new(FontNum, FontNum, 1));
    }
}
