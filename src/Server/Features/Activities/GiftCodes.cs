namespace Veloria.Server;

partial class Player
{
    /// <summary>By their ids in the calendar's awards.</summary>
    public HashSet<int> CodesUsed { get; set; } = [];
}

// The codes are the texts of the activity's awards, so it must never send its awards.
partial class Session
{
    [Serves(ActivityType.TYPE_GIFTNUMBER)]
    Activity ServeGiftCodes(CalendarRun run) => new(server, Player, run);

    PBGiftCodeResponse Answer(PBGiftCodeRequest request)
    {
        var codes = AwardRows.Of(RequireActivity<Activity>(ActivityType.TYPE_GIFTNUMBER).Run);
        var gift = codes.FirstOrDefault(code => code.text.Equals(request.code.Trim(), StringComparison.OrdinalIgnoreCase))
            ?? throw new Refusal("Nobody knows this code.");
        if (!Player.CodesUsed.Add(gift.id)) throw new Refusal("You have used this code already.");
        Player.Give(gift.gains);
        return new() { type = request.type, items = [.. gift.gains.Select(gain => new PBItemInfo { bid = gain.mId, num = gain.mNum })] };
    }
}
