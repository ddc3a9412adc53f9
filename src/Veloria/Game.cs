using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Figures;
using Veloria.Engine.Maps;
using Veloria.Tables;

namespace Veloria;

/// <summary>The parts of the client put together, without a window: the program shows them, tools look at them.</summary>
public sealed class Game : IDisposable
{
    readonly Registry.Scope side = Registry.Enter(new());

    /// <param name="playerFolder">Where settings and saved files lie.</param>
    public Game(string playerFolder)
    {
        var files = new UserFiles(playerFolder);
        World.SetService(files);
        World.SetService(new Settings(files));
        Assets = new(AssetStore.BuiltFolder);
        Layouts = ClientWidgets.Provide(Assets);
        SoundAssets.Provide(Assets);
        Figures = FigureAssets.Provide(Assets);
        Effects = Effects.Provide(Assets, Layouts);
        MapAssets.Provide(Assets);
    }

    public World World { get; } = new(Environment.TickCount);
    public AssetStore Assets { get; }
    public Layouts Layouts { get; }
    public FigureAssets Figures { get; }
    public Effects Effects { get; }

    public void Dispose()
    {
        World.Dispose();
        side.Dispose();
    }
}
