using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Veloria.Engine;

/// <summary>Reads and writes a field or property of a component as up to four floats, without allocating.</summary>
sealed record MemberChannels(Func<object, Vector4> Get, Action<object, Vector4> Set)
{
    static readonly Lock gate = new();
    static readonly Dictionary<(Type, string), MemberChannels?> known = [];

    /// <summary>Null when the class has no such member, or its type isn't numeric.</summary>
    public static MemberChannels? Of(Type type, string name)
    {
        lock (gate)
        {
            if (!known.TryGetValue((type, name), out var channels)) known[(type, name)] = channels = Make(type, name);
            return channels;
        }
    }

    static MemberChannels? Make(Type type, string name)
    {
        var member = LayoutMember.Exact(type, name)?.Info;
        if (member == null) return null;
        var target = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(Vector4));
        var place = Expression.MakeMemberAccess(Expression.Convert(target, type), member);
        var x = Expression.Field(value, nameof(Vector4.X));
        Expression read, write;
        if (place.Type == typeof(float)) (read, write) = (place, x);
        else if (place.Type == typeof(int)) (read, write) = (Expression.Convert(place, typeof(float)), Call(nameof(Whole), x));
        else if (place.Type == typeof(bool))
            (read, write) = (Call(nameof(Number), place), Expression.GreaterThanOrEqual(x, Expression.Constant(0.5f)));
        else if (place.Type == typeof(Vector2) || place.Type == typeof(Vector3))
            (read, write) = (Call(nameof(Wide), place), Call(place.Type == typeof(Vector2) ? nameof(Two) : nameof(Three), value));
        else if (place.Type == typeof(Vector4) || place.Type == typeof(Color))
            (read, write) = (Expression.Convert(place, typeof(Vector4)), Expression.Convert(value, place.Type));
        else return null;
        if (read.Type == typeof(float)) read = Expression.New(typeof(Vector4).GetConstructor([typeof(float)])!, read);
        return new(Expression.Lambda<Func<object, Vector4>>(read, target).Compile(),
            Expression.Lambda<Action<object, Vector4>>(Expression.Assign(place, write), target, value).Compile());
    }

    static MethodCallExpression Call(string helper, Expression argument) =>
        Expression.Call(typeof(MemberChannels).GetMethod(helper, BindingFlags.Static | BindingFlags.NonPublic, [argument.Type])!, argument);

    static int Whole(float value) => (int)MathF.Round(value);
    static float Number(bool value) => value ? 1 : 0;
    static Vector4 Wide(Vector2 value) => new(value, 0, 0);
    static Vector4 Wide(Vector3 value) => new(value, 0);
    static Vector2 Two(Vector4 value) => new(value.X, value.Y);
    static Vector3 Three(Vector4 value) => new(value.X, value.Y, value.Z);
}
