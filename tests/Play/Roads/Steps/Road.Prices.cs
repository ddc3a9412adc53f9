using System.Globalization;
using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// Whatever a press takes has to be readable in the control's window when the finger comes down.
partial class Road
{
    /// <summary>Names the price of one try; how many it takes is luck.</summary>
    const string SeveralTries = "Intensify5Btn";

    /// <summary>What changes later is no answer to the press.</summary>
    const float AnswerSeconds = 1;

    readonly Dictionary<mMoneyType, int> purse = [];
    List<string> readable = [];
    string pressed = "";
    int diamondsSpent;
    double awaitsAnswerUntil;

    public override void EditPlayer(Action<Player> edit)
    {
        awaitsAnswerUntil = 0;
        base.EditPlayer(edit);
    }

    void CheckPrices()
    {
        if (Screen.Pointers.WentDown) NotePress();
        // Another player's purse comes with the login.
        if (Client.mGameState != GameState.GameState_Room) awaitsAnswerUntil = 0;
        foreach (var (money, amount) in Client.MoneyData)
        {
            var paid = purse.GetValueOrDefault(money) - amount;
            if (paid == 0) continue;
            purse[money] = amount;
            if (money == mMoneyType.MONEY_DIAMOND) paid = DiamondsSpentSince();
            if (paid > 0 && Now < awaitsAnswerUntil && pressed != SeveralTries && !readable.Exists(text => Names(text, paid)))
                Log.Warn($"'{pressed}' took {paid} of {money}, which its window didn't say.");
        }
    }

    void NotePress()
    {
        var control = Screen.Pointers.Find(Screen.Pointers.Position);
        var window = control?.GetAbove<UIBase>();
        (pressed, awaitsAnswerUntil) = (control?.Name ?? "", Now + AnswerSeconds);
        // A question follows the press that asked for something, and its window named the price.
        if (window is not MessageBoxUI) readable = [];
        readable.AddRange(from label in window?.Owner.AllBelow<UILabel>() ?? [] where label.Enabled select label.text);
    }

    /// <summary>Dice and wheels can bring some back at once, so the purse alone doesn't tell.</summary>
    int DiamondsSpentSince()
    {
        var before = diamondsSpent;
        diamondsSpent = ReadPlayer(static player => player.DoneToday(Deed.DiamondsSpent));
        return diamondsSpent - before;
    }

    static bool Names(string text, int amount) =>
        text is not ("+10" or "-10") && Number().Matches(Screen.WithoutColours(text)).Any(number => number.Value == amount.ToString(CultureInfo.InvariantCulture));

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
