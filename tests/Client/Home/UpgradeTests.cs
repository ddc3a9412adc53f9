using Veloria.Client;

namespace Veloria.Tests.Client.Home;

public sealed class UpgradeTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public void Dispose() => game.Dispose();

    static string TextIn(Engine.SceneObject place, string label) => place.FindDeep(label)!.Get<Engine.UILabel>()!.text;

    [Theory] // what opened with the rise, then what comes next, then what came last
    [InlineData(1, 2, 80, "Daily tasks are waiting! New!|Won fights can be replayed on AUTO! Opens at level 4|Sweep what you have mastered! Opens at level 5")]
    [InlineData(3, 6, 80, "AUTO fights run faster for all! New!|Sweep what you have mastered! New!|Raise your gear a step! New!")]
    [InlineData(39, 41, 41, "Challenge: contest of all realms! New!|Bosses: dragons over Veloria! Open|Challenge: the Grim Castles! Open")]
    public void Level_up_window_lists_the_opened_and_the_next_features(int before, int now, int most, string features)
    {
        GameClient.Instance.PlayerInfo.level = now;
        GameClient.Instance.TcpMessage.mMaxTeamLevel = most;
        UpgradeUI.Instance.SetData(new() { level = before, n_level = now });
        game.Open("UpgradeUI");
        Assert.Equal(features, string.Join('|', UpgradeUI.Instance.OpenObj.Select(place => $"{TextIn(place, "OpenDes")} {TextIn(place, "OpenLevel")}")));
    }

    [Theory] // energy comes from level 13 on
    [InlineData(14, 15, 50)]
    [InlineData(12, 15, 30)]
    [InlineData(5, 15, 30)]
    public void Energy_of_several_levels_is_counted_together(int before, int now, int energyBefore)
    {
        (GameClient.Instance.PlayerInfo.level, GameClient.Instance.PlayerInfo.vim) = (now, 60);
        UpgradeUI.Instance.SetData(new() { level = before, n_level = now });
        game.Open("UpgradeUI");
        Assert.Equal($"{energyBefore}", UpgradeUI.Instance.vimObj.FindDeep("G1From")!.Get<Engine.UILabel>()!.text);
    }

    [Fact]
    public void Level_up_window_compares_with_the_level_before_all_unseen_level_ups()
    {
        UpgradeUI.Instance.SetData(new() { level = 9, n_level = 10, cur_power = 100, n_cur_power = 120, max_power = 109 });
        UpgradeUI.Instance.SetData(new() { level = 10, n_level = 12, cur_power = 120, n_cur_power = 150, max_power = 110 });
        GameClient.Instance.PlayerInfo.curPower = 138; // three more sweeps
        game.Open("UpgradeUI");
        Assert.Equal(("9", "88", "109", "138"), (Before("levelObj"), Before("tiliObj"), Before("tiliMaxObj"), game.TextOf("tiliObj/G3To")));
        UpgradeUI.Instance.SetData(new() { level = 12, n_level = 13 });
        game.Open("UpgradeUI");
        Assert.Equal("12", Before("levelObj"));

        string Before(string row) => game.TextOf(row + "/G1From");
    }

    [Fact]
    public void Level_up_windows_numbers_do_not_overlap_their_captions()
    {
        UpgradeUI.Instance.SetData(new() { level = 79, n_level = 80, cur_power = 179, max_power = 179, hero_max_level = 79 });
        game.Open("UpgradeUI");
        var ui = UpgradeUI.Instance;
        foreach (var row in (Engine.SceneObject[])[ui.levelObj, ui.tiliObj, ui.tiliMaxObj, ui.heroLevelObj])
            Assert.True(Edges(row, "what").Max.X + 8 < Edges(row, "G1From").Min.X, row.Name);

        static Engine.Bounds Edges(Engine.SceneObject row, string label) => Engine.Bounds.OfWidgets(row.Child(label)!, row);
    }

    [Fact]
    public void Level_up_window_plays_its_sound()
    {
        var sounds = new SoundRecorder();
        game.World.SetService<Engine.ISoundDevice>(sounds);
        game.Open("UpgradeUI");
        Assert.Equal(["levelup"], sounds.Played);
    }

    [Theory]
    [InlineData(160, -208)] // its button
    [InlineData(540, 0)] // beside it
    public void Level_up_window_ignores_taps_for_the_first_second(float x, float y)
    {
        UpgradeUI.Instance.SetData(new() { level = 1, n_level = 2 });
        game.Open("UpgradeUI");
        game.Tap(new(x, y));
        Assert.True(game.Exists("UpgradeUI"));
        game.Step(25);
        game.Tap(new(x, y));
        game.StepUntil(() => !game.Exists("UpgradeUI"));
    }
}
