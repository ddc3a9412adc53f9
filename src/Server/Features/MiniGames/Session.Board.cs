namespace Veloria.Server;

partial class Session
{
    [PushedValue(PlayerValue.BoardTickets)]
    int BoardTicketsValue() => Player.BoardTickets.Count;

    [PushedValue(PlayerValue.WheelSpins)]
    int WheelSpinsValue() =>
        server.Realm.MiniGames.GetValueOrDefault(MiniGame.Board)?.Players.GetValueOrDefault(Player.Id)?.Board.WheelSpins ?? 0;

    PBBigWealthHomeResponse Answer(PBBigWealthHomeRequest _)
    {
        var season = VisitGame(MiniGame.Board);
        var progress = season.Peek(Player.Id);
        var board = progress.Board;
        return new()
        {
            ring = board.Rounds, time = season.End, step = board.Cell, count = Player.BoardTickets.Count,
            buyNum = Player.PlaysBought(MiniGame.Board), shop = board.Shop.Values.Count(static left => left > 0), lottery = board.WheelSpins,
            itemNum = board.LuckyDice, mark = progress.Score, recover = NextPointTime(MiniGameRules.TicketPoint),
            rank = PlaceIn(MiniGame.Board, season), rankType = MiniGameRanking.RewardGroup,
        };
    }

    PBBigWealthRandomResponse Answer(PBBigWealthRandomRequest request)
    {
        var season = RunningGame(MiniGame.Board);
        var progress = season.Enter(Player.Id);
        var board = progress.Board;
        var faces = TakeDice(request, board);
        var reply = new PBBigWealthRandomResponse { flag = faces.Count > 1 ? 1 : 0, count = faces };
        board.Shop.Clear();
        foreach (var face in faces)
        {
            var line = board.Move(face, server.Random);
            var last = line[^1];
            Player.Give((RewardItemType)last.type, last.iid, last.num);
            progress.AddScore(face * BoardProgress.PointsPerPip);
            if (faces.Count == 1) reply.line = line;
            else
            {
                // Of ten dice the client shows only where each one ends.
                last.guan = board.Cell;
                reply.line.Add(last);
            }
        }
        Player.Did(Deed.DieThrown, faces.Count);
        reply.num = Player.PlaysBought(MiniGame.Board);
        reply.ring = board.Rounds;
        reply.mark = progress.Score;
        reply.rank = PlaceIn(MiniGame.Board, season);
        return reply;
    }

    /// <summary>Pays for a roll and answers its faces.</summary>
    List<int> TakeDice(PBBigWealthRandomRequest request, BoardProgress board)
    {
        if (request.type == MiniGameRules.NormalRoll)
        {
            RequireOneOrTen(request.num);
            Player.SpendPlays(MiniGame.Board, request.num);
            return [.. Enumerable.Range(0, request.num).Select(_ => server.Random.Next(MiniGameRules.DieFaces) + 1)];
        }
        if (request is not { type: MiniGameRules.LuckyRoll, num: >= 1 and <= MiniGameRules.DieFaces }) throw new Refusal("No die shows that.");
        if (board.LuckyDice < 1) throw new Refusal("You have no lucky die.");
        board.LuckyDice--;
        return [request.num];
    }

    PBBigWealthBuyCountResponse Answer(PBBigWealthBuyCountRequest request)
    {
        BuyPlays(MiniGame.Board, Player.BoardTickets, request.num);
        return new() { buyNum = Player.PlaysBought(MiniGame.Board) };
    }

    PBBigWealthRewardResponse Answer(PBBigWealthRewardRequest _)
    {
        var board = PlayGame(MiniGame.Board).Board;
        if (board.WheelSpins < 1) throw new Refusal("Finish a round to earn a spin.");
        var prize = board.SpinWheel(server.Random);
        Player.Give((RewardItemType)prize.RewardType, prize.RewardID, prize.RewardNum);
        return new() { baseid = prize.LotteryID };
    }

    PBBigWealthAchievementResponse Answer(PBBigWealthAchievementRequest _)
    {
        var progress = VisitGame(MiniGame.Board).Peek(Player.Id);
        return new()
        {
            mark = progress.Score,
            info = [.. MiniGameAchievement.All(MiniGame.Board).Select(achievement =>
                new PBBigWealthAchievement { id = achievement.Id, state = progress.StateOf(MiniGame.Board, achievement) })],
        };
    }

    PBBigWealthAchievementGetResponse Answer(PBBigWealthAchievementGetRequest request)
    {
        ClaimAchievement(MiniGame.Board, request.id);
        return new();
    }

    PBBigWealthRankResponse Answer(PBBigWealthRankRequest _) => RankingOf(MiniGame.Board);

    PBBigWealthShopResponse Answer(PBBigWealthShopRequest _)
    {
        var wares = VisitBoardShop().Board.Shop.OrderBy(ware => ware.Key);
        return new() { info = [.. wares.Select(ware => new PBBigWealthShop { id = ware.Key, num = ware.Value })] };
    }

    PBBigWealthBuyResponse Answer(PBBigWealthBuyRequest request)
    {
        var progress = VisitBoardShop();
        var shop = progress.Board.Shop;
        if (!shop.TryGetValue(request.id, out var left) || MonoShopTable.Instance.GetMonoShopInfo(request.id) is not { } ware)
            throw new Refusal("This isn't for sale.");
        if (left < 1) throw new Refusal("This is sold out.");
        Player.Pay((mMoneyType)ware.MoneyType, ware.NewPrice);
        shop[request.id]--;
        Player.Give((RewardItemType)ware.RewardType, ware.RewardID, ware.RewardNum);
        progress.AddScore(ware.IntegralNum);
        return new() { mark = progress.Score };
    }

    MiniGameProgress VisitBoardShop() =>
        PlayGame(MiniGame.Board) is { Board.Shop.Count: > 0 } progress ? progress : throw new Refusal("The pedlar has moved on.");
}
