namespace Veloria.Client;

/// <summary>The account gateway: it answers one record with another.</summary>
public static class Gateway
{
    const string Field = "req";

    /// <summary>The answer, or null when none came that can be read; the log then says why.</summary>
    public static async Task<TReply?> Ask<TRequest, TReply>(TRequest request) where TRequest : new() where TReply : class
    {
        var cmd = Commands.Of<TRequest>();
        try
        {
            var address = InitGame.Instance?.LoginUrl ?? "";
            if (!KeepsSecrets(address)) throw new InvalidOperationException($"'{address}' is no https address, which accounts need outside of this machine");
            var message = Program.SetInfo(new PBMessage { cmd = cmd, content = Program.SetInfo(request) });
            var reply = await IWeb.Current.Post(address, Field, Convert.ToBase64String(message));
            return Program.GetInfo<TReply>(Program.GetInfo<PBMessage>(reply).content);
        }
        catch (Exception fault)
        {
            Log.Warn($"The gateway has not answered message {cmd}: {fault.Message}");
            return null;
        }
    }

    /// <summary>Accounts and passwords go out as they were typed: nobody on the way may read along.</summary>
    public static bool KeepsSecrets(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);
}
