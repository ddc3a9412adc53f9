namespace Veloria.Server;

partial class Session
{
    const int DropChance = 50;

    /// <summary>Lists stages that were won, and no others: the client goes on from the last of them.</summary>
    PBFuBensResponse Answer(PBFuBensRequest _) => new()
    {
        infos =
        [
            .. from stage in Player.Stages.Concat(Player.EliteDungeons)
               let dungeon = DungeonInfoTable.Instance.getDungeonInfo(stage.Key)
               where dungeon != null
               orderby stage.Key
               select new PBFuBenInfo
               {
                   bid = stage.Key, star = stage.Value, num = Player.RunsLeft(dungeon), buy = Player.AttemptPurchases(stage.Key),
               },
        ],
        starRewards = [.. Player.StarRewards],
        boxs = [.. Player.StageBoxes],
    };

    PBStartFightResponse Answer(PBStartFightRequest request)
    {
        if (Trials.Of(request.bid) is { } trial) BeginTrial(trial, request.bid, request.fight);
        else Player.BeginFight(request.bid, request.fight);
        return new() { infos = Fighters(Player.Fight!.Team) };
    }

    PBEndFightResponse Answer(PBEndFightRequest request) => SettleFight(
        dungeon => dungeon.mID == request.bid && (Player.IsStage(dungeon.mID) || Trials.Of(dungeon.mID) != null),
        (fight, dungeon) => Trials.Of(dungeon.mID) is { } trial ? SettleTrial(trial, fight, dungeon, request.win == FightOutcome.Won)
            : request.win != FightOutcome.Won ? new()
            : StageWin(fight, dungeon, request.die, request.time));

    PBEndFightResponse StageWin(OpenFight fight, DungeonInfo dungeon, int fallen, int steps)
    {
        var reply = StageResult(fight, PlayerExperience(dungeon), PayClear(dungeon, fight.Team, fallen, steps));
        reply.boss = SearchFriendBoss(wins: 1);
        return reply;
    }

    /// <summary>
    /// Books the end of the fight that was begun, once. A client that lost the answer tells the end again, and gets the same answer.
    /// </summary>
    /// <param name="isMeant">Whether the request can be about a fight in this dungeon.</param>
    T SettleFight<T>(Func<DungeonInfo, bool> isMeant, Func<OpenFight, DungeonInfo, T> settle) where T : class, new()
    {
        if (Player.Fight is not { } fight || DungeonInfoTable.Instance.getDungeonInfo(fight.Dungeon) is not { } dungeon || !isMeant(dungeon))
            throw new Refusal("This fight is over.");
        if (fight.Reply != null) return Program.GetInfo<T>(fight.Reply);
        Player.SpendAttempt(dungeon);
        var reply = settle(fight, dungeon);
        Player.Fight = fight with { Reply = Program.SetInfo(reply) };
        return reply;
    }

    /// <param name="experience">The player's, as it was before the pay: that may have brought the highest level.</param>
    PBEndFightResponse StageResult(OpenFight fight, int experience, PBSweepInfo paid)
    {
        replyGoesFirst = true; // the result's bars grow from the heroes' old levels
        return new()
        {
            exp = paid.exp,
            power = experience,
            rewardMoney = { new PBIntIntEntry { key = (int)mMoneyType.MONEY_GOLD, value = paid.gold } },
            rewardItem = paid.rewardItem,
            rewardExp =
            [
                .. from hero in fight.Team
                   let grown = Player.HeroRecord(hero)!.levels[0]
                   select new PBRewardExp { hid = hero, level = grown.level, curExp = grown.curExp, maxExp = grown.maxExp },
            ],
        };
    }

    /// <summary>Books a win or a sweep. The first win drops everything.</summary>
    PBSweepInfo PayClear(DungeonInfo dungeon, List<int> team, int fallen, int steps = 0)
    {
        if (EliteChapters.DetailOfDungeon(dungeon.mID) is { } detail) return PayEliteClear(detail, dungeon, team, fallen, steps);
        var isFirst = !Player.Stages.ContainsKey(dungeon.mID);
        Player.RecordWin(dungeon, fallen);
        return PayWin(dungeon, team, dropsAll: isFirst, server.Calendar.Multiple(ActivityType.TYPE_DOUBLEDUNGEON));
    }

    /// <summary>Pays experience, gold and drops: all of them, or the first item and each other by chance.</summary>
    /// <param name="multiple">Of gold and drops.</param>
    PBSweepInfo PayWin(DungeonInfo dungeon, List<int> team, bool dropsAll, int multiple = 1)
    {
        var paid = new PBSweepInfo
        {
            exp = Campaign.Experience(dungeon, Player.Level),
            gold = Campaign.Gold(dungeon, Player.Level) * multiple,
            rewardItem =
            [
                .. dungeon.mDropItemList.Where((_, place) => dropsAll || place == 0 || server.Random.Next(100) < DropChance)
                    .Select(drop => new PBItemInfo { bid = drop.mID, num = drop.mNum * multiple, multiple = multiple > 1 ? multiple : 0 }),
            ],
        };
        Player.AddExperience(PlayerExperience(dungeon));
        Player.Give(RewardItemType.Money, Currencies.Gold, paid.gold);
        foreach (var item in paid.rewardItem) Player.Give(RewardItemType.Item, item.bid, item.num);
        foreach (var hero in team) Player.AddHeroExperience(hero, paid.exp);
        return paid;
    }

    int PlayerExperience(DungeonInfo dungeon) => Player.Usable(dungeon.mUseVitality * PlayerGrowth.ExperienceOfStamina);

    PBFubenSweepResponse Answer(PBFubenSweepRequest request)
    {
        var dungeon = Player.BeginSweeps(request.fid, request.num);
        return new()
        {
            fid = dungeon.mID,
            num = request.num,
            sweeps = [.. Enumerable.Range(0, request.num).Select(_ => PayClear(dungeon, Player.Team, fallen: 0))],
            boss = SearchFriendBoss(request.num),
        };
    }

    PBBuyFubenResponse Answer(PBBuyFubenRequest request)
    {
        var dungeon = Player.CampaignStage(request.fid);
        var price = Player.BuyAttempts(dungeon, server.Options.IsDefaultEdition);
        return new() { fid = dungeon.mID, num = Player.RunsLeft(dungeon), money = price };
    }

    /// <summary>Who leaves a fight has lost it.</summary>
    PBExitFightResponse Answer(PBExitFightRequest _)
    {
        if (Player.Fight is { Reply: null } fight && DungeonInfoTable.Instance.getDungeonInfo(fight.Dungeon) is { } dungeon)
            Player.SpendAttempt(dungeon);
        Player.Fight = null;
        return new();
    }

    PBFBBoxResponse Answer(PBFBBoxRequest request)
    {
        if (DungeonBoxTable.Instance.GetDungeonBoxById(request.boxid) is not { } box || !Player.Stages.ContainsKey(box.mID))
            throw new Refusal("This box is still locked.");
        if (!Player.StageBoxes.Add(box.mID)) throw new Refusal("This box has been opened.");
        Player.Give(box.mRewardList);
        return new() { boxid = box.mID };
    }

    PBFBStarRewardResponse Answer(PBFBStarRewardRequest request)
    {
        var chapter = DungeonChapterTable.Instance.GetDungeonChapter(request.chapterid);
        var stars = chapter?.dungeonList.Sum(stage => Player.Stages.GetValueOrDefault(stage)) ?? 0;
        Player.TakeStarReward(request.rewardid, chapter?.starRewardList ?? [], stars);
        return new() { rewardid = request.rewardid };
    }
}
