namespace Veloria.Server;

/// <summary>What one player does with others. Bots accept at once and return a gift.</summary>
sealed class Friendships(GameServer server, Player player)
{
    const int Recommended = 8, RecommendedReal = 4, BotsToChooseFrom = 40, FirstApplicants = 2, MaxBotApplicants = 5, DailyGiftPercent = 50;

    public void Change(FriendChange change, PlayerView other)
    {
        if (other.Real == player) throw new Refusal("That's you!");
        switch (change)
        {
            case FriendChange.Add: Apply(other); break;
            case FriendChange.Delete: Part(other); break;
            case FriendChange.Block: player.Block(other.Pid); break;
            case FriendChange.Unblock: player.Blacklist.Remove(other.Pid); break;
            case FriendChange.Agree when player.Applicants.Contains(other.Pid): Befriend(other); break;
            case FriendChange.Agree: throw new Refusal("This request is gone.");
            case FriendChange.Refuse: player.Applicants.Remove(other.Pid); break;
            default: throw new Refusal("That can't be done.");
        }
    }

    public void SendEnergy(PlayerView friend)
    {
        RequireFriend(friend);
        if (player.Day.EnergySentTo.Contains(friend.Pid)) throw new Refusal("This friend has had your gift today.");
        player.Day.EnergySentTo.Add(friend.Pid);
        player.Did(Deed.EnergySent);
        if (friend.Real is { } real) real.ReceiveEnergy(player.Pid);
        else player.ReceiveBotEnergy(friend.Pid);
    }

    /// <summary>Some real players, and bots of about the player's level.</summary>
    public IEnumerable<PlayerView> Recommend()
    {
        var real = server.Population.RealPlayers().Where(other => !IsKnown(other)).OrderBy(_ => server.Random.Next()).Take(RecommendedReal);
        return real.Concat(StrangersNearLevel().OrderBy(_ => server.Random.Next())).Take(Recommended);
    }

    /// <summary>Once a day some of the bots among the friends give energy, and one more applies.</summary>
    public void ReceiveBotVisits()
    {
        var today = server.Today;
        if (player.Name == "" || player.BotVisitDay >= today) return;
        foreach (var pid in player.Friends)
        {
            if (server.Population.Find(pid) is { IsBot: true } bot && server.Population.Roll("gift", 100, bot.Id, today.DayNumber) < DailyGiftPercent)
                player.ReceiveBotEnergy(pid);
        }
        var applying = Math.Min(player.BotVisitDay == null ? FirstApplicants : 1, MaxBotApplicants - player.Applicants.Count);
        var applicants = StrangersNearLevel().OrderBy(bot => server.Population.Roll("applicant", int.MaxValue, bot.Id + player.Id, today.DayNumber));
        player.Applicants.AddRange(applicants.Take(applying).Select(bot => bot.Pid));
        player.BotVisitDay = today;
    }

    void Apply(PlayerView other)
    {
        if (player.IsFriend(other.Pid)) throw new Refusal("You are friends already.");
        player.RequireName();
        if (other.Real is not { } asked || player.Applicants.Contains(other.Pid))
        {
            Befriend(other);
            return;
        }
        RequireRoom(other);
        if (asked.Blocks(player.Pid)) throw new Refusal("This player takes no requests from you.");
        if (asked.Applicants.Contains(player.Pid)) return;
        if (asked.Applicants.Count >= FriendRules.MaxFriends) throw new Refusal("This player has too many requests waiting.");
        asked.Applicants.Add(player.Pid);
    }

    void Befriend(PlayerView other)
    {
        RequireRoom(other);
        player.AddFriend(other.Pid);
        other.Real?.AddFriend(player.Pid);
    }

    void Part(PlayerView other)
    {
        RequireFriend(other);
        player.Friends.Remove(other.Pid);
        other.Real?.Friends.Remove(player.Pid);
    }

    void RequireFriend(PlayerView other)
    {
        if (!player.IsFriend(other.Pid)) throw new Refusal("You aren't friends any more.");
    }

    void RequireRoom(PlayerView other)
    {
        if (!player.HasRoomForFriend()) throw new Refusal("Your friend list is full.");
        if (other.Real?.HasRoomForFriend() == false) throw new Refusal("This player's friend list is full.");
    }

    List<PlayerView> StrangersNearLevel() => server.Population.BotsNearLevel(player.Level, BotsToChooseFrom, IsKnown);

    bool IsKnown(PlayerView other) =>
        other.Real == player || player.IsFriend(other.Pid) || player.Blocks(other.Pid) || player.Applicants.Contains(other.Pid);
}
