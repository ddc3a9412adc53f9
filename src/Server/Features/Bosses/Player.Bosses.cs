namespace Veloria.Server;

/// <summary>A friend boss. Requests name it by its finder and its serial number, which the protocol calls its level.</summary>
public sealed class FriendBoss
{
    public required int Finder { get; init; }

    public required int Serial { get; init; }

    /// <summary>Its id in <see cref="WorldBossTable"/>.</summary>
    public required int Kind { get; init; }

    /// <summary>In milliseconds since 1970.</summary>
    [KeptAhead]
    public required long End { get; init; }

    public required int AttacksLeft { get; set; }

    public bool IsShared { get; set; }

    public bool IsOpen(long now) => AttacksLeft > 0 && now < End;
}

/// <summary>The friend boss fight that was begun last. It is paid for when it ends.</summary>
public sealed record BossAttack(int Finder, int Serial, int Kind, int Tickets, bool IsDouble = false);

partial class Realm
{
    [SetsRight]
    void SendStrayBossesAway(Action<string> report)
    {
        foreach (var player in Players())
        {
            var (isMine, isOffered) = (player.FoundBoss?.Finder is null || player.FoundBoss.Finder == player.Id,
                player.OfferedBoss == null || Population.IsBot(player.OfferedBoss.Finder));
            if (isMine && isOffered) continue;
            if (!isMine) player.FoundBoss = null;
            if (!isOffered) player.OfferedBoss = null;
            report($"nobody had found a boss of {player.Name}");
        }
    }
}

partial class Player
{
    const long FriendBossStay = 120 * Minute, DragonAttemptInterval = 60 * Minute;

    /// <summary>The damage that earns a frame.</summary>
    const long FrameBossDamage = 10_000_000;

    public FriendBoss? FoundBoss { get; set; }

    /// <summary>The boss that a bot friend has shared with this player alone.</summary>
    public FriendBoss? OfferedBoss { get; set; }

    /// <summary>Found and offered ones together.</summary>
    public int BossSerial { get; set; }

    /// <summary>Wins and sweeps that could have woken a boss.</summary>
    public int BossSearches { get; set; }

    public BossAttack? BossAttack { get; set; }

    public long TotalBossDamage { get; set; }

    /// <summary>The most damage of one attack on a friend boss; what a double one adds is not counted.</summary>
    public long BestBossAttack { get; set; }

    /// <summary>The strongest blow against friend bosses, as it was struck.</summary>
    public long BestBossAttackHit { get; set; }

    /// <summary>Null until it is first asked for: a save is read without the table that says how many there are.</summary>
    public Reserve? DragonAttempts { get; set; }

    /// <summary>The serial number of the dragon that the last fight was begun against.</summary>
    public int DragonFought { get; set; }

    /// <summary>The life that it had left when that fight began, which is the most that the fight can take.</summary>
    public long DragonLifeAtStart { get; set; }

    public int DragonsSlain { get; set; }

    public Reserve DragonReserve() => DragonAttempts ??= new() { Count = BossRules.MaxDragonAttempts };

    /// <summary>The strongest kind whose level the player has reached; null with an empty table.</summary>
    public FriendBoss? CreateFriendBoss(int finder, long now)
    {
        List<WorldBoss> kinds = [.. WorldBossTable.Instance.mData.Values.OrderBy(row => row.mID)];
        var kind = kinds.FindLast(row => DungeonInfoTable.Instance.getDungeonInfo(row.mDungeonID)?.mEnemyLevel <= Level) ?? kinds.FirstOrDefault();
        return kind == null ? null : new()
        {
            Finder = finder, Serial = ++BossSerial, Kind = kind.mID, End = now + FriendBossStay, AttacksLeft = kind.mFightCount,
            IsShared = finder != Id,
        };
    }

    [Regenerates(BossRules.DragonAttemptType)]
    Regeneration DragonAttemptRegeneration() => new(DragonReserve(), DragonAttemptInterval, BossRules.MaxDragonAttempts);
}

partial class Day
{
    public int DragonPurchases { get; set; }
}
