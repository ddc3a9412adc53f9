using System.Numerics;

namespace Veloria.Engine;

partial class ParticleSystem
{
    struct Particle
    {
        /// <summary>Ahead, up and nearer: from the object, or from the world's centre when left behind.</summary>
        public Vector3 At, Way;
        public float Age, Life, Size, Turn, Spin;
        public int Picture;
        public float Cell;
    }

    Particle[] particles = [];
    int living;
    bool playing, begun;
    float clock, pendingBirths;
    Vector3 lastOrigin;

    private protected override void Show(float seconds)
    {
        if (!playing && living == 0) return;
        var basis = ViewBasis.Of(Owner);
        if (!begun) lastOrigin = basis.Origin;
        Fly(seconds);
        if (playing) Emit(seconds, basis);
        lastOrigin = basis.Origin;
        Draw(basis);
    }

    void Fly(float seconds)
    {
        if (seconds <= 0) return;
        var kept = 1 / (1 + drag * seconds);
        var (sin, cos) = MathF.SinCos(circle * seconds * (MathF.PI / 180));
        for (var i = 0; i < living; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Life > 0 ? particle.Age >= particle.Life : !playing)
            {
                // The order is kept: later ones lie on top.
                particle.Life = -1;
                continue;
            }
            particle.Way.Y -= gravity * seconds;
            particle.Way *= kept;
            particle.At += particle.Way * seconds;
            particle.Turn += particle.Spin * seconds;
            if (circle == 0) continue;
            var x = particle.At.X;
            var z = particle.At.Z;
            particle.At.X = x * cos - z * sin;
            particle.At.Z = x * sin + z * cos;
        }
        RemoveDead();
    }

    void RemoveDead()
    {
        var kept = 0;
        for (var i = 0; i < living; i++)
        {
            if (particles[i].Life < 0) continue;
            if (kept != i) particles[kept] = particles[i];
            kept++;
        }
        living = kept;
    }

    void Emit(float seconds, in ViewBasis basis)
    {
        clock += seconds;
        if (clock < 0) return;
        if (!begun)
        {
            begun = true;
            Burst(basis);
        }
        if (clock >= duration)
        {
            // What has no life of its own lasts until somebody stops or removes it.
            if (life <= 0) return;
            playing = loop && duration > 0;
            if (!playing) return;
            clock %= duration;
            Burst(basis);
        }
        var due = rate * seconds;
        pendingBirths += due;
        // Each is born where the object was when its time came.
        for (; pendingBirths >= 1; pendingBirths--) Add(basis, World.Looks.Unit(), Math.Min((pendingBirths - 1) / due, 1));
    }

    void Burst(in ViewBasis basis)
    {
        for (var i = 0; i < count; i++) Add(basis, (float)i / count, 0);
    }

    /// <param name="basis">The object.</param>
    /// <param name="round">Where on a ring, from 0 to 1: those of one burst stand evenly.</param>
    /// <param name="back">How far back on the way since the last frame.</param>
    void Add(in ViewBasis basis, float round, float back)
    {
        if (living >= Most) return;
        if (living == particles.Length) GrowBuffer();
        var chance = World.Looks;
        var place = Begin(chance, round, out var outwards);
        var angle = (spread >= 360 ? outwards : direction + chance.Range(-spread / 2, spread / 2)) * (MathF.PI / 180);
        var way = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * (speed * Vary(chance));
        ref var particle = ref particles[living++];
        particle = new()
        {
            At = place, Way = way, Life = life * Vary(chance), Size = startSize * Vary(chance),
            Turn = startRotation + chance.Range(-varyRotation, varyRotation),
            Spin = varyRotation > 0 && chance.Unit() < 0.5f ? -spin : spin,
            Picture = sprite.Length > 1 ? chance.Range(0, sprite.Length) : 0, Cell = chance.Unit(),
        };
        if (!leftBehind) return;
        // The places of those that stay behind are the world's: along the screen and towards the viewer.
        var grown = new Vector3(basis.Scale, 1);
        particle.At = Flat(basis.Origin + (lastOrigin - basis.Origin) * back + basis.Way(place * grown), basis.Nearer);
        particle.Way = Flat(basis.Way(way * grown), basis.Nearer);
    }

    /// <summary>Sized for the most particles that can be alive at once, so that the array never grows during play.</summary>
    void GrowBuffer()
    {
        var longest = life * (1 + vary);
        var bursts = loop && duration > 0 ? MathF.Floor(longest / duration) + 1 : 1;
        var peak = count * bursts + rate * (loop ? longest : MathF.Min(longest, duration)) + 1;
        // Clips and code can change the numbers later.
        Array.Resize(ref particles, Math.Clamp(Math.Max(living * 2, (int)MathF.Ceiling(peak)), 4, Most));
    }

    float Vary(Chance chance) => vary > 0 ? chance.Range(1 - vary, 1 + vary) : 1;

    /// <summary>A place in the shape, and the direction in which it lies from the middle.</summary>
    Vector3 Begin(Chance chance, float round, out float outwards)
    {
        outwards = 360 * (shape == ParticleShape.Ring ? round : chance.Unit());
        if (area == default) return default;
        if (shape == ParticleShape.Box)
        {
            var at = new Vector3(chance.Unit() - 0.5f, chance.Unit() - 0.5f, chance.Unit() - 0.5f) * area;
            outwards = MathF.Atan2(at.Y, at.X) * (180 / MathF.PI);
            return at;
        }
        var (sin, cos) = MathF.SinCos(outwards * (MathF.PI / 180));
        var away = shape == ParticleShape.Ring ? 0.5f : 0.5f * MathF.Sqrt(chance.Unit());
        // A ring that has depth but no height lies on the ground.
        return new Vector3(cos, sin, area.Y == 0 ? sin : 0) * area * away;
    }

    /// <summary>Between the world's axes and (along the screen, up, nearer).</summary>
    static Vector3 Flat(Vector3 world, Vector3 nearer) => nearer.X != 0 ? new(world.Z, world.Y, world.X) : new(world.X, world.Y, -world.Z);
}
