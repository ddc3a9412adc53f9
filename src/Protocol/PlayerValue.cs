namespace Veloria.Protocol;

/// <summary>The keys of the values in a <see cref="protobuf.PBRefreshPlayer"/> push.</summary>
public enum PlayerValue
{
    Stamina = 1,
    MaxStamina = 2,
    Level = 3,
    Experience = 4,
    MaxExperience = 5,
    NormalDrawCooldown = 8,
    LuxuryDrawCooldown = 9,
    ArenaPlace = 10,
    MaxHeroLevel = 11,
    Power = 13,
    ArenaAwards = 14,
    Energy = 15,
    BossTickets = 16,
    GuildTaskAttempts = 17,
    NewCostume = 18,
    Hammers = 19,
    BoardTickets = 20,
    WheelSpins = 21,
    DragonAttempts = 22,
}
