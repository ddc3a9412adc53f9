using Veloria.Client;

namespace Veloria.Tests.Client.Login;

public sealed class FilmTests
{
    [Theory]
    [InlineData("look 0 1 2 3", "films/x.film:1: 'look' stands before the first shot")]
    [InlineData("shot map_0001 ten", "films/x.film:1: 'ten' is no number")]
    [InlineData("shot map_0001 5\nput wren Role/hero_101 0", "films/x.film:2: 'put' needs more words")]
    [InlineData("shot map_0001 5\n\nat 1 pim clip win00", "films/x.film:3: nobody in this shot is called 'pim'")]
    [InlineData("shot map_0001 5\nput wren Role/hero_101 0 0\nat 1 wren jump", "films/x.film:3: 'jump' is none of clip, go, left, right, show, hide")]
    [InlineData("shot map_0001 5\nput wren Role/hero_101 0 0\nat 1 wren go 100 0", "films/x.film:3: 'go' needs more words")]
    [InlineData("shot map_0001 5\nput wren Role/hero_101 0 0\nat 1 wren go 100 0 0", "films/x.film:3: '0' is not above 0")]
    [InlineData("shot map_0001 5\nsay 1 4", "films/x.film:2: 'say' needs more words")]
    public void Film_file_errors_name_their_line(string text, string told) =>
        Assert.Equal(told, Assert.Throws<FormatException>(() => Film.Read("films/x.film", text)).Message);

    [Fact]
    public void Film_camera_passes_through_its_points_and_stays_at_the_first_and_last()
    {
        var shot = Film.Read("films/x.film", "shot map_0001 8 # a comment\nlook 2 100 0 1500\nlook 4 300 50 1200\nlook 6 300 0 1000").Shots.Single();
        Assert.Equal([100, 100, 300, 300, 300], new[] { 0f, 2, 4, 6, 8 }.Select(time => MathF.Round(shot.LookAt(time).X)));
        Assert.InRange(shot.LookAt(3).X, 150, 280);
    }
}
