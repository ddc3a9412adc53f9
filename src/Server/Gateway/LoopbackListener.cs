using System.Net;
using System.Net.Sockets;

namespace Veloria.Server;

/// <summary>Lets callers of this machine in, one after the other, at a port that was free.</summary>
sealed class Door : IDisposable
{
    static readonly TimeSpan breath = TimeSpan.FromMilliseconds(100);

    readonly TcpListener listener;
    readonly Func<Socket, Task> serve;
    readonly Action<string> log;
    volatile bool closed;

    /// <param name="serve">Owns the socket from then on. The next caller is let in when its task ends.</param>
    public Door(Func<Socket, Task> serve, Action<string> log)
    {
        (this.serve, this.log) = (serve, log);
        listener = new(IPAddress.Loopback, port: 0);
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = AcceptAll();
    }

    public int Port { get; }

    public void Dispose()
    {
        closed = true;
        listener.Dispose();
    }

    async Task AcceptAll()
    {
        while (!closed)
        {
            try { await serve(await listener.AcceptSocketAsync().ConfigureAwait(false)).ConfigureAwait(false); }
            catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
            {
                if (closed) return;
                // One caller who gives up must not lock out the next, nor may a lasting fault keep the machine busy.
                log($"A connection failed before it began: {fault.Message}");
                await Task.Delay(breath).ConfigureAwait(false);
            }
        }
    }
}
