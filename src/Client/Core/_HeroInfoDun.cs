namespace Veloria.Client;

/// <summary>A hero with the distance at which it fights, for ordering a team.</summary>
/// <param name="hid">The player's hero.</param>
/// <param name="bid">Its role.</param>
public readonly record struct _HeroInfoDun(int hid, float dis, int bid);
