using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Home;

public sealed class HomeSceneTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;
    static MainUI Scene => MainUI.Instance;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(10208, true)]
    [InlineData(10301, false)]
    public void Home_scene_shows_the_team_and_a_plus_on_free_slots(int dungeon, bool locked)
    {
        Client.DungeonNowID = dungeon;
        Client.HeroData[101].pets.Add(new() { key = 1, value = 6002 });
        Client.HeroData[101].pets.Add(new() { key = 0, value = 6001 });
        Scene.SetShow();
        game.Step(5);
        Assert.Equal([101, 0, 0, 0], Scene.showObjs.Select(place => place.mAddID));
        Assert.Equal([6001, 0, 0, 0], Scene.showPetObjs.Select(place => place.mAddID));
        Assert.Contains("Lv.20", Scene.heroNames[0].text);
        Assert.Equal([true, true, !locked], Scene.LightArrayList.Select(marker => marker.Get<LightArray>()!.AddBtn!.Active));
        Assert.Equal(locked, game.Texts.Contains("Win 2-8\nto open"));
        Scene.SetShow();
        game.Step();
        Assert.Equal(3, Scene.LightArrayList.Count(marker => marker.ActiveInScene));
        Assert.Equal(3, Scene.Owner.AllBelow<LightArray>().Count);
    }

    [Fact]
    public void A_level_that_sweeps_bring_shows_under_the_hero()
    {
        Scene.SetShow();
        game.Push(new PBRefreshHero { bInfo = { new PBBaseHeroInfo { hid = 101, levels = { new PBLevelInfo { level = 23 } } } } });
        Assert.Contains("Lv.23", Scene.heroNames[0].text);
    }

    /// <summary>The scene stays open below other windows, and a hat or sword can reach far towards the player.</summary>
    [Fact]
    public void Heroes_stay_behind_the_pictures_of_all_pages()
    {
        var farthest = typeof(UIName).GetFields().Select(field => AssetStore.Find<SceneObject>($"UI/{field.GetRawConstantValue()}")?.Find("scene/picture"))
            .Max(picture => picture?.WorldPosition.Z);
        Assert.All(RoleTable.Instance.mData.Values.Where(static role => role.mRoleType == RoleFightType.RoleFight_Player), role =>
        {
            Scene.showObjs[0].AddShowModel(role.mID, "RoleUI/", 0);
            game.StepUntil(() => Scene.showObjs[0].SkinMeshRender != null);
            var (mesh, _, _, pose) = Scene.showObjs[0].SkinMeshRender!.Shape!.Value;
            Assert.True(mesh.Points.Zip(mesh.Bones, (point, bone) => Vector3.Transform(point, pose![bone.First]).Z).Min() > farthest, role.mName);
        });
    }

    [Fact]
    public void The_scene_is_dragged_sideways_only()
    {
        var (ground, scene) = (Scene.DragObj!, Scene.DragObj!.target!);
        var rest = scene.Position;
        ground.OnDrag(new(-40, 90));
        game.Step();
        Assert.Equal((rest.X - 40, rest.Y), (scene.Position.X, scene.Position.Y));
        Assert.NotEqual(0, ground.Owner.Scale.Y); // or no press would meet it
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(7, true)]
    [InlineData(18, true)]
    [InlineData(19, false)]
    public void Night_falls_slowly_when_the_player_comes_back(int hour, bool day)
    {
        ComeBackAt(12);
        game.Step(25);
        ComeBackAt(hour);
        game.Step(10);
        Assert.Equal(!day, Scene.ChangeAlp);
        Assert.True(Scene.DayBG.Enabled);
        game.Step(15);
        Assert.Equal((day, false, day, !day), (Scene.IsDay, Scene.ChangeAlp, Scene.DayBG.Enabled, Scene.NightBG.Enabled));
        Assert.Equal((day, !day), (Scene.DayObj is { Alive: true }, Scene.NightObj is { Alive: true }));
    }

    [Fact]
    public void Interrupted_dusk_leaves_no_night_picture_when_the_player_returns_by_day()
    {
        ComeBackAt(12);
        game.Step(25);
        ComeBackAt(20);
        game.Step(5);
        ComeBackAt(8);
        game.Step(25);
        Assert.Equal((true, true, false), (Scene.IsDay, Scene.DayBG.Enabled, Scene.NightBG.Enabled));
        Assert.Null(Scene.NightObj);
    }

    [Theory]
    [InlineData(2016, 4, true)]
    [InlineData(2016, 5, false)]
    [InlineData(2017, 4, false)]
    public void The_festival_decorates_one_month_and_ends_with_the_scene(int year, int month, bool decorated)
    {
        var sounds = new SoundRecorder();
        game.World.SetService<ISoundDevice>(sounds);
        Client.TimeVal += new DateTimeOffset(year, month, 15, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds() - Client.GetSynNowTime();
        (Scene.SourceDelayMin, Scene.SourceDelayMax) = (1, 1);
        Scene.OpenWindow();
        Scene.OpenWindow();
        game.Step(50);
        Assert.Equal(decorated ? (1, 2) : (0, 0), (Scene.FestivalParent.Children.Count, sounds.Played.Count(sound => sound == "boom")));
        Scene.CloseWindow();
        sounds.Played.Clear();
        game.Step(50);
        Assert.Equal((0, 0), (Scene.FestivalParent.Children.Count, sounds.Played.Count));
    }

    [Theory]
    [InlineData(18, 19)]
    [InlineData(6, 7)]
    public void Day_and_night_change_at_their_full_hour_while_the_scene_is_open(int hour, int changesAt)
    {
        ComeBackAt(hour);
        game.Step(25);
        var now = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(Client.GetSynNowTime()), Client.Clock.LocalTimeZone).DateTime;
        Client.TimeVal += (long)(now.Date.AddHours(changesAt).AddSeconds(-2) - now).TotalMilliseconds;
        Scene.TimeLate();
        game.Step(30);
        Assert.False(Scene.ChangeAlp);
        game.Step(40);
        Assert.Equal(changesAt == 7, Scene.IsDay);
    }

    [Fact]
    public void The_scene_glides_no_further_than_it_can_be_dragged()
    {
        Scene.LerpToPos(Scene.moveObj.Position with { X = 500 });
        game.StepUntil(() => !Scene.bLerp);
        Assert.Equal(Scene.DragObj!.MaxPos, Scene.moveObj.Position.X);
    }

    static void ComeBackAt(int hour)
    {
        HeadlessGame.SetHour(hour);
        Scene.OpenWindow();
    }

    [Theory]
    [InlineData("Main/Day")]
    [InlineData("Main/Night")]
    public void Backdrop_is_painted_up_to_its_edges(string scene)
    {
        const int width = 1440, height = 768;
        var picture = ScenePicture.Paint(AssetStore.Find<SceneObject>(scene)!, new(width, height), 1);
        Assert.All(Enumerable.Range(0, height), row => Assert.Equal((255, 255), (Opacity(row * width), Opacity(row * width + width - 1))));

        byte Opacity(int pixel) => picture.Pixels![pixel * 4 + 3];
    }

    [Fact]
    public void Home_scene_is_painted_into_one_picture()
    {
        var scene = SceneObject.Template("scene");
        var palette = new Texture("colours", 2, 1) { Pixels = [255, 0, 0, 255, 0, 0, 255, 128] };
        // A red square to the upper left, half covered by a see-through blue one.
        Square(new(-5, 0), 5, 0.1f);
        Square(new(-5, 0), 2, 0.9f);
        var picture = ScenePicture.Paint(scene, new(10, 10), 1);
        Assert.Equal("ff0000ff 7f0080ff 00000000", $"{At(4, 1)} {At(1, 4)} {At(6, 4)}");

        void Square(Vector2 corner, float side, float u)
        {
            var part = SceneObject.Template("part");
            part.SetParent(scene, keepWorld: false);
            var shape = part.Add<MeshRenderer>();
            shape.CommonMaterial = new("Scene") { MainTexture = palette };
            shape.mesh = new("square")
            {
                Points = [new(corner, 0), new(corner.X + side, corner.Y, 0), new(corner.X + side, corner.Y + side, 0), new(corner.X, corner.Y + side, 0)],
                Uvs = [new(u, 0), new(u, 0), new(u, 0), new(u, 0)], Triangles = [0, 1, 2, 0, 2, 3],
            };
        }

        string At(int x, int y) => Convert.ToHexString(picture.Pixels!, (y * 10 + x) * 4, 4).ToLowerInvariant();
    }
}
