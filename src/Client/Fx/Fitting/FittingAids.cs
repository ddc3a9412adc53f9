using System.Numerics;

namespace Veloria.Client;

/// <summary>Marks a piece of an effect that a unit scales to its own width.</summary>
public sealed class ChangeEffectScale : Component
{
    /// <summary>The body width at which the piece keeps scale 1.</summary>
    public float baseScale = 100;
}

/// <summary>Turns the particles of a mirrored unit the other way.</summary>
public sealed class particle_mirror_rotation : Component
{
    public ParticleSystem? part;

    protected override void FirstFrame()
    {
        if (part != null && Owner.WorldScale.X < 0) part.startRotation = -part.startRotation;
    }
}

/// <summary>Reads a place from one object, writes it to another, or both.</summary>
public sealed class SwitchPosition : Component
{
    [FromLayout] Vector3 worldPosition;
    public SceneObject? targetPostion, switchObj;
    public bool getPosition, setPosition;

    protected override void Frame()
    {
        if (getPosition && targetPostion is { Alive: true }) worldPosition = targetPostion.WorldPosition;
        if (setPosition && switchObj is { Alive: true }) switchObj.WorldPosition = worldPosition;
    }
}

/// <summary>For authors: tells the path of its object from the top of the scene.</summary>
public sealed class GetBipPos : Component
{
    public string BipPos = "";

    protected override void FirstFrame() => getPos();

    public void getPos() => BipPos = Owner.Path;
}
