using System.Numerics;

namespace Veloria.Client;

/// <summary>A unit of the real-time fight: the rules of <see cref="BattleUnit"/> on a scene object. Only the director steps it.</summary>
public partial class Actor(SceneObject owner) : BattleUnit(RealTimeBattle.Instance)
{
    public SceneObject Owner { get; } = owner;

    // The units' root stands at the origin, so that local places are places in the world.
    public override Vector3 Position { get => Owner.Position; set => Owner.Position = value; }

    protected override Bullet NewBullet() => new EffectObj();
}
