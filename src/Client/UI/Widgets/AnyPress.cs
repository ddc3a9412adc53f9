namespace Veloria.Client;

/// <summary>
/// Lies in a box that only tells what the player has got already: a press beside its buttons and cells closes it, as its own button
/// does. So a list is claimed from one place.
/// </summary>
public sealed class AnyPress : Component
{
    /// <summary>Fixed steps for which the box must have been in sight.</summary>
    const int Moment = 8;

    /// <summary>The button that closes the box.</summary>
    [FromLayout] SceneObject button = null!;

    long shown;

    protected override void SwitchedOn() => shown = Time.RealSteps;

    public void OnGetPressMessageOver(SceneObject _)
    {
        if (Time.RealSteps - shown < Moment || !button.ActiveInScene) return;
        if (button.Get<MobUIClickButton>() is { mClickEnabled: true } closing) closing.mSendMessageObj?.Send("OnGetPressMessageOver", button);
    }
}
