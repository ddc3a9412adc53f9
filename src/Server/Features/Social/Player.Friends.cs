namespace Veloria.Server;

partial class Day
{
    public List<string> EnergySentTo { get; set; } = [];

    /// <summary>The bots that have given energy today.</summary>
    public List<string> EnergyFromBots { get; set; } = [];

    public int EnergyClaimed { get; set; }
}

// All lists hold player ids, the oldest first. Bots have no lists: a friendship with one stands only in the player's.
partial class Player
{
    public List<string> Friends { get; set; } = [];

    public List<string> Blacklist { get; set; } = [];

    public List<string> Applicants { get; set; } = [];

    /// <summary>Whose gift of energy waits to be claimed. It stays when the friendship ends.</summary>
    public List<string> EnergyGifts { get; set; } = [];

    /// <summary>The last day on which bots gave energy and applied; null before the first.</summary>
    public DateOnly? BotVisitDay { get; set; }

    public bool IsFriend(string pid) => Friends.Contains(pid);

    public bool Blocks(string pid) => Blacklist.Contains(pid);

    public bool HasRoomForFriend() => Friends.Count < FriendRules.MaxFriends;

    public int EnergyClaimsLeft() => Math.Max(0, FriendRules.ClaimsPerDay - Day.EnergyClaimed);

    public void AddFriend(string pid)
    {
        Applicants.Remove(pid);
        if (!IsFriend(pid)) Friends.Add(pid);
    }

    public void Block(string pid)
    {
        if (Blocks(pid)) return;
        if (Blacklist.Count >= FriendRules.MaxBlacklist) throw new Refusal("Your blacklist is full.");
        Blacklist.Add(pid);
        Applicants.Remove(pid);
    }

    /// <summary>One gift of each friend waits at a time.</summary>
    public void ReceiveEnergy(string giver)
    {
        if (!EnergyGifts.Contains(giver)) EnergyGifts.Add(giver);
    }

    public void ReceiveBotEnergy(string bot)
    {
        if (Day.EnergyFromBots.Contains(bot)) return;
        Day.EnergyFromBots.Add(bot);
        ReceiveEnergy(bot);
    }

    public void ClaimEnergy(IReadOnlyCollection<string> givers)
    {
        if (givers.Count == 0 || givers.Count != givers.Intersect(EnergyGifts).Count()) throw new Refusal("This gift is gone.");
        if (givers.Count > EnergyClaimsLeft()) throw new Refusal("You can't claim any more energy today.");
        if (givers.Count > FriendRules.Claimable(givers.Count, EnergyClaimsLeft(), Energy.Count))
            throw new Refusal("You can't hold any more energy.");
        EnergyGifts.RemoveAll(givers.Contains);
        Day.EnergyClaimed += givers.Count;
        Energy.Add(givers.Count);
    }
}
