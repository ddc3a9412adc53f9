using static Veloria.Rules.LuckyReels;

namespace Veloria.Server;

/// <param name="Pack">Named by its diamonds.</param>
/// <param name="BoughtBefore">Such packs of that day before the draw; they don't count.</param>
public sealed record LuckyDraw(int Pack, int Gift, int BoughtBefore, bool IsClaimed = false);

partial class Day
{
    public LuckyDraw? LuckyDraw { get; set; }
}

partial class Session
{
    [Serves(ActivityType.TYPE_LUCKYCHARGE)]
    Activity ServeLuckyCharge(CalendarRun run) => new LuckyCharge(server, Player, run);

    PBLuckySinglePayResponse Answer(PBLuckySinglePayRequest request)
    {
        var draw = RequireActivity<LuckyCharge>(request.aid).Draw();
        return new() { price = draw.Pack, num = draw.Gift };
    }
}

/// <summary>A daily draw names a pack and a gift; who then tops up that pack gets the gift.</summary>
sealed class LuckyCharge(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    // The gift has to fit on four reels.
    const int DearestPack = 1400, LeastPercent = 50, MostPercent = 200;

    int State => Player.Day.LuckyDraw switch
    {
        null => NotDrawn,
        { IsClaimed: true } => GiftTaken,
        var draw => BoughtToday(draw.Pack) > draw.BoughtBefore ? ToppedUp : Drawn,
    };

    public override bool HasClaim => State is NotDrawn or ToppedUp;

    public override bool IsDaily => true;

    public override List<PBActivityList> Pages()
    {
        var page = Page();
        var draw = Player.Day.LuckyDraw;
        page.satus = State;
        page.price = draw?.Pack ?? 0;
        page.gdiamond = draw?.Gift ?? 0;
        return [page];
    }

    public LuckyDraw Draw()
    {
        if (State != NotDrawn) throw new Refusal("The reels turn once a day.");
        var packs = RechargeTable.Instance.mData.Values
            .Where(row => row is { mAppleClose: < 0, mDailyReward: 0, mBasicReward: <= DearestPack }).ToList();
        var pack = packs[Server.Random.Next(packs.Count)].mBasicReward;
        return Player.Day.LuckyDraw = new(pack, pack * Server.Random.Next(LeastPercent, MostPercent + 1) / 100, BoughtToday(pack));
    }

    public override int Claim(PBActivityGetRequest request)
    {
        RequireClaimable(Status(State == ToppedUp, State == GiftTaken));
        Player.Give(TakeUnclaimed());
        return 1;
    }

    public override List<ActiveTaskReward> TakeUnclaimed()
    {
        if (State != ToppedUp) return [];
        var draw = Player.Day.LuckyDraw!;
        Player.Day.LuckyDraw = draw with { IsClaimed = true };
        return [new(Currencies.Diamonds, (int)RewardItemType.Diamond, draw.Gift)];
    }

    int BoughtToday(int pack) => Player.TopUpsOf(pack, Player.Day.Date, Player.Day.Date);
}
