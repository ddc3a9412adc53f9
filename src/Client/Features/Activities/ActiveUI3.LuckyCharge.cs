using static Veloria.Rules.LuckyReels;

namespace Veloria.Client;

// The lucky reels: they name a pack and a gift, and who tops up that pack today gets the gift.
partial class ActiveUI3
{
    const int LuckToday = 5037, TopUpWord = 5123, DiamondsWord = 5122, MostOnReels = 9999;
    const float ReelStep = 0.015f;

    /// <summary>Seconds for which "Top up" rests where "Spin" was, so that a hurried player sees what the reels say.</summary>
    const float Glance = 1;

    [FromLayout] SceneObject ui_LuckySingleChargePanel = null!, beforeClickLabel = null!, moneyPicObj = null!;
    [FromLayout] SceneObject LuckyStartLotteryBtn = null!, LuckyRechargeBtn = null!, LuckyChargeRewardBtn = null!, LuckyHasGotBtn = null!;
    [FromLayout] ActivityHeader lucky_header = null!;
    [FromLayout] UILabel chargeInfoLabel = null!, chargeGiftMoneyLabel = null!;
    public SlotMachine slotMachine = null!;

    [Fresh] public int satus;
    int chargeNumber, giftNumber;

    string ReelDigits => $"{Math.Clamp(chargeNumber, 0, MostOnReels):0000}{Math.Clamp(giftNumber, 0, MostOnReels):0000}";

    public void OnOpenLuckyCharge()
    {
        if (Page() is not { } page) return;
        ui_LuckySingleChargePanel.Active = true;
        lucky_header.Show(page, times: 1);
        satus = page.satus;
        chargeNumber = page.price;
        giftNumber = page.gdiamond;
        if (satus == Drawn && slotMachine.HasRolled) RestTopUp();
        ShowLuckyCharge();
    }

    void RestTopUp()
    {
        slotMachine.HasRolled = false;
        var button = LuckyRechargeBtn.Get<MobUIClickButton>()!;
        button.clickEnabledNoColorChange = false;
        Schedule(() => button.clickEnabledNoColorChange = true, Glance);
    }

    public void ResetLuckyCharge()
    {
        satus = NotDrawn;
        chargeNumber = 0;
        giftNumber = 0;
        slotMachine.canExit = true;
        ShowLuckyCharge();
    }

    void ShowLuckyCharge()
    {
        LuckyStartLotteryBtn.Active = beforeClickLabel.Active = satus == NotDrawn;
        (LuckyRechargeBtn.Active, LuckyChargeRewardBtn.Active, LuckyHasGotBtn.Active) = (satus == Drawn, satus == ToppedUp, satus == GiftTaken);
        chargeInfoLabel.Owner.Active = chargeGiftMoneyLabel.Owner.Active = moneyPicObj.Active = satus != NotDrawn;
        chargeInfoLabel.text = $"{Dialogs.Text(LuckToday)}{Dialogs.Text(TopUpWord)}{chargeNumber}{Dialogs.Text(DiamondsWord)}";
        chargeGiftMoneyLabel.text = Digits(giftNumber);
        slotMachine.SetSlotToFixedNumber(ReelDigits);
    }

    void DrawLuckyCharge()
    {
        if (!slotMachine.canExit) return;
        Dialogs.Ask(server => server.LuckySinglePayRequest(ShownAid));
        SetActivityLabelRedPoint(currentClickButton, false);
    }

    public void luckyChargeResponse(PBLuckySinglePayResponse response)
    {
        satus = Drawn;
        chargeNumber = response.price;
        giftNumber = response.num;
        if (!ui_LuckySingleChargePanel.ActiveInScene) return;
        slotMachine.isInput = true;
        slotMachine.DoSpin(ReelDigits, ReelStep);
    }

    void ClaimLuckyCharge()
    {
        titleLab = LuckyChargeReward;
        CurrentClaim.Plain([Diamonds(giftNumber)]);
        Dialogs.Ask(server => server.ActivityGetRequest(ShownAid, 0, 0, 0, 1));
        SetActivityLabelRedPoint(currentClickButton, false);
    }
}
