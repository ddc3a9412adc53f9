using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using Veloria.Tests.Client.UI.Cells;

namespace Veloria.Tests.Client.UI.Tips;

public sealed class TipsTests : CellTest
{
    static TipsUI Window => TipsUI.Instance;

    /// <summary>The box on the screen: left, top, right, bottom.</summary>
    static (float Left, float Top, float Right, float Bottom) Box()
    {
        var (at, size) = (Window.TipsBgSpr.Owner.WorldPosition, Window.TipsBgSpr.Owner.Scale);
        return (at.X - size.X / 2, at.Y + size.Y / 2, at.X + size.X / 2, at.Y - size.Y / 2);
    }

    void Open(float x, float y, TipsUIType where)
    {
        var cell = Cell<ItemBase>("ItemBase", x, y);
        cell.ItemBaseInit(Item(9001), 1, needTips: true, false);
        TipsMesManager.Instance.OpenItemTips(9001, cell.Owner, where);
    }

    [Fact]
    public void No_tip_leaves_the_screen()
    {
        foreach (var x in (float[])[-560, 0, 560])
            foreach (var y in (float[])[-310, 0, 310])
                foreach (var where in Enum.GetValues<TipsUIType>())
                {
                    Open(x, y, where);
                    var (left, top, right, bottom) = Box();
                    Assert.True(left >= -568.1f && right <= 568.1f && top <= 320.1f && bottom >= -320.1f, $"{where} at {x}, {y}: {Box()}");
                }
    }

