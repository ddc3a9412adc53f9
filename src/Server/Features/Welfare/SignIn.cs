namespace Veloria.Server;

partial class Day
{
    /// <summary>The player's level at today's sign-in, which chose its reward; 0 before it.</summary>
    public int SignedAtLevel { get; set; }
    public bool SignDoubled { get; set; }
    public bool SpecialSigned { get; set; }
}

partial class Player
{
    /// <summary>The days signed on the present sheet. They need not follow each other.</summary>
    public int SignedDays { get; set; }
    public int SpecialSigns { get; set; }
}

/// <summary>The daily sign-in on page 0, and on page 1 the special one for days with a top-up.</summary>
sealed class SignIn(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    const int DailyPage = 0, SpecialPage = 1;

    bool IsSigned => Player.Day.SignedAtLevel > 0;
    int Level => IsSigned ? Player.Day.SignedAtLevel : Player.Level;
    IReadOnlyList<SignInfo> Sheet => SignTable.Instance.GetSignListByLevel(Level);
    int Days => IsSigned ? Math.Clamp(Player.SignedDays, 1, Sheet.Count) : Player.SignedDays % Sheet.Count;
    SignInfo Today => Sheet[IsSigned ? Days - 1 : Days];

    SignStatus DailyStatus =>
        !IsSigned ? SignStatus.Open : Today.mVipLevelReward > 0 && !Player.Day.SignDoubled ? SignStatus.VipPartOpen : SignStatus.Done;

    int SpecialRow => (Player.SpecialSigns - (Player.Day.SpecialSigned ? 1 : 0)) % SpecialSignTable.Instance.mData.Count + 1;
    int SpecialStatus => Status(Player.DoneToday(Deed.DiamondsToppedUp) > 0, Player.Day.SpecialSigned);

    public override bool HasClaim => SignRules.Portions(Today, DailyStatus, Player.Vip) > 0 || SpecialStatus == RowStatus.Claimable;

    public override bool IsDaily => true;

    /// <summary>Only the special one: the daily one is for who comes and signs.</summary>
    public override List<ActiveTaskReward> TakeUnclaimed()
    {
        if (SpecialStatus != RowStatus.Claimable) return [];
        List<ActiveTaskReward> rewards = [.. SpecialSignTable.Instance.GetSpecialSignInfo(SpecialRow)?.mRewardList ?? []];
        Player.SpecialSigns++;
        Player.Day.SpecialSigned = true;
        return rewards;
    }

    public override List<PBActivityList> Pages()
    {
        var daily = Page();
        var special = Page();
        daily.num = Level;
        daily.info = [new() { id = Days, status = (int)DailyStatus }];
        special.info = [new() { id = SpecialRow, status = SpecialStatus }];
        return [daily, special];
    }

    public override int Claim(PBActivityGetRequest request)
    {
        if (request.sid == DailyPage && request.rid == Today.mID) SignToday();
        else if (request.sid == SpecialPage && request.rid == SpecialRow) SignSpecial();
        else throw new Refusal("This isn't today's gift.");
        return 1;
    }

    void SignToday()
    {
        var row = Today;
        var status = DailyStatus;
        if (status == SignStatus.Done) throw new Refusal(AlreadyClaimed);
        var portions = SignRules.Portions(row, status, Player.Vip);
        if (portions == 0) throw new Refusal("Seconds are for a higher VIP level.");
        if (!IsSigned)
        {
            Player.SignedDays = Days + 1;
            Player.Day.SignedAtLevel = Level;
        }
        Player.Day.SignDoubled = SignRules.Doubles(row, Player.Vip);
        Player.Give([SignRules.Reward(row, portions)]);
    }

    void SignSpecial()
    {
        RequireClaimable(SpecialStatus);
        Player.Give(TakeUnclaimed());
    }
}
