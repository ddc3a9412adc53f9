namespace Veloria.Server;

partial class Day
{
    public int StaminaBought { get; set; }

    public int GoldBought { get; set; }
}

// Stamina, gold and attempts for diamonds, some times a day.
partial class Session
{
    /// <summary>Attempts of several features are bought with the same message.</summary>
    PBBuyNumResponse Answer(PBBuyNumRequest request) => request.type switch
    {
        ArenaRules.PurchaseType => BuyArenaAttempt(request),
        ContestRules.PointPurchase or ContestRules.WarPurchase => BuyContestFights(request),
        _ => BuyChallengeAttempt(request),
    };

    /// <summary>For the box about stamina.</summary>
    [Pushes]
    void PushRefills()
    {
        // No request brings this number, so it doesn't count as sent at a login.
        if (!muted && MarkRefillsAsSent()) Send(new PBPowerTipsResponse { num = Player.Day.StaminaBought });
    }

    /// <returns>Whether the client didn't know the number yet.</returns>
    bool MarkRefillsAsSent() => snapshot.ChangedNumbers("refills", [(0, Player.Day.StaminaBought)]).Count > 0;

    PBBuyPowerHomeResponse Answer(PBBuyPowerHomeRequest _) => new()
    {
        cur_buy = Player.Day.StaminaBought,
        max_buy = Allowance.StaminaPurchases(Player.Vip),
        diamond = Allowance.StaminaPrice(Player.Day.StaminaBought),
    };

    PBBuyPowerResponse Answer(PBBuyPowerRequest _)
    {
        if (Player.Day.StaminaBought >= Allowance.StaminaPurchases(Player.Vip)) throw new Refusal("That is enough stamina for today.");
        Player.RequireRoomForStamina();
        Player.Pay(mMoneyType.MONEY_DIAMOND, Allowance.StaminaPrice(Player.Day.StaminaBought));
        Player.Stamina.Add(Allowance.Stamina);
        // The client adds this one to those that it knows of, since the reply has a text.
        PushRefills();
        Player.Day.StaminaBought++;
        MarkRefillsAsSent();
        return new() { result = $"+{Allowance.Stamina} stamina. Enjoy!" };
    }

    PBBuyGoldHomeResponse Answer(PBBuyGoldHomeRequest _) => new()
    {
        cur_buy = Player.Day.GoldBought,
        max_buy = Allowance.GoldPurchases(Player.Vip),
        diamond = Allowance.GoldPrice(Player.Day.GoldBought),
        gold = Allowance.Gold(Player.Level),
    };

    /// <summary>Several exchanges at once are all paid for or none of them, each at the price of the next one, which is all that the client knows.</summary>
    PBBuyGoldResponse Answer(PBBuyGoldRequest request)
    {
        var bought = Player.Day.GoldBought;
        if (request.num < 1 || request.num > Allowance.GoldPurchases(Player.Vip) - bought) throw new Refusal("That is enough gold for today.");
        var price = Allowance.GoldPrice(bought);
        Player.Pay(mMoneyType.MONEY_DIAMOND, price * request.num);
        Player.Day.GoldBought += request.num;
        var reply = new PBBuyGoldResponse { diamond = Allowance.GoldPrice(Player.Day.GoldBought), gold = Allowance.Gold(Player.Level) };
        for (var i = 0; i < request.num; i++)
        {
            var luck = server.Random.Next(100) switch { < 5 => 3, < 20 => 2, _ => 1 };
            Player.Give(RewardItemType.Money, Currencies.Gold, Allowance.Gold(Player.Level) * luck);
            reply.infos.Add(new() { diamond = price, gold = Allowance.Gold(Player.Level) * luck, num = luck });
        }
        return reply;
    }
}
