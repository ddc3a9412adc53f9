namespace Veloria.Server;

partial class Realm
{
    /// <summary>Praises from real players, by the number of the one who was praised.</summary>
    public Dictionary<int, int> Praises { get; set; } = [];
}

partial class Day
{
    public int PraisesGiven { get; set; }
}

partial class Session
{
    const int TopTenSize = 10, PraisesOfDay = 3, GoldOfPraise = 7500, MostPraisesFromBots = 300;

    /// <summary>
    /// Every login asks for the top ten, so only the bots of the highest levels have their power worked out for it. Of 400 realms none
    /// had one of the ten behind the 119th.
    /// </summary>
    const int TopTenContenders = 200;

    PBCommonRankResponse Answer(PBCommonRankRequest request)
    {
        var reply = (RankType)request.type switch
        {
            RankType.RANK_TOPTEN => new()
            {
                list = TopTen().ConvertAll(who => who.RankInfo(PraisesOf(who))),
                selfRank = Math.Max(0, PraisesOfDay - Player.Day.PraisesGiven),
            },
            RankType.RANK_LEVEL => PlayerRanking(StandingKind.Level),
            RankType.RANK_POWER => PlayerRanking(StandingKind.Power),
            RankType.RANK_TOWER => PlayerRanking(StandingKind.TowerFloor),
            RankType.RANK_DUNGEONSTAR => PlayerRanking(StandingKind.CampaignStars),
            RankType.RANK_GUILD => RankingOfGuilds(),
            _ => throw new Refusal("Nobody keeps such a ranking."),
        };
        reply.type = request.type;
        return reply;
    }

    PBTopTenPraiseResponse Answer(PBTopTenPraiseRequest request)
    {
        if (!Player.IsOpen(OpenUILevel.RANK)) throw new Refusal("The rankings aren't open to you yet.");
        var praised = TopTen().ElementAtOrDefault(request.index - 1) ?? throw new Refusal("Nobody stands on that place.");
        if (Player.Day.PraisesGiven >= PraisesOfDay) throw new Refusal("You have no praise left for today.");
        Player.Day.PraisesGiven++;
        server.Realm.Praises[praised.Id] = server.Realm.Praises.GetValueOrDefault(praised.Id) + 1;
        Player.Give(RewardItemType.Money, Currencies.Gold, GoldOfPraise);
        return new() { index = request.index, num = GoldOfPraise };
    }

    PBPVPListResponse Answer(PBPVPListRequest _) => new()
    {
        infos = [.. server.Arena.Top(Leaderboard<PlayerView>.Shown).Select((pid, row) => server.Population.Require(pid).ArenaInfo(row + 1))],
        self = server.Arena.PlaceOf(Player.Pid),
    };

    List<PlayerView> TopTen() =>
    [
        .. server.Population.RealPlayers().Concat(server.Population.Bots.Take(TopTenContenders))
            .OrderByDescending(who => who.Power).Take(TopTenSize),
    ];

    int PraisesOf(PlayerView who) =>
        server.Realm.Praises.GetValueOrDefault(who.Id) + (who.IsBot ? server.Population.Roll("praises", MostPraisesFromBots, who.Id) : 0);

    PBCommonRankResponse PlayerRanking(StandingKind kind)
    {
        var board = new Leaderboard<PlayerView>(server.Population.Everyone().Select(who => (who, (long)who.Standing(kind))));
        return new()
        {
            list = [.. board.Top().Select(row => row.Entry.RankInfo((int)row.Figure))],
            selfRank = board.PlaceOf(Self),
            selfData = Self.Standing(kind),
        };
    }

    PBCommonRankResponse RankingOfGuilds()
    {
        var board = new Leaderboard<Guild>(
            server.Guilds.All.OrderByDescending(guild => guild.Experience).Select(guild => (guild, (long)guild.Level)));
        var own = server.Guilds.Of(Player.Pid);
        return new()
        {
            list =
            [
                .. from row in board.Top()
                   let guild = row.Entry
                   select new PBRankInfo { name = guild.Name, head = guild.Icon, frame = guild.Frame, level = guild.Level, data = guild.Level },
            ],
            selfRank = board.PlaceOf(own),
            selfData = own?.Level ?? 0,
        };
    }
}
