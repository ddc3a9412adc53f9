namespace Veloria.Client;

/// <summary>Life, attack and defence, each with a second number beside it: a gain, a cap or the value after a change.</summary>
public sealed class AttributeRows : Component
{
    public UILabel[] values = [], extras = [];

    /// <param name="counted">The numbers run to their new values before the player's eyes.</param>
    public void SetValues(IReadOnlyList<int> attrs, bool counted = false)
    {
        foreach (var (label, value) in values.Zip(attrs))
        {
            if (counted) GameClient.Instance.SetChangeLabAni1(Owner, label, 0, value);
            else
            {
                GameClient.Instance.StopCounting(label);
                label.text = Digits(value);
            }
        }
    }

    public void SetExtras(Func<RoleATTR, string> text)
    {
        for (var i = 0; i < extras.Length; i++) extras[i].text = text((RoleATTR)i);
    }
}
