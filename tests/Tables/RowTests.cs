/*
 * Checks how text cells become lists, pairs, vectors and flags, and which values are dropped,
 * replaced by a default or reported. LoadRow fills named cells of one row and Load takes whole
 * rows with bars between cells; the parsed row is then fetched through the table's lookup. Columns
 * that look alike often follow different rules for empty parts, zeros and -1, so the tests mostly
 * set such columns side by side. A cell that can't be read costs its row and leaves an entry in
 * Problems.
 */
using System.Numerics;
using Veloria.Tables;

namespace Veloria.Tests.Tables;

/// <summary>How cells that hold more than one number become rows.</summary>
public class RowTests : TableTest
{
    static IEnumerable<(int, int)> Pairs(IEnumerable<IntKeyValue> pairs) => pairs.Select(pair => (pair.key, pair.value));

    [Fact]
    public void Zeros_in_role_lists_are_kept_only_in_mNorAtkInfo()
    {
        // The empty id is read as 0, which is why the row is found under 0. Both lists skip the
        // empty part, but only the first keeps the zero.
        LoadRow(RoleTable.Instance, ("mID", ""), ("mNorAtkInfo", "3001;0;;3002"), ("mSkillAtkInfo", "3001;0;;3002"), ("mDieEffectList", ""));
        var role = RoleTable.Instance.getRoleData(0)!;
        Assert.Equal([3001, 0, 3002], role.mNorAtkInfo);
        Assert.Equal([3001, 3002], role.mSkillAtkInfo);
        Assert.Empty(role.mDieEffectList);
    }

    /// <summary>
    /// Fewer than three parts count as none, and all ratios are 100. Three parts fill the first
    /// three kinds, and the fourth and fifth kinds repeat the first and third part. The last two
    /// kinds are read only when there are five parts, so a lone fourth part, 300, is ignored.
    /// </summary>
    [Theory]
    [InlineData("", "100 100 100 100 100 100 100")]
    [InlineData("50;60", "100 100 100 100 100 100 100")]
    [InlineData("120;150;200", "120 150 200 120 200 100 100")]
    [InlineData("120;150;200;300", "120 150 200 120 200 100 100")]
    [InlineData("120;150;200;", "120 150 200 120 200 100 100")]
    [InlineData("1;2;3;4;5", "1 2 3 1 3 4 5")]
    public void Ratios_hold_for_all_seven_kinds_of_fighters(string cell, string expected)
    {
        LoadRow(DungeonInfoTable.Instance, ("mID", "7"), ("mHPRatio", cell));
        var ratios = DungeonInfoTable.Instance.getDungeonInfo(7)!.mHPRatio;
        Assert.Equal(expected, string.Join(' ', Enum.GetValues<RoleFightType>().Select(kind => ratios[kind])));
    }

    /// <summary>
    /// In these cells the place of a part gives its meaning. Skipping an empty one, as plain lists
    /// do, would hand 150 to the wrong kind, so the row is refused. A separator at the very end is
    /// no gap.
    /// </summary>
    [Theory]
    [InlineData("mHPRatio", "120;;150;200")]
    [InlineData("mDungeonStory", ";5;6;7")]
    public void A_gap_among_positional_parts_is_reported_instead_of_shifting_them(string column, string cell)
    {
        LoadRow(DungeonInfoTable.Instance, ("mID", "7"), (column, cell));
        Assert.Null(DungeonInfoTable.Instance.getDungeonInfo(7));
        Assert.Single(LoadData.Instance.Problems);
    }

