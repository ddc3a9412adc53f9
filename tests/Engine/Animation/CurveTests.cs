/*
 * Evaluates animation curves at chosen times and compares the results with values worked out by
 * hand. Some curves are built from keys with a time, a value and two slopes, others are parsed
 * from text or taken from an Ease. Together the cases cover times outside the keys, keys without a
 * span between them, the ways of moving between keys, and texts that must be refused.
 */
using Veloria.Engine;

namespace Veloria.Tests.Engine.Animation;

public sealed class CurveTests
{
    /// <summary>
    /// Slopes of 10 make a straight line from 0 to 10. It starts at time 1, not 0, so a wrap that
    /// forgets the start of the curve gives wrong values.
    /// </summary>
    static readonly CurveKey[] ramp = [new(1, 0, 10, 10), new(2, 10, 10, 10)];

    /// <summary>
    /// The span is 1 long: Loop takes 2.25 back to 1.25, which is 2.5, while PingPong mirrors it to
    /// 1.75, which is 7.5. Before the start, 0.75 becomes 1.75 with Loop and 1.25 with PingPong.
    /// </summary>
    [Theory]
    [InlineData(CurveEdge.Clamp, 0.25f, 0)]
    [InlineData(CurveEdge.Clamp, 1.5f, 5)]
    [InlineData(CurveEdge.Clamp, 9f, 10)]
    [InlineData(CurveEdge.Loop, 2.25f, 2.5f)]
    [InlineData(CurveEdge.Loop, 0.75f, 7.5f)]
    [InlineData(CurveEdge.PingPong, 2.25f, 7.5f)]
    [InlineData(CurveEdge.PingPong, 3.25f, 2.5f)]
    [InlineData(CurveEdge.PingPong, 0.75f, 2.5f)]
    public void Curve_edges_clamp_repeat_or_mirror(CurveEdge edge, float time, float value) =>
        Assert.Equal(value, new AnimationCurve(ramp) { Before = edge, After = edge }.Evaluate(time), 1e-3f);

    /// <summary>
    /// With both keys at 0 the span is zero, and a remainder by zero would give NaN for Loop and
    /// PingPong. Each edge must give the first value before the step, the second at it and after
    /// it.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 1)]
    [InlineData(5, 1)]
    public void Two_curve_keys_at_the_same_time_form_a_step(float time, float value)
    {
        foreach (var edge in Enum.GetValues<CurveEdge>())
            Assert.Equal(value, new AnimationCurve(new CurveKey(0, 0, 1, 1), new CurveKey(0, 1, 1, 1)) { Before = edge, After = edge }.Evaluate(time));
    }

    /// <summary>
    /// A bare word is a curve from 0 to 1. In a list of keys the word behind a key rules the
    /// stretch that leads to it, so "2:0:hold" keeps 7 until time 2. "smooth" at 0.25 is 3 * 0.0625
    /// - 2 * 0.015625 = 0.15625.
    /// </summary>
    [Theory]
    [InlineData("linear", 0.5f, 0.5f)]
    [InlineData("in", 0.5f, 0.25f)]
    [InlineData("out", 0.5f, 0.75f)]
    [InlineData("smooth", 0.25f, 0.15625f)]
    [InlineData("hold", 0.999f, 0)]
    [InlineData("hold", 1, 1)]
    [InlineData("0:5 1:7:linear 2:0:hold", 0.5f, 6)]
    [InlineData("0:5 1:7:linear 2:0:hold", 1.9f, 7)]
    [InlineData("0:0 1:1:linear loop", 3.25f, 0.25f)]
    public void Curve_texts_are_parsed(string text, float time, float value)
    {
        Assert.True(AnimationCurve.TryParse(text, out var curve));
        Assert.Equal(value, curve.Evaluate(time), 1e-4f);
    }

    [Fact]
    public void Ease_Over_overshoots_and_ends_at_1()
    {
        var curve = Ease.Over.Curve();
        Assert.True(Enumerable.Range(0, 100).Max(i => curve.Evaluate(i / 100f)) is > 1.05f and < 1.15f);
        Assert.Equal(1, curve.Evaluate(1));
    }

    [Fact]
    public void Flow_keys_keep_a_looping_curve_smooth()
    {
        // A flow key's slope follows from its neighbours. At the seam, time 4, these are -1 at
        // time 3 and, round the loop, 1 at time 1, so the slope is (1 + 1) / 2 = 1.
        Assert.True(AnimationCurve.TryParse("0:0:flow 1:1:flow 2:0:flow 3:-1:flow 4:0:flow loop", out var curve));
        // Measures across the point, so at time 4 it takes one sample on each side of the seam.
        float Speed(float at) => (curve.Evaluate(at + 0.01f) - curve.Evaluate(at - 0.01f)) / 0.02f;
        Assert.Equal(1, Speed(4), 0.05f);
        Assert.Equal(-1, Speed(2), 0.05f);
        Assert.Equal(0, Speed(1), 0.05f);
    }

    [Theory]
    [InlineData("")]
    [InlineData("1:2:3:4")]
    [InlineData("0:0 1:x")]
    [InlineData("0:0 1:1:sideways")]
    public void Invalid_curve_texts_are_refused(string text) => Assert.False(AnimationCurve.TryParse(text, out _));
}
