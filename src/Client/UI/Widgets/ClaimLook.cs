namespace Veloria.Client;

/// <summary>The looks of a reward's button: coloured, hollow until the reward is earned, and a tick with a word once it is claimed.</summary>
public sealed class ClaimLook : Component
{
    const string ToEarn = "inset";
    const int NotEarned = 11001;

    [FromLayout] UISprite back = null!, tick = null!;

    /// <summary>The plate of the colour that the layout gives.</summary>
    [Keep] string? toClaim;

    /// <param name="saysWhy">Whether a press on the hollow button is answered by the window, with what is missing.</param>
    public void Show(bool claimable, bool claimed = false, bool saysWhy = false)
    {
        var button = Get<MobUIClickButton>()!;
        // With this on, it sets its colours even if it was enabled already.
        button.unEnableClick = true;
        button.clickEnabled = claimable;
        button.unEnableClick = false;
        button.clickEnabledNoColorChange = claimable || saysWhy;
        if (claimable || claimed || saysWhy) ClickListener.Of(Owner).clicked = null;
        else button.Refuse(Dialogs.Text(NotEarned));
        toClaim ??= back.spriteName;
        back.spriteName = claimable ? toClaim : ToEarn;
        back.Owner.Active = !claimed;
        tick.Owner.Active = claimed;
        var word = button.lab!;
        word.effectStyle = claimable ? UILabel.Effect.Outline : UILabel.Effect.None;
        if (claimed) word.color = tick.color;
    }

    /// <param name="caption">The id of the text on it.</param>
    public void Show(int caption, bool claimable, bool claimed, bool saysWhy = false)
    {
        Show(claimable, claimed, saysWhy);
        Get<MobUIClickButton>()!.lab!.text = Dialogs.Text(caption);
    }
}
