using System.Text.Json.Nodes;
using Veloria.Protocol;
using Veloria.Server;

namespace Veloria.Tests.Server;

public sealed class RefusalTests : ServerTest
{
    /// <summary>Each kind of request comes several times, in a game that has something of every feature.</summary>
    const int Steps = 1500;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_refused_request_changes_nothing(int seed)
    {
        // When the game was saved; the clock stands, since catching up with it rightly changes much.
        Clock.Now = new(2026, 6, 1, 12, 5, 0, TimeSpan.Zero);
        Restart(() => File.Copy(Path.Combine(AppContext.BaseDirectory, "Saves", "79b12fb.json"), Path.Combine(Folder, "realm.json")));
        List<TestPlayer> players = [Player("ann"), Player("bob"), Player("cid")];
        players.ForEach(player => player.LogIn());
        var requests = new RandomRequests(seed);
        HashSet<string> changes = [];

        var before = State();
        for (var step = 0; step < Steps; step++)
        {
            var (player, request) = (players[step % players.Count], requests.Next());
            if (EveryAnswerTests.WithoutReply.Contains(request.GetType())) continue;
            var refusal = player.ResultOf(request);
            var after = State();
            if (refusal == "") requests.Learn(player.Reply(TestPlayer.IdOf(request) + Commands.ToReply));
            else if (!after.AsSpan().SequenceEqual(before)) changes.Add($"{request.GetType().Name}, \"{refusal}\": {Difference(before, after)}");
            before = after;
        }
        Assert.True(changes.Count == 0, $"These check too late, or change too early:\n{string.Join('\n', changes)}");
    }

    byte[] State() => Server.Run(() => Server.Realm.Write());

    /// <summary>The first member that has changed.</summary>
    static string Difference(byte[] before, byte[] after)
    {
        var (old, now) = (JsonNode.Parse(before)!, JsonNode.Parse(after)!);
        while (true)
        {
            var next = old switch
            {
                JsonObject members when now is JsonObject others && members.Count == others.Count =>
                    members.Select(member => (Old: member.Value, Now: others[member.Key])),
                JsonArray entries when now is JsonArray others && entries.Count == others.Count =>
                    entries.Select((entry, i) => (Old: entry, Now: others[i])),
                _ => [],
            };
            if (next.FirstOrDefault(pair => !JsonNode.DeepEquals(pair.Old, pair.Now)) is not ({ } oldPart, { } nowPart))
                return $"{old.GetPath()} was {old.ToJsonString()} and is {now.ToJsonString()}";
            (old, now) = (oldPart, nowPart);
        }
    }
}
