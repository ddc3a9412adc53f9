using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Rules;

public sealed class HeroAttributesTests : IDisposable
{
    readonly Registry.Scope scope = Registry.Enter(new());

    public void Dispose() => scope.Dispose();

    /// <summary>Each source adds another amount, so that none can be missing or stand in for another.</summary>
    [Fact]
    public void Everything_done_for_a_hero_adds_its_share()
    {
        foreach (var (key, value) in ((int, int)[])[(0, 1000), (1, 800), (2, 100)]) Load(GlobalValueTable.Instance, ("mID", key), ("mGlobalValue", value));
        Load(RoleTable.Instance, ("mID", 7), ("mAttrID", 3), ("mGrow", 12), ("mAwakeID", 7), ("mMoveSpeed", 400));
        LoadCells(RoleAttrTable.Instance, [3, 1000, .. new int[2], 300, .. new int[20], 10000, 0, 0]);
        Load(NewStepLevelupTable.Instance, ("mID", 2), ("mStepValue", 3500));
        Load(RoleAwakenTable.Instance, ("mID", 701), ("mAttr", 1000));
        Load(RolePracticeTable.Instance, ("mID", 1), ("mPracticeInfoList1.a", 103), ("mPracticeInfoList1.b", 200));
        Load(EquipBaseTable.Instance, ("mID", 71), ("stepId", 1));
        Load(EquipStepTable.Instance, ("mID", 11), ("mQuailtyValue", 11500));
        Load(EquipIntensifyTable.Instance, ("mID", 10), ("mIntensifyList1", 1000));
        Load(EquipRefineTable.Instance, ("mID", 4), ("mRefineInfoList1.a", 3), ("mRefineInfoList1.b", 50));
        var attributes = HeroAttributes.Of(new()
        {
            hid = 7, bases = { 1, 2, 2, 0, 0 }, levels = { new PBLevelInfo { level = 10 }, new PBLevelInfo { level = 1 } },
            props = { new PBPropsInfo { strLevel = 10, step = 1, refineLevel = 4 } },
        });
        // Base 1200; level 960, step 420, finesse 24, three lines of one piece 414, awakening 120; all of it + 2% for training.
        Assert.Equal(3200, attributes[(int)RoleATTR.ATTR_LIFE]);
        Assert.Equal(350, attributes[(int)RoleATTR.ATTR_CRITICAL]);
        Assert.Equal(400, attributes[(int)RoleATTR.ATTR_MOVE_SPEED]);
    }

    /// <summary>Loads a row whose other cells are 0.</summary>
    static void Load(Table table, params (string Column, int Value)[] cells)
    {
        var left = cells.ToList();
        LoadCells(table, [.. table.Columns.Select(column =>
        {
            var place = left.FindIndex(cell => cell.Column == column);
            if (place < 0) return 0;
            var value = left[place].Value;
            left.RemoveAt(place);
            return value;
        })]);
        Assert.Empty(left);
    }

    static void LoadCells(Table table, int[] cells)
    {
        table.Load("header\n" + string.Join('\t', cells));
        Assert.Empty(LoadData.Instance.Problems);
    }
}
