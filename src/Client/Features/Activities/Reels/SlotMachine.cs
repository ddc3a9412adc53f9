using System.Collections;

namespace Veloria.Client;

public static class PlayData
{
    public const int totalCell = 10, totalSymbol = 10, totalLine = 8;
}

/// <summary>Eight reels that show a number, and roll to a new one from left to right. The server decides the number.</summary>
public sealed class SlotMachine : Component
{
    const float AskAfter = 3;

    public List<ReelLine> lineList = [];
    [FromLayout] AudioSource? rollSound;

    /// <summary>Spins are refused.</summary>
    [FromLayout] bool isAuto;

    /// <summary>A spin may start.</summary>
    [Fresh] public bool isInput = true;

    /// <summary>Cleared from the start of a roll until the activity's page has come again.</summary>
    [Fresh] public bool canExit = true;

    /// <summary>The number is new to the player.</summary>
    public bool HasRolled { get; set; }

    string totalNumString = "";
    float delta;

    public void SetSlotToFixedNumber(string numStr)
    {
        if (numStr.Length != PlayData.totalLine) return;
        foreach (var (line, digit) in lineList.Zip(numStr)) line.ShowAtOnce(digit - '0');
    }

    public void ResetSlot() => SetSlotToFixedNumber(new('0', PlayData.totalLine));

    /// <param name="delta">Seconds between two steps of a reel.</param>
    public void DoSpin(string spinStr, float delta)
    {
        if (isAuto) return;
        totalNumString = spinStr;
        this.delta = delta;
        Spin();
    }

    public void Spin()
    {
        if (!isInput) return;
        isInput = canExit = false;
        HasRolled = true;
        rollSound?.Play();
        foreach (var (index, line) in lineList.Index())
        {
            var digit = index < totalNumString.Length ? totalNumString[index] - '0' : 0;
            line.Roll(StartRoutine(Roll(line, PlayData.totalCell * (index + 1) + line.RolledTo - digit)));
        }
        Schedule(static () => ActiveUI3.Opened?.AskForPages(), AskAfter);
    }

    IEnumerator Roll(ReelLine line, int steps)
    {
        for (var step = 1; step <= steps; step++)
        {
            yield return Wait.Seconds(delta);
            line.RollCells(isLinear: step < steps);
        }
    }
}
