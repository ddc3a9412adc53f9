using protobuf;
using Veloria.Protocol;

namespace Veloria.Tests.Protocol;

public class RecordTests
{
    [Fact]
    public void An_envelope_has_its_known_bytes()
    {
        var bytes = Program.SetInfo(new PBMessage { cmd = 10011, UID = "u7", content = [0x12, 0x00] });

        Assert.Equal("089B4E" + "12027537" + "22021200", Convert.ToHexString(bytes));
    }

    [Fact]
    public void A_reply_is_read_from_its_known_bytes()
    {
        var player = "0A027031" + "1807" + "22024A6F" + "280C" + "58E807" + "6005" + "6006" + "9801" + "02" + "A801" + "1E";
        var reply = Program.GetInfo<PBLoginResponse>(Convert.FromHexString(
            "1200" + "2219" + player + "2865" + "2866" + "3050" + "50FFFFFFFFFFFFFFFFFF01" + "6809"));

        Assert.Equal(("", 80, -1L, 9), (reply.result, reply.max_level, reply.editNameCD, reply.pet));
        Assert.Equal([101, 102], reply.fight);
        Assert.Equal(("p1", 7, "Jo", 12, 1000, 2, 30),
            (reply.info.pid, reply.info.icon, reply.info.nick_name, reply.info.level, reply.info.recharge, reply.info.frame, reply.info.vim));
        Assert.Equal([5, 6], reply.info.money);
    }

    [Fact]
    public void Lists_of_numbers_go_out_one_by_one_and_come_in_packed_too()
    {
        Assert.Equal("1001" + "10AC02", Convert.ToHexString(Program.SetInfo(new PBChangeTeamRequest { team = { 1, 300 } })));
        Assert.Equal([1, 300], Program.GetInfo<PBChangeTeamRequest>(Convert.FromHexString("120301AC02")).team);
    }

    [Fact]
    public void Every_record_reads_from_nothing_without_a_null_text_list_or_byte_array()
    {
        foreach (var type in Records)
            foreach (var field in type.GetProperties())
                if (field.PropertyType == typeof(string) || field.PropertyType == typeof(byte[]) || field.PropertyType.IsGenericType)
                    Assert.True(field.GetValue(Read(type, [])) is not null, $"{type.Name}.{field.Name}");
    }

    [Fact]
    public void Every_message_has_an_id_of_its_own_from_the_range_of_its_kind()
    {
        var messages = Records.Where(type => Commands.Of(type) > 0).ToLookup(Commands.Of, type => type.Name);

        Assert.DoesNotContain(messages, sameId => sameId.Count() > 1);
        Assert.All(messages, message => Assert.False(message.First().EndsWith(IsRequest(message.Key) ? "Response" : "Request"), message.First()));
    }

    static bool IsRequest(int id) => id is < 200 or > 10000 and < 20000;

    internal static IReadOnlyList<Type> Records { get; } =
        [.. typeof(PBMessage).Assembly.GetExportedTypes().Where(type => type.Namespace == "protobuf")];

    internal static object Read(Type type, byte[] bytes) =>
        typeof(Program).GetMethod(nameof(Program.GetInfo))!.MakeGenericMethod(type)
            .Invoke(null, System.Reflection.BindingFlags.DoNotWrapExceptions, null, [bytes], null)!;
}
