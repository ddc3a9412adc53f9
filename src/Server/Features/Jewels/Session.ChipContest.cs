namespace Veloria.Server;

/// <summary>The chip that a player is after, and the rivals who were offered for it.</summary>
public sealed class ChipContest
{
    public int Chip { get; set; }

    public List<string> Rivals { get; set; } = [];

    /// <summary>The rival of the fight that the player has begun and not yet left; empty without one.</summary>
    public string Opponent { get; set; } = "";

    /// <summary>The answer to that fight's end, for a client that has lost it and tells the end again.</summary>
    public byte[]? Reply { get; set; }

    /// <summary>Won grabs in a row that didn't bring their chip.</summary>
    public int Misses { get; set; }

    public int Wins { get; set; }

    /// <summary>The client is back in the workshop, so its next end without a start belongs to a five-times grab.</summary>
    internal void LeaveFight() => (Opponent, Reply) = ("", null);
}

partial class Player
{
    public ChipContest ChipContest { get; set; } = new();
}

partial class Day
{
    /// <summary>The real players whom the player has beaten today; each can be beaten once.</summary>
    public HashSet<string> ChipRivalsBeaten { get; set; } = [];

    public bool ChipRaidSettled { get; set; }
}

// Chips are won from rivals: bots, who have every chip, and real players, who lose one that they have twice.
partial class Session
{
    const int ChipRivalCount = 4, MostRealChipRivals = 2, ChipRivalPool = 30, ChipRivalSpread = 60;

    /// <summary>Against equals every other grab is lost, on top of those that miss the chip.</summary>
    const int ChipRivalPowerPercent = 90;

    /// <summary>The lesson leads to the first rival, and must be won.</summary>
    const int LessonRivalPowerPercent = 50;
    const int MissesUntilCertain = 3, CertainGrab = 10000;

    PBJewelRivalResponse Answer(PBJewelRivalRequest request)
    {
        RequireContestedChip(request.chipId);
        var real = server.Population.RealPlayers().Where(rival => !IsGrabLesson && rival != Self && CanLoseChip(rival.State, request.chipId));
        var power = (int)((long)Self.Power * (IsGrabLesson ? LessonRivalPowerPercent : ChipRivalPowerPercent) / 100);
        // A bot is built when its power is first asked for, so only the neighbours are.
        var middle = server.Arena.FirstBotWithin(power);
        var near = server.Population.BotsNearPower(power, ChipRivalPool, except: bot => Math.Abs(bot.BotNumber - middle) > ChipRivalSpread);
        List<PBRival> rivals =
        [
            .. Shuffled(real).Take(MostRealChipRivals).Concat(Shuffled(near)).Take(ChipRivalCount).Select(rival => ChipRival(rival, request.chipId)),
        ];
        Player.ChipContest.LeaveFight();
        Player.ChipContest.Chip = request.chipId;
        Player.ChipContest.Rivals = rivals.ConvertAll(rival => rival.pid);
        return new() { info = rivals, status = Player.TruceUntil > server.Now ? 1 : 0 };

        IEnumerable<PlayerView> Shuffled(IEnumerable<PlayerView> views) => views.OrderBy(_ => server.Random.Next());
    }

    PBRival ChipRival(PlayerView rival, int chip) => new()
    {
        pid = (rival.IsBot ? JewelChips.BotPrefix : "") + rival.Pid,
        name = rival.Name,
        pro = ChanceOfChip(chip),
        head = rival.Icon,
        frame = rival.Frame,
        level = rival.Level,
        power = rival.Power,
        entry = [.. rival.Team.Select(hero => new PBIntIntEntry { key = hero, value = rival.State.OwnedHero(hero).Step })],
        data = Player.Day.ChipRivalsBeaten.Contains(rival.Pid) ? 1 : 0,
    };

    PBJewelFightResponse Answer(PBJewelFightRequest request)
    {
        var rival = RequireGrab(request.target, request.chipId);
        Player.ChipContest.Opponent = request.target;
        Player.ChipContest.Reply = null;
        Player.TruceUntil = 0;
        return new()
        {
            self_heroes = Player.FightersAgainst(rival.State), myPower = Self.Power,
            target_heroes = rival.State.FightersAgainst(Player), targetPet = rival.FightPet(), targetPower = rival.Power,
        };
    }

    /// <summary>An end without a start is one of a five-times grab.</summary>
    PBJewelEndFightResponse Answer(PBJewelEndFightRequest request)
    {
        var contest = Player.ChipContest;
        var wasFought = contest.Opponent != "" && contest.Opponent == request.target;
        if (wasFought && contest.Reply != null) return Program.GetInfo<PBJewelEndFightResponse>(contest.Reply);
        if (!wasFought && !(JewelChips.IsBot(request.target) && request.win == FightOutcome.Won && Player.IsOpen(OpenUILevel.QUICK_JEWELGRAB)))
            throw new Refusal("This grab hasn't begun.");
        var rival = RequireGrab(request.target, request.chipId);
        contest.LeaveFight();
        Player.Energy.Add(-JewelChips.Energy);
        Player.TruceUntil = 0;
        Player.Did(Deed.JewelContest);
        var reply = request.win == FightOutcome.Won ? PayGrab(rival, request.chipId) : new();
        if (wasFought)
        {
            contest.Opponent = request.target;
            contest.Reply = Program.SetInfo(reply);
        }
        return reply;
    }

