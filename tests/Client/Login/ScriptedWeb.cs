using protobuf;
using Veloria.Client;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Login;

/// <summary>The network as a test wants it: a gateway with answers by command, and files by address.</summary>
sealed class ScriptedWeb : IWeb
{
    readonly Dictionary<int, Func<byte[], byte[]>> answers = [];

    /// <summary>Files; an address that isn't here can't be reached.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>What was asked for, without the time that goes with each address.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>Commands that the gateway was asked.</summary>
    public List<int> Commands { get; } = [];

    /// <summary>Holds every answer back until the test lets it go.</summary>
    public TaskCompletionSource? Gate { get; set; }

    public void Answer<TRequest, TReply>(Func<TRequest, TReply> answer) where TRequest : new() =>
        answers[ScriptedServer.IdOf<TRequest>()] = content => Program.SetInfo(new PBMessage { content = Program.SetInfo(answer(Program.GetInfo<TRequest>(content))) });

    public void Garble<TRequest>() where TRequest : new() => answers[ScriptedServer.IdOf<TRequest>()] = _ => [0xFF, 0xFF, 0xFF];

    public void Fail<TRequest>() where TRequest : new() => answers.Remove(ScriptedServer.IdOf<TRequest>());

    public async Task<byte[]> Get(string address)
    {
        if (Gate is { } gate) await gate.Task;
        var plain = address.Split("?p=")[0];
        Asked.Add(plain);
        return Files.GetValueOrDefault(plain) ?? throw new HttpRequestException("nobody there");
    }

    public async Task<byte[]> Post(string address, string field, string value)
    {
        Assert.Equal("req", field);
        var message = Program.GetInfo<PBMessage>(Convert.FromBase64String(value));
        Commands.Add(message.cmd);
        if (Gate is { } gate) await gate.Task;
        return answers.TryGetValue(message.cmd, out var answer) ? answer(message.content) : throw new HttpRequestException("nobody there");
    }
}
