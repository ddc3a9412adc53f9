namespace Veloria.Client;

/// <summary>A hero that was won, and what it becomes when the player has it already.</summary>
public sealed class RewardHeroInfo
{
    public int RewardHeroID;
    public int HeroSwitchItem;
    public int SwitchItemCount;
}
