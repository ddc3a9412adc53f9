/*
 * Pins down what lookups answer when no single row fits: below, between or beyond the rows, in an
 * empty table, or for repeated ids. Each test fills the tables it needs, with Load for whole rows
 * or LoadRow for named cells, and then asks through the table's Instance. The fallbacks differ
 * from table to table (null, 0, -1, a default row or the last row), so a rule seen in one test
 * doesn't carry over to another.
 */
using Veloria.Tables;

namespace Veloria.Tests.Tables;

/// <summary>Lookups that do more than find a row by its number.</summary>
public class LookupTests : TableTest
{
    /// <summary>
    /// Feature 1 opens at level 30, or at 20 from VIP 4 on, so VIP 3 still waits for 30. A VIP cell
    /// of -1 turns the shortcut off even for VIP 10, while 0 gives it to everyone. An unknown
    /// feature answers 0 to both questions.
    /// </summary>
    [Theory]
    [InlineData(1, 3, 30, 4)]
    [InlineData(1, 4, 20, 4)]
    [InlineData(1, 10, 20, 4)]
    [InlineData(2, 10, 30, -1)]
    [InlineData(3, 0, 20, 0)]
    [InlineData(9, 10, 0, 0)]
    public void Features_open_earlier_for_vip_players(int feature, int vip, int level, int vipLevel)
    {
        Load(OpenUILevelTable.Instance, "1|30|4|20", "2|30|-1|20", "3|30|0|20");
        Assert.Equal(level, OpenUILevelTable.Instance.GetOpenUILevel((OpenUILevel)feature, vip));
        Assert.Equal(vipLevel, OpenUILevelTable.Instance.GetOpenUIVIPLv((OpenUILevel)feature));
    }

    /// <summary>
    /// The order of the file decides, not the highest level: at 35 the rows for 10, 30 and 20 are
    /// all reached, and the last of them, at place 2, wins. The id is this zero-based place and not
    /// a cell of the row, so 3 is already out of range.
    /// </summary>
    [Theory]
    [InlineData(9, null)]
    [InlineData(10, 0)]
    [InlineData(25, 2)]
    [InlineData(35, 2)]
    public void Suits_count_from_the_last_row_whose_level_is_reached(int level, int? place)
    {
        Load(IntensifySuitTable.Instance, "10|0|1|0|1|0|1", "30|0|1|0|1|0|1", "20|0|1|0|1|0|1");
        Assert.Equal(place, IntensifySuitTable.Instance.GetIntensifySuit(level)?.mId);
        Assert.Null(IntensifySuitTable.Instance.GetIntensifySuitByID(-1));
        Assert.Null(IntensifySuitTable.Instance.GetIntensifySuitByID(3));
    }

    /// <summary>
    /// With milestones at 10, 30 and 50, a count of 49 stays as it is, but 50 becomes 31 and 60
    /// becomes 41.
    /// </summary>
    [Theory]
    [InlineData(31, 31)]
    [InlineData(32, 32)]
    [InlineData(49, 49)]
    [InlineData(50, 31)]
    [InlineData(60, 41)]
    public void Draw_count_starts_over_after_the_last_milestone(int count, int folded)
    {
        // An empty table has no milestone to fold at, so the count comes back unchanged.
        Assert.Equal(count, EnlistTable.Instance.GetCount(count));
        Load(EnlistTable.Instance, "10|a", "30|b", "50|c");
        Assert.Equal(folded, EnlistTable.Instance.GetCount(count));
        // The next milestone lies strictly above the count, so 10 leads to 30. At 50 none is left,
        // and the first row is next again.
        Assert.Equal([10, 30, 10], new[] { 9, 10, 50 }.Select(draws => EnlistTable.Instance.GetNextEnlistCount(draws)!.mCount));
    }

