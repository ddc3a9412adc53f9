namespace Veloria.Tests.Screens;

[Collection("window")]
public class WindowTimeTests(WindowThread windows)
{
    [Fact]
    public void The_game_begins_when_the_window_runs_not_when_it_opens()
    {
        var clock = new TestClock();
        var lengths = windows.Run(320, 240, (world, window) =>
        {
            var lengths = new List<float>();
            window.FrameCap = 0;
            window.EachFrame += () => clock.Now += TimeSpan.FromMilliseconds(20);
            world.Settle += () =>
            {
                lengths.Add(world.Time.RealDelta);
                if (lengths.Count == 2) window.Close();
            };
            clock.Now += TimeSpan.FromSeconds(5); // the content is read meanwhile
            window.Run();
            return lengths;
        }, clock);
        Assert.Equal([0, 0.02f], lengths);
    }
}
