namespace Veloria.Server;

partial class Session
{
    PBBookHomeResponse Answer(PBBookHomeRequest _) => new()
    {
        last = Player.IsOpen(OpenUILevel.DIAMOND_DUNGEON) ? Player.BookAttempts() : 0,
        bookInfo =
        [
            // A status of 0 lets a cleared stage be fought again.
            .. new int[Player.BookStages].Chunk(BookDungeon.Stages).Select((cleared, index) => new PBBookInfo
            {
                id = index + 1, status = [.. cleared], getReward = Player.HasFinishedPage(index + 1) && !Player.BookRewards.Contains(index + 1) ? 1 : 0,
            }),
        ],
    };

    PBBookFightResponse Answer(PBBookFightRequest request)
    {
        if (!Player.IsOpen(OpenUILevel.DIAMOND_DUNGEON)) throw new Refusal("You are too young for this book.");
        if (BookDungeon.DungeonOf(request.yid, request.stage) is not { } dungeon || dungeon.mID != request.bid)
            throw new Refusal("The book has no such verse.");
        if (BookDungeon.Place(request.yid, request.stage) > Player.BookStages) throw new Refusal("No skipping ahead.");
        if (Player.BookAttempts() < 1) throw new Refusal("That is enough reading for today.");
        return new() { infos = Fighters(Player.BeginSideFight(dungeon, level: 1, Player.Team)) };
    }

    PBBookEndFightResponse Answer(PBBookEndFightRequest request) => SettleFight(
        dungeon => dungeon.mID == BookDungeon.DungeonOf(request.yid, request.stage)?.mID,
        (fight, dungeon) => request.win == BookDungeon.Won ? PayBookWin(fight, dungeon, BookDungeon.Place(request.yid, request.stage)) : new());

    PBBookEndFightResponse PayBookWin(OpenFight fight, DungeonInfo dungeon, int place)
    {
        var isFirst = place == Player.BookStages;
        var diamonds = isFirst ? BookDungeon.FirstClearDiamonds : 0;
        if (isFirst)
        {
            Player.BookStages++;
            Player.Give(RewardItemType.Diamond, Currencies.Diamonds, diamonds);
        }
        Player.Did(Deed.BookWin);
        var experience = PlayerExperience(dungeon);
        var paid = PayWin(dungeon, fight.Team, dropsAll: isFirst);
        var result = StageResult(fight, experience, paid);
        return new() { items = paid.rewardItem, diamond = diamonds, coin = paid.gold, exp = paid.exp, power = result.power, rewardExp = result.rewardExp };
    }

    PBBookGetRewardResponse Answer(PBBookGetRewardRequest request)
    {
        if (DiamondDungeonInfoTable.Instance.GetDiamondDungeonInfo(request.yid) is not { } page || !Player.HasFinishedPage(page.mId))
            throw new Refusal("Finish the page first.");
        if (!Player.BookRewards.Add(page.mId)) throw new Refusal("This reward has been taken.");
        Player.Give(page.mAwardList);
        return new();
    }
}
