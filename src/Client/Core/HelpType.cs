namespace Veloria.Client;

/// <summary>The feature whose rules the help window shows.</summary>
public enum HelpType
{
    Tower = 1, World_Boss, Guild, Relive, JewelRelive, FashionRelive, Monopoly, Carnival, CombatOfServer, COSPoint, COSWar,
    DialLottery, KnockWall, DragonBoss, SoulChange = 16, Favourate, TeamBuy, PetMap, PetRelive,
}
