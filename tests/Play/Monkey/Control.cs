using System.Numerics;
using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>Something that takes touches now, and a place where it does.</summary>
sealed partial record Control(SceneObject Thing, Vector2 At)
{
    /// <summary>In halves of the touch box. The middle of a backdrop is covered by its window.</summary>
    static readonly Vector2[] probes = [new(0), new(-0.9f, -0.9f), new(0.9f, 0.9f), new(0.9f, -0.9f), new(-0.9f, 0.9f), new(0, -0.9f)];

    public string Name { get; } = ScreenCheck.NameOf(Thing);

    /// <summary>The same for all cells of a list, so that a long list doesn't pass for many untried buttons.</summary>
    public string Kind => CellNumber().Replace(Name, "#");

    public static List<Control> All()
    {
        var edge = World.Current.Service<WindowSpace>().Size / 2 - Vector2.One;
        var found = new List<Control>();
        foreach (var box in UIManager.UIManagerObj.AllBelow<BoxCollider>())
        {
            if (!box.Running) continue;
            var centre = Screen.PlaceOf(box.Owner);
            var half = Vector2.Abs((box.size * box.Owner.WorldScale).AsVector2()) / 2;
            var shown = new Area(centre - half, centre + half).Intersect(new(-edge, edge));
            if (shown.IsEmpty) continue;
            foreach (var probe in probes)
            {
                var at = shown.Centre + probe * shown.Size / 2;
                if (Screen.Pointers.Find(at) != box.Owner) continue;
                found.Add(new(box.Owner, at));
                break;
            }
        }
        return found;
    }

    // One digit mostly tells tabs and the buttons of a bar apart.
    [GeneratedRegex(@"\d{2,}")]
    private static partial Regex CellNumber();
}
