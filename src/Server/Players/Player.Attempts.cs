namespace Veloria.Server;

// Further attempts at an activity, which cost more with each purchase of a day.
partial class Player
{
    /// <param name="bought">The purchases of today so far.</param>
    public int AttemptsForSale(NumUIType kind, int bought) => Math.Max(0, AttemptPrices.PerDay(kind, Vip) - bought);

    /// <summary>Takes the price of further attempts, and answers how many are for sale after them.</summary>
    public int PayForAttempts(NumUIType kind, int bought, int count, string tooMany)
    {
        var left = AttemptsForSale(kind, bought);
        if (count < 0 || count > left) throw new Refusal(tooMany);
        Pay(mMoneyType.MONEY_DIAMOND, AttemptPrices.Total(kind, Vip, count, left));
        return left - count;
    }
}