    [Fact]
    public void A_tip_stands_beside_its_cell_also_when_another_is_open()
    {
        Open(-200, 0, TipsUIType.T_TipsDef);
        Open(100, 50, TipsUIType.T_TipsDef);
        var (left, _, right, bottom) = Box();
        Assert.Equal((100, 98), ((left + right) / 2, bottom), (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.1f);
        Open(100, 50, TipsUIType.T_TipsSaoDang);
        Assert.Equal(2, Box().Top, 0.1f);
    }

    [Fact]
    public void A_tip_follows_its_cell_once_the_finger_has_moved_enough()
    {
        Open(0, 0, TipsUIType.T_TipsDef);
        var cell = TipsMesManager.Instance.ClickObj!;
        var follower = cell.Add<TipFollower>();
        var bottom = Box().Bottom;
        cell.Position -= new Vector3(0, 40, 0);
        follower.OnDrag(new(3, -20));
        Assert.Equal(bottom, Box().Bottom);
        follower.OnDrag(new(-3, -20));
        Assert.Equal(bottom - 40, Box().Bottom, 0.1f);
    }

    [Theory]
    [InlineData(9001, "(gold 1200)")]
    [InlineData(9009, "(energy 7)")]
    [InlineData(9099, "")]
    [InlineData(4001, "(have 3)")]
    public void Item_tip_shows_how_many_the_player_has(int item, string held)
    {
        AddTexts((213, "have _"), (476, "gold _"), (5091, "energy #"));
        var client = GameClient.Instance;
        (client.MoneyData[mMoneyType.MONEY_GOLD], client.PlayerInfo.vim, client.mItemList[4001]) = (1200, 7, new() { num = 3 });
        Open(0, 0, TipsUIType.T_TipsDef);
        TipsMesManager.Instance.OpenItemTips(item, Cell<ItemBase>("ItemBase").Owner, TipsUIType.T_TipsDef);
        Assert.Equal(held, Window.ItemNumLab.text);
    }

    [Fact]
    public void An_enemys_step_shows_in_its_tip_and_not_in_the_next()
    {
        AddRows(DungeonInfoTable.Instance, "mID=10101 mEnemyStep=3");
        var (hero, cell) = (RoleTable.Instance.getRoleData(101)!, Cell<RoleHeadBase>("RoleHead").Owner);
        var frame = Window.HeroKuangObj.FindDeep("heroK")!.Get<UISprite>()!;
        TipsMesManager.Instance.OpenHeroTips(101, 10101, cell, TipsUIType.T_TipsDef);
        Assert.Equal((hero.mName + "[00B2EE]+3", "role_Qframe_07"), (Window.ResNameLab.text, frame.spriteName));
        TipsMesManager.Instance.OpenRewardBoxHeroTips(101, cell, TipsUIType.T_TipsDef);
        Assert.Equal((hero.mName, "role_Qframe_01"), (Window.ResNameLab.text, frame.spriteName));
    }

    [Fact]
    public void A_pets_fates_are_coloured_by_whether_they_are_met()
    {
        LogWatch.Allow("no picture 'S-100'", "not found c=");
        PetTable.Instance.LoadPetTable("mId\n6001\tButton\t\tS-100\t\t\t0\t1\t7001\t0\t1\t0\t0\t0\t0\t0\t0\t0");
        PetFateTable.Instance.LoadPetFateTable("""
            mId
            60011	Both	1	6002	-1	-1	-1	0	0	0	0
            60012	Guards a man	3	1	-1	-1	-1	0	0	0	0
            60013	Anybody	2	-1	-1	-1	-1	0	0	0	0
            """);
        var own = new PBPetInfo { id = 6001, masterid = RoleTable.Instance.mRoleData.Values.First(role => role.mSex == 1).mID };
        own.bases.AddRange([1, 4]);
        GameClient.Instance.PetData[6001] = own;
        TipsMesManager.Instance.OpenPetTips(6001, Cell<PetHeadBase>("PetHead").Owner, TipsUIType.T_TipsDef);
        Assert.Equal("Button + 4", Window.ResNameLab.text);
        Assert.Equal("Fates:\n[d06114]Both[-]\n[00ff00]Guards a man[-]\n[d06114]Anybody[-]", Window.ResInfoLab.text);
        Assert.True(Window.ResLevelLab.Owner.Active);
        Open(0, 0, TipsUIType.T_TipsDef);
        Assert.False(Window.ResLevelLab.Owner.Active);
    }

    [Theory]
    [InlineData(UITips.SelfAdaptionType.WidthAndHeight, 210, 85, 100, -40)]
    [InlineData(UITips.SelfAdaptionType.OnlyHeight, 300, 85, 5, -40)]
    [InlineData(UITips.SelfAdaptionType.OnlyWidth, 210, 60, 100, 6)]
    public void A_box_grows_with_its_content(UITips.SelfAdaptionType sides, float width, float height, float x, float y)
    {
        var box = new SceneObject("box");
        var root = new SceneObject("root", box);
        var content = new SceneObject("content", root) { Position = new(100, -40, 0), Scale = new(200, 80, 1) };
        content.Add<UISprite>();
        var ground = new SceneObject("ground", box) { Position = new(5, 6, 3), Scale = new(300, 60, 1) };
        ground.Add<UISprite>();
        var tips = box.Add<UITips>();
        (tips.root, tips.bgspr, tips.selfAdaptionType) = (root, ground, sides);
        tips.Reposition();
        Assert.Equal((new(width, height, 1), new(x, y, 3)), (ground.Scale, ground.Position));
    }

    [Fact]
    public void An_anchor_fits_the_box_to_its_content_before_placing_it()
    {
        var anchor = new SceneObject("anchor").Add<UIAnchorByChilds>();
        var box = new SceneObject("box", anchor.Owner);
        var root = new SceneObject("root", box);
        new SceneObject("content", root) { Scale = new(200, 80, 1) }.Add<UISprite>();
        var ground = new SceneObject("ground", box);
        ground.Add<UISprite>();
        var tips = box.Add<UITips>();
        (tips.root, tips.bgspr, anchor.side) = (root, ground, UIAnchorByChilds.Side.BottomRight);
        anchor.Reposition();
        Assert.Equal(new(-210, 85, 0), box.Position);
    }
}
