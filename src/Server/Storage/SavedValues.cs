using System.Collections;
using System.Reflection;

namespace Veloria.Server;

/// <summary>Goes through all numbers and days of a realm, and puts others in their place.</summary>
/// <param name="correct">Takes an <see cref="int"/>, <see cref="long"/> or <see cref="DateOnly"/> and gives what it should be.</param>
sealed class SavedValues(Func<PropertyInfo, object, object> correct)
{
    readonly Dictionary<Type, PropertyInfo[]> members = [];

    public void Visit(object record)
    {
        if (!members.TryGetValue(record.GetType(), out var saved))
            members.Add(record.GetType(), saved = [.. record.GetType().GetProperties().Where(member => member.CanWrite)]);
        foreach (var member in saved)
        {
            var value = member.GetValue(record);
            var right = Visit(member, value);
            if (!Equals(value, right)) member.SetValue(record, right);
        }
    }

    object? Visit(PropertyInfo member, object? value)
    {
        switch (value)
        {
            case int or long or DateOnly:
                return correct(member, value);
            case null or string or bool or Enum or byte[]:
                break;
            case IDictionary entries:
                foreach (var key in entries.Keys.Cast<object>().ToList()) Replace(entries[key], right => entries[key] = right);
                break;
            case IList entries:
                for (var i = 0; i < entries.Count; i++) Replace(entries[i], right => entries[i] = right);
                break;
            case IEnumerable: // a set holds ids
                break;
            default:
                Visit(value);
                break;
        }
        return value;

        void Replace(object? entry, Action<object?> store)
        {
            var right = Visit(member, entry);
            if (!Equals(entry, right)) store(right);
        }
    }
}
