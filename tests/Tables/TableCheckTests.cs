/*
 * Feeds small made-up tables to TableCheck and looks for the complaints that faulty rows must
 * bring. Tables left out bring complaints of their own, so the tests on made-up tables pick theirs
 * out by text, line or column instead of expecting an empty list. Boundary values come in pairs,
 * one just accepted and one just refused. The last test runs the same check on the game's real
 * tables and demands no problem at all.
 */
using Veloria.Tables;

namespace Veloria.Tests.Tables;

public class TableCheckTests
{
    /// <summary>
    /// Takes each table as its name and text, with '|' for the tab, and gives the problems back as
    /// strings. A name may come only once in a call, or ToDictionary throws.
    /// </summary>
    static List<string> Problems(params (string Table, string Text)[] tables) =>
        [.. TableCheck.Problems(tables.ToDictionary(table => table.Table, table => table.Text.Replace('|', '\t'))).Select(problem => problem.ToString())];

    [Fact]
    public void Inconsistent_table_cells_are_reported_with_table_and_line()
    {
        var problems = Problems(
            ("AidHeroTable", "mId|mHeroType|mAttrType|mAttrNum|mStepAppend\n101|1|0|5|1\n\n102|1|0|5|1"),
            ("EnlistPreviewTable", "mId|normalId|luxuryId|sqHeroId\n1|-1|0|999"),
            ("COSPointTaskTable", "mTaskNum|mReward.type|mReward.id|mReward.num\n3|12|3010|1\n5|3|9002|1\n6|77|4001|1"),
            ("starinfoTable", "id|gold\n1|x"),
            ("fontinfoTable", "id|text\n60|Saved.\n37|Hello there"),
            ("NoSuchTable", ""));
        Assert.All(
        [
            "AidHeroTable line 2, column 1: there is no role 101",
            "AidHeroTable line 4, column 1: there is no role 102",
            "EnlistPreviewTable line 2, column 4: there is no role 999",
            "COSPointTaskTable line 2, column 3: there is no jewel 3010",
            "COSPointTaskTable line 3, column 3: there is no item 9002",
            "COSPointTaskTable line 4, column 2: 77 is no kind of reward: see RewardItemType",
            "starinfoTable line 1, column 2: the column 'mComposeMoney' is expected here, not 'gold'",
            "starinfoTable line 2, column 2: 'x' is not a whole number",
            "fontinfoTable line 3, column 2: text 37 has lost its placeholder '_Name'",
            "fontinfoTable: text 61 is missing",
            "roleTable: the file is missing",
            "roleTable: the game needs the row 101",
            "NoSuchTable: no table has this name",
        ], expected => Assert.Contains(expected, problems));
        // Text 60 is in order, and the -1 in EnlistPreviewTable must not be looked up as a role.
        Assert.DoesNotContain(problems, problem => problem.Contains("text 60 ") || problem.Contains("role -1"));
    }

    /// <summary>
    /// The last cell of the item names drop path 1, which leads to shop 1. If that shop sells 8030
    /// instead of 8020, both complaints come. They also come if it sells 8020 only from level 45,
    /// since the path opens at level 1.
    /// </summary>
    [Theory]
    [InlineData(8020, 0, 0)]
    [InlineData(8030, 0, 2)]
    [InlineData(8020, 45, 2)] // the shop hides it from who follows the path at level 1
    public void A_path_must_give_its_item_and_a_cost_needs_a_source(int sold, int fromLevel, int complaints)
    {
        var problems = Problems(
            ("IteminfoTable", "\n8020|Scroll|||1|ItemAtlas|0|0|0|0|0|1|0|16|0|-1|0|-1|0|-1|0||1"),
            ("ItemDropTable", "\n1|1|icon|Market|Sold here|1|MarketUI"),
            ("ShopGoodsTable", $"\n1|{sold}|0|1|1|5|0|-1|{fromLevel}|-1|0|-1|0|0|"));
        Assert.Equal(complaints, problems.Count(problem =>
            problem.EndsWith("the drop path 1 doesn't give item 8020") || problem.EndsWith("item 8020 is needed and nothing gives it")));
    }

    /// <summary>
    /// The item names path 29 alone, yet shop 1, the place of path 1, sells it as well: the list of
    /// paths has to be complete.
    /// </summary>
    [Fact]
    public void An_item_with_drop_paths_names_each_shop_that_sells_it() => Assert.Contains(
        Problems(
            ("IteminfoTable", "\n8020|Scroll|||1|ItemAtlas|0|0|0|0|0|1|0|16|0|-1|0|-1|0|-1|0||29"),
            ("ItemDropTable", "\n1|1|icon|Market|Sold here|1|MarketUI"),
            ("ShopGoodsTable", "\n1|8020|0|1|1|5|0|-1|0|-1|0|-1|0|0|")),
        problem => problem.EndsWith("the drop path 1 gives item 8020, too"));

