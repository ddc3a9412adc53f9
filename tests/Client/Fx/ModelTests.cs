using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests.Client.UI;

namespace Veloria.Tests.Client.Fx;

public sealed class ModelTests : WindowTest
{
    readonly HashSet<string> missing = [];

    public ModelTests()
    {
        var store = World.ExistingService<AssetStore>()!;
        store.Provide("RoleUI/", path => missing.Contains(path) ? null : Figure(path));
        store.Provide("Prefabs/Shadow", SceneObject.Template);
        new SceneObject("loader").Add<DownloadManager>();
    }

    static SceneObject Figure(string path)
    {
        var figure = SceneObject.Template(path);
        var player = figure.Add<Animation>();
        foreach (var clip in (string[])["stand00", "interact00", "att00", "att01"]) player.clips.Add(new(clip, 1, ClipWrap.Once, [], []));
        var body = SceneObject.Template("rolemesh");
        body.SetParent(figure, keepWorld: false);
        body.Add<SkinnedMeshRenderer>().CommonMaterial = new("Model");
        return figure;
    }

    static ShowModel Place() => new SceneObject("place", UIManager.UIManagerObj).Add<ShowModel>();

    /// <summary>Whose model stands there.</summary>
    static string? Shown(ShowModel place) => place.ModelObj == null ? null : place.mAddID.ToString();

    [Fact]
    public void Only_the_figure_asked_for_last_appears()
    {
        var place = Place();
        place.AddShowModel(101, "RoleUI/", 0);
        Step(2);
        Assert.Equal("101", Shown(place));

        place.AddShowModel(102, "RoleUI/", 0);
        place.AddShowModel(101, "RoleUI/", 0);
        var first = place.ModelObj;
        Assert.NotNull(first);
        Step(3);
        Assert.Same(first, place.ModelObj);

        place.AddShowModel(103, "RoleUI/", 0);
        place.AddShowModel(0, "RoleUI/", 0);
        Step(3);
        Assert.Null(Shown(place));
        Assert.Empty(place.Owner.Children);
    }

    [Fact]
    public void A_figure_that_failed_to_load_can_be_asked_for_again()
    {
        LogWatch.Expect("RoleUI/hero_101");
        var path = "RoleUI/" + Veloria.Tables.RoleTable.Instance.getRoleData(101)!.mModelRes;
        missing.Add(path);
        var place = Place();
        place.AddShowModel(101, "RoleUI/", 0);
        Step(3);
        Assert.Null(Shown(place));
        missing.Clear();
        World.ExistingService<AssetStore>()!.Unload(path);
        place.AddShowModel(101, "RoleUI/", 0);
        Step(3);
        Assert.Equal("101", Shown(place));
    }

    [Fact]
    public void A_tap_plays_and_a_swipe_does_not()
    {
        var place = Place();
        place.AddShowModel(101, "RoleUI/", 0);
        Step(2);
        place.OnPress(true);
        place.OnDrag(new(31, 0));
        place.OnPress(false);
        Assert.Equal("stand00", place.RoleAni!.Playing);
        place.OnPress(true);
        place.OnPress(false);
        Assert.Equal("interact00", place.RoleAni.Playing);
        Step(22);
        Assert.Equal("stand00", place.RoleAni.Playing);
    }

    [Fact]
    public void Each_place_has_colours_of_its_own()
    {
        var (black, plain) = (Place(), Place());
        (black.bModelBlack, black.bGray, black.ModelSize) = (true, true, 0.5f);
        black.AddShowModel(101, "RoleUI/", 0);
        plain.AddShowModel(101, "RoleUI/", 0);
        Step(3);
        static (Color, float) Look(ShowModel place) => (place.SkinMeshRender!.CommonMaterial!.GetColor("_Color"), place.SkinMeshRender.CommonMaterial.GetFloat("_Gray"));
        Assert.Equal((Color.Black, 1), Look(black));
        Assert.Equal((Color.White, 0), Look(plain));
        Assert.Equal(0.5f, black.Owner.Scale.X);
    }
}
