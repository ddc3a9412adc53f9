/*
 * Numbers the reward kinds as table cells store them, from 1, since RowReader.Reward links only
 * types above 0.
 */
namespace Veloria.Tables;

public enum RewardItemType
{
    Hero = 1, HeroSP, Item, Diamond, Money, FightM, BossM, CursadeM, UnionM, Tower, Relive,
    Jewel, JewelSP, Fashion, Span, FashionM, Pet, PetM,
}
