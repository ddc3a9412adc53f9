using System.Net;
using System.Net.Sockets;
using System.Text;
using Veloria.Client;

namespace Veloria.Tests.Client.Login;

/// <summary>The real way to the network, against a server that says exactly what it is told to.</summary>
public sealed class HttpTests : IDisposable
{
    static readonly TimeSpan longest = TimeSpan.FromMinutes(5);

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    // Answers go through the thread pool, which many tests share: only the test on silence may run out of patience.
    readonly HttpWeb web = new() { Patience = longest };

    public HttpTests() => listener.Start();

    public void Dispose()
    {
        web.Dispose();
        listener.Dispose();
    }

    string Address => $"http://{listener.LocalEndpoint}/";

    async Task<string> Serve(string reply)
    {
        using var caller = await listener.AcceptTcpClientAsync();
        listener.Stop(); // whoever got nothing tries again
        var stream = caller.GetStream();
        var request = new byte[4096];
        var count = 0;
        while (!Encoding.ASCII.GetString(request, 0, count).Contains("req=", StringComparison.Ordinal) && !Encoding.ASCII.GetString(request, 0, count).StartsWith("GET", StringComparison.Ordinal))
            count += await stream.ReadAtLeastAsync(request.AsMemory(count), 1);
        await stream.WriteAsync(Encoding.ASCII.GetBytes(reply));
        return Encoding.ASCII.GetString(request, 0, count);
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nfile", true)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nfile", false)] // cut off
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nfile", false)]
    [InlineData("HTTP/1.1 500 Oops\r\nContent-Length: 4\r\n\r\nfile", false)]
    [InlineData("", false)]
    public async Task Incomplete_or_failed_http_answers_throw(string reply, bool good)
    {
        var served = Serve(reply);
        var answer = web.Get(Address + "a");
        await served;
        if (good) Assert.Equal("file"u8.ToArray(), await answer);
        else await Assert.ThrowsAnyAsync<Exception>(() => answer);
    }

    [Fact]
    public async Task Silent_http_server_leads_to_a_timeout()
    {
        using var hasty = new HttpWeb { Patience = TimeSpan.FromMilliseconds(50) };
        await Assert.ThrowsAsync<TimeoutException>(() => hasty.Get(Address)).WaitAsync(longest);
    }

    /// <summary>Else nobody could log in to the own server behind one, and it would read the password.</summary>
    [Fact]
    public async Task A_proxy_gets_the_requests_to_other_machines_only()
    {
        const string reply = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nfile";
        var usual = HttpClient.DefaultProxy;
        try
        {
            HttpClient.DefaultProxy = new WebProxy(Address);
            var asked = Serve(reply);
            Assert.Equal("file"u8.ToArray(), await web.Get("http://gateway.example/list"));
            Assert.StartsWith("GET http://gateway.example/list", await asked);

            HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:1");
            listener.Start();
            _ = Serve(reply);
            Assert.Equal("file"u8.ToArray(), await web.Get(Address));
        }
        finally { HttpClient.DefaultProxy = usual; }
    }

    [Fact]
    public async Task Posted_form_escapes_special_characters()
    {
        var served = Serve("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
        await web.Post(Address, "req", "a+b/c=");
        Assert.EndsWith("\r\n\r\nreq=a%2Bb%2Fc%3D", await served);
    }
}