    /// <summary>Else the list shows nothing but closed doors while the player could have the item already.</summary>
    [Theory]
    [InlineData(21, 1)]
    [InlineData(20, 0)]
    public void An_item_lists_a_place_that_is_open_as_soon_as_a_fight_drops_it(int pathOpens, int complaints) => Assert.Equal(complaints, Problems(
            ("IteminfoTable", "\n8020|Scroll|||1|ItemAtlas|0|0|0|0|0|1|0|16|0|-1|0|-1|0|-1|0||1"),
            ("ItemDropTable", $"\n1|1|icon|Market|Sold here|{pathOpens}|MarketUI"),
            ("dungeoninfoTable", "\n60102|map|0||1-2|Road|1||1|20|0|6|3|1|0|0|0|0|0|0|0|0|0|0|3|3|8020*1|1|1|1|1||||-1|0;0;0||0,0"))
        .Count(static problem => problem.EndsWith("the fight 60102 drops item 8020 before any listed place opens")));

    /// <summary>
    /// Path 26 claims to open at level 5, but OpenUILevelTable opens its place at level 26.
    /// </summary>
    [Fact]
    public void A_drop_path_may_not_open_before_its_place() => Assert.Contains(
        Problems(("ItemDropTable", "\n26|0|icon|Exploration|Found here|5|MysticalUI"), ("OpenUILevelTable", "\n14|26|-1|26")),
        problem => problem.EndsWith("the place of drop path 26 opens at level 26"));

    [Fact]
    public void No_shop_sells_what_has_no_use() => Assert.Contains(
        Problems(
            ("IteminfoTable", "\n8201|Pebble|||1|ItemAtlas|0|0|0|0|20|1|0|7|0|-1|0|-1|0|-1|0||"),
            ("ShopGoodsTable", "\n12|8201|0|1|1|5|0|-1|0|-1|0|-1|0|0|")),
        problem => problem.EndsWith("item 8201 can be had and has no use"));

    /// <summary>
    /// Shop 1 sells one soup for 20, so two are worth 40 and the price is refused from 80 on,
    /// unless the last cell gives a reason. The best choice in box 8501 is three soups, worth 60: a
    /// price of 61 is refused, and there no reason helps.
    /// </summary>
    [Theory]
    [InlineData(8040, 2, 79, "", false)]
    [InlineData(8040, 2, 80, "", true)]
    [InlineData(8040, 2, 80, "for the late", false)]
    [InlineData(8501, 1, 60, "", false)] // three soups inside
    [InlineData(8501, 1, 61, "for the late", true)]
    public void Nothing_costs_twice_as_much_as_elsewhere_without_a_reason_and_no_box_more_than_its_best_choice(
        int ware, int count, int price, string reason, bool isRefused) => Assert.Equal(isRefused, Problems(
            ("IteminfoTable", "\n8040|Soup|||1|ItemAtlas|0|0|0|0|0|1|0|16|0|-1|0|-1|0|-1|0||\n8501|Dip|||1|ItemAtlas|0|0|0|0|0|1|0|23|1|-1|0|-1|0|-1|0||"),
            ("ItemChoseRewardTable", "\n1|3|8040|1|3|8040|3|-1|-1|0|-1|-1|0"),
            ("ShopGoodsTable", $"\n1|8040|0|1|2|20|0|-1|0|-1|0|-1|0|0|\n16|{ware}|0|{count}|2|{price}|0|-1|0|-1|0|-1|0|0|{reason}"))
        .Any(problem => problem.StartsWith("ShopGoodsTable line 3, column 6") && problem.Contains("lower the price")));

    /// <summary>
    /// The best choice in box 8501 is 100 gold, so a price of 100 passes and 99 fails. A button
    /// sells for 50, so two for 99 would be a gain as well. Box 8502 holds a diamond, which gold
    /// may not buy even at 1000.
    /// </summary>
    [Theory]
    [InlineData(8501, 1, 100, "")]
    [InlineData(8501, 1, 99, "99 gold buy 100 gold")]
    [InlineData(8301, 2, 99, "99 gold buy 100 gold")] // as much as the buttons sell for
    [InlineData(8502, 1, 1000, "gold buys diamonds")]
    [InlineData(8301, 1, 0, "this costs nothing")]
    public void Gold_returns_no_more_gold_and_no_diamonds(int ware, int count, int price, string complaint)
    {
        // The second-last cell filled in for a box, after the 23, is the row of
        // ItemChoseRewardTable with its choices: 1 for 8501 and 2 for 8502.
        var problems = Problems(
            ("IteminfoTable", "\n8501|Dip|||1|ItemAtlas|0|0|0|0|0|1|0|23|1|-1|0|-1|0|-1|0||\n8502|Gift|||1|ItemAtlas|0|0|0|0|0|1|0|23|2|-1|0|-1|0|-1|0||"
                + "\n8301|Button|||1|ItemAtlas|0|0|1|50|0|1|0|5|0|-1|0|-1|0|-1|0||"),
            ("ItemChoseRewardTable", "\n1|5|9001|100|5|9001|30|-1|-1|0|-1|-1|0\n2|4|9002|1|-1|-1|0|-1|-1|0|-1|-1|0"),
            ("ShopGoodsTable", $"\n1|{ware}|0|{count}|1|{price}|0|-1|0|-1|0|-1|0|0|"))
            .FindAll(static problem => problem.StartsWith("ShopGoodsTable line 2, column 6"));
        Assert.Equal(complaint != "", problems.Count > 0);
        // With an empty complaint the line above has already made sure that the list is empty, and
        // All passes on an empty list.
        Assert.All(problems, problem => Assert.Contains(complaint, problem));
    }

