using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI.Cells;

public sealed class ItemCellTests : CellTest
{
    [Theory]
    [InlineData(ItemType.Item_HeroPatch, 1101, 1102, "SHeadAtlas", "S-102", "DW-sprit", true)]
    [InlineData(ItemType.Item_Awake, 5101, 5102, "SHeadAtlas", "S-102", "icon_sprit2", true)]
    [InlineData(ItemType.Item_EquipPatch, 1, 9002, "ItemAtlas", "8002", "icon_wheel", false)]
    [InlineData(ItemType.Item_PetPatch, 1, 9002, "ItemAtlas", "9002", "icon_sprit3", false)]
    [InlineData(ItemType.Item_Treasure, 1, 9002, "ItemAtlas", "9002", null, false)]
    public void The_type_decides_picture_and_marks(ItemType type, int id, int icon, string atlas, string picture, string? mark, bool ofHero)
    {
        var cell = Cell<ItemBase>("ItemBase");
        cell.ItemBaseInit(Item(id, type, icon, quality: 3), 1, false, false);
        Assert.Equal((atlas, picture), (cell.ItemSprite.atlas?.name, cell.ItemSprite.spriteName));
        Assert.Equal(mark, cell.ItemTypeSprite.Enabled ? cell.ItemTypeSprite.spriteName : null);
        Assert.Equal(ofHero, cell.QuailtyPic.Enabled);
        Assert.Equal("item_frame_4", cell.ItemBackSpreite.spriteName);
    }

    [Theory] // the count left from the last use is 7
    [InlineData(ItemBaseType.M_ItemDef, 5, "")]
    [InlineData(ItemBaseType.M_ItemHaveNum, 5, "5")]
    [InlineData(ItemBaseType.M_ItemHaveNum, null, "7")]
    [InlineData(ItemBaseType.M_ItemActivity, null, "")]
    [InlineData(ItemBaseType.M_StrongEquipItem, null, "7")]
    [InlineData(ItemBaseType.M_RefineItem, null, "")]
    [InlineData((ItemBaseType)6, 5, "7")]
    public void The_mode_decides_the_count(ItemBaseType mode, int? num, string shown)
    {
        var cell = Cell<ItemBase>("ItemBase");
        cell.SetItemNumLab(7);
        cell.ItemBaseInit(mode, Item(1), num is { } count ? new PBItemInfo { num = count } : null);
        Assert.Equal(shown, cell.ItemNumLab.text);
    }

    [Fact]
    public void Tips_show_while_the_cell_is_held()
    {
        var cell = Described(9001);
        Hold(cell);
        Step(20);
        Assert.True(TipsUI.Instance.isOpen);
        Release();
        Assert.False(TipsUI.Instance.isOpen);

        Hold(cell);
        cell.Owner.Active = false;
        Assert.False(TipsUI.Instance.isOpen);
    }

    [Fact]
    public void A_clicked_cells_tip_stays_until_the_next_press_which_does_not_go_through_it()
    {
        var (cell, covered, beside) = (Described(9001), Described(9002, y: 150), Described(9003, y: -150));
        Click(cell);
        Step(60);
        var box = TipsUI.Instance.TipsBgSpr.Owner;
        Assert.InRange(covered.Owner.WorldPosition.Y, box.WorldPosition.Y - box.Scale.Y / 2, box.WorldPosition.Y + box.Scale.Y / 2);
        Click(covered);
        Assert.Equal((false, 9001), (TipsUI.Instance.isOpen, TipsMesManager.Instance.ItemID));
        Step(20);
        Click(cell);
        Step(20);
        Click(beside);
        Assert.Equal((true, 9003), (TipsUI.Instance.isOpen, TipsMesManager.Instance.ItemID));

        var cover = new SceneObject("cover", UIManager.UIManagerObj) { Position = new(0, 0, -500) };
        cover.Add<BoxCollider>().size = new(4000, 2000, 1);
        Step();
        Assert.False(TipsUI.Instance.isOpen);
    }

    [Fact]
    public void A_key_reaches_the_button_that_a_tip_covers()
    {
        var (cell, covered) = (Described(9001), Described(9002, y: 150));
        covered.Owner.Add<KeyFinger>().keys = [Key.Escape];
        var keys = new HeldKeys();
        World.Current.Service<Keyboard>().Source = keys;
        Click(cell);
        Step(20);
        keys.Down(Key.Escape);
        Step();
        Assert.Equal(9002, TipsMesManager.Instance.ItemID);
    }

    [Fact]
    public void A_quick_drag_leaves_no_tip_behind()
    {
        Hold(Described(9001));
        Finger(new(0, 60), true);
        Step();
        Finger(new(0, 60), false);
        Step();
        Assert.False(TipsUI.Instance.isOpen);
    }

    [Fact]
    public void Copied_costume_cell_describes_the_same_costume()
    {
        var cell = Cell<FashionBase>("FashionBase");
        cell.InitBase(new(RowReader.Blank) { mId = 10101, mIconId = 1 }, 1, needTips: true, needDrag: false);
        var copy = cell.Owner.Copy(UIManager.UIManagerObj);
        cell.Owner.Active = false;
        Hold(copy.Get<FashionBase>()!);
        Assert.Equal(10101, TipsMesManager.Instance.FashionID);
    }

    [Fact]
    public void A_long_count_stays_within_its_cell()
    {
        var cell = Cell<ItemBase>("ItemBase");
        cell.ItemBaseInit(Item(1), 1_234_567_890, false, false);
        Step();
        var letters = cell.ItemNumLab.Owner.Scale.X;
        Assert.InRange(cell.ItemNumLab.relativeSize.X * letters, 60, 90);
        cell.SetItemNumLab(5);
        Step();
        Assert.True(cell.ItemNumLab.Owner.Scale.X > letters);
    }

    ItemBase Described(int item, float y = 0)
    {
        var cell = Cell<ItemBase>("ItemBase", y: y);
        cell.ItemBaseInit(Item(item), 1, needTips: true, false);
        return cell;
    }

    void Click(Component cell)
    {
        Hold(cell);
        Finger(new(cell.Owner.WorldPosition.X, cell.Owner.WorldPosition.Y), false);
        Step();
    }
}
