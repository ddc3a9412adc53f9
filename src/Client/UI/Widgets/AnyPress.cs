namespace Veloria.Client;

/// <summary>
/// Lies in a box that only tells what the player has got already: a press beside its buttons and cells closes it, as its own button
/// does. So a list is claimed from one place.
/// </summary>
public sealed class AnyPress : Component
{
    /// <summary>The button that closes the box.</summary>
    [FromLayout] SceneObject button = null!;

    public void OnGetPressMessageOver(SceneObject _)
    {
        if (button.ActiveInScene && button.Get<MobUIClickButton>() is { mClickEnabled: true } closing)
            closing.mSendMessageObj?.Send("OnGetPressMessageOver", button);
    }
}
