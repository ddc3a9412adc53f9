using System.Collections;

namespace Veloria.Client;

/// <summary>A field of the cache that a logout leaves alone. It is emptied when another player logs in.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeptAtLogoutAttribute : Attribute;

/// <summary>
/// The last answer of each feature, for windows that open later. Handlers put the records here and windows share them.
/// What is still missing is asked for at the next start of a session. Each feature declares its public fields in its own folder.
/// </summary>
public sealed partial class TcpMessageManage
{
    public static TcpMessageManage Instance => GameClient.Instance.TcpMessage;

    /// <summary>For the return to the login window.</summary>
    public void Clear() => Reset(keepMarked: true);

    /// <summary>For the login of another player.</summary>
    public void ClearAll() => Reset(keepMarked: false);

    // Collections that always exist are emptied in place, since windows may hold them.
    void Reset(bool keepMarked)
    {
        var fresh = new TcpMessageManage();
        foreach (var field in typeof(TcpMessageManage).GetFields())
        {
            if (field.IsStatic || keepMarked && field.IsDefined(typeof(KeptAtLogoutAttribute), false)) continue;
            switch (field.GetValue(fresh), field.GetValue(this))
            {
                case (not null, IDictionary entries): entries.Clear(); break;
                case (not null, IList { IsFixedSize: false } entries): entries.Clear(); break;
                case var (initial, _): field.SetValue(this, initial); break;
            }
        }
    }
}
