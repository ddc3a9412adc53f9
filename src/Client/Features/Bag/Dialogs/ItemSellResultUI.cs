namespace Veloria.Client;

/// <summary>Says for two seconds what a sale has brought.</summary>
public sealed class ItemSellResultUI : UIBase<ItemSellResultUI>
{
    const int FadesAt = 11, ClosesAt = 41;
    const float Gap = 50;

    [FromLayout] TweenAlpha tween = null!;
    [FromLayout] UILabel mTips = null!;
    [FromLayout] TextPlate plate = null!;
    [FromLayout] UISprite mMoney = null!;
    [FromLayout] SceneObject moneyParent = null!;
    [FromLayout] AudioSource coins = null!;

    int OpenTime;

    public override void OpenWindow()
    {
        base.OpenWindow();
        mTips.text = MessageBoxManager.Instance.mTipsInfo;
        plate.Fit();
        mMoney.spriteName = MessageBoxManager.Instance.mMoneyIcon;
        moneyParent.Position = moneyParent.Position with { X = (mTips.relativeSize.X * mTips.Owner.Scale.X + Gap) / 2 };
        tween.Enabled = false;
        tween.Reset();
        coins.Play();
        OpenTime = 0;
    }

    protected override void FixedStep()
    {
        if (++OpenTime == FadesAt) tween.Replay();
        if (OpenTime >= ClosesAt) CloseSelf();
    }
}
