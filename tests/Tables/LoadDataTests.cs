/*
 * Checks how LoadData turns named texts into table rows and how it reports rows that it can't
 * read. Texts arrive through Add as raw bytes, with a header line and tabs between cells, or
 * through Load as rows with bars between cells. The results are then read from a table's Instance
 * and from Problems. Some tests walk the download list and TableOf instead of naming tables, so
 * they follow the list when it grows.
 */
using System.Text;
using Veloria.Tables;

namespace Veloria.Tests.Tables;

public class LoadDataTests : TableTest
{
    static void Add(string name, string text) => LoadData.Instance.AddTable(name, Encoding.UTF8.GetBytes(text));

    [Fact]
    public void The_start_loads_177_files_each_into_the_table_of_its_name()
    {
        var names = LoadData.Instance.mDownloadList;
        Assert.Equal(177, names.Distinct().Count());
        // Mystical rows hold item objects, so the items have to be loaded first.
        Assert.True(names.ToList().IndexOf("IteminfoTable") < names.ToList().IndexOf("MysticalInfoTable"));
        Assert.DoesNotContain("DiamondRewardGetItemTable", names);
        // These three are downloaded but have no table, so the next check falls back to the name
        // itself.
        Assert.Equal(["ExpPriceTable", "GoldPriceTable", "ActivePriceTable"], names.Where(name => LoadData.TableOf(name) == null));
        Assert.All(names.Append("DiamondRewardGetItemTable"), name => Assert.Equal(name, LoadData.TableOf(name)?.Name ?? name));
    }

    [Theory, MemberData(nameof(AllTables))]
    public void A_row_has_exactly_the_columns_of_its_table(string name)
    {
        var table = LoadData.TableOf(name)!;
        // A pet map row needs a pair and an id with a count; elsewhere a plain 1 fits.
        var cells = name == "PetMapTable" ? ["1", "1,1", "0", "1*1"] : table.Columns.Select(_ => "1").ToArray();
        Load(table, string.Join('|', cells) + (cells.Length < 2 ? "|" : ""));
        Assert.Empty(Problems);

        if (cells.Length < 3) return;
        Load(table, string.Join('|', cells[..^1]));
        Assert.Equal([(name, 2, cells.Length)], Problems.Select(problem => (problem.File, problem.Line, problem.Column)));
    }

    public static TheoryData<string> AllTables
    {
        get
        {
            // Theory data is gathered outside a test instance, so it enters a registry of its own.
            using var _ = Registry.Enter(new Registry());
            return [.. LoadData.Instance.mDownloadList.Where(name => LoadData.TableOf(name) != null)];
        }
    }

    [Fact]
    public void A_bad_cell_is_reported_with_its_place_and_costs_only_its_row()
    {
        Add("OpenUILevelTable", "type\tlevel\tvip\tvipLevel\n1\t10\t-1\t0\n\n2\tx\t-1\t0\n3\t30\t-1\n4\t40\t-1\t0\n5\t99999999999\t0\t0\n");
        Assert.Equal(
        [
            "OpenUILevelTable line 4, column 2: 'x' is not a whole number",
            "OpenUILevelTable line 5, column 4: the row ends before 'mVipOpenLevel'",
            "OpenUILevelTable line 7, column 2: '99999999999' is not a whole number",
        ], Problems.Select(problem => problem.ToString()));
        Assert.Equal([1, 4], OpenUILevelTable.Instance.mData.Keys);
    }

    /// <summary>
    /// A row needs a tab below the header. Windows line ends, a lone return at the end, a byte
    /// order mark and surplus cells do no harm.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("1\tlost, for line 1 is the header", 0)]
    [InlineData("id\ttext\r\n7\ta \"quoted\" word\r\n\r\n8\tb\r", 2)]
    [InlineData("id\ttext\n7\ta quoted word\nno tab here\n\n", 1)]
    [InlineData("\uFEFFid\ttext\n7\ta quoted word\textra\tcells", 1)]
    public void Text_table_strips_quotes_and_skips_lines_without_a_text(string text, int rows)
    {
        Add("fontinfoTable", text);
        Assert.Empty(Problems);
        Assert.Equal(rows, FontInfoTable.Instance.mFontData.Count);
        Assert.Equal(rows > 0 ? "a quoted word" : "", FontInfoTable.Instance.getFont(7));
    }

    [Fact]
    public void Names_are_exact_and_unknown_ones_do_nothing()
    {
        foreach (var name in new[] { "itemInfoTable", "ItemInfoTable", "ExpPriceTable", "", null })
            LoadData.Instance.AddTable(name, "id\ttext\n1\t2"u8.ToArray());
        Assert.Empty(Problems);
        Assert.Empty(ItemInfoTable.Instance.mData);
    }

    [Fact]
    public void A_later_text_renews_the_rows_it_names_and_keeps_the_others()
    {
        Add("starinfoTable", "id\tgold\n3\t300\n1\t100\n2\t200\n3\t333\n");
        // Row 1 takes the new value but keeps its second place, and 4 goes to the end. Icons have
        // no key, so below a second load adds 1011 again.
        Add("starinfoTable", "id\tgold\n1\t111\n4\t400\n");
        Assert.Equal([(3, 333), (1, 111), (2, 200), (4, 400)], StarInfoTable.Instance.mData.Select(row => (row.Key, row.Value.mComposeMoney)));

        Add("GuildIconTable", "icon\n1011\n");
        Add("GuildIconTable", "icon\n1011\n1014\n");
        Assert.Equal([1011, 1011, 1014], GuildIconTable.Instance.mIconList);
    }

    [Fact]
    public void Lookups_of_missing_rows_never_throw()
    {
        // Every lookup of every table, asked for numbers that no row has.
        var lookups = from name in LoadData.Instance.mDownloadList
                      let table = LoadData.TableOf(name)
                      where table != null
                      from method in table.GetType().GetMethods(System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.DeclaredOnly)
                      where !method.IsSpecialName && method.GetParameters().All(parameter => parameter.ParameterType.IsValueType)
                      select (table, method);
        // Counted so that the test can't pass because reflection found nothing.
        var asked = 0;
        foreach (var (table, method) in lookups)
            foreach (var number in new[] { -1, 0, 1, int.MaxValue })
            {
                var arguments = method.GetParameters().Select(parameter => Argument(parameter.ParameterType, number)).ToArray();
                method.Invoke(table, arguments);
                asked++;
            }
        Assert.True(asked > 600, $"only {asked} lookups were found");
    }

    /// <summary>
    /// Enums take undefined numbers too. ChangeType throws where a type can't hold the number, such
    /// as -1 for a byte.
    /// </summary>
    static object Argument(Type type, int number) =>
        type.IsEnum ? Enum.ToObject(type, number) : type == typeof(bool) ? number > 0 : Convert.ChangeType(number, type);
}
