namespace Veloria.Rules;

/// <summary>The states of a reward's row: in activities, in the sale and in the month funds. The server knows the first three.</summary>
public static class RowStatus
{
    public const int Pending = 0, Claimable = 1, Claimed = 2;

    /// <summary>Still pending when the activity ended: in the hub, and in the half-month window.</summary>
    public const int Expired = -1, TimeOver = 3;

    /// <summary>Pending, and no button leads to where it is earned.</summary>
    public const int NoWay = -2;
}
