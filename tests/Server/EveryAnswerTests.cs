using System.Collections;
using System.Globalization;
using protobuf;
using Veloria.Protocol;
using Veloria.Server;

namespace Veloria.Tests.Server;

/// <summary>Sends every request of the protocol. One that has no answer, or whose answer throws, is logged and so fails the test.</summary>
public sealed class EveryAnswerTests : ServerTest
{
    /// <summary>Reports that nobody waits on.</summary>
    public static readonly Type[] WithoutReply = [typeof(PBRedPointErase), typeof(PBCollectInfoRequest)];

    public static TheoryData<bool, int> Cases
    {
        get
        {
            var cases = new TheoryData<bool, int>();
            foreach (var veteran in (bool[])[false, true])
                foreach (var number in (int[])[0, 1, 2, 101, -1, int.MaxValue, int.MinValue]) cases.Add(veteran, number);
            return cases;
        }
    }

    [Theory, MemberData(nameof(Cases))]
    public void Every_request_is_answered_or_refused_whatever_its_numbers(bool veteran, int number)
    {
        var ann = veteran ? VeteranPlayer() : Player();
        if (!veteran) ann.LogIn();
        var unanswered = new List<string>();

        foreach (var type in RandomRequests.Kinds)
        {
            var request = Filled(type, number);
            ann.Send(request);
            Assert.True(ann.IsConnected, type.Name);
            var isAnswered = ann.ReceivedIds.Contains(TestPlayer.IdOf(request) + Commands.ToReply) || ann.Received<PBIconFrame>() != null;
            if (!isAnswered && !WithoutReply.Contains(type)) unanswered.Add(type.Name);
        }

        Assert.Empty(unanswered);
        Assert.All(Player().LogIn().info.money, amount => Assert.True(amount >= 0));
    }

    /// <summary>A value with this number in every field, and with two entries in every list.</summary>
    static object Filled(Type type, int number)
    {
        if (type == typeof(string)) return number.ToString(CultureInfo.InvariantCulture);
        if (type == typeof(byte[])) return BitConverter.GetBytes(number);
        if (type.IsValueType) return Convert.ChangeType(number, type, CultureInfo.InvariantCulture);
        var made = Activator.CreateInstance(type)!;
        if (made is IList list)
            for (var i = 0; i < 2; i++) list.Add(Filled(type.GetGenericArguments()[0], number));
        else
            foreach (var field in type.GetProperties().Where(field => field.Name != "cmd")) field.SetValue(made, Filled(field.PropertyType, number));
        return made;
    }
}
