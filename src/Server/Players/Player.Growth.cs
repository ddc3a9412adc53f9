namespace Veloria.Server;

partial class Player
{
    [Limits(1, PlayerGrowth.MaxLevel)]
    public int Level { get; set; } = 1;

    public int Experience { get; set; }

    /// <summary>What rewards may promise of it: the highest level takes no more.</summary>
    public int Usable(int experience) => Level < PlayerGrowth.MaxLevel ? experience : 0;

    public void AddExperience(int experience)
    {
        Experience += experience;
        while (Level < PlayerGrowth.MaxLevel && Experience >= PlayerGrowth.ExperienceOf(Level))
        {
            Experience -= PlayerGrowth.ExperienceOf(Level);
            Level++;
            Stamina.Add(PlayerGrowth.StaminaOf(Level));
            if (IsOpen(OpenUILevel.VIM)) Energy.Add(PlayerGrowth.EnergyOfLevel);
        }
        if (Level == PlayerGrowth.MaxLevel) Experience = 0;
    }

    [Measures(StandingKind.Level)]
    int LevelReached() => Level;

    public bool IsOpen(OpenUILevel feature) => Level >= OpenUILevelTable.Instance.GetOpenUILevel(feature, Vip);
}
