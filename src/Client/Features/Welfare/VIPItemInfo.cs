using System.Numerics;

namespace Veloria.Client;

/// <summary>One ware at half price, with its stock and both prices.</summary>
public sealed class VIPItemInfo : Component
{
    const float StrikeOverhang = 16;
    const int Was = 5072, Now = 5073, Stock = 5906;

    [FromLayout] RewardCell item_parent = null!;
    [FromLayout] UILabel l_NameAndNum = null!, l_Condition = null!, l_OrignalPrice = null!, l_NowPrice = null!;
    public MobUIClickButton b_canBuyBtn = null!;

    /// <summary>The line through the full price.</summary>
    [FromLayout] SceneObject struck = null!;

    string nowCaption = "";

    public Cost Price { get; private set; }

    static PlatformType Edition => GameClient.Instance.Platform;

    public void InitHalfPriceItemInfo(StartGameHalfInfo info)
    {
        ShowWare(info.mReward, Edition.IsRuko ? "\nx" : " x");
        // What is left comes with the server's answer.
        ShowStock(info.mMaxPerson, "...");
        ShowPrices(Digits(info.mOrignalPrice), info.mNowPrice);
        b_canBuyBtn.Owner.Name = $"{ClaimName.Prefix}HalfPrice_{info.mID}";
    }

    public void InitHalfMonthItemInfo(PBActivityAward info)
    {
        string[] fields = [.. info.extstr.Split(','), "", "", ""];
        ShowStock(fields[2], fields[3]);
        ShowPrices(fields[0], int.TryParse(fields[1], out var now) ? now : 0);
        ShowWare(ActivityClaim.Gains(info).FirstOrDefault(), " x");
    }

    public void ShowStock(object all, object left) => l_Condition.text = Dialogs.Text(Stock, ("#", all), ("%", left));

    /// <param name="obstacle">Why it can't be bought, or nothing.</param>
    public void ShowObstacle(string obstacle)
    {
        b_canBuyBtn.Refuse(obstacle);
        b_canBuyBtn.Get<ButtonEffect>()!.SetHideShow(obstacle == "");
    }

    void ShowWare(ActiveTaskReward? ware, string separator)
    {
        item_parent.Owner.Active = ware is { mType: not -1 };
        if (ware is not { mType: not -1 }) return;
        item_parent.Show(ware, drag: false);
        l_NameAndNum.text = $"{RewardCell.NameOf(ware)}{separator}{ware.mNum}";
    }

    public void ShowWhetherPayable() => l_NowPrice.text = nowCaption + Price.Price();

    void ShowPrices(string full, int now)
    {
        var bare = Edition.IsNeva;
        (l_OrignalPrice.text, nowCaption) = bare ? (full, "") : (Dialogs.Text(Was) + full, Dialogs.Text(Now));
        Price = Cost.Of(Currencies.Diamonds, now);
        ShowWhetherPayable();
        if (bare)
        {
            l_OrignalPrice.Owner.Position = new(100, 20, -5);
            l_NowPrice.Owner.Position = new(100, -10, -5);
        }
        var width = l_OrignalPrice.relativeSize.X * l_OrignalPrice.Owner.Scale.X;
        struck.Scale = struck.Scale with { X = width + StrikeOverhang };
        struck.Position = l_OrignalPrice.Owner.Position + new Vector3(width / 2, 0, -1);
    }
}
