using System.Collections.Concurrent;
using System.Reflection;

namespace Veloria.Engine;

/// <summary>Component classes by the short names that layouts write. The game adds its own assembly.</summary>
public static class LayoutClasses
{
    static readonly ConcurrentDictionary<Assembly, bool> read = [];
    static readonly ConcurrentDictionary<string, Type> classes = [];

    static readonly Dictionary<string, string> shortNames = new()
    {
        ["Label"] = "UILabel", ["Sprite"] = "UISprite", ["Sliced"] = "UISlicedSprite", ["Filled"] = "UIFilledSprite",
        ["Panel"] = "UIPanel", ["Button"] = "MobUIClickButton", ["Touch"] = "BoxCollider",
        ["Particles"] = "ParticleSystem", ["Trail"] = "TrailRenderer", ["Line"] = "LineRenderer", ["Picture"] = "SpriteMesh",
        ["Mesh"] = "MeshRenderer",
    };

    static LayoutClasses() => Add(typeof(Component).Assembly);

    public static void Add(Assembly assembly)
    {
        if (read.ContainsKey(assembly)) return;
        foreach (var type in assembly.GetTypes())
            if (!type.IsAbstract && typeof(Component).IsAssignableFrom(type)) classes[type.Name] = type;
        // Only now: another thread that finds it here needs its classes at once.
        read[assembly] = true;
    }

    public static Type? Find(string name) => classes.GetValueOrDefault(shortNames.GetValueOrDefault(name, name));

    internal static string Nearest(string name) => Spelling.Nearest(name, classes.Keys.Concat(shortNames.Keys));

    /// <summary>
    /// Classes of the game take what they refer to by the names of their fields; those of the engine only what the
    /// layout writes down, since their fields ("lab", "target") are no names of particular things.
    /// </summary>
    internal static bool BindsByName(Type type) => type.Assembly != typeof(Component).Assembly;
}
