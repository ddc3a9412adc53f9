using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

partial class Road
{
    /// <summary>What a guide points at; the nearest, where a branch guide points at the same time.</summary>
    protected static Highlight? Pointed => UIManager.UIManagerObj.AllBelow<Highlight>()
        .Where(static highlight => highlight.IsShown && Screen.Pointers.Find(highlight.Spot) is { } hit
            && (hit.IsWithin(highlight.Target) || highlight.Target.IsWithin(hit)))
        .MinBy(static highlight => highlight.Owner.WorldPosition.Z);
}
