namespace Veloria.Client;

/// <summary>The press that is being answered asked for a window that can't be opened.</summary>
sealed class PressEnded : Exception;

partial class UIManager
{
    /// <summary>What the press that is being answered has closed so far; null between presses.</summary>
    List<UIBase>? closedByPress;

    /// <summary>
    /// Answers a press. Where it asks for a window that can't be opened, the rest is left out and what it closed before
    /// comes back, so that the player never stands before an empty screen.
    /// </summary>
    internal void RunPress(Action press)
    {
        if (closedByPress != null)
        {
            press();
            return;
        }
        closedByPress = [];
        try { press(); }
        catch (PressEnded)
        {
            var closed = closedByPress;
            closedByPress = null;
            foreach (var window in closed) Open(window);
        }
        finally { closedByPress = null; }
    }
}
