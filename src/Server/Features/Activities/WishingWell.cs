namespace Veloria.Server;

public sealed record Vow(long Time, int Multiple, int Price, [property: Limits(0, 100_000_000)] int Gold);

partial class Day
{
    public List<Vow> Vows { get; set; } = [];

    public HashSet<int> VowBoxes { get; set; } = [];
}

partial class Session
{
    WishingWell Well => RequireActivity<WishingWell>(ActivityType.TYPE_DIAMONDREWARD);

    [Serves(ActivityType.TYPE_DIAMONDREWARD)]
    Activity ServeWishingWell(CalendarRun run) => new WishingWell(server, Player, run);

    PBVowResponse Answer(PBVowRequest _) => Well.Vow();

    PBVowBoxResponse Answer(PBVowBoxRequest request)
    {
        Well.OpenBox(request.box);
        return new() { box = request.box };
    }

    PBVowLogsResponse Answer(PBVowLogsRequest _) => new()
    {
        logs = Player.Day.Vows.ConvertAll(vow => new PBVowLogs { time = vow.Time, multiple = vow.Multiple, use = vow.Price, coin = vow.Gold }),
    };
}

/// <summary>Diamonds for gold, a few times a day. Its awards are the boxes; clients space them evenly up to the last one's goal.</summary>
sealed class WishingWell(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    readonly IReadOnlyList<CalendarAward> boxes = AwardRows.Of(run);

    List<Vow> Vows => Player.Day.Vows;

    int VowsLeft => Math.Max(0, (VipTable.Instance.mVipData.GetValueOrDefault(Player.Vip)?.mDiamondRewardCount ?? 0) - Vows.Count);

    DiamondRewardInfo Offer => DiamondRewardTable.Instance.GetDiamondRewardInfo(Vows.Count + 1) ?? DiamondRewardTable.Instance.mData.Values.Last();

    public override bool HasClaim => base.HasClaim || VowsLeft > 0 && Offer.mPrice == 0;

    public override bool IsDaily => true;

    public override List<ActiveTaskReward> TakeUnclaimed()
    {
        var full = boxes.Where(box => StatusOf(box) == RowStatus.Claimable).ToList();
        Player.Day.VowBoxes.UnionWith(full.Select(box => box.id));
        return [.. full.SelectMany(box => box.gains)];
    }

    /// <param name="draw">In [0, 100).</param>
    public static int Multiple(int draw) => draw switch { < 1 => 10, < 4 => 5, < 12 => 3, < 32 => 2, _ => 1 };

    public override List<PBActivityList> Pages()
    {
        var page = Page(boxes.Select(box => new PBFund { id = box.id, status = StatusOf(box), times = box.goal }));
        page.awards = [.. boxes.Select(box => new PBActivityAward { id = box.id, gains = Items(box.gains) })];
        page.num = VowsLeft;
        page.price = Offer.mPrice;
        page.ldimaond = Offer.mNum;
        page.gdiamond = Vows.Sum(vow => vow.Gold);
        return [page];
    }

    public PBVowResponse Vow()
    {
        if (VowsLeft < 1) throw new Refusal("No wishes left today.");
        var offer = Offer;
        Player.Pay(mMoneyType.MONEY_DIAMOND, offer.mPrice);
        var multiple = Multiple(Server.Random.Next(100));
        Vows.Add(new(Server.Now, multiple, offer.mPrice, offer.mNum * multiple));
        Player.Give(RewardItemType.Money, Currencies.Gold, Vows[^1].Gold);
        return new() { num = Vows.Count, coin = Vows[^1].Gold, next = Offer.mNum, price = Offer.mPrice };
    }

    /// <param name="number">From 1.</param>
    public void OpenBox(int number)
    {
        var box = boxes.ElementAtOrDefault(number - 1) ?? throw new Refusal(NoSuchReward);
        RequireClaimable(StatusOf(box));
        Player.Day.VowBoxes.Add(box.id);
        Player.Give(box.gains);
    }

    int StatusOf(CalendarAward box) => Status(Vows.Count >= box.goal, Player.Day.VowBoxes.Contains(box.id));
}
