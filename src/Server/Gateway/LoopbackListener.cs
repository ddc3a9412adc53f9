using System.Net;
using System.Net.Sockets;

namespace Veloria.Server;

/// <summary>Accepts connections from this machine, one at a time, on a free port.</summary>
sealed class LoopbackListener : IDisposable
{
    static readonly TimeSpan retryDelay = TimeSpan.FromMilliseconds(100);

    readonly TcpListener listener;
    readonly Action<Socket> serve;
    readonly SparingLog log;
    volatile bool closed;

    /// <param name="serve">Owns the socket from then on. The next connection is accepted when it returns.</param>
    public LoopbackListener(Action<Socket> serve, SparingLog log)
    {
        this.serve = serve;
        this.log = log;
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
            try { serve(await listener.AcceptSocketAsync().ConfigureAwait(false)); }
            catch (Exception fault)
            {
                if (closed) return;
                // One failed connection must not stop the loop, and a lasting fault must not make it spin.
                log.Write("accept", $"A connection failed before it began: {fault.GetBaseException().Message}");
                await Task.Delay(retryDelay).ConfigureAwait(false);
            }
        }
    }
}
