using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Core;

/// <summary>The home screen and battle scenes with their music, and what covers the way there.</summary>
public sealed class PlacesTests : CoreTest
{
    static MusicManager Music => MusicManager.Instance;

    public PlacesTests()
    {
        new SceneObject("Start").Add<DownloadManager>();
        Assets.Provide("Music/", path => path == "Music/Fight9" ? null : new SoundClip(path["Music/".Length..], ".ogg", () => null));
    }

    static bool Open(string window) => UIManager.Instance.isOpenWindow(window);

    [Theory]
    [InlineData("Ann", "MainUI")]
    [InlineData("", "CreateNameUI")]
    public void Login_opens_the_home_screen_or_for_a_new_player_the_name_window(string name, string window)
    {
        Client.mGameState = GameState.GameState_Login;
        Client.PlayerInfo.nick_name = name;
        UIManager.Instance.OpenUI("LoginUI");
        Run(1);
        Client.EnterGame();
        Run(3);
        Assert.Equal((false, true, GameState.GameState_Room), (Open("LoginUI"), Open(window), Client.mGameState));
        Assert.Equal(name == "" ? MusicType.Misic_None : MusicType.Misic_Room, Music.mPlayType);
    }

    [Fact]
    public void Player_sent_back_to_the_login_while_home_loads_stays_there()
    {
        Client.EnterGame();
        Client.BackLogin(1);
        Run(5);
        Assert.Equal((true, false, false), (Open("LoginUI"), Open("MainUI"), Open("LoadingUI")));
    }

    [Fact]
    public void The_home_screen_never_has_the_same_music_twice_in_a_row()
    {
        var last = "";
        for (var i = 0; i < 20; i++)
        {
            var list = new LoadList();
            Music.addRoomMusic(list);
            var now = Assert.Single(list).Key;
            Assert.Matches("^Music/Room[123]$", now);
            Assert.NotEqual(last, now);
            last = now;
        }
    }

    [Fact]
    public void A_fights_music_is_kept_for_the_next_fight_of_its_kind()
    {
        LogWatch.Expect("Music/Fight9");
        Assert.Equal(["Music/Fight2"], Added(list => Music.addFightMusic(list, 2)));
        Assert.Empty(Added(list => Music.addFightMusic(list, 2)));
        Assert.Equal(["Music/PKFight"], Added(Music.addPKFightMusic));
        Assert.Equal(["Music/Fight2"], Added(list => Music.addFightMusic(list, 2)));

        Music.PlayMusic(MusicType.Misic_Fight, false);
        Assert.Equal(MusicType.Misic_Fight, Music.mPlayType);
        Added(list => Music.addFightMusic(list, 9)); // its file is missing
        Music.StopPlay();
        Music.PlayMusic(MusicType.Misic_Fight, false);
        Assert.Equal(MusicType.Misic_None, Music.mPlayType);

        List<string> Added(Action<LoadList> add)
        {
            var list = new LoadList();
            add(list);
            DownloadManager.Instance.StartDownload(list);
            Run(1);
            return [.. list.Keys];
        }
    }

    [Fact]
    public void The_layers_of_a_scene_say_how_far_they_move()
    {
        LogWatch.Expect("'Layer_C_far' doesn't say", "'map_2' is not loaded");
        Assets.Provide("Map/", path =>
        {
            var map = SceneObject.Template(path["Map/".Length..]);
            foreach (var layer in (string[])["Layer_A_1", "Sky", "Layer_B_0.25", "Layer_C_far"]) SceneObject.Template(layer).SetParent(map, keepWorld: false);
            return map;
        });
        DownloadManager.Instance.StartDownload(new() { ["map_1"] = new() { bSaveRes = true, DownLoadPath = "Map/map_1" } });
        Run(1);
        var scenes = SceneManager.Instance;

        scenes.LoadScene("map_1");
        var first = scenes.SceneObj!;
        scenes.LoadScene("map_1");
        Run(1);
        Assert.Equal([("Layer_A_1", 1f), ("Layer_B_0.25", 0.25f)], scenes.MoveObjList.Select(layer => (layer.Obj.Name, layer.moveSpeed)));
        Assert.Equal((false, true), (first.Alive, scenes.SceneObj!.Alive));

        scenes.LoadScene("map_2");
        Assert.Equal((null, 0), (scenes.SceneObj, scenes.MoveObjList.Count));
    }

    [Fact]
    public void The_loading_screen_stays_for_eleven_steps_unless_it_is_wanted_again()
    {
        var screen = new SceneObject("LoadingUI").Add<LoadingUI>();
        screen.LoadingObj = [new("a"), new("b"), new("c")];
        DownloadManager.Instance.StartDownload(new() { ["a"] = new() { bSaveRes = true, DownLoadPath = "Music/a" } });
        Run(1);

        screen.OpenWindow();
        Assert.Null(DownloadManager.Instance.getObj("a"));
        Assert.Single(screen.LoadingObj, picture => picture.Active);
        screen.CloseWindow();
        Run(10);
        screen.OpenWindow();
        Run(20);
        screen.CloseWindow();
        Run(10);
        Assert.True(screen.isOpen);
        Run(1);
        Assert.False(screen.isOpen);
    }
}
