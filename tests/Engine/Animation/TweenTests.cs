/*
 * Runs tweens and springs on one scene object and checks where it stands after a number of frames.
 * Mover gives most tests the same movement, 0 to 100 in half a second, so that a frame of 0.05
 * seconds moves the object by 10 and positions can be read as counts of frames. Other tests use
 * the static Begin methods, or start tweens through a button.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Animation;

public sealed class TweenTests : IDisposable
{
    readonly World world = new();
    readonly SceneObject thing = new("thing");
    public void Dispose() => world.Dispose();

    void Run(int frames, float seconds = 0.05f)
    {
        for (var i = 0; i < frames; i++) world.Frame(seconds);
    }

    TweenPosition Mover(float delay = 0, TweenStyle style = TweenStyle.Once)
    {
        // -5 lies outside the tween's range, so a test can tell an object that was never touched
        // from one that was set to the start.
        thing.Position = new(-5, 0, 0);
        var tween = thing.Add<TweenPosition>();
        (tween.from, tween.to, tween.duration, tween.delay, tween.style) = (Vector3.Zero, new(100, 0, 0), 0.5f, delay, style);
        return tween;
    }

    sealed class Listener : Component
    {
        public List<object> heard = [];
        public void Done(Tween tween) => heard.Add(tween);
    }

    [Fact]
    public void The_object_keeps_its_value_during_the_delay_and_the_end_is_told_once()
    {
        var listener = new SceneObject("window").Add<Listener>();
        var tween = Mover(delay: 0.2f);
        (tween.eventReceiver, tween.callWhenFinished) = (listener.Owner, "Done");
        // The delay lasts four frames, so after three the object is still at -5. After nine, 0.25
        // of the 0.5 seconds are done, which is 50. The last ten frames go well past the end to
        // show that Done isn't called again.
        Run(3);
        Assert.Equal(-5, thing.Position.X);
        Run(6);
        Assert.Equal(50, thing.Position.X, 0.01f);
        Run(10);
        Assert.Equal((100, false), (thing.Position.X, tween.Enabled));
        Assert.Equal([tween], listener.heard);
    }

    [Fact]
    public void Reverse_starts_where_it_stands_and_forward_does_not_rewind()
    {
        var tween = Mover();
        // Five frames reach 50, and one frame back gives 40, not 90, as a reverse from the far end
        // would.
        Run(5);
        tween.PlayReverse();
        Run(1);
        Assert.Equal(40, thing.Position.X, 0.01f);
        Run(20);
        Assert.Equal((0, false), (thing.Position.X, tween.Enabled));
        tween.PlayForward();
        Run(20);
        // The tween already stands at its end, so playing forward again must leave it at 100.
        tween.PlayForward();
        Run(1);
        Assert.Equal(100, thing.Position.X);
        tween.Reset();
        Assert.Equal((0, false), (thing.Position.X, tween.Enabled));
    }

    /// <summary>
    /// Thirteen frames go 130 along a way of 100: Loop starts again and stands at 30, PingPong is
    /// on its way back at 70. After 23 frames PingPong is on its third way, forward again, at 30.
    /// </summary>
    [Theory]
    [InlineData(TweenStyle.Loop, 13, 30)]
    [InlineData(TweenStyle.PingPong, 13, 70)]
    [InlineData(TweenStyle.PingPong, 23, 30)]
    public void Loop_and_ping_pong_tweens_repeat(TweenStyle style, int frames, float x)
    {
        Mover(style: style);
        Run(frames);
        Assert.Equal(x, thing.Position.X, 0.05f);
    }

    /// <summary>
    /// With gameTime no time passes at scale 0, yet the result is 0 and not -5: the first frame
    /// already sets the start value.
    /// </summary>
    [Theory]
    [InlineData(false, 50)]
    [InlineData(true, 0)]
    public void Tweens_run_at_time_scale_0_unless_gameTime_is_set(bool gameTime, float x)
    {
        world.Time.Scale = 0;
        Mover().gameTime = gameTime;
        Run(5);
        Assert.Equal(x, thing.Position.X, 0.01f);
    }

    [Fact]
    public void Tween_can_be_restarted_from_its_onFinished()
    {
        var rounds = 0;
        void Again(Tween _)
        {
            // Begin is called while the finished tween is still reporting its end, so the end must
            // not switch off what the handler has just started. Three rounds of one unit each lead
            // to 3.
            if (++rounds < 3) TweenPosition.Begin(thing, 0.1f, thing.Position + Vector3.UnitX).onFinished = Again;
        }
        TweenPosition.Begin(thing, 0.1f, Vector3.UnitX).onFinished = Again;
        Run(20);
        Assert.Equal((3, 3f), (rounds, thing.Position.X));
    }

    [Fact]
    public void Alpha_reaches_widgets_that_joined_the_group_while_it_runs()
    {
        new SceneObject("a", thing).Add<UISprite>();
        TweenAlpha.Begin(thing, 0.2f, 0);
        // The second widget joins after two frames. One frame later 0.15 of 0.2 seconds are over,
        // and both must show 0.25, so the tween can't rely on a list of widgets made at its start.
        Run(2);
        var late = new SceneObject("b", thing).Add<UISprite>();
        Run(1);
        Assert.Equal(0.25f, late.alpha, 0.01f);
        Assert.Equal(0.25f, thing.Children[0].Get<UISprite>()!.alpha, 0.01f);
    }

    [Fact]
    public void Tween_ignores_the_length_of_a_very_long_first_frame()
    {
        Mover();
        // A full 3 seconds would finish the tween at once. 10 means that only 0.05 seconds were
        // counted.
        Run(1, seconds: 3);
        Assert.Equal(10, thing.Position.X, 0.01f);
    }

    /// <summary>
    /// The share is 1 - e^(-strength * seconds): 13 * 0.05 = 0.65 gives 0.478. The huge strength
    /// shows that a step ends at the target and doesn't shoot past it. Scale 0 shows that springs
    /// run on real time.
    /// </summary>
    [Theory]
    [InlineData(13, 0.05f, 0.478f)]
    [InlineData(100000, 0.05f, 1)]
    public void Springs_move_by_the_same_share_however_long_a_frame_is(float strength, float seconds, float share)
    {
        world.Time.Scale = 0;
        var spring = SpringPosition.Begin(thing, new(100, 0, 0), strength);
        world.Frame(seconds);
        Assert.Equal(100 * share, thing.Position.X, 0.1f);
        // The way left only shrinks by a share each frame, so the exact 100 and the disabled
        // spring show that it jumps to the target once it is close.
        Run(20);
        Assert.Equal((new Vector3(100, 0, 0), false), (thing.Position, spring.Enabled));
    }

    [Fact]
    public void A_button_plays_only_the_tweens_of_its_group()
    {
        var (open, close) = (Mover(), thing.Add<TweenScale>());
        (open.Enabled, close.Enabled, open.tweenGroup, close.tweenGroup) = (false, false, 1, 0);
        var button = new SceneObject("switch").Add<ButtonTween>();
        (button.tweenTarget, button.tweenGroup) = (thing, 1);
        // Pressing down starts nothing, the tween begins on release. The tween of group 0 stays
        // off although it is on the same object.
        button.Owner.Send("OnPress", true);
        Assert.False(open.Enabled);
        button.Owner.Send("OnPress", false);
        Assert.Equal((true, false), (open.Enabled, close.Enabled));
    }
}
