using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// An orthographic camera that looks along its own +z. The window camera is named "UICamera"; the main camera sits below
/// a rig that shakes.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The camera that shows fights, if the scene has one.</summary>
    public static Camera? Main => World.Current.ExistingService<Camera>();

    /// <summary>Half the visible height.</summary>
    public float OrthoSize = 320;

    public float Near = -5000, Far = 20000;

    /// <summary>Which layers it draws: bit n stands for layer n.</summary>
    public int Layers = -1;

    /// <summary>Lower numbers draw first.</summary>
    public int Order;

    /// <summary>Colour behind everything, or none to draw over what is there.</summary>
    public Color? Background;

    /// <summary>Whether second and further fingers reach what this camera shows; the first always does.</summary>
    public bool SeveralTouches = true;

    /// <summary>From the world to the camera's own space: x right, y up, z away.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Owner.WorldPosition) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Owner.WorldRotation));

    /// <summary>From the world to the screen: x and y in -1..1, z in 0..1, nearer is smaller.</summary>
    public Matrix4x4 Projection(float aspect)
    {
        var flat = Matrix4x4.Identity;
        flat.M11 = 1 / (OrthoSize * aspect);
        flat.M22 = 1 / OrthoSize;
        flat.M33 = 1 / (Far - Near);
        flat.M43 = -Near / (Far - Near);
        return View * flat;
    }

    /// <summary>The world point under a place on the screen (-1..1, y up), in the camera's own plane.</summary>
    public Vector3 FromScreen(Vector2 place, float aspect) =>
        Owner.WorldPosition + Vector3.Transform(new(place.X * OrthoSize * aspect, place.Y * OrthoSize, 0), Owner.WorldRotation);
}
