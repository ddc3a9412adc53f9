using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fx;

/// <summary>A world with the fight camera on its rig, and nothing else.</summary>
public abstract class FxTest : IDisposable
{
    readonly Registry.Scope scope = Registry.Enter(new());

    protected FxTest() => Eye = StartScene.MainCamera.Owner;

    protected World World { get; } = new();
    protected SceneObject Eye { get; }

    public void Dispose()
    {
        World.Dispose();
        scope.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static AnimationClip Clip(string name, float seconds = 1) => new(name, seconds, ClipWrap.Once, [], []);

    protected static AnimationCurve Curve(string keys) => AnimationCurve.TryParse(keys, out var curve) ? curve : throw new FormatException(keys);

    protected static T Put<T>(T script, SceneObject? on = null) where T : Component => (T)(on ?? new()).Add(script);

    protected static MeshRenderer Surface(Material? material = null) => Put(new MeshRenderer { CommonMaterial = material ?? new("Effect") });

    protected static Animation Player(params string[] clips) => Put(new Animation { clips = [.. clips.Select(name => Clip(name))] });

    protected static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} is not {expected}");

    /// <summary>Fixed steps, a frame each.</summary>
    protected void Step(int count = 1)
    {
        for (var i = 0; i < count; i++) World.Frame(Time.Step);
    }

    /// <summary>The numbers of the fixed steps after which something holds.</summary>
    protected List<int> StepsWhere(int count, Func<bool> holds) => [.. Enumerable.Range(1, count).Where(_ => { Step(); return holds(); })];

    /// <summary>The numbers of the fixed steps in which a value changes.</summary>
    protected List<int> Changes<T>(int count, Func<T> read)
    {
        World.Frame(0);
        var last = read();
        return StepsWhere(count, () => !Equals(last, last = read()));
    }

    /// <summary>The numbers of the fixed steps in which an animation is started.</summary>
    protected List<int> Starts(int count, Func<Animation?> player) => StepsWhere(count, () =>
    {
        var playing = player()?.IsPlaying() == true;
        player()?.Stop();
        return playing;
    });
}
