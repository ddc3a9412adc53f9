using System.Globalization;
using System.Reflection;

namespace Veloria.Server;

/// <summary>What a saved number can be, where that isn't simply 0 or more. For a list it holds for each entry.</summary>
[AttributeUsage(AttributeTargets.Property)]
sealed class LimitsAttribute(long least, long most) : Attribute
{
    public long Least => least;

    public long Most => most;
}

/// <summary>
/// Finds values that no game has ever saved, such as a count below zero or a guild without members. They would hang the server,
/// or let nobody log in.
/// </summary>
static class SavedLimits
{
    /// <summary>In milliseconds since 1970. Calendars end soon after it.</summary>
    const long LastMoment = 250_000_000_000_000;

    static readonly DateOnly firstDay = new(1900, 1, 1), lastDay = new(9000, 1, 1);

    static readonly Action<Realm, Action<string>>[] hooks = Hooks<SetsRightAttribute>.InOrder<Action<Realm, Action<string>>>(typeof(Realm));

    /// <summary>Puts a possible value in the place of each impossible one.</summary>
    /// <returns>What was wrong; empty for a sound realm.</returns>
    public static List<string> Enforce(Realm realm)
    {
        List<string> faults = [];
        new SavedValues(Correct).Visit(realm);
        foreach (var hook in hooks) hook(realm, faults.Add);
        return faults;

        object Correct(PropertyInfo member, object value)
        {
            var limits = member.GetCustomAttribute<LimitsAttribute>();
            object right = value switch
            {
                int number => (int)Math.Clamp(number, limits?.Least ?? 0, limits?.Most ?? int.MaxValue),
                long number => Math.Clamp(number, limits?.Least ?? 0, limits?.Most ?? LastMoment),
                DateOnly day => day > firstDay && day < lastDay ? day : default,
                _ => value,
            };
            if (!right.Equals(value))
                faults.Add(string.Create(CultureInfo.InvariantCulture, $"{member.DeclaringType!.Name}.{member.Name} was {value} and is {right}"));
            return right;
        }
    }
}
