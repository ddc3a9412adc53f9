using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Heroes;

public sealed class HeroListTests : HeroWindowTest
{
    /// <summary>Tobin fights in front and is of the lowest quality; the other two stand in the middle and at the back.</summary>
    const int Tobin = 104, Marigold = 105, Fenn = 106, Needed = 20;

    static RoleListUI Window => RoleListUI.Instance;

    static void Souls(int hid, int held)
    {
        var item = RoleTable.Instance.getRoleData(hid)!.mSPID;
        Client.mSPlist.Add(new() { bid = hid, curNum = 999, MaxNum = Needed });
        Client.mItemList[item] = new() { bid = item, num = held };
    }

    [Fact]
    public void Sections_go_by_the_players_own_soul_stones_and_follow_the_tab()
    {
        Souls(Tobin, Needed - 1);
        Souls(Marigold, 0);
        Souls(Fenn, Needed);
        Client.mSPlist.Add(new() { bid = 99999 });
        Own(Barley, level: 9, step: 2);
        game.Open("RoleListUI");
        Assert.Equal([$"Can_Role{Fenn}"], game.RowsOf("RoleGrid1"));
        Assert.Equal([$"Role_{Barley}", $"Role_{Pim}", $"Role_{Wren}", $"Role_{Clover}"], game.RowsOf("UnRoleGrid2"));
        Assert.Equal([$"No_Role{Marigold}", $"No_Role{Tobin}"], game.RowsOf("RoleGrid3"));
        Assert.Equal(("Barley + 2", "19/20"), (game.TextOf($"Role_{Barley}/1LabelName"), game.TextOf($"No_Role{Tobin}/PowerLabel")));
        float Top(VirtualGrid grid) => Bounds.OfWidgets(grid.Owner, null).Max.Y;
        float Bottom(VirtualGrid grid) => Bounds.OfWidgets(grid.Owner, null).Min.Y;
        Assert.True(Bottom(Window.RoleGrid1) > Top(Window.UnRoleGrid2) && Bottom(Window.UnRoleGrid2) > Top(Window.RoleGrid3));

        game.Press("Page1");
        Assert.False(game.Exists("RoleGrid1"));
        Assert.Equal([$"Role_{Barley}", $"Role_{Wren}"], game.RowsOf("UnRoleGrid2"));
        Assert.Equal([$"No_Role{Tobin}"], game.RowsOf("RoleGrid3"));
    }

    [Fact]
    public void The_tab_outlasts_a_detour_but_not_a_new_visit_from_home()
    {
        game.Press("SwitchRightBtn");
        game.Press("MainBtnUI/1InfoBtn");
        game.Press("Page3");
        game.Press("SlideBtnUI/SwitchRightBtn");
        game.Press("2TeamBtn");
        game.Press("DungeonReadyUI/CloseUI");
        Assert.Equal(3, Window.selPage);
        game.Press("RoleListUI/CloseUI");
        MainBtnUI.Instance.OnGetPressMessageOver(MainBtnUI.Instance.Owner.FindDeep("1InfoBtn")!);
        Assert.Equal((0, 0), (Window.selPage, Window.radioButtonGroup.selectIndex));
    }

    [Fact]
    public void A_summon_is_asked_first_and_a_refusal_changes_nothing()
    {
        game.Server.Answer((PBHeroBornRequest _) => new PBHeroBornResponse { result = "Nobody came." });
        Souls(Fenn, Needed);
        game.Open("RoleListUI");
        game.Press($"Can_Role{Fenn}");
        game.Press("1NOBtn");
        game.Press($"Can_Role{Fenn}");
        Assert.Empty(game.Server.Sent<PBHeroBornRequest>());
        game.Press("MessageBoxUI/OKBtn");
        game.Step(3);
        AssertTip("Nobody came.");
        Assert.Equal([$"Can_Role{Fenn}"], game.RowsOf("RoleGrid1"));
    }

    [Fact]
    public void A_summon_answered_after_the_window_has_closed_is_left_to_the_push()
    {
        game.Open("RoleListUI");
        game.Press("RoleListUI/CloseUI");
        game.Push(new PBHeroBornResponse { hero = new() { hid = Fenn } });
        Assert.Equal((false, 0), (Client.HeroData.ContainsKey(Fenn), Client.NewHeroID));
    }

    [Theory]
    [InlineData(0, 0, "")]
    [InlineData(2, 3, "X-liang X-liang X-an")]
    [InlineData(9, 7, "X-liang X-liang X-liang X-liang X-liang")]
    public void A_star_row_lights_its_first_stars(int star, int maxStar, string sprites)
    {
        var grid = new SceneObject("grid").Add<UIGrid>();
        var row = grid.Owner.Add<SetStar>();
        (row.grid, row.StarGroup) = (grid, [.. Enumerable.Range(0, 5).Select(_ => new SceneObject("star", grid.Owner).Add<UISprite>().Owner)]);
        row.SetHeroStar(star, maxStar);
        Assert.Equal(sprites, string.Join(' ', grid.Owner.AllBelow<UISprite>().Select(sprite => sprite.spriteName)));
        row.SetHeroStar(star);
        Assert.Equal((Math.Min(star, 5), star), (grid.Owner.AllBelow<UISprite>().Count, grid.maxPerLine));
    }
}
