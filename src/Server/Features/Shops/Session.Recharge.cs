namespace Veloria.Server;

// The server also plays the payment service: it reports every order as paid, and the client confirms it.
partial class Session
{
    /// <summary>As long as a month card lasts. A clock that skips years must not pay for them.</summary>
    const int CardDaysMailed = 30;

    /// <summary>The orders that this connection has been told are paid. A new one hears of all that are open.</summary>
    readonly HashSet<string> reportedOrders = [];

    [OnDayOver]
    void MailCardDiamonds()
    {
        var lastVisit = Player.LastDays(server.Today).Max();
        // The years between a clock that wasn't set and the right time count as one day.
        var days = Math.Clamp(server.Today.DayNumber - lastVisit.DayNumber, 0, lastVisit < GameServer.FirstPossibleDay ? 1 : CardDaysMailed);
        var diamonds = Enumerable.Range(0, days).Select(lastVisit.AddDays)
            .Sum(day => Player.UnclaimedOfCards(day, server.TimeOf(day.AddDays(1))));
        if (diamonds == 0) return;
        MailUnclaimed("Your cards", [new(Currencies.Diamonds, (int)RewardItemType.Diamond, diamonds)],
            $"Cards pay whether you drop by or not, for up to {CardDaysMailed} days. Here are your diamonds.");
    }

    PBVIPHomeResponse Answer(PBVIPHomeRequest _) => new()
    {
        cards = Player.PacksBought.ConvertAll(pack => new RechargeCard { card = pack, stat = 1 }),
        timeCards = [.. Player.Cards.Where(card => card.Value > server.Now).Select(card => new TimeCard { card = card.Key, end = card.Value })],
        gifts = Player.VipGifts,
    };

    PBOrderIdResponse Answer(PBOrderIdRequest request)
    {
        var order = Player.Order(request.card, server.Now);
        replyGoesFirst = true; // the client must know the order's id before it hears that it is paid
        return new() { card = request.card, order = order, pid = Player.Pid };
    }

    PBVIPRechargeResponse Answer(PBVIPRechargeRequest request)
    {
        var pack = Player.SettleOrder(request.order, server.Now);
        server.RedPackets?.Launch(Player, pack.mBasicReward);
        SendTip($"{pack.mRechargeName}: yours! Play money: nothing is charged.");
        return new() { vip = Player.Vip, recharge = Player.Recharged };
    }

    PBVipGiftResponse Answer(PBVipGiftRequest request)
    {
        Player.BuyVipGift(request.gift);
        return new() { gift = request.gift };
    }

    // The client shows no refusal of this request, so the reason goes out as a tip too.
    PBVipSendQQResponse Answer(PBVipSendQQRequest _)
    {
        const string Reason = "This server has no service desk.";
        SendTip(Reason);
        throw new Refusal(Reason);
    }

    [Pushes]
    void PushPayments()
    {
        if (muted || replyGoesFirst) return;
        foreach (var order in Player.OpenOrders.Keys.Where(reportedOrders.Add)) Send(new PBOnPaymentResponse { order = order });
    }
}
