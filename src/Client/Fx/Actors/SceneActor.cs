using System.Numerics;

namespace Veloria.Client;

/// <summary>A figure of the scenery that walks along z by itself.</summary>
public abstract class SceneActor : FxScript
{
    /// <summary>Turned and mirrored together, a figure still shows the side that the camera is meant to see.</summary>
    protected static void Face(SceneObject figure, bool back) =>
        (figure.Rotation, figure.Scale) = back ? (new Vector3(0, 180, 0), new Vector3(-1, 1, 1)) : (Vector3.Zero, Vector3.One);

    protected void Walk(SceneObject figure, float speed) => figure.MoveOwn(Vector3.UnitZ * (speed * Time.Delta));
}
