/*
 * Small table files are written to a temporary folder and read by TableSources, which joins plain
 * tables, calculated sheets and texts. Rows gives the cells of one table and at the same time
 * compares all reported problems with the expected ones. The last test runs TablesStep.Build
 * instead, which also checks the tables against each other.
 */
using Veloria.Content;

namespace Veloria.Tests.Content;

public sealed class TableSourcesTests : IDisposable
{
    readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>'|' stands for the tab.</summary>
    void Write(string file, params string[] lines) => folder.Write(file, string.Concat(lines.Select(line => line.Replace('|', '\t') + '\n')));

    /// <summary>
    /// Naming no problems means that none may be reported. Problems are looked at after ReadAll,
    /// and their order counts.
    /// </summary>
    string[] Rows(string table, params string[] problems)
    {
        var sources = new TableSources(folder.Path);
        var rows = sources.ReadAll().Single(item => item.Name == table).Rows.Select(row => string.Join('|', row.Cells)).ToArray();
        Assert.Equal(problems, sources.Problems.Select(problem => problem.ToString()));
        return rows;
    }

    /// <summary>
    /// In a sheet n is the id and i counts the rows of a range from 1. For id 3, cost is 10 * 3 =
    /// 30 and i is 2. Blank lines and those with # give no row.
    /// </summary>
    [Fact]
    public void A_table_is_its_plain_rows_and_then_those_of_its_sheet()
    {
        Write("Price.tsv", "id|price|note", "1|5|by hand", "");
        Write("sheets/Price.tsv", "@base = 10", "@cost = base * n", "id|price|note", "# dear ones", "2..3|=cost|=i & \". row\"", "7|70|plain");
        Assert.Equal(["1|5|by hand", "2|20|1. row", "3|30|2. row", "7|70|plain"], Rows("Price"));
    }

    /// <summary>
    /// An empty or missing cell takes the default, worked out anew for its row: id 5 gets 5 + 1 =
    /// 6. The formula ="" is the way to a cell that stays empty. A later star row replaces the
    /// earlier one.
    /// </summary>
    [Fact]
    public void Star_row_gives_the_defaults_of_the_rows_below()
    {
        Write("sheets/Price.tsv", "id|price|note", "*|=n + 1|", "10..30/10", "5||own", "*|0|new", "6", "8|=\"\"");
        Assert.Equal(["10|11|", "20|21|", "30|31|", "5|6|own", "6|0|new", "8||new"], Rows("Price"));
    }

    /// <summary>
    /// Row 1005 can read row 1004 because that one stands above it in the same sheet.
    /// </summary>
    [Fact]
    public void A_sheet_reads_other_tables_and_its_own_rows_so_far()
    {
        Write("Role.tsv", "id|name", "4|Wren");
        Write("sheets/Item.tsv", "id|name", "1004|=\"Soul of \" & from(\"Role\", n - 1000, \"name\")", "1005|=from(\"Item\", 1004, \"name\") & \", again\"");
        Assert.Equal(["1004|Soul of Wren", "1005|Soul of Wren, again"], Rows("Item"));
    }

    /// <summary>
    /// A repeated id is reported, but its row stays in the table.
    /// </summary>
    [Fact]
    public void Texts_of_all_files_make_one_table_and_each_id_counts_once()
    {
        Write("texts/01-common.tsv", "id|text", "2|Yes", "1|\"edge \"");
        Write("texts/02-more.tsv", "id|text", "3|No", "2|Yes?");
        Assert.Equal(["2|Yes", "1|\"edge \"", "3|No", "2|Yes?"], Rows("fontinfoTable", "texts/02-more.tsv line 3, column 1: text 2 stands in 01-common.tsv, too"));
    }

    /// <summary>
    /// Lines are counted from the heading as 1. The lone "6" is an error here because no star row
    /// supplies the other cell.
    /// </summary>
    [Fact]
    public void Bad_line_of_a_table_source_is_reported_and_skipped()
    {
        Write("Price.tsv", "id|price", "1|5|6", "2|7");
        Write("sheets/Price.tsv", "id|price", "3..1|1", "4|=cost", "5|=from(\"Price\", 9, \"price\")", "6", "7|8");
        Assert.Equal(["2|7", "7|8"], Rows("Price",
            "Price.tsv line 2: 3 cells instead of 2",
            "sheets/Price.tsv line 2: '3..1' is not a range",
            "sheets/Price.tsv line 3, column 2: nothing is called 'cost'",
            "sheets/Price.tsv line 4, column 2: Price has no row 9",
            "sheets/Price.tsv line 5: 1 cells instead of 2"));
    }

    [Fact]
    public void Inconsistent_tables_are_reported_with_file_and_line_of_their_source()
    {
        Write("sheets/AidHeroTable.tsv", "mId|mHeroType|mAttrType|mAttrNum|mStepAppend", "101..102|1|0|5|1");
        Write("texts/01.tsv", "id|text", "60|Saved.");
        Write("texts/02.tsv", "id|text", "", "37|Hello there");
        TablesStep.Build(folder.Path, out var problems);
        Assert.Superset(
            new HashSet<string>
            {
                "sheets/AidHeroTable.tsv line 2, column 1: there is no role 102",
                "texts/02.tsv line 3, column 2: text 37 has lost its placeholder '_Name'",
                "roleTable.tsv: the file is missing",
            }, problems.Select(problem => problem.ToString()).ToHashSet());
    }
}