    /// <summary>
    /// Both ends of a band belong to it, and a life of 200, which lies in both, takes the first
    /// one. Outside the bands one layer holds 100,000,000. The limits go beyond an int, so life has
    /// to stay a long.
    /// </summary>
    [Theory]
    [InlineData(99, 100_000_000)]
    [InlineData(100, 10)]
    [InlineData(200, 10)]
    [InlineData(201, 20)]
    [InlineData(5_000_000_000, 20)]
    [InlineData(5_000_000_001, 100_000_000)]
    public void Bars_have_layers_by_band_of_life(long life, int layer)
    {
        Load(HpBarValueTable.Instance, "100|200|10", "200|5000000000|20");
        Assert.Equal(layer, HpBarValueTable.Instance.GetHpBarValue(life));
    }

    /// <summary>
    /// The second cell is the factor for the others' damage and the third for one's own. A
    /// difference without a row, such as 3, gives 1.
    /// </summary>
    [Theory]
    [InlineData(-100, false, 0.5f)]
    [InlineData(-100, true, 1.5f)]
    [InlineData(3, true, 1f)]
    public void Damage_stays_as_it_is_where_no_difference_of_levels_counts(int difference, bool mine, float factor)
    {
        Load(LevelDamAmendTable.Instance, "-100|0.5|1.5");
        Assert.Equal(factor, LevelDamAmendTable.Instance.GetLevelDamAmend(difference, mine));
    }

    /// <summary>
    /// Ids below 1 cost -1, and so does any id asked of an empty table. A gap is filled from the
    /// last row, not from the one before it: with rows 1, 2 and 5, the ids 3 and 4 cost 50.
    /// </summary>
    [Theory]
    [InlineData("1|10;2|20;3|40", "-2:-1 0:-1 1:10 3:40 7:40")]
    [InlineData("1|10;2|20;5|50", "0:-1 2:20 3:50 4:50 5:50")]
    [InlineData("", "0:-1 1:-1")]
    public void Dragon_fights_beyond_the_table_cost_what_the_last_one_costs(string rows, string prices)
    {
        // Splitting the empty string gives one empty row, which adds nothing to the table.
        Load(DragonBuyCountTable.Instance, rows.Split(';'));
        Assert.All(prices.Split(' ').Select(price => price.Split(':')), price =>
            Assert.Equal(int.Parse(price[1]), DragonBuyCountTable.Instance.GetPriceById(int.Parse(price[0]))));
    }

    [Fact]
    public void Other_purchases_beyond_their_tables_cost_the_last_row_too()
    {
        // Without rows there is no last one to repeat, so the cost is -1.
        Assert.Equal(-1, COSBuyNumTable.Instance.GetCOSPointBuyFightCost(1));
        Load(COSBuyNumTable.Instance, "0|0|0", "1|10|11", "2|20|21");
        Assert.Equal([10, 20, 20], new[] { 1, 2, 9 }.Select(COSBuyNumTable.Instance.GetCOSPointBuyFightCost));
        Assert.Equal(21, COSBuyNumTable.Instance.GetCOSWarBuyFightCost(9));

        Load(sGameBuyPriceTable.Instance, "0|0|0|0|0|0", "1|5|0|0|0|0");
        Assert.Equal(5, sGameBuyPriceTable.Instance.GetsGameBuyPriceInfo(9)!.WallPropPrice);

        // Shop prices are the exception: the third purchase of shop 7 has no row and gives -1
        // instead of the last price.
        Load(ShopPriceTable.Instance, "7|1|10", "7|2|20");
        Assert.Equal([-1, 10, 20, -1], Enumerable.Range(0, 4).Select(number => ShopPriceTable.Instance.GetShopPrice(7, number)));
    }

