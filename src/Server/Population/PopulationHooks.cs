namespace Veloria.Server;

/// <summary>On <see cref="Player"/>: <c>void M(Random random)</c> equips a bot, whose level, heroes and team are set.</summary>
sealed class OnNewBotAttribute : HookAttribute;

/// <summary>On <see cref="Player"/>: <c>PBIntIntEntry? M()</c> is the pet that follows the team, as an opponent's fight takes it.</summary>
sealed class DescribesFightPetAttribute : HookAttribute;

/// <summary>On <see cref="Player"/>: <c>void M(PBHeroProfile hero)</c> adds to what the player card shows of a hero.</summary>
sealed class DescribesHeroAttribute : HookAttribute;
