namespace Veloria.Client;

/// <summary>
/// For buttons that take diamonds once they are no longer free, or once what they take has run out. They ask before the first diamonds:
/// the next of several quick presses was meant for the old price.
/// </summary>
/// <param name="isDear">One press takes a fortune: each button asks before its first diamonds of a visit, whatever it took before.</param>
sealed class DiamondSwitch(bool isDear = false)
{
    const int Question = 11003;

    /// <summary>Whether a button's next diamonds need a question; those that haven't been pressed aren't in it.</summary>
    readonly Dictionary<int, bool> asks = [];

    /// <summary>For a window that opens: nobody has pressed yet, and the price can be seen.</summary>
    public void Forget() => asks.Clear();

    /// <param name="button">How many it gives, or anything else that tells a window's buttons apart.</param>
    /// <param name="diamonds">0 if it is free or takes something else.</param>
    /// <param name="pay">Also called, without a question, if the player has too few: then it says so.</param>
    public void Pay(int button, int diamonds, Action pay)
    {
        if (diamonds == 0) asks[button] = true;
        if (diamonds == 0 || !asks.GetValueOrDefault(button, isDear) || GameClient.Instance.Holds(Currencies.Diamonds) < diamonds) pay();
        else
            Dialogs.Confirm(Dialogs.Text(Question, ("$", diamonds)), () =>
            {
                asks[button] = false;
                pay();
            });
    }
}
