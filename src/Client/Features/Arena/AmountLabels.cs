using System.Numerics;

namespace Veloria.Client;

/// <summary>The amounts of windows that show their own in place of the player bar.</summary>
static class AmountLabels
{
    static GameClient Client => GameClient.Instance;

    public static void Show(SceneObject window, UILabel label, Vector3 scale, float end, mMoneyType money) =>
        Show(window, label, scale, end, Client.MoneyData.GetValueOrDefault(money));

    /// <summary>Counts to an amount that ends at a place. An empty label takes it at once.</summary>
    public static void Show(SceneObject window, UILabel label, Vector3 scale, float end, int amount)
    {
        label.Owner.Scale = scale;
        Client.SetChangeLabAni(window, label, end, amount);
        if (label.text == Client.GetNumeral(amount)) Client.ResetMoneyPos(label, end);
    }

    /// <summary>Some editions give all amounts the colour of the first.</summary>
    public static void MatchColours(params ReadOnlySpan<UILabel> labels)
    {
        if (!Client.Platform.HasLongWords) return;
        var colour = labels[0].color.With(1);
        foreach (var label in labels) label.color = colour;
    }
}
