namespace Veloria.Server;

partial class Session
{
    /// <param name="lucky">The number that the request has for the lucky dial; the luxury dial has the next.</param>
    static MiniGame DialOf(int type, int lucky = 1) =>
        type == lucky ? MiniGame.LuckyDial : type == lucky + 1 ? MiniGame.LuxuryDial : throw new Refusal("There is no such wheel.");

    PBDialHomeResponse Answer(PBDialHomeRequest request)
    {
        var game = DialOf(request.type, (int)MiniGame.LuckyDial);
        var season = VisitGame(game);
        return new()
        {
            mark = season.Peek(Player.Id).Score, rank = PlaceIn(game, season), time = season.End, count = Player.PlaysBought(game),
            num = season.Pot, free = Player.FreePlays(game),
            lucRankType = MiniGameRanking.RewardGroup, luxRankType = MiniGameRanking.RewardGroup,
        };
    }

    PBDialAwardResponse Answer(PBDialAwardRequest request)
    {
        var game = DialOf(request.type);
        RequireOneOrTen(request.num);
        var season = RunningGame(game);
        Player.SpendPlays(game, request.num);
        var dial = Dial.Of(game);
        var progress = season.Enter(Player.Id);
        List<PBAwards> awards = [.. Enumerable.Range(0, request.num).Select(_ => dial.Spin(season, server.Random))];
        foreach (var award in awards) Player.Give((RewardItemType)award.type, award.iid, int.CreateSaturating(award.num));
        progress.AddScore(request.num * dial.Points);
        Player.Did(Deed.DialSpin, request.num);
        return new()
        {
            awards = awards, buyNum = Player.PlaysBought(game), num = season.Pot, mark = progress.Score, rank = PlaceIn(game, season),
            free = Player.FreePlays(game),
        };
    }

    PBDialRankResponse Answer(PBDialRankRequest request)
    {
        var ranking = RankingOf(DialOf(request.type));
        return new() { type = request.type, infos = ranking.infos, self = ranking.self, selfdata = ranking.selfdata, num = ranking.num };
    }
}
