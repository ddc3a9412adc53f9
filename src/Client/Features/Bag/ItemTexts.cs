namespace Veloria.Client;

/// <summary>What several windows say about items.</summary>
static class ItemTexts
{
    public const int StillLocked = 219, StaminaFull = 1689, TicketsFull = 2368, InTeam = 5847;
    const int OwnedCount = 213;

    public static string Owned(int count) => Dialogs.Text(OwnedCount, ("_", count));
}
