/*
 * Pins down how scene objects and their components behave when a world runs frames. Small
 * components defined here write each callback into a list or run an action handed to them; the
 * tests then call world.Frame with chosen lengths and compare the list, whose order is the point
 * of most checks. Other tests copy object trees, move objects between parents or compare turns
 * without running a frame. The world is made before the test body and disposed after it, and
 * objects join it without being given it.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Scene;

public sealed class SceneTests : IDisposable
{
    readonly World world = new();
    readonly List<string> calls = [];

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Writes its callbacks into calls, each with tag in front. While calls is null it is silent,
    /// so what happens before a test sets the list goes unrecorded.
    /// </summary>
    sealed class Probe : Component
    {
        public List<string>? calls;
        public SceneObject? target;
        public Component? friend;
        public string tag = "";
        /// <summary>
        /// Private, in contrast to the fields above: the copy test needs one field of each kind.
        /// </summary>
        int hidden = 1;
        protected override void Created() => calls?.Add(tag + "created");
        protected override void FirstFrame() => calls?.Add(tag + "first");
        protected override void FixedStep() => calls?.Add(tag + "step");
        protected override void Frame() => calls?.Add(tag + "frame");
        protected override void AfterFrame() => calls?.Add(tag + "after");
        protected override void SwitchedOff() => calls?.Add(tag + "off");
        public void Touch(int by) => hidden += by;
        public int Hidden => hidden;
        public void Ring() => calls?.Add(tag + "ring");
    }

    [Fact]
    public void Component_callbacks_come_in_order_and_only_while_active()
    {
        var thing = new SceneObject("thing");
        // Switched off before the component is added, so that even "created" has to wait until the
        // object is first active.
        thing.Active = false;
        var probe = thing.Add<Probe>();
        probe.calls = calls;
        world.Frame(0.05f);
        Assert.Empty(calls);
        thing.Active = true;
        world.Frame(0.05f);
        // A frame of 0.05 seconds is just long enough for one fixed step.
        Assert.Equal(["created", "first", "step", "frame", "after"], calls);
        calls.Clear();
        // Off and on again between two frames: "off" comes at once, while "created" and "first"
        // don't come a second time. The next frame lasts 0.01 seconds, too short for another step.
        thing.Active = false;
        thing.Active = true;
        world.Frame(0.01f);
        Assert.Equal(["off", "frame", "after"], calls);
    }

    /// <summary>
    /// Notes its name when its turn comes, then switches on the object that shown returns, in the
    /// middle of the round.
    /// </summary>
    sealed class Turn(List<char> order, char name, Func<SceneObject?> shown) : Component
    {
        protected override void Frame()
        {
            order.Add(name);
            if (shown() is { } other) other.Active = true;
        }
    }

    [Fact]
    public void Reactivated_object_is_updated_in_its_original_order()
    {
        var order = new List<char>();
        SceneObject? shown = null;
        var things = "abcd".Select(name =>
        {
            var thing = new SceneObject($"{name}");
            // The lambda reads the variable shown anew at each call, so assigning it later changes
            // what b switches on.
            thing.Add(new Turn(order, name, () => name == 'b' ? shown : null));
            return thing;
        }).ToArray();
        string Round()
        {
            order.Clear();
            world.Frame(0.01f);
            return string.Concat(order);
        }

        Assert.Equal("abcd", Round());
        things[0].Active = things[2].Active = things[3].Active = false;
        Assert.Equal("b", Round());
        shown = things[3];
        Assert.Equal("bd", Round()); // still to come in this round
        // a is switched on during this round but stands before b, so it first appears in the next
        // one. That is why the last full round reads "abcd" although only c is switched on in it.
        shown = things[0];
        Assert.Equal("bd", Round()); // its turn is over
        shown = things[2];
        Assert.Equal("abcd", Round());
        things[1].Destroy();
        Assert.Equal("acd", Round());
    }

    /// <summary>
    /// A step takes 0.05 seconds of scaled time: 1.01 x 0.3 = 0.303 seconds hold 6 steps, 1.01 x 2
    /// = 2.02 hold 40. The extra hundredth keeps the sum of 100 rounded frames clear of a step's
    /// border.
    /// </summary>
    [Theory]
    [InlineData(1f, 1.01f, 20)]
    [InlineData(0f, 1f, 0)]
    [InlineData(0.3f, 1.01f, 6)]
    [InlineData(2f, 1.01f, 40)]
    public void Steps_follow_game_time(float scale, float seconds, int steps)
    {
        world.Time.Scale = scale;
        for (var i = 0; i < 100; i++) world.Frame(seconds / 100);
        Assert.Equal(steps, world.Time.Steps);
    }

    [Fact]
    public void A_copy_points_into_itself_and_starts_its_private_state_afresh()
    {
        var asset = SceneObject.Template("asset");
        var inner = SceneObject.Template("inner");
        inner.SetParent(asset, false);
        var probe = asset.Add<Probe>();
        probe.target = inner;
        probe.friend = inner.Add<Probe>();
        // Raises the private number from 1 to 6. The twin must show 1 again, so private state is
        // not carried over.
        probe.Touch(5);
        // Not below the asset, so a reference to it has no counterpart in the copy and must stay
        // as it is.
        var outside = new SceneObject("outside");
        inner.Get<Probe>()!.target = outside;

        var copy = asset.Copy();
        var twin = copy.Get<Probe>()!;
        Assert.True(copy.ActiveInScene);
        Assert.Same(copy.Children[0], twin.target);
        Assert.Same(copy.Children[0].Get<Probe>(), twin.friend);
        Assert.Same(outside, copy.Children[0].Get<Probe>()!.target);
        Assert.Equal(1, twin.Hidden);
    }

    /// <summary>
    /// One field for each kind of value that copying has to deal with: list, array, record, plain
    /// struct, a reference behind object, a read-only list, and a field marked Fresh, which starts
    /// at its default.
    /// </summary>
    sealed class Team : Component
    {
        public List<SceneObject> members = [];
        public Component?[] friends = [];
        public Place place = new();
        public Vector2 size;
        public object? whatever;
        public IReadOnlyList<string> words = [];
        [Fresh] public int count;
    }

    /// <summary>
    /// An ordinary class, not a component. With this mark a copy gets its own instance, with the
    /// references inside it redirected too.
    /// </summary>
    [LayoutRecord]
    sealed class Place
    {
        public SceneObject? at;
        public int[] steps = [];
    }

    [Fact]
    public void Lists_and_records_of_a_copy_are_its_own_and_point_into_it()
    {
        var asset = SceneObject.Template("asset");
        var (inner, outside) = (SceneObject.Template("inner"), new SceneObject("outside"));
        inner.SetParent(asset, false);
        // Split gives "out" and "ide", so words holds an array behind an interface type. The count
        // of 5 must come back as 0.
        var team = (Team)asset.Add(new Team
        {
            members = [inner, outside], place = new() { at = inner, steps = [1, 2] }, size = new(3, 4), whatever = inner, words = outside.Name.Split('s'), count = 5,
        });
        team.friends = [team, null];

        var twin = asset.Copy().Get<Team>()!;
        var child = twin.Owner.Children[0];
        Assert.Equal([child, outside], twin.members);
        Assert.Equal([twin, null], twin.friends);
        Assert.Equal((child, child), (twin.place.at, twin.whatever));
        Assert.Equal((team.size, 0), (twin.size, twin.count));
        Assert.Equal(team.words, twin.words);

        // Changes the twin and then looks at the original: equal contents alone would not show
        // that the two share no list, array or record.
        twin.members.Clear();
        (twin.friends[0], twin.place.steps[0]) = (null, 9);
        Assert.Equal((2, team, 1), (team.members.Count, team.friends[0], team.place.steps[0]));
    }

    /// <summary>
    /// The parent's half turn and its mirrored x cancel out along x, while its place is taken off:
    /// below it the child's own position becomes (-4, 2, 0). Keeping the world place needs the
    /// inverse of the whole parent matrix, not just a subtraction.
    /// </summary>
    [Fact]
    public void Reparenting_keeps_the_place_below_mirrored_and_turned_parents()
    {
        var mirrored = new SceneObject("m") { Rotation = new(0, 180, 0), Scale = new(-1, 1, 1), Position = new(5, 0, 3) };
        var child = new SceneObject("c") { Position = new(1, 2, 3), Rotation = new(0, 90, 0) };
        child.SetParent(mirrored, keepWorld: true);
        Assert.True(Vector3.Distance(new(1, 2, 3), child.WorldPosition) < 1e-4f, $"{child.WorldPosition}");
        child.SetParent(null, keepWorld: true);
        Assert.True(Vector3.Distance(new(1, 2, 3), child.WorldPosition) < 1e-4f, $"{child.WorldPosition}");
    }

    [Theory]
    [InlineData(0, -90, 0)]
    [InlineData(30, 40, 50)]
    [InlineData(90, 10, 0)]
    public void Angles_give_back_the_same_turn(float x, float y, float z)
    {
        var turn = SceneObject.Turn(new(x, y, z));
        var again = SceneObject.Turn(SceneObject.Angles(turn));
        // Turns are compared, not angles, since different angles can describe one turn. A
        // quaternion and its negative are also the same turn, hence Abs. The limit lets a
        // difference of about 1.6 degrees pass.
        Assert.True(MathF.Abs(Quaternion.Dot(turn, again)) > 0.9999f);
    }

    [Fact]
    public void A_camera_turned_to_the_left_sees_the_fight_line_grow_to_the_right()
    {
        var camera = new SceneObject("cam") { Position = new(8000, 0, 0), Rotation = new(0, -90, 0) }.Add<Camera>();
        // The camera stands at x 8000 and looks back towards x 0. A point 100 along the world's z
        // must appear 100 to the right and 8000 ahead, so the view's z is positive in front of the
        // camera. One unit is left for rounding.
        var seen = Vector3.Transform(new Vector3(0, 0, 100), camera.View);
        Assert.True(seen.X > 99 && seen.Z > 7999, $"{seen}");
    }

    [Fact]
    public void Scheduled_calls_die_with_their_component_and_can_be_cancelled()
    {
        var probe = new SceneObject("p").Add<Probe>();
        probe.calls = calls;
        probe.Schedule("Ring", 0.5f);
        probe.Schedule("Ring", 0.5f);
        // Cancels both calls waiting under this name, but not those asked for afterwards.
        probe.CancelScheduled("Ring");
        probe.Schedule("Ring", 1);
        probe.Schedule("Ring", 3);
        // 40 frames make 2 seconds: the call due after 1 has rung, the one due after 3 is still
        // waiting when the object is destroyed. Another 2 seconds would have reached it.
        for (var i = 0; i < 40; i++) world.Frame(0.05f);
        Assert.Single(calls, "ring");
        probe.Owner.Destroy();
        for (var i = 0; i < 40; i++) world.Frame(0.05f);
        Assert.Single(calls, "ring");
    }

    /// <summary>
    /// Time for the delays starts after the long frame: 0.1, then 0.4, then 0.6 seconds, so "later"
    /// with its 0.5 falls into the fourth frame. A routine runs to its first yield at once, which
    /// puts "0" into the first.
    /// </summary>
    [Fact]
    public void A_delay_counts_from_the_moment_of_the_call_and_never_ends_in_its_own_frame()
    {
        var probe = new SceneObject("p").Add<Caller>();
        probe.call = () =>
        {
            probe.Schedule(() => calls.Add("at once"), 0);
            probe.Schedule(() => calls.Add("later"), 0.5f);
            probe.StartRoutine(Steps());
        };
        world.Frame(2); // a stall: what is asked for in this frame doesn't count its length
        Assert.Equal(["0"], calls);
        world.Frame(0.1f);
        Assert.Equal(["0", "at once", "1"], calls);
        world.Frame(0.3f);
        Assert.Equal(["0", "at once", "1", "2"], calls);
        world.Frame(0.2f);
        Assert.Equal(["0", "at once", "1", "2", "later", "3"], calls);

        System.Collections.IEnumerator Steps()
        {
            for (var i = 0; i < 4; i++)
            {
                calls.Add($"{i}");
                // A condition that is already true still costs a frame: "2" comes in the frame
                // after "1", not together with it.
                yield return i == 1 ? Wait.Until(() => true) : Wait.Frame;
            }
        }
    }

    /// <summary>
    /// Both routines say "begun" at once. The one started by the probe ends when its object is
    /// switched off and isn't taken up again when it comes back; the one started by the scheduler
    /// belongs to no object and reaches "done". The delayed ring comes after 0.1 seconds although
    /// the object is hidden.
    /// </summary>
    [Fact]
    public void A_hidden_object_drops_its_routines_and_keeps_its_delayed_calls()
    {
        var probe = new SceneObject("p").Add<Probe>();
        probe.calls = calls;
        probe.tag = "hidden ";
        probe.StartRoutine(Steps());
        world.Scheduler.Start(Steps());
        probe.Schedule(nameof(Probe.Ring), 0.1f);
        probe.Owner.Active = false;
        probe.Owner.Active = true;
        probe.Owner.Active = false;
        for (var i = 0; i < 4; i++) world.Frame(0.05f);
        Assert.Equal(["begun", "begun", "hidden off", "hidden off", "done", "hidden ring"], calls);

        System.Collections.IEnumerator Steps()
        {
            calls.Add("begun");
            yield return null;
            calls.Add("done");
        }
    }

    /// <summary>
    /// Runs its action once, from inside a frame. The field is cleared after the call, so an action
    /// set by the call itself would be lost.
    /// </summary>
    sealed class Caller : Component
    {
        public Action? call;
        protected override void Frame()
        {
            call?.Invoke();
            call = null;
        }
    }

    [Fact]
    public void Destroyed_object_leaves_the_scene_at_once_and_is_freed_at_the_end_of_the_frame()
    {
        var row = new SceneObject("row", new SceneObject("list"));
        var button = new SceneObject("button", row).Add<Caller>();
        var probe = row.Add<Probe>();
        probe.calls = calls;
        var list = row.Parent!;
        button.call = () =>
        {
            // A second Destroy must change nothing: the list below holds a single "off", in spite
            // of this and of the switching that follows.
            row.Destroy();
            row.Destroy();
            // Code of the row that is still running finds its way and its neighbours.
            Assert.True(button.Alive);
            Assert.Same(row, button.Owner.Parent);
            button.Owner.Send(nameof(Probe.Ring));
            // This is the one "ring" in the result: the button has no Probe to answer the line
            // before, but the destroyed row still receives what is sent to it.
            row.Send(nameof(Probe.Ring));
            row.Active = false;
            row.Active = true;
            // A destroyed object can't be brought back into the tree by giving it a parent.
            row.SetParent(list, keepWorld: false);
            Assert.Null(list.Child("row"));
            Assert.Empty(list.AllBelow<Probe>(inactive: true));
            Assert.False(button.Owner.ActiveInScene);
        };
        world.Frame(0.01f);
        Assert.Equal(["first", "off", "ring"], calls);
        Assert.Equal((false, false, true), (row.Alive, button.Alive, list.Alive));
    }

    /// <summary>
    /// While the window's children are being switched, b removes itself, then c removes a and
    /// itself. A walk by index over the shrinking list would miss d, so d must be the one child
    /// left and must have been switched.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Objects_destroyed_while_their_parent_is_switched_do_not_keep_siblings_from_being_switched(bool shows)
    {
        var window = new SceneObject("window") { Active = !shows };
        var things = Array.ConvertAll((string[])["a", "b", "c", "d"], name => new SceneObject(name, window));
        When(things[1], things[1].Destroy);
        When(things[2], () =>
        {
            things[0].Destroy();
            things[2].Destroy();
        });
        window.Active = shows;
        Assert.Same(things[3], Assert.Single(window.Children));
        Assert.Equal(shows, things[3].ActiveInScene);

        void When(SceneObject thing, Action call)
        {
            // Only the direction under test gets an action. The other callback, which adding or
            // destroying may also raise, does nothing.
            var hook = thing.Add<Switch>();
            if (shows) hook.on = call;
            else hook.off = call;
        }
    }

    sealed class Switch : Component
    {
        public Action? on, off;
        protected override void SwitchedOn() => on?.Invoke();
        protected override void SwitchedOff() => off?.Invoke();
    }

    /// <summary>
    /// Each event has a handler that throws ahead of one that counts. A plain event call would stop
    /// at the first, so a count of 2 shows that both events carry on past a fault.
    /// </summary>
    [Fact]
    public void Component_that_throws_does_not_stop_the_frame_of_others()
    {
        LogWatch.Expect("input: InvalidOperationException", "layout: InvalidOperationException");
        var heard = 0;
        world.BeforeSteps += () => throw new InvalidOperationException("input");
        world.BeforeSteps += () => heard++;
        world.Settle += () => throw new InvalidOperationException("layout");
        world.Settle += () => heard++;
        world.Frame(0.01f);
        Assert.Equal(2, heard);
    }

    [Fact]
    public void A_receiver_may_destroy_itself_and_a_fault_stops_nobody_else()
    {
        LogWatch.Expect("Thrower.Explode");
        var bad = new SceneObject("bad").Add<Thrower>();
        var good = new SceneObject("good").Add<Probe>();
        good.calls = calls;
        bad.Owner.Send("Explode", 3);
        world.Frame(0.01f);
        Assert.Contains("frame", calls);
        Assert.False(bad.Alive);
    }

    sealed class Thrower : Component
    {
        protected override void FirstFrame() => throw new InvalidOperationException("first");
        /// <summary>
        /// Destroys its own object before it throws, so the world's fault handling meets a
        /// component that is already gone. FirstFrame must then not be reached.
        /// </summary>
        public void Explode(int _) { Owner.DestroyNow(); throw new InvalidOperationException("explode"); }
    }
}