    [Fact]
    public void The_wheel_has_a_slot_for_each_line_below_the_header()
    {
        // Slots count from one. The line without cells takes slot 1 but the empty line takes none,
        // so prize 7 is in slot 2. Prize 9 is in the last slot, 3 of 3, which is given as 0, the
        // same answer as for the unknown 8.
        Load(MonoLotteryTable.Instance, "a line without cells", "", "7|3|9002|5|10|1", "9|3|9002|5|20|1");
        var wheel = MonoLotteryTable.Instance;
        Assert.Equal((2, 0, 0), (wheel.GetMonoLotteryIndex(7), wheel.GetMonoLotteryIndex(9), wheel.GetMonoLotteryIndex(8)));
        Assert.Null(wheel.GetMonoLotteryMID(1));
        // The sum of the weights 10 and 20; the slot without a prize adds nothing.
        Assert.Equal(30, wheel.GetMonoLotterySum());
    }

    [Fact]
    public void Repeated_prizes_share_their_last_slot()
    {
        Load(MonoLotteryTable.Instance, "7|3|9002|5|1|1", "7|3|9002|6|1|1", "9|3|9002|7|1|1");
        var wheel = MonoLotteryTable.Instance;
        // mData holds one entry per id and nData one per slot, so the repeated 7 counts once in
        // the first and twice in the second.
        Assert.Equal((2, 3), (wheel.mData.Count, wheel.nData.Count));
        Assert.Equal((2, 0), (wheel.GetMonoLotteryIndex(7), wheel.GetMonoLotteryIndex(9)));
    }

    [Fact]
    public void Groups_are_made_of_the_hundreds_of_an_id()
    {
        const string rewards = "|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0|title";
        // The group is the id divided by 100, so 101 and 102 fall into group 1, 205 into 2 and 99
        // into 0. A repeated id stays twice in its group's list, but the lookup by id finds the
        // later row, and the count of 4 is that of different ids.
        Load(WallRankRewardTable.Instance, "101|1" + rewards, "205|1" + rewards, "102|3" + rewards, "102|9" + rewards, "99|1" + rewards);
        Assert.Equal([1, 3, 9], WallRankRewardTable.Instance.GetRewardList(1)!.Select(row => row.MinRank));
        Assert.Equal((205, 99), (WallRankRewardTable.Instance.GetRewardList(2)![0].mId, WallRankRewardTable.Instance.GetRewardList(0)![0].mId));
        Assert.Null(WallRankRewardTable.Instance.GetRewardList(3));
        Assert.Equal((4, 9), (WallRankRewardTable.Instance.GetWallRankRewardCount(), WallRankRewardTable.Instance.GetWallRankRewardInfo(102)!.MinRank));

        // 1301 is in group 13 and 30 in group 0, so neither shows up in 3. Unlike the rewards
        // above, a repeated 301 is listed once.
        Load(ChallengeDetailInfoTable.Instance, "301|1|1|1|1|1|1", "1301|1|1|1|1|1|1", "302|1|1|1|1|1|1", "30|1|1|1|1|1|1", "301|2|1|1|1|1|1");
        Assert.Equal([301, 302], ChallengeDetailInfoTable.Instance.GetChallengeDetailCount(3));

        // Tasks are grouped by thousands: 2101 belongs to day 2. The slice takes twelve of the
        // zero cells and leaves out the title.
        Load(StartGameTaskTable.Instance, "1101|a|0|1" + rewards[..24], "2101|b|0|1" + rewards[..24]);
        Assert.Equal("b", Assert.Single(StartGameTaskTable.Instance.GetTaskInfoListByDate(2)!).mTaskName);
        Assert.Null(StartGameTaskTable.Instance.GetTaskInfoListByDate(3));
    }

    /// <summary>
    /// Ids 1 and 2 make the page for levels below 30, 3001 begins the one for level 30, and level
    /// 99 gets the one that begins with 6001.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(29, 1)]
    [InlineData(30, 31)]
    [InlineData(99, 61)]
    public void The_sign_in_page_grows_with_the_level(int level, int firstReward)
    {
        Load(SignTable.Instance, "1|3|1|1|0", "2|3|2|1|0", "3001|3|31|1|0", "6001|3|61|1|0");
        Assert.Equal(firstReward, SignTable.Instance.GetSignListByLevel(level)[0].mRewardID);
        Assert.Equal(2, SignTable.Instance.GetSignInfoById(2)!.mRewardID);
    }

