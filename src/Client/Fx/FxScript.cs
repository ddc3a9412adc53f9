using System.Numerics;

namespace Veloria.Client;

/// <summary>A behaviour that the authors of effects, maps and layouts attach to an object. It changes looks only.</summary>
public abstract class FxScript : Component
{
    /// <summary>The generator for looks: an effect never changes the outcome of a fight.</summary>
    protected Chance Chance => World.Looks;

    /// <summary>A random entry; the list must not be empty.</summary>
    protected T Pick<T>(IReadOnlyList<T> list) => list[Chance.Range(0, list.Count)];

    /// <summary>Takes a random entry out of a list that isn't empty.</summary>
    protected T Take<T>(List<T> list)
    {
        var index = Chance.Range(0, list.Count);
        var entry = list[index];
        list.RemoveAt(index);
        return entry;
    }

    protected Vector3 Draw(Vector3 from, Vector3 to) => new(Chance.Range(from.X, to.X), Chance.Range(from.Y, to.Y), Chance.Range(from.Z, to.Z));

    /// <summary>Gives a renderer a fresh copy of its material, which no other renderer shows.</summary>
    protected static Material? CopyMaterial(Visual? renderer) => renderer == null ? null : renderer.CommonMaterial = renderer.CommonMaterial?.Copy();

    /// <summary>An active copy of a template, placed in its new parent before its clips begin.</summary>
    protected static SceneObject Spawn(SceneObject template, SceneObject parent, Vector3 at = default)
    {
        var copy = template.Copy(parent);
        copy.Position = at;
        copy.Active = true;
        return copy;
    }

    protected static void Show(IEnumerable<SceneObject?> objects, bool shown)
    {
        foreach (var each in objects) each?.Active = shown;
    }
}

/// <summary>Counts fixed steps or frames in rounds.</summary>
struct StepCounter
{
    public int Count;

    /// <summary>Raises the count. At the period it returns true and the count starts again at 0.</summary>
    public bool Reaches(int period)
    {
        if (++Count < period) return false;
        Count = 0;
        return true;
    }

    /// <summary>Raises the count. Above the limit it returns true and the count starts again at 0.</summary>
    public bool Exceeds(int limit) => Reaches(limit + 1);
}

/// <summary>Acts every <see cref="RandTime"/> fixed steps, first one whole period after its start.</summary>
public abstract class PeriodicScript : FxScript
{
    public int RandTime = 20;

    StepCounter steps;

    protected abstract void Redraw();

    protected override void FixedStep()
    {
        if (steps.Reaches(RandTime)) Redraw();
    }
}
