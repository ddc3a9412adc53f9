namespace Veloria.Client;

public static class PlayerCard
{
    const int ById = 0;

    /// <summary>Asks for a player's profile; the answer opens their card.</summary>
    /// <param name="parent">The asking window, to which a private chat begun on the card leads back.</param>
    public static void Request(string pid, UIBase? parent = null) => TcpSendBuf.Instance.RequestPlayerProfile(pid, ById);
}