    [Fact]
    public void Portraits_and_wall_rewards_fall_back_to_a_default_row()
    {
        Assert.Null(HeadTable.Instance.GetHeadIconById(7));
        // Row 100 is the default portrait, so 7 finds it. Before it is loaded the answer is null.
        Load(HeadTable.Instance, "100|large|small", "101|large1|small1");
        Assert.Equal([101, 100], new[] { 101, 7 }.Select(id => HeadTable.Instance.GetHeadIconById(id)!.mId));
        // Row 999 plays the same part for wall rewards.
        Load(WallSceneRewardTable.Instance, "999" + string.Concat(Enumerable.Repeat("|0", 12)));
        Assert.Equal(999, WallSceneRewardTable.Instance.GetWallSceneRewardInfo(40)!.mId);
    }

    [Fact]
    public void Skill_values_count_their_levels_from_one()
    {
        // Level 1 is the first part, 100, and level 2 the second, -200. Levels -1, 0 and 3 lie
        // outside the list and give 0.
        Load(SkillLevelInfoTable.Instance, "5|100;-200");
        Assert.Equal([0, 0, 100, -200, 0], Enumerable.Range(-1, 5).Select(level => SkillLevelInfoTable.Instance.getSkillLevelData(5, level)));
    }

    [Fact]
    public void Hits_beyond_an_attacks_list_repeat_its_last_one()
    {
        LoadRow(AtkCountInfoTable.Instance, ("mID", "1"), ("mAtkRectMove", "1,2"));
        LoadRow(AtkCountInfoTable.Instance, ("mID", "2"), ("mAtkRectMove", "1,2"));
        // The separator at the end adds no third hit. Hits count from zero, so 1 is the last one
        // and 7 repeats it.
        LoadRow(AttackInfoTable.Instance, ("mID", "1501"), ("mAtkCountInfoList", "1;2;"));
        var attack = AttackInfoTable.Instance.getAttackInfo(1501)!.mAtkInfo;
        Assert.Equal([1, 2, 2], new[] { 0, 1, 7 }.Select(hit => attack.getAtkCountInfo(hit)!.mID));
        Assert.Null(attack.getFlyInfo(0));
    }

    [Fact]
    public void Soul_exchange_lists_the_souls_of_the_reachable_qualities()
    {
        const string prices = "|3|9007|5|0|0|0|0|0|0";
        // The first two cells are a level and a quality: level 1 reaches qualities 2 and 3, level
        // 2 only 3.
        Load(SoulChangeTable.Instance, "1|2" + prices, "1|3" + prices, "2|3" + prices);
        Load(SoulChangeItemTable.Instance, "1101|3|1", "1102|2|0", "1103|2|1");
        // Souls come quality by quality, 2 before 3, and within one in table order. The last cell
        // of an item doesn't matter here; it only decides what openList holds.
        Assert.Equal([1102, 1103, 1101], SoulChangeTable.Instance.GetChangeList(1));
        Assert.Equal([1101, 1103], SoulChangeItemTable.Instance.openList);
        Assert.Null(SoulChangeTable.Instance.GetSoulChangeExpend(2, 1));
    }

