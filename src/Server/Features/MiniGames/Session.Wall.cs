namespace Veloria.Server;

partial class Session
{
    [PushedValue(PlayerValue.Hammers)]
    int HammersValue() => Player.Hammers.Count;

    PBWallHomeResponse Answer(PBWallHomeRequst _)
    {
        var season = VisitGame(MiniGame.Wall);
        var wall = season.Peek(Player.Id).Wall;
        return new()
        {
            guanqia = wall.Stage, time = season.End, count = Player.Hammers.Count, life = wall.Life(),
            info = wall.Drops.ConvertAll(drop => new PBWallBox { id = drop.mId, type = drop.mType, num = drop.mNum }),
            num = Player.PlaysBought(MiniGame.Wall), countTime = NextPointTime(MiniGameRules.HammerPoint),
            rankType = MiniGameRanking.RewardGroup,
        };
    }

    PBWallFightResponse Answer(PBWallFightRequest _)
    {
        var progress = PlayGame(MiniGame.Wall);
        if (progress.Wall.Life() == 0) throw new Refusal("The wall is down. Open the box!");
        if (Player.Hammers.Count < 1) throw new Refusal("You are out of hammers.");
        Player.Hammers.Count--;
        var (damage, drop) = progress.Wall.Strike(server.Random);
        progress.AddScore(damage);
        Player.Did(Deed.WallStrike);
        return new()
        {
            life = progress.Wall.Life(), count = Player.Hammers.Count, iid = drop?.mId ?? 0, type = drop?.mType ?? 0, num = drop?.mNum ?? 0,
        };
    }

    PBWallRewardResponse Answer(PBWallRewardRequest _)
    {
        var wall = PlayGame(MiniGame.Wall).Wall;
        if (wall.Life() > 0) throw new Refusal("The wall is still standing.");
        Player.Give(wall.OpenBox());
        return new();
    }

    PBWallCountBuyResponse Answer(PBWallCountBuyRequest request)
    {
        BuyPlays(MiniGame.Wall, Player.Hammers, request.num);
        return new() { num = Player.Hammers.Count, buyNum = Player.PlaysBought(MiniGame.Wall) };
    }

    PBWallRankResponse Answer(PBWallRankRequest _)
    {
        var ranking = RankingOf(MiniGame.Wall);
        return new()
        {
            infos = ranking.infos.ConvertAll(row =>
                new PBWallRankInfo { pid = row.pid, name = row.name, head = row.head, frame = row.frame, level = row.level, data = row.data }),
            self = ranking.self, selfdata = ranking.selfdata, num = ranking.num, rankType = ranking.rankType,
        };
    }

    PBWallAchievementHomeResponse Answer(PBWallAchievementHomeRequest _)
    {
        var progress = VisitGame(MiniGame.Wall).Peek(Player.Id);
        return new()
        {
            num = progress.Wall.WallsBroken(),
            info = [.. MiniGameAchievement.All(MiniGame.Wall).Select(achievement =>
                new PBWallAchievementList { id = achievement.Id, status = progress.StateOf(MiniGame.Wall, achievement) })],
        };
    }

    PBWallAchievementResponse Answer(PBWallAchievementRequst request)
    {
        ClaimAchievement(MiniGame.Wall, request.id);
        return new();
    }
}
