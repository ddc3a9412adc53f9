namespace Veloria.Client;

/// <summary>Buttons whose press would be refused.</summary>
public static class Obstacles
{
    /// <summary>Over the picture of a feature that isn't open yet: dark, but still to be made out.</summary>
    public static readonly Color LockedIcon = new(0.46f, 0.43f, 0.6f);

    /// <summary>A grey button still answers a press.</summary>
    public static void Grey(this MobUIClickButton button, bool isGrey) => (button.unEnableClick, button.clickEnabled) = (true, !isGrey);

    /// <summary>Greys the button while there is a reason, and writes it beside. It still answers a press, with a tip.</summary>
    public static void ShowObstacle(this MobUIClickButton button, string reason, UILabel? beside = null)
    {
        button.Grey(reason != "");
        beside?.text = reason;
    }

    /// <summary>The same for a button whose window needn't hear of that press: the tip is the reason.</summary>
    public static void Refuse(this MobUIClickButton button, string reason)
    {
        button.unEnableClick = false;
        button.clickEnabled = reason == "";
        if (reason != "") button.Get<BoxCollider>()?.Enabled = true;
        ClickListener.Of(button.Owner).clicked = reason == "" ? null : _ => MessageBoxManager.Instance.AddShowTips(reason);
    }

    /// <summary>The same as <see cref="ShowObstacle"/> until the player's level opens a feature. A press names that level.</summary>
    public static void ShowGate(this MobUIClickButton button, OpenUILevel feature) =>
        button.ShowObstacle(Gates.IsOpen(feature) ? "" : GameClient.Instance.OpeningText(feature));

    /// <summary>The same for a button in each row of a list.</summary>
    /// <param name="buttons">What the names of these buttons begin with.</param>
    public static void ShowGates(this UIGrid list, string buttons, OpenUILevel feature)
    {
        foreach (var button in list.Owner.AllBelow<MobUIClickButton>())
            if (button.Owner.Name.StartsWith(buttons, StringComparison.Ordinal)) button.ShowGate(feature);
    }
}
