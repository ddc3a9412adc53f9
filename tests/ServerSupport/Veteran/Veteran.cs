namespace Veloria.Tests;

/// <summary>
/// A player of level 60 who is past all guides and has plenty of everything, with something left to do in every feature.
/// A feature adds to it with a <see cref="VeteranStepAttribute"/> method in a file of its own.
/// </summary>
public static partial class Veteran
{
    public const int Level = 60, Gold = 50_000_000, Diamonds = 100_000, OtherCurrencies = 100_000, ItemsOfEachKind = 500;

    public const int PastAllGuides = 1000;

    public static void Create(GameServer server, string account = "ann", string password = "secret", string name = "Ann")
    {
        server.CreatePlayer(account, password);
        server.Edit(account, player =>
        {
            // It all happened yesterday, so that today's attempts and tasks are untouched.
            player.BeginDay(server.Today.AddDays(-1));
            player.Rename(name, wish => server.Realm.Players().Any(other => other.Name == wish));
            Newcomer.SkipIntroduction(player);
            while (player.Level < Level) player.AddExperience(PlayerGrowth.ExperienceOf(player.Level));
            foreach (var step in Hooks<VeteranStepAttribute>.InOrder<Action<Player>>(typeof(Veteran))) step(player);
            FindBoss(player, server.Now);
            (player.Stamina.Count, player.Energy.Count) = (PlayerGrowth.MaxStamina(Level), PlayerGrowth.MaxEnergy);
            player.BeginDay(server.Today);
        });
    }

    /// <summary>Runs before the steps that spend, and again after them.</summary>
    [VeteranStep(Order = -30)]
    static void FillBag(Player player)
    {
        foreach (var (money, item) in Currencies.Items)
        {
            var amount = money switch { mMoneyType.MONEY_GOLD => Gold, mMoneyType.MONEY_DIAMOND => Diamonds, _ => OtherCurrencies };
            player.Give(RewardItemType.Item, item, amount - player.Owns(money));
        }
        foreach (var (id, item) in ItemInfoTable.Instance.mData)
        {
            if (id < Currencies.Gold && item.mItemType is not (ItemType.Item_JewelPatch or ItemType.Item_Pet))
                player.Give(RewardItemType.Item, id, ItemsOfEachKind - player.Owns(id));
        }
    }

    [VeteranStep(Order = int.MaxValue)]
    static void RefillBag(Player player) => FillBag(player);
}

/// <summary>On <see cref="Veteran"/>: <c>static void M(Player player)</c>. Level, bag, heroes and campaign come before order 0.</summary>
sealed class VeteranStepAttribute : HookAttribute;
