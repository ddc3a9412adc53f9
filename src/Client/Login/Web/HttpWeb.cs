using System.Net;

namespace Veloria.Client;

/// <summary>Asks over HTTP. Any status but a good one is a failure, so that no error page is taken for a file.</summary>
public sealed class HttpWeb : IWeb, IDisposable
{
    readonly HttpClient http = new(new SocketsHttpHandler { Proxy = new OutwardProxy() }) { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>How long a server may keep silent: as long as the waiting box stays up.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(10);

    public Task<byte[]> Get(string address) => Ask(new(HttpMethod.Get, address));

    public Task<byte[]> Post(string address, string field, string value) =>
        Ask(new(HttpMethod.Post, address) { Content = new FormUrlEncodedContent([new(field, value)]) });

    async Task<byte[]> Ask(HttpRequestMessage request)
    {
        using var silence = new CancellationTokenSource(Patience);
        using var asked = request;
        try
        {
            using var reply = await http.SendAsync(asked, HttpCompletionOption.ResponseHeadersRead, silence.Token);
            reply.EnsureSuccessStatusCode();
            using var body = await reply.Content.ReadAsStreamAsync(silence.Token);
            var whole = new MemoryStream();
            var part = new byte[64 << 10];
            while (await body.ReadAsync(part, silence.Token) is > 0 and var count)
            {
                whole.Write(part, 0, count);
                // A large file may take its time, as long as some of it comes.
                silence.CancelAfter(Patience);
            }
            return whole.ToArray();
        }
        catch (OperationCanceledException) { throw new TimeoutException($"no answer within {Patience.TotalSeconds} s"); }
    }

    public void Dispose() => http.Dispose();

    /// <summary>The system's proxy, except for the game's own server: what goes to this machine must not leave it.</summary>
    sealed class OutwardProxy : IWebProxy
    {
        public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set { } }

        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
