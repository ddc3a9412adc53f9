namespace Veloria.Client;

/// <summary>The player's boss currency and diamonds, in the corner of a boss window.</summary>
public sealed class BossPurse : Component
{
    const int Middle = 45, FontNum = 27;

    public UILabel bossMoneyLabel = null!, diamondLabel = null!, BossMoneyChange = null!, DiamondChange = null!;

    public void Show()
    {
        if (GameClient.Instance.Platform.HasLongWords)
            bossMoneyLabel.color = diamondLabel.color = bossMoneyLabel.color.With(1);
        Show(bossMoneyLabel, mMoneyType.MONEY_BOSS);
        Show(diamondLabel, mMoneyType.MONEY_DIAMOND);
    }

    void Show(UILabel label, mMoneyType money)
    {
        var client = GameClient.Instance;
        label.Owner.Scale = new(FontNum, FontNum, 1);
        client.ResetMoneyPos(label, Middle);
        client.SetChangeLabAni(Owner, label, Middle, client.MoneyData.GetValueOrDefault(money));
    }
}
