namespace Veloria.Client;

/// <summary>Short ways to say or ask something with texts of the text table.</summary>
public static class Dialogs
{
    const int ShownAfter = 20, ToDiamondShop = 1198, NotNow = 5083;

    /// <summary>A text with its words filled in: <c>Text(Texts.OpensAtLevel, ("_Level", 12))</c>.</summary>
    public static string Text(int id, params ReadOnlySpan<(string Word, object Value)> words)
    {
        if (!FontInfoTable.Instance.mFontData.ContainsKey(id)) Log.WarnOnce($"There is no text {id} in content/tables/texts.");
        return Placeholders.Fill(FontInfoTable.Instance.getFont(id), words);
    }

    /// <summary>What was given, or the usual text where that is empty.</summary>
    public static string TextOr(string given, int usual) => given != "" ? given : Text(usual);

    public static void Tip(int id, params ReadOnlySpan<(string Word, object Value)> words) => MessageBoxManager.Instance.AddShowTips(Text(id, words));

    /// <summary>Closes the box that describes a held item or hero.</summary>
    public static void CloseTips() => UIManager.Instance.CloseUI(UIName.TIPS_UI);

    /// <summary>The same when its finger is lifted: after a short click the box stays until the next press.</summary>
    public static void ReleaseTips() => HeldTips.Release(CloseTips);

    /// <summary>Shows why the server refused; false when it didn't.</summary>
    public static bool IsRefused(string result)
    {
        if (result.Length == 0) return false;
        MessageBoxManager.Instance.AddShowTips(result);
        return true;
    }

    /// <summary>Does something only if the player says OK.</summary>
    public static void Confirm(string question, Action ok, string OKTips = "", string CancelTips = "") =>
        MessageBoxManager.Instance.OpenMessageBox(question, MessageBoxType.MessageBox_OkNO, yes => { if (yes) ok(); }, OKTips, CancelTips);

    /// <summary>Offers the way to the diamond shop to somebody who lacks diamonds or VIP levels.</summary>
    public static void OfferDiamondShop(Action visit, int question = Texts.OutOfDiamonds) =>
        Confirm(Text(question), visit, Text(ToDiamondShop), Text(NotNow));

    /// <summary>Asks before diamonds are spent, if the player has so many; if not, they are asked to buy some.</summary>
    /// <param name="question">Names the price.</param>
    public static void ConfirmDiamonds(string question, int price, Action spend)
    {
        if (GameClient.Instance.CostDiamondValidate(price)) Confirm(question, spend);
    }

    /// <summary>Asks before a purchase that the player can pay. All such questions name the goods and the price.</summary>
    /// <param name="question">A text with the words "Num", "Item" (or "$") and "_Price".</param>
    /// <param name="extra">What a purchase takes besides its price.</param>
    /// <param name="warning">Follows the question.</param>
    public static void ConfirmPurchase(int question, string goods, Cost price, Action buy, int count = 1, Cost? extra = null, string warning = "",
        MessageBoxType type = MessageBoxType.MessageBox_OkNO)
    {
        if (!GameClient.Instance.CanPay([price, extra])) return;
        var prices = extra is { Need: > 0 } more ? $"{price.InWords} + {more.InWords}" : price.InWords;
        MessageBoxManager.Instance.OpenMessageBox(Text(question, ("Num", count), ("Item", goods), ("$", goods), ("_Price", prices)) + warning, type,
            yes => { if (yes) buy(); });
    }

    /// <summary>
    /// Sends a request behind the waiting box, which holds off every further press until the handler of its answer closes
    /// "WaitingUI". Requests that no handler answers so go out without it.
    /// </summary>
    public static void Ask(Action<TcpSendBuf> send, int text = Texts.Working, int delay = ShownAfter)
    {
        MessageBoxManager.Instance.OpenWaiting(Text(text), delay);
        var server = TcpSendBuf.Instance;
        server.Sending = MessageBoxManager.Instance.Await;
        try { send(server); }
        finally { server.Sending = null; }
    }
}
