using System.Numerics;

namespace Veloria.Client;

/// <summary>A unit of the real-time fight: the rules of <see cref="BattleUnit"/> on a scene object. Only the director steps it.</summary>
public partial class Actor(SceneObject owner) : BattleUnit(RealTimeBattle.Instance)
{
    public SceneObject Owner { get; } = owner;

    public override Vector3 Position { get => View.Place; set => View.Place = value; }

    protected override Bullet NewBullet() => new EffectObj();
}
