using protobuf;
using Veloria.Server;

namespace Veloria.Tests.Server;

/// <summary>
/// Puts impossible numbers into one kind of saved record after another, and plays. Where this fails, a new member lacks its
/// <see cref="LimitsAttribute"/>, or a value within them breaks something.
/// </summary>
public sealed class SavedLimitTests : ServerTest
{
    /// <summary>Those that tell records apart, or choose the reader.</summary>
    static readonly string[] names = ["Id", "Version", "Rounds"];

    static readonly byte[] kept = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Saves", "c62a47ab.json"));

    /// <summary>Counters go on from there.</summary>
    const int NearlyMost = int.MaxValue - 1_000_000;

    /// <summary>What windows ask for when they open.</summary>
    static readonly List<Type> openings = RandomRequests.Kinds.FindAll(type => type.Name.Contains("Home") || type.Name.Contains("List"));

    public static TheoryData<string, bool> Cases
    {
        get
        {
            var records = new SortedSet<string>();
            new SavedValues((member, value) =>
            {
                if (!names.Contains(member.Name)) records.Add(member.DeclaringType!.Name);
                return value;
            }).Visit(Realm.Read(kept));
            var cases = new TheoryData<string, bool>();
            foreach (var record in records)
            {
                cases.Add(record, false);
                cases.Add(record, true);
            }
            return cases;
        }
    }

    [Theory, MemberData(nameof(Cases))]
    public void Players_go_on_whatever_numbers_a_saved_record_holds(string record, bool huge)
    {
        Clock.Now = new(2026, 6, 1, 12, 5, 40, TimeSpan.Zero);
        var realm = Realm.Read(kept);
        new SavedValues((member, value) => member.DeclaringType!.Name != record || names.Contains(member.Name) ? value : value switch
        {
            int => huge ? NearlyMost : int.MinValue,
            long => huge ? long.MaxValue : long.MinValue,
            DateOnly => huge ? DateOnly.MaxValue : DateOnly.MinValue,
            _ => value,
        }).Visit(realm);
        realm.ArenaRacePaid = -1; // so that each case has something to set right
        Restart(() => File.WriteAllBytes(Path.Combine(Folder, "realm.json"), realm.Write()));
        ExpectLogged("was set right");

        foreach (var name in (string[])["ann", "dan"])
        {
            var player = Player(name);
            Assert.Equal(name, player.LogIn().info.nick_name, ignoreCase: true);
            foreach (var type in openings) player.Send(Activator.CreateInstance(type)!);
            Clock.Now += TimeSpan.FromHours(13);
            player.Send(new PBPingRequest());
        }
    }
}
