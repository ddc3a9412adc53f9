using System.Numerics;

namespace Veloria.Engine;

/// <summary>Where particles begin: inside an ellipse or on its edge, or inside a rectangle.</summary>
public enum ParticleShape { Disc, Ring, Box }

/// <summary>Upright, as their object stands, pointing where they fly, or lying on the ground.</summary>
public enum ParticleFacing { Viewer, Object, Way, Ground }

/// <summary>
/// Many short-lived pictures, or a single one that swells and fades: flashes, rings, smoke, sparks, leaves. Places and
/// speeds grow with the object, the size of the pictures doesn't.
/// </summary>
public sealed partial class ParticleSystem : EffectVisual
{
    /// <summary>So many at once is a mistake in a file.</summary>
    const int Most = 300;

    public bool playAutomatically = true;
    public float delay;

    /// <summary>Seconds for which particles appear; with <see cref="loop"/> it then begins anew.</summary>
    public float duration = 1;

    public bool loop;

    /// <summary>Particles at once at the beginning of each round, and a second all along.</summary>
    public int count;
    public float rate;

    public ParticleShape shape;

    /// <summary>Width and height of the shape, and how deep it reaches towards the viewer and away.</summary>
    public Vector3 area;

    /// <summary>Seconds each of them stays. 0: until the system ends, and what changes over a life repeats each second.</summary>
    public float life = 1;

    /// <summary>Width in units; the picture gives the height.</summary>
    public float startSize = 20;

    /// <summary>Degrees to the left, as the viewer sees it.</summary>
    public float startRotation;

    /// <summary>Part by which life, size and speed differ from one to the next.</summary>
    public float vary;

    /// <summary>Degrees by which the rotation differs to either side.</summary>
    public float varyRotation;

    /// <summary>Units a second.</summary>
    public float speed;

    /// <summary>Where they fly, in degrees from ahead over up, and how wide they spread; 360 is outwards to all sides.</summary>
    public float direction = 90, spread;

    /// <summary>Units a second gained downwards each second; below 0 they rise.</summary>
    public float gravity;

    /// <summary>Part of the speed that is lost each second, roughly.</summary>
    public float drag;

    /// <summary>Degrees a second in which each turns, half of them the other way if <see cref="varyRotation"/> is set.</summary>
    public float spin;

    /// <summary>Degrees a second in which all circle around the object's upright axis.</summary>
    public float circle;

    /// <summary>They stay where they were born when the object moves on.</summary>
    public bool leftBehind;

    public ParticleFacing facing;

    /// <summary>Width over a life, as a part of <see cref="startSize"/>.</summary>
    public AnimationCurve? size;

    /// <summary>Height over a life in the same measure; unless given it follows the width.</summary>
    public AnimationCurve? tall;

    /// <summary>Makes the picture higher than it is drawn; below 1 lower.</summary>
    public float height = 1;

    /// <summary>Evenly spaced over a life.</summary>
    public Color[] colors = [];

    /// <summary>Opacity over a life.</summary>
    public AnimationCurve? alpha;

    /// <summary>Columns and rows when the picture is a sheet of cells.</summary>
    public Vector2 cells = Vector2.One;

    /// <summary>How often a life runs through all cells; 0 gives each particle one of them.</summary>
    public float cellRounds;

    /// <summary>Whether particles appear or are still to be seen.</summary>
    public bool IsPlaying => playing || living > 0;

    /// <summary>Begins from the start; what already flies goes on.</summary>
    public void Play()
    {
        playing = true;
        clock = -delay;
        pendingBirths = 0;
        begun = false;
    }

    /// <summary>No more appear; those that are there live on.</summary>
    public void Stop() => playing = false;

    /// <summary>Removes all that are there.</summary>
    public void Clear() => living = 0;

    protected internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Clear();
        if (playAutomatically) Play();
    }
}
