using Veloria.Client;

namespace Veloria.Tests.Client.Fights;

public sealed class LanesTests : ViewTest
{
    const int Hero = 104, TallHero = 207;

    readonly Lanes lanes = new();

    UnitView Stand(int role, float z, bool left = true)
    {
        var unit = Unit(role, left);
        unit.Place = new(3600, -100, z);
        unit.EnterField(-100);
        lanes.Add(unit);
        return unit;
    }

    void Spread(float seconds, float frame = 1 / 45f)
    {
        for (var time = 0f; time < seconds; time += frame) lanes.Spread(frame);
    }

    [Fact]
    public void The_taller_of_two_at_one_place_goes_behind_until_its_head_is_free_and_comes_back_afterwards()
    {
        var (tall, small) = (Stand(TallHero, 700), Stand(Wren, 710));
        var home = tall.Lane;
        Spread(2);
        Assert.True(tall.Lane + tall.Height > small.Lane + small.Height + 90);
        Assert.True(tall.Root.Position.X < small.Root.Position.X);
        Assert.Equal(new(3600, -100, 700), tall.Place);

        small.Place = small.Place with { Z = 1400 };
        Spread(8);
        Assert.Equal(home, tall.Lane, 1f);
    }

    [Fact]
    public void A_boss_keeps_its_place_and_who_stands_there_comes_before_it()
    {
        var (boss, hero) = (Stand(Boss, 700, left: false), Stand(TallHero, 720));
        var lane = boss.Lane;
        Spread(2);
        Assert.Equal(lane, boss.Lane);
        Assert.True(hero.Lane < boss.Lane);
    }

    [Theory]
    [InlineData(1 / 45f)]
    [InlineData(0.1f)] // 20 frames a second at the highest speed
    public void A_crowd_comes_to_rest(float frame)
    {
        var crowd = Enumerable.Range(0, 10).Select(i => Stand(i % 2 == 0 ? Hero : Slime, 700 + i % 3 * 30, left: i % 2 == 0)).ToList();
        Spread(6, frame);
        var resting = crowd.ConvertAll(static unit => unit.Lane);
        Spread(frame / 2, frame);
        Assert.All(crowd.Zip(resting), static pair => Assert.Equal(pair.Second, pair.First.Lane, 1f));
    }
}
