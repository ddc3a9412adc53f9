namespace Veloria.Client;

/// <summary>Diamonds for gold, some times a day; a lucky exchange comes out multiplied.</summary>
public sealed class ExchangeMoneyUI : UIBase<ExchangeMoneyUI>
{
    const int Trades = 78, Several = 3;

    [FromLayout] UILabel mTitleNum = null!, mCostDiamond = null!, mMoney = null!, severalCost = null!;
    [FromLayout] SceneObject mRewardsInfoObj = null!, mNoTimesObj = null!, GoldBtn = null!, MultipleGoldBtn = null!, VipBtn = null!;
    [FromLayout] SceneObject mResultPanel = null!, mResultItem = null!, FXGrid = null!, FXItem = null!, noResults = null!;
    [FromLayout] UIGrid mResultGrid = null!;
    [FromLayout] MobUIClickButton SubGold = null!, SubGoldMultiple = null!;

    /// <summary>Seconds between the effects of successive results, and how long each stays.</summary>
    [FromLayout] float FXInterval = 0.5f, FXKeepTime = 1;

    int curentNum = 1, maxNum = 1, nextDaimond, nextMoney, asked = 1;

    static readonly PressTable<ExchangeMoneyUI> releases = new PressTable<ExchangeMoneyUI>()
        .On("CloseBtn", static ui => ui.CloseSelf())
        .On("CloseMoneyExchange", static ui => ui.CloseSelf())
        .OnDeal("SubGold", static ui => ui.Exchange(1))
        .OnDeal("SubGoldMultiple", static ui => ui.Exchange(Several))
        .On("VipBtn", static _ => Client.CheckOrRechVIP(false));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        FXItem.Active = mResultPanel.Active = false;
        noResults.Active = true;
        SetPageInfo();
    }

    public void ReceiveBuyGoldHomeResponse(PBBuyGoldHomeResponse response)
    {
        if (Dialogs.IsRefused(response.result)) return;
        curentNum = response.max_buy - response.cur_buy;
        maxNum = response.max_buy;
        nextDaimond = response.diamond;
        nextMoney = response.gold;
        SetPageInfo();
    }

    public void ReceiveBuyGoldResponse(PBBuyGoldResponse response)
    {
        if (response.result != "" && IsShortOfDiamonds)
        {
            // The question says what the refusal would.
            Client.BuyDiamond();
            return;
        }
        if (Dialogs.IsRefused(response.result)) return;
        curentNum = Math.Max(curentNum - response.infos.Count, 0);
        nextDaimond = response.diamond;
        nextMoney = response.gold;
        mResultPanel.Active = true;
        noResults.Active = false;
        mResultGrid.Fill(mResultItem, response.infos, ShowResult, static _ => "Result_");
        foreach (var (i, result) in response.infos.Index()) Schedule(() => ShowEffect(result, i * FXInterval), i * FXInterval);
        SetPageInfo();
    }

    bool IsShortOfDiamonds => Client.Holds(Currencies.Diamonds) < nextDaimond * asked;

    void Exchange(int count)
    {
        asked = count;
        Dialogs.Ask(server => server.ReqBuyGoldRequest(count));
    }

    void SetPageInfo()
    {
        mNoTimesObj.Active = VipBtn.Active = curentNum <= 0;
        mRewardsInfoObj.Active = curentNum > 0;
        GoldBtn.Active = curentNum is > 0 and < Several;
        MultipleGoldBtn.Active = curentNum >= Several;
        SubGoldMultiple.ShowPrice(severalCost, Digits(nextDaimond * Several));
        mTitleNum.text = Dialogs.Text(Trades, ("_Rep", $"{Digits(curentNum)}/{Digits(maxNum)}"));
        SubGold.ShowPrice(mCostDiamond, Digits(nextDaimond));
        mMoney.text = Digits(nextMoney);
    }

    static void ShowResult(SceneObject row, PBBuyMoney result)
    {
        row.SetText("DNum", Digits(result.diamond));
        row.SetText("MNum", Digits(result.gold));
        row.SetText("ONum", "X" + Digits(result.num));
        row.Show("ONum", result.num > 1);
        row.Show("FontLab_87", result.num > 1);
    }

    void ShowEffect(PBBuyMoney result, float delay)
    {
        var effect = FXItem.Copy(FXGrid);
        effect.Position = new(0, 0, -20 * delay - 110);
        effect.Active = true;
        ShowResult(effect, result);
        effect.Destroy(FXKeepTime);
    }
}