    [Fact]
    public void Dungeon_cells_hold_waves_drops_stories_and_places()
    {
        // The column mEnemyList occurs three times, once for each wave. In a wave the empty part
        // and 1003, which has no position, are left out. A drop without a count gets 0, a story
        // keeps its zero because its places matter, and states keep only numbers above zero.
        LoadRow(DungeonInfoTable.Instance, ("mID", "7"), ("mEnemyList", "300,1001;;900,1002;1003"), ("mEnemyList", ""), ("mEnemyList", ""),
            ("mDropItemList", "2001*3;;2002"), ("mDungeonStory", "5;0;7"), ("mEnemyStateList", "0;12;-3;15"), ("mDungeonShowPos", "120,-40"));
        var dungeon = DungeonInfoTable.Instance.getDungeonInfo(7)!;
        Assert.Equal([new(mPos: 300, mID: 1001), new(mPos: 900, mID: 1002)], dungeon.mEnemyList[0]);
        Assert.Equal([2, 0, 0], dungeon.mEnemyList.Select(wave => wave.Count));
        Assert.Equal([new(2001, 3), new(2002, 0)], dungeon.mDropItemList);
        Assert.Equal([5, 0, 7], dungeon.mDungeonStory);
        Assert.Equal([12, 15], dungeon.mEnemyStateList);
        Assert.Equal(new Vector3(120, -40, 0), dungeon.mDungeonShowPos);

        // Too few parts are not reported here: two stories instead of three give three zeros, and
        // a place with one coordinate becomes the zero vector.
        LoadRow(DungeonInfoTable.Instance, ("mID", "8"), ("mDungeonStory", "5;6"), ("mEnemyStateList", ""), ("mDungeonShowPos", "12"));
        dungeon = DungeonInfoTable.Instance.getDungeonInfo(8)!;
        Assert.Equal([0, 0, 0], dungeon.mDungeonStory);
        Assert.Empty(dungeon.mEnemyStateList);
        Assert.Equal(Vector3.Zero, dungeon.mDungeonShowPos);
    }

    [Fact]
    public void A_fight_changes_a_copy_of_its_dungeon()
    {
        LoadRow(DungeonInfoTable.Instance, ("mID", "7"), ("mEnemyLevel", "30"));
        var shared = DungeonInfoTable.Instance.getDungeonInfo(7)!;
        // The level is changed on a new record, so the row that the lookup returned keeps its 30.
        var own = shared with { mEnemyLevel = 40 };
        Assert.Equal((7, 40, 30), (own.mID, own.mEnemyLevel, shared.mEnemyLevel));

        // A dungeon made without a row has usable defaults: three waves, ratios of 100 and an
        // empty text instead of null.
        var blank = new DungeonInfo();
        Assert.Equal((99, 1, 1, 15, 0, 3), (blank.mEnterCount, blank.mEnemyLevel, blank.mEnemyStar, blank.mEnemyGrow, blank.BossBirth, blank.mEnemyList.Count));
        Assert.All(blank.mDamageRatio.Values, ratio => Assert.Equal(100, ratio));
        Assert.Equal("", blank.mMapRes);
    }

    /// <summary>
    /// An empty part ends this list instead of being skipped, so 10104 is lost.
    /// </summary>
    [Theory]
    [InlineData("10101;10102;;10104", new[] { 10101, 10102 })]
    [InlineData("", new int[0])]
    public void Chapter_list_of_dungeons_ends_at_its_first_empty_part(string cell, int[] dungeons)
    {
        LoadRow(DungeonChapterTable.Instance, ("mId", "101"), ("dungeonList", cell));
        Assert.Equal(dungeons, DungeonChapterTable.Instance.GetDungeonChapter(101)!.dungeonList);
    }

    /// <summary>
    /// An offset with fewer than three numbers becomes zero, and a fourth number is ignored. An
    /// empty break cell means true, and only the 0 turns it off. The count of positions need not be
    /// that of the parts: three parts give 12 here.
    /// </summary>
    [Theory]
    [InlineData("0;21;5", "1,2.5,-3", "", 12, 1, 2.5, -3, true)]
    [InlineData("", "1,2", "0", 0, 0, 0, 0, false)]
    [InlineData("3", "1,2,3,4", "1", 1, 1, 2, 3, true)]
    public void Effect_row_reads_positions_offset_and_break_flag(string positions, string move, string breaks, int count, float x, float y, float z, bool mBreak)
    {
        LoadRow(EffectInfoTable.Instance, ("mID", "9"), ("mEffectBodyPosList", positions), ("mEffectBodyMove", move), ("mBreak", breaks));
        var effect = EffectInfoTable.Instance.getEffectInfo(9)!;
        Assert.Equal(count, effect.mEffectBodyPosList.Count);
        Assert.Equal(new Vector3(x, y, z), effect.mEffectBodyMove);
        Assert.Equal(mBreak, effect.mBreak);
    }

    /// <summary>
    /// For an enemy, type 0, the reward with the id 0 is dropped. For a box the cell isn't read as
    /// rewards, so even a word in it doesn't cost the row.
    /// </summary>
    [Theory]
    [InlineData("0", "8072*3;0*5", 1, 0, "8072*3")]
    [InlineData("1", "anything", 0, 1, "")]
    public void Only_enemies_on_the_pet_map_have_rewards(string type, string rewards, int enemies, int boxes, string kept)
    {
        Load(PetMapPointTable.Instance, $"1|-30,40|{type}|{rewards}");
        var table = PetMapPointTable.Instance;
        Assert.Equal((enemies, boxes), (table.MEnemyPoints.Count, table.MBoxPoints.Count));
        // Single also proves that the point went into just one of the two lists.
        var point = table.MEnemyPoints.Concat(table.MBoxPoints).Single();
        Assert.Equal((-30, 40), (point.mPointX, point.mPointY));
        Assert.Equal(kept, string.Join(';', point.mRewardList.Select(pair => $"{pair.key}*{pair.value}")));
    }

