namespace Veloria.Client;

/// <summary>Asks the server to put pieces together, or tells the player why not.</summary>
static class ComposeRequests
{
    const int TooFewPieces = 2513, UnknownPet = 2833;

    /// <summary>Why the pieces can't be combined; empty if they can.</summary>
    public static string ObstacleTo(int piece, int? needed) =>
        GameClient.Instance.GetItemNum(piece) < needed ? Dialogs.Text(TooFewPieces) : "";

    /// <summary>The item is a piece of a costume that the player has already.</summary>
    public static bool OwnsCostumeOf(int piece) => TcpMessageManage.Instance.fashionDic.ContainsKey(Composing.CostumeOf(piece));

    public static void Charm(ItemInfo? charm, int piece)
    {
        if (charm == null) return;
        if (Composing.PetOf(charm) is not { } pet) Dialogs.Tip(UnknownPet);
        else Send(piece, pet.mComNum, server => server.PetComRequest(pet.mId, 1));
    }

    public static void Costume(int costume, int piece)
    {
        if (Composing.PiecesOfCostume(costume) is { } needed) Send(piece, needed, server => server.RequestSuitsCom(costume));
    }

    static void Send(int piece, int needed, Action<TcpSendBuf> request)
    {
        if (GameClient.Instance.GetItemNum(piece) < needed) Dialogs.Tip(TooFewPieces);
        else Dialogs.Ask(request);
    }
}
