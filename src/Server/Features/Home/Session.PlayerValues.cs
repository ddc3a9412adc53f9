namespace Veloria.Server;

partial class Session
{
    [PushedValue(PlayerValue.Stamina)]
    int StaminaValue() => Player.Stamina.Count;

    [PushedValue(PlayerValue.MaxStamina)]
    int MaxStaminaValue() => PlayerGrowth.MaxStamina(Player.Level);

    [PushedValue(PlayerValue.Level)]
    int LevelValue() => Player.Level;

    [PushedValue(PlayerValue.Experience)]
    int ExperienceValue() => Player.Experience;

    [PushedValue(PlayerValue.MaxExperience)]
    int MaxExperienceValue() => PlayerGrowth.ExperienceOf(Player.Level);

    [PushedValue(PlayerValue.MaxHeroLevel)]
    int MaxHeroLevelValue() => PlayerGrowth.MaxHeroLevel(Player.Level);

    [PushedValue(PlayerValue.Energy)]
    int EnergyValue() => Player.Energy.Count;

    [PushedValue(PlayerValue.BossTickets)]
    int BossTicketsValue() => Player.BossTickets.Count;
}
