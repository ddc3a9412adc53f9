namespace Veloria.Server;

// Daily challenges and trials.
partial class Session
{
    int Weekday => DailyDungeons.Weekday(server.Today.DayOfWeek);

    bool IsOffered(ChallengeInfo challenge) => Player.IsOpen(OpenUILevel.DAILY_CHALLENGE)
        && DailyDungeons.IsOpenOn(challenge.ID, Weekday) && DailyDungeons.IsReached(challenge.ID, Player.Level);

    int ChallengeAttempts(ChallengeInfo challenge) => IsOffered(challenge) ? Player.OwnAttempts(challenge) + Player.SpareAttempts() : 0;

    int AllChallengeAttempts() => ChallengeInfoTable.Instance.mData.Values.Where(IsOffered).Sum(Player.OwnAttempts) + Player.SpareAttempts();

    PBDailyDunHomeResponse Answer(PBDailyDunHomeRequest _) => new()
    {
        last = AllChallengeAttempts(),
        curbuy = Player.ChallengePurchasesLeft(),
        maxbuy = Player.MostChallengePurchases(),
        dungeons = [.. ChallengeInfoTable.Instance.mData.Values.Select(row => new PBIntIntEntry { key = row.ID, value = ChallengeAttempts(row) })],
    };

    PBDailyDunStartResponse Answer(PBDailyDunStartRequest request)
    {
        if (DailyDungeons.Difficulty(request.type, request.hard) is not { } row
            || ChallengeInfoTable.Instance.GetChallengeInfo(request.type) is not { } challenge
            || DungeonInfoTable.Instance.getDungeonInfo(row.DungeonID) is not { } dungeon) throw new Refusal("Nobody knows this place.");
        if (!IsOffered(challenge)) throw new Refusal("This place isn't open to you today.");
        if (ChallengeAttempts(challenge) < 1) throw new Refusal("That is enough of this place for today.");
        return new() { infos = Fighters(Player.BeginSideFight(dungeon, row.OpenLv, Player.Team)) };
    }

    PBDailyDunEndResponse Answer(PBDailyDunEndRequest request) => SettleFight(
        dungeon => DailyDungeons.DifficultyIn(dungeon.mID) != null,
        (_, dungeon) => request.win == FightOutcome.Won ? PayChallengeWin(dungeon) : new());

    PBDailyDunEndResponse PayChallengeWin(DungeonInfo dungeon)
    {
        var row = DailyDungeons.DifficultyIn(dungeon.mID)!;
        var kind = (RewardItemType)row.RewardType;
        Player.SpendStamina(dungeon);
        Player.Did(Deed.DungeonWin);
        Player.Give(kind, row.RewardID, row.RewardNum);
        return kind == RewardItemType.Money ? new() { gold = row.RewardNum } : new() { items = [new() { bid = row.RewardID, num = row.RewardNum }] };
    }

    PBBuyNumResponse BuyChallengeAttempt(PBBuyNumRequest request)
    {
        if (request is not { type: DailyDungeons.PurchaseType, num: 1 }) throw new Refusal("These attempts are not for sale.");
        if (!ChallengeInfoTable.Instance.mData.Values.Any(IsOffered)) throw new Refusal("No daily dungeon is open to you yet.");
        if (Player.ChallengePurchasesLeft() < 1) throw new Refusal("No more attempts can be bought today.");
        Player.Pay(mMoneyType.MONEY_DIAMOND, DailyDungeons.AttemptPrice);
        Player.Day.ChallengePurchases++;
        return new()
        {
            type = request.type, curnum = AllChallengeAttempts(), money = DailyDungeons.AttemptPrice,
            buynum = Player.ChallengePurchasesLeft(), buymax = Player.MostChallengePurchases(),
        };
    }

    PBSFightHomeResponse Answer(PBSFightHomeRequest request)
    {
        var trial = SpecialFightTable.Instance.getSFightData(request.type) ?? throw new Refusal("There is no such trial.");
        return new() { type = trial.mID, num = Player.TrialAttempts(trial), stat = Trials.IsOpenOn(trial.mID, Weekday) ? Trials.Open : Trials.Closed };
    }

    void BeginTrial(SFightInfo trial, int difficulty, List<int> team)
    {
        var dungeon = DungeonInfoTable.Instance.getDungeonInfo(difficulty) ?? throw new Refusal("Nobody knows this place.");
        if (!Trials.IsOpenOn(trial.mID, Weekday)) throw new Refusal("This trial is closed today.");
        if (Player.TrialAttempts(trial) < 1) throw new Refusal("That is enough of this trial for today.");
        Player.BeginSideFight(dungeon, dungeon.mMinLevel, team);
    }

    PBEndFightResponse SettleTrial(SFightInfo trial, OpenFight fight, DungeonInfo dungeon, bool isWon)
    {
        // The client counts the trial's attempts by this number.
        if (!isWon) return new() { sf = trial.mID };
        Player.SpendStamina(dungeon);
        var experience = PlayerExperience(dungeon);
        var paid = PayWin(dungeon, fight.Team, dropsAll: true);
        // Dropped gold is reported with the win's gold, so that the result doesn't count up to 0 beside it.
        paid.gold += paid.rewardItem.Where(item => item.bid == Currencies.Gold).Sum(item => item.num);
        paid.rewardItem.RemoveAll(item => item.bid == Currencies.Gold);
        var reply = StageResult(fight, experience, paid);
        reply.sf = trial.mID;
        return reply;
    }
}