    /// <summary>
    /// A missing count is an error here, while a dungeon's drop list reads it as 0.
    /// </summary>
    [Theory]
    [InlineData("1||0|", "'' is not a place")]
    [InlineData("1|5,5|0|8072", "'8072' is not an id and a count")]
    public void A_pet_map_point_without_its_place_or_counts_is_reported(string row, string message)
    {
        Load(PetMapPointTable.Instance, row);
        Assert.Contains(message, Assert.Single(Problems).Message);
    }

    [Fact]
    public void Jewels_drop_only_what_minus_one_marks()
    {
        // Only -1 drops a pair: an empty attribute is read as 0 and kept as (0, 60), and an empty
        // value gives (2, 0). Among the components the -1 is taken out and 7 moves up to the first
        // place.
        LoadRow(JewelTable.Instance, ("mID", "3010"), ("jewelStrongAttrs1.a", "-1"), ("jewelStrongAttrs1.b", "50"), ("jewelStrongAttrs2.b", "60"),
            ("jewelStrongAttrs3.a", "2"), ("mDropList", "-1"), ("mJewelComponentIds1", "-1"), ("mJewelComponentIds2", "7"));
        var jewel = JewelTable.Instance.GetJewelInfo(3010)!;
        Assert.Equal([(0, 60), (2, 0)], Pairs(jewel.jewelStrongAttrs));
        Assert.Empty(jewel.mDropList);
        Assert.Equal([7, 0, 0, 0, 0], jewel.mJewelComponentIds);

        // This list doesn't forgive a separator at the end, as the empty part after it is read as
        // a number.
        LoadRow(JewelTable.Instance, ("mID", "3020"), ("mDropList", "5;"));
        Assert.Equal("'' is not a whole number", Assert.Single(Problems).Message);
    }

    [Fact]
    public void Attribute_rows_are_stored_by_attribute()
    {
        // Each cell holds its own place from 1 to 27, so a value shows which column an attribute
        // was read from.
        Load(RoleAttrTable.Instance, "5|" + string.Join('|', Enumerable.Range(1, 27)));
        var attributes = RoleAttrTable.Instance.GetRoleAttr(5)!.RoleAttrDic;
        Assert.Equal((1, 17, 18, 21, 22, 27), (attributes[RoleATTR.ATTR_LIFE], attributes[RoleATTR.ATTR_BLOCK_DAMAGE], attributes[RoleATTR.ATTR_CURE_ADD],
            attributes[RoleATTR.ATTR_DESTUN], attributes[RoleATTR.ATTR_LIFE_LEVEL], attributes[RoleATTR.ATTR_DEFEND_PERCENT]));
        Assert.False(attributes.ContainsKey(RoleATTR.ATTR_MOVE_SPEED));

        // Pet cells come in threes, the first three for life. The second three begin with 0 and
        // are dropped although 50 and 50 follow, as are the five threes of zeros.
        Load(PetAttrTable.Instance, "5|100|7|9|0|50|50" + string.Concat(Enumerable.Repeat("|0", 15)));
        var growth = Assert.Single(PetAttrTable.Instance.GetPetAttrById(5)!.roleAttrDic);
        Assert.Equal((RoleATTR.ATTR_LIFE, new ActiveTaskReward(mId: 100, mType: 7, mNum: 9)), (growth.Key, growth.Value));
    }

    [Fact]
    public void Awakening_rows_split_their_number_and_keep_their_pairs()
    {
        // 1023 is split into 1023 / 100 = 10 and the remainder 23. Only the second expense is
        // filled, and the empty ones are left out, but the three empty attribute pairs stay.
        LoadRow(RoleAwakenTable.Instance, ("mID", "1023"), ("mExpendProps2.a", "5101"), ("mExpendProps2.b", "3"));
        var state = RoleAwakenTable.Instance.GetRoleAwake(1023)!;
        Assert.Equal((10, 23), (state.mAwakeId, state.mStar));
        Assert.Equal([(5101, 3)], Pairs(state.mExpendProps));
        Assert.Equal([(0, 0), (0, 0), (0, 0)], Pairs(state.mAppendAttrs));
    }

