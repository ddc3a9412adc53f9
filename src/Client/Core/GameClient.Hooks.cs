namespace Veloria.Client;

// Where the features join in.
partial class GameClient
{
    internal void Raise(SessionEvent moment) => Run<OnAttribute>(hook => hook.Key == (int)moment);

    /// <param name="before">The level until now: one push can bring several.</param>
    public void SetLevelUp(int before)
    {
        Run<OnLevelUpAttribute>(hook => hook.Features is [] || hook.Features.Any(OpensNow));

        bool OpensNow(OpenUILevel feature) => before < OpenLevel(feature) && Gates.IsOpen(feature);
    }

    internal bool Run<TAttribute>(Func<TAttribute, bool> applies) where TAttribute : HookAttribute =>
        Run<TAttribute, Action<GameClient>>(applies, hook => hook(this));

    /// <summary>A feature that fails is logged and doesn't keep the others from their turn. False if none has run to its end.</summary>
    static bool Run<TAttribute, TDelegate>(Func<TAttribute, bool> applies, Action<TDelegate> call) where TAttribute : HookAttribute where TDelegate : Delegate
    {
        var ran = false;
        foreach (var (attribute, hook) in Known<TAttribute, TDelegate>.All)
        {
            if (!applies(attribute)) continue;
            try
            {
                call(hook);
                ran = true;
            }
            catch (Exception fault) { Log.Fault(hook.Method.Name, fault); }
        }
        return ran;
    }

    /// <summary>Bound with the first use of their kind, to keep the start short.</summary>
    static class Known<TAttribute, TDelegate> where TAttribute : HookAttribute where TDelegate : Delegate
    {
        public static readonly (TAttribute Attribute, TDelegate Run)[] All = [.. Hooks<TAttribute>.WithAttributes<TDelegate>(typeof(GameClient))];
    }
}
