using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Veloria.Server;

/// <param name="Path">Without the query, as the client wrote it.</param>
sealed record WebRequest(string Method, string Path, byte[] Body);

sealed record WebReply(int Status, byte[] Body, string Type = "application/octet-stream")
{
    public static WebReply Text(int status, string text) => new(status, Encoding.UTF8.GetBytes(text), "text/plain; charset=utf-8");
}

/// <summary>As much of HTTP as the gateway needs: one request a connection, none of them large, on this machine only.</summary>
sealed class LoopbackHttpServer : IDisposable
{
    const int MaxHead = 8 << 10, MaxBody = 64 << 10, MaxWaiting = 64, MaxConcurrent = 32;
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(10);

    readonly Func<WebRequest, WebReply> answer;
    readonly SparingLog log;
    readonly WaitingPeers waiting;
    readonly SemaphoreSlim slots = new(MaxConcurrent);
    readonly LoopbackListener listener;

    public LoopbackHttpServer(Func<WebRequest, WebReply> answer, TimeProvider clock, SparingLog log)
    {
        this.answer = answer;
        this.log = log;
        waiting = new(MaxWaiting, timeout, clock);
        listener = new(socket => _ = Serve(socket), log);
    }

    public int Port => listener.Port;

    public void Dispose() => listener.Dispose();

    async Task Serve(Socket socket)
    {
        try
        {
            using var stream = new NetworkStream(socket, ownsSocket: true);
            var reply = WebReply.Text(400, "This is no request that the gateway understands.");
            if (await Wait(limit => Read(stream, limit)).ConfigureAwait(false) is { } request)
            {
                await Wait(slots.WaitAsync).ConfigureAwait(false);
                try { reply = Answer(request); }
                finally { slots.Release(); }
            }
            var head = $"HTTP/1.1 {reply.Status} {(HttpStatusCode)reply.Status}\r\nContent-Type: {reply.Type}\r\n"
                + $"Content-Length: {reply.Body.Length}\r\nConnection: close\r\n\r\n";
            byte[] message = [.. Encoding.ASCII.GetBytes(head), .. reply.Body];
            await Wait(limit => stream.WriteAsync(message, limit).AsTask()).ConfigureAwait(false);
        }
        catch (Exception fault) when (fault is IOException or OperationCanceledException or SocketException)
        {
            // The peer has disconnected or was dropped, so no error can be sent.
        }
    }

    /// <summary>
    /// Runs a step whose duration the peer decides. While it runs the connection can be dropped in favour of a newer one.
    /// </summary>
    async Task<T> Wait<T>(Func<CancellationToken, Task<T>> step)
    {
        var dropped = new CancellationTokenSource(); // not disposed: it may be cancelled at that very moment
        using (waiting.Add(dropped.Cancel)) return await step(dropped.Token).ConfigureAwait(false);
    }

    Task Wait(Func<CancellationToken, Task> step) => Wait(async limit =>
    {
        await step(limit).ConfigureAwait(false);
        return true;
    });

    WebReply Answer(WebRequest request)
    {
        try { return answer(request); }
        catch (WireException fault) { return WebReply.Text(400, fault.Message); }
        catch (Exception fault)
        {
            log.Write("web", $"{request.Method} {request.Path} failed: {fault}");
            return WebReply.Text(500, "The gateway has failed. Its log says why.");
        }
    }

    static async Task<WebRequest?> Read(NetworkStream stream, CancellationToken limit)
    {
        var buffer = new byte[MaxHead + MaxBody];
        var filled = 0;
        int end;
        while ((end = buffer.AsSpan(0, filled).IndexOf("\r\n\r\n"u8)) < 0)
        {
            if (filled >= MaxHead) return null;
            var count = await stream.ReadAsync(buffer.AsMemory(filled, MaxHead - filled), limit).ConfigureAwait(false);
            if (count == 0) return null;
            filled += count;
        }
        var head = Encoding.ASCII.GetString(buffer, 0, end).Split("\r\n");
        // A browser names the page that asks, and no page has any business here.
        if (head.Any(line => line.StartsWith("Origin:", StringComparison.OrdinalIgnoreCase))) return null;
        var body = end + 4;
        if (head[0].Split(' ') is not [var method, ['/', ..] target, _] || Length(head) is not (>= 0 and <= MaxBody and var length)) return null;
        while (filled < body + length)
        {
            var count = await stream.ReadAsync(buffer.AsMemory(filled, body + length - filled), limit).ConfigureAwait(false);
            if (count == 0) return null;
            filled += count;
        }
        return new(method, target.Split('?')[0], buffer[body..(body + length)]);
    }

    /// <summary>The length of the body; null when it can't be told.</summary>
    static int? Length(string[] head)
    {
        var length = 0;
        foreach (var line in head.Skip(1))
        {
            if (line.StartsWith("Transfer-Encoding:", StringComparison.OrdinalIgnoreCase)) return null;
            if (!line.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase)) continue;
            if (!int.TryParse(line[15..].Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out length)) return null;
        }
        return length;
    }
}