    [Fact]
    public void Each_table_has_its_own_rule_for_empty_rewards()
    {
        // Four rewards: a hero, one with the id 0, one with the id -1, and one of type -1.
        const string rewards = "1|101|1|3|0|5|3|-1|1|-1|7|0";
        // A missing row gives a null list, and enumerating it throws, so it can't pass for an
        // empty one.
        int[] Kept(IEnumerable<ActiveTaskReward>? list) => [.. list!.Select(reward => reward.mId)];

        // Drops only the id -1.
        Load(DungeonStarRewardTable.Instance, $"1|10|{rewards}");
        Assert.Equal([101, 0, 7], Kept(DungeonStarRewardTable.Instance.GetRewardsInfo(1)?.rewardList));
        // Drops the ids 0 and -1.
        Load(DungeonBoxTable.Instance, $"1|{rewards}|0,0");
        Assert.Equal([101, 7], Kept(DungeonBoxTable.Instance.GetDungeonBoxById(1)?.mRewardList));
        // Keeps all four.
        Load(LoginRewardInfoTable.Instance, $"1|0|{rewards}");
        Assert.Equal([101, 0, -1, 7], Kept(LoginRewardInfoTable.Instance.GetLoginRewardInfo(1)?.rewardList));
        // Drops only the fourth, with type -1.
        Load(FuliTable.Instance, $"1|{rewards}");
        Assert.Equal([101, 0, -1], Kept(FuliTable.Instance.getFuliById(1)?.items));
        // Drops the id -1 and the type -1 but keeps the id 0.
        Load(VIPNewWeekTable.Instance, $"1|name|0|{rewards}|100|-1|1");
        Assert.Equal([101, 0], Kept(VIPNewWeekTable.Instance.GetVIPNewWeekInfo(1)?.mRewardList));
        // Here the id comes before the type, and a zero in either drops the reward: only 5, 3, 100
        // has both.
        Load(EquipArtifactsTable.Instance, "1|5|0|100|0|3|100|5|3|100" + string.Concat(Enumerable.Repeat("|0", 36)));
        Assert.Equal([new(mId: 5, mType: 3, mNum: 100)], EquipArtifactsTable.Instance.GetActivateListById(1)!);
    }

    [Fact]
    public void Explorations_hold_the_items_that_exist()
    {
        LoadRow(ItemInfoTable.Instance, ("mID", "1101"));
        // Item 1102 doesn't exist and is left out without costing the row. The empty part after
        // 1101 in the second row can't be read as an id, so that row is refused.
        Load(MysticalInfoTable.Instance, "1|title|name|intro|0|1101;1102|1101|7", "2|title|name|intro|0|1101;|1101|7");
        Assert.Same(ItemInfoTable.Instance.getItemData(1101), Assert.Single(MysticalInfoTable.Instance.GetMysticalInfo(1)!.mHeroPatch));
        Assert.Null(MysticalInfoTable.Instance.GetMysticalInfo(2));
    }

    [Fact]
    public void Text_table_gives_line_breaks_and_the_names_of_currencies_and_jewels()
    {
        // The text holds a backslash and an n, which become a real line break. The other ids are
        // those under which currencies and jewel types look up their names.
        Load(FontInfoTable.Instance, @"1|first\nsecond", "522|diamonds", "523|gold", "2151|Crystal");
        Assert.Equal("first\nsecond", FontInfoTable.Instance.getFont(1));
        Load(GuildSignTable.Instance, "1|a|1|50|0|0|0|0", "2|b|2|50|0|0|0|0");
        // Pay type 1 takes its name from text 523 and type 2 from 522.
        Assert.Equal(["50 gold", "50 diamonds"], GuildSignTable.Instance.signTypeList.Select(sign => sign.GetPayTypeNum()));
        LoadRow(JewelTable.Instance, ("mID", "3010"), ("mType", "1"), ("mDropList", "-1"));
        Assert.Equal("Crystal", JewelTable.Instance.GetJewelInfo(3010)!.GetJewelType());
        Load(GuidInfoTable.Instance, "12|0|0||1|Hand||true|0||0| 1|0||0|0|0");
        var step = Assert.Single(GuidInfoTable.Instance.getGuidData(12)!);
        // The path is put together from the guide's id and the name in its cell.
        Assert.Equal(("Guid/12/Hand", true, false, false), (step.mGuidPreFab, step.mAlphaBlock, step.mBlock, step.mMust));
    }
}
