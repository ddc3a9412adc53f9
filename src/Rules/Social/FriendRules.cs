namespace Veloria.Rules;

/// <summary>The lists of the friends window, by their numbers on the wire.</summary>
public enum FriendPage { Friend, GetVim, Blacklist, Apply, Recommend }

public enum FriendChange { Add, Delete, Block, Unblock, Agree, Refuse }

/// <summary>What the text of a profile request is.</summary>
public enum ProfileKey { Id = 0, Name = 3 }

public static class FriendRules
{
    public const int MaxFriends = 40, MaxBlacklist = 40, ClaimsPerDay = 20, MaxSignature = 20;

    /// <summary>How many of some gifts can be claimed now. Each is one point of energy.</summary>
    public static int Claimable(int gifts, int claimsLeft, int energy) =>
        Math.Max(0, Math.Min(Math.Min(gifts, claimsLeft), PlayerGrowth.MaxEnergy - energy));
}
