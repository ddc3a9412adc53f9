namespace Veloria.Rules;

/// <summary>The items that refill stamina, energy and boss tickets, and the flags that keep jewel chips from being grabbed.</summary>
public static class Supplies
{
    public const int Soup = 8040, Lamp = 8041, BossTicket = 8042, SmallFlag = 8080, LargeFlag = 8081;

    /// <summary>From this much on, no more stamina is taken in.</summary>
    public const int StaminaLimit = 500;

    /// <summary>No tickets are used that would make this many.</summary>
    public const int TicketLimit = 80;

    public static bool HasRoomForStamina(int stamina) => stamina < StaminaLimit;

    /// <summary>How many of an item can be used at once and leave its reserve below the limit.</summary>
    public static int MostUsed(ItemInfo item, int reserve) => item.mID switch
    {
        Soup => Math.Max(StaminaLimit - 1 - reserve, 0) / item.mItemTypeData,
        BossTicket => Math.Max(TicketLimit - 1 - reserve, 0) / item.mItemTypeData,
        _ => int.MaxValue,
    };
}