    PBJewelEndFightResponse PayGrab(PlayerView rival, int chip)
    {
        var contest = Player.ChipContest;
        var isGrabbed = server.Random.Next(CertainGrab) < ChanceOfChip(chip);
        var gold = Campaign.Gold(JewelChips.Energy, Player.Level);
        var reply = new PBJewelEndFightResponse
        {
            exp = Player.Usable(JewelChips.Energy * PlayerGrowth.ExperienceOfStamina),
            rewardMoney = [new() { key = (int)mMoneyType.MONEY_GOLD, value = gold }],
            rewardItem = isGrabbed ? [new() { bid = chip, num = 1 }] : [],
            boxReward = ChipCards.Draw(server.Random, contested: chip),
        };
        contest.Misses = isGrabbed ? 0 : contest.Misses + 1;
        contest.Wins++;
        Player.AddExperience(reply.exp);
        Player.Give(RewardItemType.Money, Currencies.Gold, gold);
        Player.Give(RewardItemType.Item, reply.boxReward[0].bid, reply.boxReward[0].num);
        if (isGrabbed) Player.Give(RewardItemType.Item, chip, 1);
        if (rival.Real is not { } loser) return reply;
        Player.Day.ChipRivalsBeaten.Add(rival.Pid);
        if (isGrabbed) LoseChip(loser, chip, to: Self);
        return reply;
    }

    bool IsGrabLesson => Player.GuidePoint == JewelChips.GrabLesson && !Player.HadJewelLesson;

    int ChanceOfChip(int chip) => Player.ChipContest.Misses >= MissesUntilCertain || IsGrabLesson ? CertainGrab : JewelChips.Chance(chip);

    void RequireContestedChip(int chip)
    {
        Player.RequireJewelFeature(OpenUILevel.JEWEL_GRAB);
        if (JewelChips.Chance(chip) == 0) throw new Refusal("No rival has it. Red chips come from melting.");
        if (Player.BeginGrabLesson(chip)) return;
        if (Player.Owns(chip) > 0) throw new Refusal("You have this chip already.");
        if (!JewelChips.IsCollected(JewelChips.JewelOf(chip)!, Player.Owns)) throw new Refusal("Find a first chip of this jewel on a card.");
    }

    PlayerView RequireGrab(string target, int chip)
    {
        RequireContestedChip(chip);
        if (Player.ChipContest.Chip != chip || !Player.ChipContest.Rivals.Contains(target)) throw new Refusal("This rival has moved on. Look for others.");
        var rival = server.Population.Require(JewelChips.IsBot(target) ? target[JewelChips.BotPrefix.Length..] : target);
        if (Player.Day.ChipRivalsBeaten.Contains(rival.Pid)) throw new Refusal("You have grabbed from this rival already.");
        if (rival.Real is { } real && !CanLoseChip(real, chip)) throw new Refusal("This rival has no such chip to lose any more.");
        if (Player.Energy.Count < JewelChips.Energy) throw new Refusal("You are short of energy.");
        return rival;
    }

    bool CanLoseChip(Player holder, int chip) => holder.Owns(chip) > 1 && holder.TruceUntil <= server.Now;

    void LoseChip(Player loser, int chip, PlayerView to)
    {
        loser.RemoveItem(chip, 1);
        server.SendMail(loser, "A chip is gone",
            $"{PlayerText.Escape(to.Name)} made off with a spare of yours: {ItemInfoTable.Instance.getItemData(chip)?.mItemName}. A white flag keeps rivals away; most come at midnight.", []);
    }

    /// <summary>Overnight a rival takes one spare chip, unless a truce lasted into the new day.</summary>
    [OnElapsedTime]
    void SettleChipRaid()
    {
        if (Player.Day.ChipRaidSettled) return;
        Player.Day.ChipRaidSettled = true;
        var truceEnd = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(Player.TruceUntil), server.Options.Clock.LocalTimeZone);
        if (DateOnly.FromDateTime(truceEnd.DateTime) >= server.Today) return;
        if (Player.Items.Keys.Where(item => Player.Owns(item) > 1 && JewelChips.Chance(item) > 0).ToList() is [_, ..] spares)
            LoseChip(Player, spares[server.Random.Next(spares.Count)], to: server.Population.BotsNearLevel(Player.Level, 1)[0]);
    }
}