    /// <summary>
    /// Shop 3 sells two soups for 20 and one for 15. The cheaper offer counts, 10 a soup, so the
    /// three soups of the achievement have to cost less than 30. With money 4 there is nothing to
    /// compare them with.
    /// </summary>
    [Theory]
    [InlineData(3, 29, false)]
    [InlineData(3, 30, true)]
    [InlineData(4, 30, false)] // coins of another shop
    public void An_earned_ware_costs_less_than_among_the_shops_goods(int money, int price, bool isRefused) => Assert.Equal(isRefused, Problems(
            ("IteminfoTable", "\n8040|Soup|||1|ItemAtlas|0|0|0|0|0|1|0|16|0|-1|0|-1|0|-1|0||"),
            ("ShopGoodsTable", "\n3|8040|0|2|3|20|0|-1|0|-1|0|-1|0|0|\n3|8040|0|1|3|15|0|-1|0|-1|0|-1|0|0|"),
            ("AchievementShopTable", $"\n301|1|500|3|8040|3|{money}|{price}"))
        .Any(static problem => problem.StartsWith("AchievementShopTable line 2, column 8") && problem.Contains("has to cost less")));

    /// <summary>
    /// Two things count as carrying a unit away: a fourth cell above 0 in atkcountinfoTable, or
    /// kind 3 in atkinfoTable. Neither matters to a unit that walks, as the case with 240 shows.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "26002|0", "")]
    [InlineData(240, 0, 60, "26002|0", "")]
    [InlineData(0, 0, 60, "26002|0", "column 41: role 855 can't walk, but attack 26002 carries it away")]
    [InlineData(0, 3, 0, "0|26002", "column 42: role 855 can't walk, but attack 26002 carries it away")]
    public void No_attack_carries_a_unit_that_cannot_walk(int walk, int kind, int carry, string attacks, string complaint)
    {
        // The zeros put each value in its column: the id and 21 zeros fill 22 cells, so walk is
        // column 23, and after 17 more zeros the two attacks are columns 41 and 42, which the
        // complaints name. Row 26002 of atkinfoTable leads on to the row of atkcountinfoTable with
        // the same number.
        var problems = Problems(
            ("roleTable", $"\n855|{Zeros(21)}{walk}|{Zeros(17)}{attacks}|{Zeros(15)}"),
            ("atkinfoTable", $"\n26002|{kind}|{Zeros(15)}26002|{Zeros(4)}"),
            ("atkcountinfoTable", $"\n26002|100|0|{carry}|0|0,0|{Zeros(13)}"))
            .FindAll(static problem => problem.Contains("can't walk"));
        // One faulty attack must give exactly one complaint, not one for each table on the way.
        Assert.Equal(complaint == "" ? 0 : 1, problems.Count);
        Assert.All(problems, problem => Assert.EndsWith(complaint, problem));

        // Each zero brings its own separator, so whatever follows starts a new cell.
        static string Zeros(int cells) => string.Concat(Enumerable.Repeat("0|", cells));
    }

    /// <summary>
    /// Choice box 8501 offers two of itself, the shortest way to put a box in a box.
    /// </summary>
    [Fact]
    public void Box_in_itself_is_reported() => Assert.Contains(
        Problems(
            ("IteminfoTable", "\n8501|Dip|||1|ItemAtlas|0|0|0|0|0|1|0|23|1|-1|0|-1|0|-1|0||"),
            ("ItemChoseRewardTable", "\n1|3|8501|2|-1|-1|0|-1|-1|0|-1|-1|0"),
            ("ShopGoodsTable", "\n1|8501|0|1|2|5|0|-1|0|-1|0|-1|0|0|")),
        static problem => problem.EndsWith("a choice box can't hold another: put in what is inside"));

    [Fact]
    public void Tables_of_the_game_pass_the_table_check()
    {
        // The folder of the real tables comes from the runtime settings of the test project under
        // this name, so the test can't run without that entry.
        var problems = TableCheck.Problems((string)AppContext.GetData("Veloria.Content")!);
        // The message gives the full count but lists only the first 100 problems.
        Assert.True(problems.Count == 0, $"{problems.Count} problems:\n{string.Join('\n', problems.Take(100))}");
    }
}