    [Fact]
    public void Suits_of_costumes_belong_to_the_heroes_that_wear_them()
    {
        // Three tiers, each a number of pieces followed by two pairs of attribute and value. Both
        // the first and the third need 2 pieces, so their attributes 1 and 2 are joined under the
        // key 2, and pairs with attribute 0 are left out.
        var tiers = "|2|1|100|0|5|3|1|200|0|5|2|2|50|0|0" + string.Concat(Enumerable.Repeat("|0", 10));
        Load(FashionSuitTable.Instance, "1|fair|10101|10102|10301|0|0|0" + tiers);
        // The hero is the costume's id divided by 100. 10101 and 10102 both belong to 101, so the
        // suit is listed twice for that hero.
        Assert.Equal([1, 1], FashionSuitTable.Instance.GetSuitListByHeroId(101).Select(suit => suit.mId));
        Assert.Empty(FashionSuitTable.Instance.GetSuitListByHeroId(102));
        Assert.Equal([1, 2], FashionSuitTable.Instance.SuitList[0].suitAttrs[2].Select(attribute => attribute.key));
    }

    [Fact]
    public void Random_names_skip_table_lines_without_a_name()
    {
        Assert.Null(RoleNameTable.Instance.getName(count => count));
        Load(RoleNameTable.Instance, "1|Wren", "x", "|", "2|Hazel");
        // The draw is handed the number of usable names. It answers 99 unless that is 2, so a
        // skipped line that was still counted would make the test fail.
        Assert.Equal(["Wren", "Hazel"], new[] { 0, 1 }.Select(draw => RoleNameTable.Instance.getName(count => count == 2 ? draw : 99)!));
        Assert.Null(RoleNameTable.Instance.getFamilyName(2));
    }

    [Fact]
    public void Tables_without_an_id_column_number_their_rows()
    {
        // Numbers start at 1 and go only to rows that could be read, so the empty and the bad line
        // leave no gap.
        Load(COSPointTaskTable.Instance, "3|3|9002|1", "", "10|3|9002|2", "bad|3|9002|2", "30|3|9002|3");
        Assert.Equal([(1, 3), (2, 10), (3, 30)], COSPointTaskTable.Instance.mData.Select(task => (task.Key, task.Value.mTaskNum)));
        Load(PopoTable.Instance, "|Hello|1", "|Hey|4");
        // Here numbers start at 0, and a second load goes on counting instead of renewing rows.
        Load(PopoTable.Instance, "|Hi|1");
        Assert.Equal(["Hello", "Hi"], PopoTable.Instance.GetPopoListByType(PopoType.Top10Normal));
        Assert.Equal([0, 1, 2], PopoTable.Instance.mData.Select(line => line.mId));
    }

    [Fact]
    public void Climbing_earns_the_diamonds_of_every_rank_passed()
    {
        Load(PVPNewRuleInfoTable.Instance, "1|100", "2|50", "4|10");
        // Rising from 5 to 1 adds the rows 1, 2 and 4: 100 + 50 + 10. Rank 3 has no row and adds
        // nothing, so rising to 3 earns just the 10 of rank 4.
        Assert.Equal((160, 10, 0), (PVPNewRuleInfoTable.Instance.GetPVPNewRuleInfoCount(1, 5), PVPNewRuleInfoTable.Instance.GetPVPNewRuleInfoCount(3, 5),
            PVPNewRuleInfoTable.Instance.GetPVPNewRuleInfoCount(5, 5)));
    }

    [Fact]
    public void Shops_come_in_their_order_with_the_tools_that_a_level_shows()
    {
        // Each tool is followed by the level that shows it, so at 19 the tool 8060 is still
        // hidden. An id of -1 means no tool, and an unknown shop gives an empty list, not null.
        Load(ShopTable.Instance, "2|10|1|5|ico|name|||||8050|1|8060|20", "3|10|0|1|ico|name|||||-1|0|-1|0");
        Assert.Equal([3, 2], ShopTable.Instance.GetShopList().Select(shop => shop.mId));
        Assert.Equal([8050], ShopTable.Instance.GetExToolIDs(2, playerLevel: 19));
        Assert.Empty(ShopTable.Instance.GetExToolIDs(3, playerLevel: 99));
        Assert.Empty(ShopTable.Instance.GetExToolIDs(9, playerLevel: 99));
    }
}
