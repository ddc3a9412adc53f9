using System.Numerics;

namespace Veloria.Client;

/// <summary>The amounts of the player bar, and of windows that show their own in its place.</summary>
static class AmountLabels
{
    static GameClient Client => GameClient.Instance;

    public static void Show(SceneObject window, UILabel label, float middle, mMoneyType money, Vector3? scale = null) =>
        Show(window, label, middle, Client.MoneyData.GetValueOrDefault(money), scale);

    /// <summary>Counts to an amount that is centred on a place. An empty label takes it at once.</summary>
    /// <param name="scale">The size of the letters, which an animation that was cut short may have left swollen.</param>
    public static void Show(SceneObject window, UILabel label, float middle, int amount, Vector3? scale = null)
    {
        if (scale is { } size) label.Owner.Scale = size;
        Client.SetChangeLabAni(window, label, middle, amount);
        if (label.text == Client.GetNumeral(amount)) Client.ResetMoneyPos(label, middle);
    }

    /// <summary>Stamina or energy, in front of the label of its cap.</summary>
    public static void ShowReserve(UILabel label, int amount, UILabel capLabel, int cap, float end)
    {
        if (!ShowNumber(label, amount, cap) && Client.Platform.AnimatesAmounts) label.Get<Animation>()?.Play("NumChange");
        PlaceBefore(label, capLabel, end);
    }

    /// <summary>Answers whether the player sees nothing new: the same number, or the first at all.</summary>
    public static bool ShowNumber(UILabel label, int number, int cap)
    {
        var text = Digits(number);
        if (number > cap) text = Global.FullPowerColor + text + "[-]";
        var same = label.text == "" || label.text == text;
        label.text = text;
        return same;
    }

    /// <summary>An amount stands in front of its cap, which ends at a place.</summary>
    public static void PlaceBefore(UILabel amount, UILabel cap, float end)
    {
        var letter = amount.Owner.Scale.X;
        amount.Owner.Position = amount.Owner.Position with { X = end - (amount.relativeSize.X / 2 + cap.relativeSize.X) * letter };
    }

    /// <summary>Some editions give all amounts the colour of the first, opaque.</summary>
    public static void MatchColours(params ReadOnlySpan<UILabel> labels)
    {
        if (!Client.Platform.HasLongWords) return;
        var colour = labels[0].color.With(1);
        foreach (var label in labels) label.color = colour;
    }
}
