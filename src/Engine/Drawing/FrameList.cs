using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Something to draw in one go: flat pieces (four corners each), one solid shape, the line around it, or the smoothing of all
/// figures that stand so far. Clip rectangles are (left, bottom, right, top) in -1..1 of the picture.
/// </summary>
public readonly record struct DrawCall(Material Material, Vector4 Clip, int First, int Count, int Solid = -1, SolidPart Part = SolidPart.Body)
{
    public static readonly Vector4 Everything = new(-1, -1, 1, 1);
}

public enum SolidPart { Body, Line, Smoothing }

/// <summary>
/// Works out what a camera shows and in which order: solid shapes that hide things first, then everything flat back to
/// front, in as few draws as the order allows. Places come out in the camera's picture: x and y in -1..1, z in 0..1.
/// </summary>
public sealed partial class FrameList(World world)
{
    readonly List<Visual> visuals = [];
    readonly List<Camera> cameras = [];
    int seenOrder = -1;

    Standing[] standing = new Standing[256];
    int standingCount;

    /// <summary>A visual at its distance; the sort leaves equals in the order of the scene.</summary>
    readonly record struct Standing(ulong Key, int Order, Visual Visual) : IComparable<Standing>
    {
        public int CompareTo(Standing other) => Key != other.Key ? Key.CompareTo(other.Key) : Order.CompareTo(other.Order);
    }

    /// <summary>The active cameras, first to last.</summary>
    public IReadOnlyList<Camera> Cameras
    {
        get
        {
            Gather();
            return cameras;
        }
    }

    void Gather()
    {
        if (seenOrder == world.OrderVersion) return;
        seenOrder = world.OrderVersion;
        visuals.Clear();
        cameras.Clear();
        for (var i = 0; i < world.Roots.Count; i++) Gather(world.Roots[i]);
        // Few, and cameras of the same number must keep their order.
        for (var i = 1; i < cameras.Count; i++)
            for (var j = i; j > 0 && cameras[j].Order < cameras[j - 1].Order; j--) (cameras[j], cameras[j - 1]) = (cameras[j - 1], cameras[j]);
    }

    void Gather(SceneObject at)
    {
        if (!at.ActiveInScene) return;
        var components = at.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Visual visual) visuals.Add(visual);
            else if (components[i] is Camera camera) cameras.Add(camera);
        var children = at.Children;
        for (var i = 0; i < children.Count; i++) Gather(children[i]);
    }

    /// <summary>Lists what a camera shows in a picture of so many pixels.</summary>
    public void Build(Camera camera, int width, int height)
    {
        Gather();
        var aspect = (float)width / height;
        halfPixels = new(width / 2f, height / 2f);
        toPicture = camera.Projection(aspect);
        toView = camera.View;
        var depth = 1 / (camera.Far - camera.Near);
        scale = new(1 / (camera.OrthoSize * aspect), 1 / camera.OrthoSize, depth);
        nearest = -camera.Near * depth;
        Clear();
        Sort(camera);
        for (var i = 0; i < standingCount; i++) Add(standing[i].Visual);
        Assemble();
        Array.Clear(standing, 0, standingCount);
    }

    void Sort(Camera camera)
    {
        standingCount = 0;
        var layers = camera.Layers;
        for (var i = 0; i < visuals.Count; i++)
        {
            var visual = visuals[i];
            if (!visual.Running || (layers >> visual.Owner.Layer & 1) == 0) continue;
            if (standingCount == standing.Length) Array.Resize(ref standing, standingCount * 2);
            standing[standingCount++] = new(KeyOf(visual), i, visual);
        }
        standing.AsSpan(0, standingCount).Sort();
    }

    // In steps of 1/64, so that what stands level stays level when a turned camera measures it.
    ulong KeyOf(Visual visual)
    {
        var at = visual.SortPoint;
        var away = at.X * toView.M13 + at.Y * toView.M23 + at.Z * toView.M33 + toView.M43;
        var steps = (int)Math.Clamp(MathF.Round(away * 64), -2e9f, 2e9f);
        return (ulong)(uint)~(steps ^ int.MinValue) << 32 | (uint)(visual.depth ^ int.MinValue);
    }
}
