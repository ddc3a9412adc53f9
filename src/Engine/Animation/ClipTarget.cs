using System.Numerics;

namespace Veloria.Engine;

/// <summary>What one track of a clip moves on one object.</summary>
abstract class ClipTarget
{
    public abstract bool Alive { get; }
    public abstract Vector4 Value { get; set; }

    /// <summary>How many numbers the value has at most.</summary>
    public virtual int Width => 3;

    /// <summary>Turns are blended along the shortest way, not number by number.</summary>
    public virtual Vector4 Blend(Vector4 from, Vector4 to, float share) => Vector4.Lerp(from, to, share);

    /// <summary>The target of a track, or null when the object lacks what the track moves.</summary>
    public static ClipTarget? Of(SceneObject thing, string field, Animation player)
    {
        switch (field)
        {
            case "position": return new Place(thing, default);
            case "move": return new Place(thing, player.RestOf(thing).Place);
            case "rotation": return new Turn(thing, Quaternion.Identity);
            case "turn": return new Turn(thing, SceneObject.Turn(player.RestOf(thing).Turn));
            case "scale": return new Size(thing);
            case "active": return new Active(thing);
            case "alpha": return new Alpha(thing);
            case "color": return thing.Get<Widget>() is { } widget ? Member.Of(widget, "color") : null;
            case "visible": return thing.Get<Visual>() is { } visual ? Member.Of(visual, nameof(Component.Enabled)) : null;
        }
        var dot = field.IndexOf('.');
        if (dot < 0) return null;
        var owner = field[..dot];
        var name = field[(dot + 1)..];
        if (owner == "material") return thing.Get<Visual>()?.OwnMaterial is { } material ? new Shade(thing, material, name) : null;
        foreach (var component in thing.Components)
            if (component.GetType().Name == owner) return Member.Of(component, name);
        return null;
    }

    sealed class Place(SceneObject thing, Vector3 rest) : ClipTarget
    {
        public override bool Alive => thing.Alive;
        public override Vector4 Value
        {
            get => new(thing.Position - rest, 0);
            set => thing.Position = value.AsVector3() + rest;
        }
    }

    sealed class Turn(SceneObject thing, Quaternion rest) : ClipTarget
    {
        public override bool Alive => thing.Alive;
        public override Vector4 Value
        {
            get => new(rest.IsIdentity ? thing.Rotation : SceneObject.Angles(Quaternion.Inverse(rest) * SceneObject.Turn(thing.Rotation)), 0);
            set => thing.Rotation = rest.IsIdentity ? value.AsVector3() : SceneObject.Angles(rest * SceneObject.Turn(value.AsVector3()));
        }

        public override Vector4 Blend(Vector4 from, Vector4 to, float share) =>
            new(SceneObject.Angles(Quaternion.Slerp(SceneObject.Turn(from.AsVector3()), SceneObject.Turn(to.AsVector3()), share)), 0);
    }

    sealed class Size(SceneObject thing) : ClipTarget
    {
        public override bool Alive => thing.Alive;
        public override Vector4 Value { get => new(thing.Scale, 0); set => thing.Scale = value.AsVector3(); }
    }

    sealed class Active(SceneObject thing) : ClipTarget
    {
        public override int Width => 1;
        public override bool Alive => thing.Alive;
        public override Vector4 Value { get => new(thing.Active ? 1 : 0); set => thing.Active = value.X >= 0.5f; }
        public override Vector4 Blend(Vector4 from, Vector4 to, float share) => to;
    }

    sealed class Alpha(SceneObject thing) : ClipTarget
    {
        readonly List<Widget> widgets = [];
        public override int Width => 1;
        public override bool Alive => thing.Alive;
        public override Vector4 Value { get => new(Opacity.Of(thing)); set => Opacity.Set(thing, value.X, widgets); }
    }

    sealed class Shade(SceneObject thing, Material material, string property) : ClipTarget
    {
        public override int Width => 4;
        public override bool Alive => thing.Alive && thing.Get<Visual>()?.OwnMaterial == material;
        public override Vector4 Value { get => material.GetVector(property, Vector4.One); set => material.SetVector(property, value); }
    }

    sealed class Member(Component component, MemberChannels channels) : ClipTarget
    {
        public override int Width => 4;
        public override bool Alive => component.Alive;
        public override Vector4 Value { get => channels.Get(component); set => channels.Set(component, value); }

        public static Member? Of(Component component, string name) =>
            MemberChannels.Of(component.GetType(), name) is { } channels ? new(component, channels) : null;
    }
}
