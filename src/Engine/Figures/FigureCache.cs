using System.Runtime.CompilerServices;

namespace Veloria.Engine.Figures;

/// <summary>Built figures, of more than a megabyte each: the latest few are kept, and the others for as long as something wears their skin.</summary>
sealed class FigureCache
{
    /// <summary>Both teams of a fight and of the one before.</summary>
    const int Kept = 24;

    /// <summary>The one that was asked for last stands at the end.</summary>
    readonly List<FigureModel> recent = [];
    readonly Dictionary<string, WeakReference<FigureModel>> known = [];

    // Scene objects refer to a model's picture and mesh, never to the model.
    readonly ConditionalWeakTable<Texture, FigureModel> wearers = [];

    readonly Dictionary<string, Task<FigureModel>> coming = [];

    /// <summary>Begins to build a figure on another thread, unless there is one already.</summary>
    public void Begin(string name, Func<string, FigureModel> build)
    {
        if (coming.ContainsKey(name) || known.TryGetValue(name, out var weak) && weak.TryGetTarget(out _)) return;
        coming[name] = Task.Run(() =>
        {
            var model = build(name);
            // Its first drawing needs them.
            MeshEdges.Of(model.Mesh);
            return model;
        });
    }

    public FigureModel GetOrBuild(string name, Func<string, FigureModel> build)
    {
        if (!known.TryGetValue(name, out var weak) || !weak.TryGetTarget(out var model))
        {
            known[name] = new(model = coming.Remove(name, out var begun) ? begun.GetAwaiter().GetResult() : build(name));
            wearers.Add(model.Picture, model);
        }
        recent.RemoveAll(other => ReferenceEquals(other, model));
        recent.Add(model);
        if (recent.Count > Kept) recent.RemoveAt(0);
        return model;
    }
}
