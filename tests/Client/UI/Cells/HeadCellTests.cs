using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI.Cells;

public sealed class HeadCellTests : CellTest
{
    static PetInfo Pet => new(RowReader.Blank) { mId = 6001, mHead = "S-100", mQuilty = 1 };

    [Theory]
    [InlineData(0, "01")]
    [InlineData(1, "02")]
    [InlineData(10, "14")]
    [InlineData(11, "00")]
    [InlineData(-1, "00")]
    public void The_frame_tells_the_step_of_a_pet(int step, string frame)
    {
        LogWatch.Allow("no picture 'S-100'");
        var own = new PBPetInfo { id = 6001 };
        own.bases.AddRange([12, step]);
        GameClient.Instance.PetData[6001] = own;
        var cell = Cell<PetHeadBase>("PetHead");
        cell.Init(own, Pet, false, false);
        Assert.Equal(("role_Qframe_" + frame, "12"), (cell.HeadBorder.spriteName, cell.LevelLab.text));
    }

    [Fact]
    public void Reused_cell_shows_the_first_frame_for_a_pet_that_the_player_lacks()
    {
        LogWatch.Allow("no picture 'S-100'", "no picture 'step_lvl_'");
        var cell = Cell<PetHeadBase>("PetHead");
        var plain = cell.HeadBorder.spriteName;
        GameClient.Instance.PetData[6001] = new() { id = 6001, bases = { 12, 10 } };
        cell.InitBase(Pet, false, false);
        Assert.NotEqual(plain, cell.HeadBorder.spriteName);
        cell.InitBase(new(RowReader.Blank) { mId = 6002, mHead = "S-100" }, false, false);
        Assert.Equal(plain, cell.HeadBorder.spriteName);
    }

    [Fact]
    public void Reused_cell_keeps_its_frame_for_a_boss_of_unknown_quality()
    {
        var cell = Cell<RoleHeadBase>("RoleHead");
        cell.SetRelivedHead(101, lv: 0, quiltyId: 0, stepLv: 1, needTips: false, needDrag: false);
        Assert.Equal((false, false, ""), (cell.levelObj.Active, cell.quailtyObj.Active, cell.LevelLab.text));
        cell.SetIconGray();
        cell.SetWorldBoss(new(RowReader.Blank) { mBossIcon = 102, mQuality = 1 });
        Assert.Equal(("role_Qframe_04", Color.White, "S-102"), (cell.HeadBorder.spriteName, cell.HeadBorder.color, cell.HeadSpr.spriteName));
        cell.SetWorldBoss(new(RowReader.Blank) { mBossIcon = 102, mQuality = 3 });
        Assert.Equal("role_Qframe_12", cell.HeadBorder.spriteName);
    }

    [Fact]
    public void A_costume_comes_back_after_the_heros_own_clothes()
    {
        EquipBaseTable.Instance.LoadEquipBaseTable("mID\n1012\tCoat\t\t7\t-1\t-1\t-1\t1\tEquipAtlas");
        var cell = Cell<FashionBase>("FashionBase");
        cell.SetDefault(101, false, false);
        Assert.Equal(("EquipAtlas", "7"), (cell.icon.atlas!.name, cell.icon.spriteName));
        cell.InitBase(new(RowReader.Blank) { mId = 10101, mIconId = 3 }, 0, false, false);
        Assert.Equal(("ItemAtlas1", "3", ""), (cell.icon.atlas!.name, cell.icon.spriteName, cell.numLabel.text));
    }

    [Theory]
    [InlineData(0, "", false)]
    [InlineData(1, "1", true)]
    public void A_jewel_shows_its_level_from_the_first_on(int level, string shown, bool ground)
    {
        var cell = Cell<JewelBase>("JewelBase");
        cell.Init(new PBJewelInfo { strth = level }, new(RowReader.Blank) { mID = 3000, mIcon = "301" }, false, false);
        Assert.Equal((shown, ground), (cell.strongLabel.text, cell.lvBg.Active));
    }
}
