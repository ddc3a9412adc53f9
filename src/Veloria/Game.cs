using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Figures;
using Veloria.Engine.Maps;
using Veloria.Tables;

namespace Veloria;

/// <summary>The parts of the client put together, without a window: the program shows them, tools and tests drive them.</summary>
public sealed class Game : IDisposable
{
    readonly Registry.Scope side = Registry.Enter(new());

    /// <param name="playerFolder">Where settings and saved files lie; without one nothing is kept.</param>
    /// <param name="seed">Of the world's chance; without one every game is different.</param>
    /// <exception cref="DirectoryNotFoundException">The content was not built; the message says so.</exception>
    public Game(string? playerFolder, int? seed = null)
    {
        if (!Directory.Exists(AssetStore.BuiltFolder))
            throw new DirectoryNotFoundException(
                $"Veloria's pictures, texts and sounds are missing in {AssetStore.BuiltFolder}. Please unpack all of Veloria again, or build it: dotnet build src/Veloria");
        World = new(seed ?? Environment.TickCount);
        if (playerFolder != null)
        {
            var files = new UserFiles(playerFolder);
            World.SetService(files);
            World.SetService(new Settings(files));
        }
        Assets = new(AssetStore.BuiltFolder);
        Layouts = ClientWidgets.Provide(Assets);
        GuidePointer.Provide(Assets);
        StoryUI.Provide(Assets);
        Film.Provide(Assets);
        SoundAssets.Provide(Assets);
        Figures = FigureAssets.Provide(Assets);
        Effects = Effects.Provide(Assets, Layouts);
        Figures.Attachment = Effects.AttachmentOf;
        MapAssets.Provide(Assets);
    }

    public World World { get; }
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
