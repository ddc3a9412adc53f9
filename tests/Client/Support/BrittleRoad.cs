using System.Text;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Server;

namespace Veloria.Tests.Client;

/// <summary>All ways from the client to its own server, which break when a test wants it. Without sockets everything happens at once.</summary>
public sealed class BrittleRoad : IWeb
{
    readonly List<Line> lines = [];

    /// <summary>Null while the server is away.</summary>
    public GameServer? Server { get; set; }

    /// <summary>Messages of either side that still arrive; with the next one everything breaks. Null for no end.</summary>
    public int? Left { get; set; }

    /// <summary>Nothing gets through until a test takes this back.</summary>
    public bool IsDown { get; set; }

    public IWireConnection Connect()
    {
        if (!Carries()) throw new IOException("refused");
        var (client, server) = MemoryConnection.Pair();
        Server!.Accept(server);
        lines.Add(new(this, client));
        return lines[^1];
    }

    public void HangUp()
    {
        foreach (var line in lines) line.Break();
        lines.Clear();
    }

    public Task<byte[]> Post(string address, string field, string value) =>
        Ask(() => Server!.Exchange(Convert.FromBase64String(value)));

    public Task<byte[]> Get(string address) => Ask(() => Encoding.UTF8.GetBytes(Server!.Notice));

    // An answer can be lost as well as its question.
    Task<byte[]> Ask(Func<byte[]> answer) =>
        Carries() && answer() is var bytes && Carries() ? Task.FromResult(bytes) : Task.FromException<byte[]>(new HttpRequestException("gone"));

    bool Carries()
    {
        if (Left-- == 0) (Left, IsDown) = (null, true);
        return !IsDown && Server != null;
    }

    sealed class Line(BrittleRoad road, IWireConnection way) : IWireConnection
    {
        Action<Exception?>? closed;

        public bool IsOpen => way.IsOpen;

        public void Listen(Action<ReadOnlySpan<byte>> received, Action<Exception?> closed)
        {
            this.closed = closed;
            way.Listen(bytes =>
            {
                if (road.Carries()) received(bytes);
                else Break();
            }, closed);
        }

        public void Send(ReadOnlySpan<byte> bytes)
        {
            if (!IsOpen) return;
            if (road.Carries()) way.Send(bytes);
            else Break();
        }

        public void Break()
        {
            if (!IsOpen) return;
            way.Close();
            closed?.Invoke(new IOException("broken"));
        }

        public void Close() => way.Close();
    }
}
