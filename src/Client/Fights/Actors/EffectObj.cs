using System.Numerics;

namespace Veloria.Client;

/// <summary>A bullet of the real-time fight: the rules of <see cref="Bullet"/> on a scene object that carries its models.</summary>
public sealed partial class EffectObj : Bullet
{
    public SceneObject Owner { get; } = new("Bullet");

    Vector3 place;

    public override Vector3 Position
    {
        get => place;
        set
        {
            place = value;
            view?.Follow();
        }
    }
}
