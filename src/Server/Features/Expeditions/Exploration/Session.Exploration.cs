namespace Veloria.Server;

partial class Session
{
    /// <summary>How long a collapse waits for a real friend before a bot comes, in milliseconds.</summary>
    const long BotRescueDelay = 10 * Minute;

    PBMysticalResponse Answer(PBMysticalRequest request)
    {
        var owner = request.pid == "" || request.pid == Player.Pid ? Self : ExploringFriend(request.pid);
        var cleared = owner.Real?.ExplorationMaps ?? BotExplorations.MapsOf(owner);
        var explorations = ExplorationsOf(owner);
        return new()
        {
            saveCount = Player.ExplorationHelpsLeft(),
            mystical =
            [
                .. MysticalInfoTable.Instance.mData.Keys.Order().Select(map =>
                    explorations.GetValueOrDefault(map)?.Record(map, server.Now) ?? new() { id = map, clear = map <= cleared ? 1 : 0 }),
            ],
        };
    }

    PBMysticalFightResponse Answer(PBMysticalFightRequest request)
    {
        RequireExploration();
        if (request.bid != Player.ExplorationMaps + 1 || GuardOf(request.bid) is not { } guard) throw new Refusal("These guards aren't next.");
        return new() { infos = Fighters(Player.BeginSideFight(guard, guard.mMinLevel, Player.Team)) };
    }

    PBMysticalEndFightResponse Answer(PBMysticalEndFightRequest request) => SettleFight(
        dungeon => dungeon.mID == GuardOf(request.bid)?.mID,
        (fight, dungeon) =>
        {
            if (request.win != FightOutcome.Won) return new PBMysticalEndFightResponse();
            Player.ExplorationMaps = request.bid;
            return new() { items = PayWin(dungeon, fight.Team, dropsAll: true).rewardItem };
        });

    PBStartMysticalResponse Answer(PBStartMysticalRequest request)
    {
        RequireExploration();
        var exploration = Player.Explore(request.bid, request.consume, request.hero, server.Now, server.Random);
        return new() { mystical = exploration.Record(request.bid, server.Now) };
    }

    PBGetMysticalRewardResponse Answer(PBGetMysticalRewardRequest request)
    {
        Player.ClaimExploration(request.bid, server.Now);
        return new();
    }

    PBGetFriendMysticalResponse Answer(PBGetFriendMysticalRequest _) => new()
    {
        friendMystical =
        [
            .. from friend in Player.Friends.Select(server.Population.Find).OfType<PlayerView>()
               let explorations = ExplorationsOf(friend).Values
               select new PBFriendMystical
               {
                   pid = friend.Pid, name = friend.Name, icon = friend.Icon, frame = friend.Frame, level = friend.Level, login = friend.LastSeen,
                   explore = explorations.Count(exploration => exploration.End > server.Now),
                   bollapse = explorations.Count(exploration => exploration.NeedsHelp(server.Now)),
               },
        ],
    };

    PBSaveMysticalBollapseResponse Answer(PBSaveMysticalBollapseRequest request)
    {
        RequireExploration();
        var friend = ExploringFriend(request.pid);
        if (Player.ExplorationHelpsLeft() < 1) throw new Refusal("You have helped enough for today.");
        if (ExplorationsOf(friend).GetValueOrDefault(request.mystical) is not { } exploration || !exploration.NeedsHelp(server.Now))
            throw new Refusal("Nobody needs help here any more.");
        exploration.RescueBy(Player.Name, server.Now);
        if (friend.IsBot) Player.Day.BotsRescued[friend.Pid] = server.Now;
        Player.Did(Deed.ExplorationHelped);
        Player.Give(RewardItemType.Diamond, Currencies.Diamonds, ExplorationRules.HelpDiamonds);
        Player.Give(ExplorationRules.Rewards([exploration.Rescue!.Row]));
        return new();
    }

    [OnElapsedTime]
    void RescueOwnExplorers() => SendBotRescuers(Player);

    void SendBotRescuers(Player owner)
    {
        foreach (var exploration in owner.Explorations.Values)
        {
            if (exploration.Collapse?.Time + BotRescueDelay is not { } due || due > server.Now || !exploration.NeedsHelp(due)) continue;
            var bots = owner.Friends.Select(server.Population.Find).Where(friend => friend is { IsBot: true }).ToList();
            if (bots.Count > 0) exploration.RescueBy(bots[server.Random.Next(bots.Count)]!.Name, due);
        }
    }

    Dictionary<int, Exploration> ExplorationsOf(PlayerView owner)
    {
        if (owner.Real is not { } player) return BotExplorations.Of(server, owner, Player);
        SendBotRescuers(player);
        return player.Explorations;
    }

    PlayerView ExploringFriend(string pid) =>
        Player.IsFriend(pid) ? server.Population.Require(pid) : throw new Refusal("Only friends show their maps.");

    void RequireExploration()
    {
        if (!Player.IsOpen(OpenUILevel.MYSTICAL)) throw new Refusal("You are too young to go exploring.");
    }

    static DungeonInfo? GuardOf(int map) =>
        MysticalInfoTable.Instance.GetMysticalInfo(map) is { } row ? DungeonInfoTable.Instance.getDungeonInfo(row.mDungeonID) : null;
}
