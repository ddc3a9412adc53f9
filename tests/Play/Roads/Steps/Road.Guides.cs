using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

partial class Road
{
    /// <summary>What a guide points at; the nearest, where a branch guide points at the same time.</summary>
    protected static Highlight? Pointed => UIManager.UIManagerObj.AllBelow<Highlight>()
        .Where(static highlight => highlight.IsShown && Screen.Pointers.Find(highlight.Spot) is { } hit
            && (IsWithin(hit, highlight.Target) || IsWithin(highlight.Target, hit)))
        .MinBy(static highlight => highlight.Owner.WorldPosition.Z);

    static bool IsWithin(SceneObject? thing, SceneObject above) => thing != null && (thing == above || IsWithin(thing.Parent, above));
}
