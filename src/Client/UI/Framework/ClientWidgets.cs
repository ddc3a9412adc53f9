using System.Text;

namespace Veloria.Client;

/// <summary>Brings windows to a world: their files, their classes and what they ask of the game.</summary>
public static class ClientWidgets
{
    /// <summary>Once for each world, after its registry has been entered and its texts are there.</summary>
    public static Layouts Provide(AssetStore store)
    {
        var world = World.Current;
        world.SetService(store);
        world.SetService<GameLink>(new ClientLink());
        WidgetAssets.Provide(store);
        Clips.Provide(store);
        FightFace.Provide(store);
        // The words of the screens that show before the text table is there.
        store.Provide("Update/", path => store.Read($"update/{path["Update/".Length..]}.txt") is { } text ? Encoding.UTF8.GetString(text) : null);
        LayoutClasses.Add(typeof(ClientWidgets).Assembly);
        return new(store) { HandledNames = PressNames.Of, Depths = WindowDepths.All };
    }
}
