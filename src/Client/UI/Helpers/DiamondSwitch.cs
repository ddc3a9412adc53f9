namespace Veloria.Client;

/// <summary>
/// For buttons that take diamonds once they are no longer free, or once what they take has run out. They ask before the first diamonds:
/// the next of several quick presses was meant for the old price.
/// </summary>
sealed class DiamondSwitch
{
    const int Question = 11003;

    /// <summary>Buttons whose last press took no diamonds.</summary>
    readonly HashSet<int> others = [];

    /// <summary>For a window that opens: nobody has pressed yet, and the price can be seen.</summary>
    public void Forget() => others.Clear();

    /// <param name="button">How many it gives, or anything else that tells a window's buttons apart.</param>
    /// <param name="diamonds">0 if it is free or takes something else.</param>
    /// <param name="pay">Also called, without a question, if the player has too few: then it says so.</param>
    public void Pay(int button, int diamonds, Action pay)
    {
        if (diamonds == 0) others.Add(button);
        if (diamonds == 0 || !others.Contains(button) || GameClient.Instance.Holds(Currencies.Diamonds) < diamonds) pay();
        else
            Dialogs.Confirm(Dialogs.Text(Question, ("$", diamonds)), () =>
            {
                others.Remove(button);
                pay();
            });
    }
}
