/*
 * Plays small animation clips on a figure and checks the positions, rotations, flags and calls
 * that come out. The constructor reads the clips from one text, hands them to a player on the
 * figure and switches automatic play off, so a test starts a clip itself and then steps the world
 * with Run. Figure, arm, hips and listener are shared by the tests of the class, but xUnit makes a
 * new instance for each case, so no pose carries over. The last test needs no player and checks
 * only the reader's messages.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Animation;

public sealed class ClipTests : IDisposable
{
    /// <summary>
    /// Times are seconds and a key is written time:value, with an optional way of moving behind it.
    /// In "hit" the pose at 0.4 repeats the one at 0, so the hips go up 10 and come back. "Missing"
    /// names an object that the constructor doesn't make, and "." is the object that carries the
    /// player. The tests' expected numbers are worked out from these keys, so a changed key changes
    /// them too.
    /// </summary>
    const string Figure = """
        let Arm = Hips/Arm
        clip idle 1 loop linear
          Arm rotation 0:0 0.5:90 1:0
        clip hit 0.4 linear
          pose 0
            Hips move 0 0 0
            Arm rotation 0 0 0
          pose 0.2
            Hips move 0 10 0
            Arm rotation 0 0 350
          pose 0.4 = 0
          Missing position 0:0 0.4:50
          call 0 Struck early
          call 0.3 Struck 7
        clip turned 1 linear
          Arm rotation 0:0,0,350 1:0,0,350
        clip show 0.2
          Arm active 0:off 0.1:on:hold
          . Listener.tint 0:#000000 0.2:#ff0000:linear
          . Listener.flag 0:0 0.2:1:hold
          . Listener.size.y 0:1 0.2:3:linear
        """;

    /// <summary>
    /// Field initialisers run in the order they are written, so the world exists before the first
    /// scene object is made. Keep it first.
    /// </summary>
    readonly World world = new();
    readonly SceneObject figure = new("figure");
    readonly SceneObject hips, arm;
    /// <summary>
    /// The full name is needed because a bare Animation would mean the namespace that these tests
    /// are in.
    /// </summary>
    readonly Veloria.Engine.Animation player;
    readonly Listener listener;

    public ClipTests()
    {
        // The rest height of 100 shows that "move" adds to the rest position: a move of 10 gives
        // 110.
        hips = new("Hips", figure) { Position = new(0, 100, 0) };
        arm = new("Arm", hips);
        listener = figure.Add<Listener>();
        player = figure.Add<Veloria.Engine.Animation>();
        player.playAutomatically = false;
        player.clips.AddRange(Clips.Read(Figure, "figure.clip"));
    }

    public void Dispose() => world.Dispose();

    public sealed class Listener : Component
    {
        /// <summary>
        /// These public fields and Struck are reached by name from the clip text, so renaming one
        /// here means changing the text too.
        /// </summary>
        public Color tint;
        public bool flag;
        public Vector2 size = new(5, 5);
        public List<object> heard = [];
        public void Struck(string with) => heard.Add(with);
    }

    public sealed class Window : Component
    {
        public int heard;
        public void Opened(int times) => heard += times;
    }

    /// <summary>
    /// A frame is 0.05 seconds, so Run(4) plays 0.2 seconds, half of "hit".
    /// </summary>
    void Run(int frames)
    {
        for (var i = 0; i < frames; i++) world.Frame(0.05f);
    }

    [Fact]
    public void A_clip_starts_at_once_ends_by_itself_and_leaves_its_pose()
    {
        Assert.True(player.Play("hit"));
        Run(4);
        Assert.Equal((110, 350, true), (hips.Position.Y, arm.Rotation.Z, player.IsPlaying("hit")));
        Run(4);
        Assert.Equal((100, false), (hips.Position.Y, player.IsPlaying()));
        Assert.False(player.Play("unknown"));
        // Stopping after 0.1 seconds, half way to the pose at 0.2, leaves the hips at 105. The
        // three frames that follow show that nothing moves them on or back to rest.
        player.Play("hit");
        Run(2);
        player.Stop();
        Run(3);
        Assert.Equal(105, hips.Position.Y, 0.01f);
    }

    [Fact]
    public void A_queued_clip_follows_and_playing_another_forgets_it()
    {
        player.Play("hit");
        player.PlayQueued("idle");
        Run(8);
        Assert.Equal("idle", player.Playing);
        // "idle" loops, so if Play("show") had kept the queue, "idle" would still be running after
        // 20 frames and Playing would not be null.
        player.Play("hit");
        player.PlayQueued("idle");
        player.Play("show");
        Run(20);
        Assert.Null(player.Playing);
    }

    [Fact]
    public void A_cross_fade_turns_the_short_way()
    {
        player.Play("idle");
        player.CrossFade("turned", 0.2f);
        Run(2);
        // Half way from 0 to 350 degrees is 355, not 175.
        Assert.Equal(355, arm.Rotation.Z, 0.5f);
        Run(2);
        Assert.Equal(350, arm.Rotation.Z, 0.01f);
    }

    [Fact]
    public void A_cross_fade_keeps_the_pose_it_began_with_while_the_scene_changes()
    {
        // After one frame of 0.05 seconds "idle" has reached 90 * 0.05 / 0.5 = 9 degrees and the
        // fade 0.05 / 0.2 = 0.25, which gives 40 + (9 - 40) * 0.25 = 32.25. The object made in
        // between must not disturb the remembered 40.
        arm.Rotation = new(0, 0, 40);
        player.CrossFade("idle", 0.2f);
        _ = new SceneObject("another");
        Run(1);
        // A quarter of the way from 40 to the clip's 9 degrees.
        Assert.Equal(32.25f, arm.Rotation.Z, 0.1f);
    }

    [Fact]
    public void Object_created_after_the_start_of_a_clip_is_animated_from_its_first_frame()
    {
        // The object is made after the fade began, yet it fades from its own 100 to the clip's
        // 6.25 (50 * 0.05 / 0.4): a quarter of the way is about 76.6. Unlike "move", "position" is
        // absolute.
        player.CrossFade("hit", 0.2f);
        var late = new SceneObject("Missing", figure) { Position = new(100, 0, 0) };
        Run(1);
        Assert.Equal(76.6f, late.Position.X, 0.1f);
    }

    /// <summary>
    /// Four frames at half speed play 0.1 seconds of "idle", which is 90 * 0.1 / 0.5 = 18 degrees.
    /// Scale 2 doubles that and scale 0 freezes it, unless realTime makes the player disregard the
    /// scale.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void Clip_speed_follows_SetSpeed_and_the_chosen_clock(float scale, bool realTime)
    {
        world.Time.Scale = scale;
        player.realTime = realTime;
        player.SetSpeed("idle", 0.5f);
        player.Play("idle");
        Run(4);
        Assert.Equal(realTime ? 18 : 18 * scale, arm.Rotation.Z, 0.01f);
    }

    [Fact]
    public void Clip_events_call_components_beside_the_player_or_its_event_receiver()
    {
        player.Play("hit");
        // The whole clip is played, past its call at 0.3, yet only "early" is heard: Struck takes
        // a string, and the other argument is the number 7.
        Run(8);
        Assert.Equal<object>(["early"], listener.heard);

        var window = new SceneObject("window").Add<Window>();
        player.eventReceiver = window.Owner;
        // Seven frames are 0.35 seconds of a clip that loops every 0.2, so the call at 0.1 comes
        // twice, at 0.1 and 0.3, and adds 3 each time.
        player.clips.AddRange(Clips.Read("clip bell 0.2 loop\n call 0.1 Opened 3", "x"));
        player.Play("bell");
        Run(7);
        Assert.Equal(6, window.heard);
    }

    [Fact]
    public void Clips_animate_active_flags_and_fields_of_components()
    {
        player.Play("show");
        Run(1);
        Assert.Equal((false, false), (arm.Active, listener.flag));
        // At 0.1 seconds, half way, red is 0.5 and size.y is 2, between 1 and 3. size.x keeps its
        // 5 because the clip names only y. A "hold" key takes effect when its time comes: the arm
        // is on now, the flag only at 0.2.
        Run(1);
        Assert.True(arm.Active);
        Assert.Equal((0.5f, new Vector2(5, 2)), (listener.tint.R, listener.size));
        Run(2);
        Assert.True(listener.flag);
    }

    [Fact]
    public void A_copy_made_in_mid_movement_keeps_rest_clips_and_speeds()
    {
        player.SetSpeed("hit", 0.5f);
        player.Play("hit");
        player.AddClip(player.GetClip("idle")!, "ani");
        // At half speed eight frames play 0.2 seconds, so the copy is made while the hips stand at
        // 110. Its first pose must still be 100: had it taken 110 for its rest, "hit" would start
        // 10 too high.
        Run(8);
        Assert.Equal(110, hips.Position.Y);
        var twin = figure.Copy().Get<Veloria.Engine.Animation>()!;
        Assert.False(twin.IsPlaying());
        Assert.True(twin.HasClip("ani"));
        twin.Play("hit");
        Assert.Equal(100, twin.Owner.Children[0].Position.Y);
        Assert.Equal(0.5f, twin.GetSpeed("hit"));
    }

    [Fact]
    public void The_default_clip_starts_whenever_the_object_appears_unless_told_otherwise()
    {
        player.playAutomatically = true;
        player.clip = player.GetClip("idle");
        figure.Active = false;
        // A clip asked for while the figure is hidden wins over the default when it appears.
        // Hiding it again ends that clip, so the next appearance starts "idle".
        player.Play("hit");
        figure.Active = true;
        Assert.Equal("hit", player.Playing);
        figure.Active = false;
        figure.Active = true;
        Assert.Equal("idle", player.Playing);
        // Removing the clip that is playing also stops it, and Play() then has no default left to
        // start.
        player.RemoveClip("idle");
        Assert.False(player.HasClip("idle") || player.IsPlaying() || player.Play());
    }

    [Fact]
    public void Playing_a_clip_allocates_nothing()
    {
        // The first five frames let one-time work happen before measuring. The 100 measured frames
        // are 5 seconds, so the return to the start of the loop is covered as well.
        player.Play("idle");
        Run(5);
        Assert.Equal(0, Heap.TakenBy(() => Run(100)));
    }

    /// <summary>
    /// The number after "x:" is the line of the text, counted from 1. The good clip added behind
    /// each bad line must still be read, and without events: a call that stands before any clip may
    /// not slip into the next one.
    /// </summary>
    [Theory]
    [InlineData("Arm rotation 0:0", "x:1: no clip has begun yet")]
    [InlineData("call 0 Struck", "x:1: no clip has begun yet")]
    [InlineData("clip a", "x:1: a clip has a name and a length")]
    [InlineData("clip a 1 smoth", "x:1: 'smoth' is neither")]
    [InlineData("clip a 1\nArm rotation 5", "x:2: '5' is no key")]
    [InlineData("clip a 1\nArm rotation 0:0:sideways", "x:2: 'sideways' is no way of moving")]
    [InlineData("clip a 1\npose 1 = 0", "x:2: there is no pose at 0 yet")]
    public void Bad_lines_of_a_clip_file_are_reported_and_skipped(string text, string problem)
    {
        LogWatch.Allow("x:");
        var problems = Clips.Problems(text + "\nclip good 1\n", "x");
        Assert.StartsWith(problem, Assert.Single(problems));
        Assert.Contains(Clips.Read(text + "\nclip good 1\n", "x"), clip => clip is { Name: "good", Events: [] });
    }
}
