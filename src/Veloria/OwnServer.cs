using System.Runtime.InteropServices;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Server;

namespace Veloria;

/// <summary>The server that comes with the game. It starts beside the window, unless the settings name another.</summary>
sealed class OwnServer : IDisposable
{
    readonly StartSettings settings;
    readonly Task<GameServer>? starting;
    readonly List<PosixSignalRegistration> signals = [];

    public OwnServer(StartSettings settings, string folder)
    {
        this.settings = settings;
        if (settings.LoginUrl != new StartSettings().LoginUrl) return;
        // Any free port will do, so that several players can each have their own game on one machine.
        starting = Task.Run(() => GameServer.Start(new()
        {
            Folder = Path.Combine(folder, "server"), ContentFolder = AssetStore.BuiltFolder, Log = line => Log.Warn($"Server: {line}"),
            IsDefaultEdition = settings.platformType == PlatformType.Dravik, ConfirmsNewAccounts = true,
        }));
        // These end the process without unwinding it, and the last second's changes are not on disk yet.
        AppDomain.CurrentDomain.UnhandledException += OnFault;
        foreach (var signal in (PosixSignal[])[PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP])
            signals.Add(PosixSignalRegistration.Create(signal, _ => Stop()));
    }

    public bool Ready => starting?.IsCompleted != false;

    /// <summary>The settings with the server's own address in them.</summary>
    /// <exception cref="IOException">Another game runs on the same folder; the message says so.</exception>
    public StartSettings Settings
    {
        get
        {
            if (starting == null) return settings;
            var address = starting.GetAwaiter().GetResult().GatewayAddress;
            return settings with
            {
                LoginUrl = address,
                IsOwnServer = true,
                downloadUpdateUrl = settings.downloadUpdateUrl == new StartSettings().downloadUpdateUrl ? address + "update.txt" : settings.downloadUpdateUrl,
            };
        }
    }

    /// <summary>Gives the reason if the game can't be saved; null also without a server here.</summary>
    public string? Save() => starting is { IsCompletedSuccessfully: true } ? starting.Result.Save() : null;

    public void Dispose()
    {
        Stop();
        signals.ForEach(static signal => signal.Dispose());
        AppDomain.CurrentDomain.UnhandledException -= OnFault;
    }

    void OnFault(object sender, UnhandledExceptionEventArgs end) => Stop();

    void Stop()
    {
        if (starting is { IsCompletedSuccessfully: true }) starting.Result.Dispose();
    }
}
