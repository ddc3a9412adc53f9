namespace Veloria.Server;

/// <summary>The cards of a box, and which of them the free draw gives.</summary>
public sealed record PetDungeonBox(List<int> Cards, int Prize)
{
    public int State { get; set; }
}

/// <summary>A fight that was begun: the full life of each own hero, and once it is settled the answer.</summary>
public sealed record PetDungeonFight(string Rival, Dictionary<int, int> TeamLife, byte[]? Reply = null);

/// <summary>One walk along the pet dungeon's chain of rivals. It lasts until the player resets it.</summary>
public sealed class PetDungeonRun
{
    /// <summary>The pool counts in shares of a team, so that changing the team neither fills nor drains it.</summary>
    const int TeamShare = 10_000;

    public const int FullLife = 5 * TeamShare, CardsOfBox = 4;

    public List<string> Rivals { get; set; } = [];

    public int Beaten { get; set; }

    public int Life { get; set; } = FullLife;

    /// <summary>What the heroes of the present rival have left, once they have been fought.</summary>
    public Dictionary<int, int> RivalLife { get; set; } = [];

    public List<PetDungeonBox> Boxes { get; set; } = [];

    public PetDungeonFight? Fight { get; set; }

    internal static PetDungeonRun Draw(GameServer server, int power)
    {
        var map = PetMapPointTable.Instance;
        var run = new PetDungeonRun { Rivals = Server.Rivals.Chain(server, power, map.mEnemyPoints.Count).ConvertAll(bot => bot.Pid) };
        int[] cards = [.. PetMapBoxTable.Instance.mData.Keys];
        foreach (var _ in map.mBoxPoints)
        {
            server.Random.Shuffle(cards);
            run.Boxes.Add(new([.. cards.Take(CardsOfBox)], server.Random.Next(CardsOfBox)));
        }
        return run;
    }

    public int BoxState(int box) => Boxes[box].State != PetDungeonRules.NotDrawn ? PetDungeonRules.BoxOpened
        : Beaten / PetDungeonRules.WinsPerBox > box ? PetDungeonRules.BoxReady : PetDungeonRules.BoxClosed;

    /// <summary>A rival of the chain with the wounds that it has taken.</summary>
    internal PBSpanPlayerInfo RivalRecord(Population population, int place)
    {
        var rival = population.Require(Rivals[place]).ContestInfo();
        foreach (var hero in rival.infos)
        {
            var full = hero.attrs[0];
            rival.life.Add(new() { key = hero.hid, value = full });
            hero.attrs[0] = place < Beaten ? 0 : place == Beaten ? RivalLife.GetValueOrDefault(hero.hid, full) : full;
        }
        return rival;
    }

    /// <summary>Takes the share of its life that the team has lost from the pool. Heroes that aren't reported have fallen.</summary>
    public void Drain(Dictionary<int, int> teamLife, List<PBIntIntEntry> left)
    {
        var full = teamLife.Values.Sum(life => (long)life);
        var kept = teamLife.Sum(hero => (long)PetDungeonRules.LifeLeft(hero.Value, left.Find(entry => entry.key == hero.Key)?.value ?? 0));
        Life = Math.Max(0, Life - (int)((full - kept) * TeamShare / Math.Max(1, full)));
    }

    /// <summary>Keeps the wounds of a rival that has won. Heroes that aren't reported took no part.</summary>
    public void Wound(List<PBFightHeroInfo> heroes, List<PBIntIntEntry> left)
    {
        foreach (var hero in heroes)
            RivalLife[hero.hid] = PetDungeonRules.LifeLeft(hero.attrs[0], left.Find(entry => entry.key == hero.hid)?.value ?? hero.attrs[0]);
        // Both teams may fall at once; a rival without a living hero could never be fought again.
        if (RivalLife.Values.All(life => life == 0)) RivalLife[heroes.First(hero => hero.attrs[0] > 0).hid] = 1;
    }
}
