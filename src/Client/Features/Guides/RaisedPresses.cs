namespace Veloria.Client;

/// <summary>
/// Hears of presses on a raised copy and hands them on as presses on the control itself: windows also read the place and
/// the row of what was pressed.
/// </summary>
sealed class RaisedPresses : Component
{
    readonly Dictionary<SceneObject, MobUIClickButton> controls = [];

    public static void PassOn(SceneObject holder, SceneObject copy, SceneObject original)
    {
        var relay = holder.Add<RaisedPresses>();
        var copies = copy.AllBelow<MobUIClickButton>(inactive: true);
        var originals = Highlight.PartsOf<MobUIClickButton>(original).ToList();
        for (var i = 0; i < copies.Count && i < originals.Count; i++)
        {
            relay.controls[copies[i].Owner] = originals[i];
            copies[i].mSendMessageObj = holder;
        }
    }

    public void OnGetChildrenMessage(SceneObject pressed) => Forward(nameof(OnGetChildrenMessage), pressed);
    public void OnGetPressMessage(SceneObject pressed) => Forward(nameof(OnGetPressMessage), pressed);

    public void OnGetPressMessageOver(SceneObject pressed)
    {
        Get<Highlight>()?.Released();
        Forward(nameof(OnGetPressMessageOver), pressed);
    }

    void Forward(string message, SceneObject pressed)
    {
        if (controls.TryGetValue(pressed, out var control) && control.Alive) control.mSendMessageObj?.Send(message, control.Owner);
    }
}
