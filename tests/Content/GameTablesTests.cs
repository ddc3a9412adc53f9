/*
 * The real table sources of the game are built here and checked for mistakes that would otherwise
 * show up in play. TablesStep.Build turns them into tables and a list of problems. Three tests
 * load the resulting texts into the client's own table classes, inside a Registry scope opened
 * beforehand, and follow stages, strengths and enemies there. The last one works on the built rows
 * and compares them with the list of sprites.
 */
using System.Runtime.CompilerServices;
using Veloria.Content;
using Veloria.Tables;

namespace Veloria.Tests.Content;

/// <summary>The game's own tables, as the build joins them.</summary>
public class GameTablesTests
{
    /// <summary>
    /// The compiler fills in the path of this source file, so callers must leave the argument out.
    /// The file name counts as one step: the three ".." lead past it, Content and tests to the root
    /// of the repository.
    /// </summary>
    static string Sources([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../content/tables"));

    /// <summary>
    /// Fills the shared Instance, so callers open a Registry scope first.
    /// </summary>
    static void LoadStages() => DungeonInfoTable.Instance.loadDungeonInfoTable(
        TablesStep.Build(Sources(), out _).Single(static table => table.Name == "dungeoninfoTable").Text);

    [Fact]
    public void Game_tables_are_consistent_with_each_other()
    {
        TablesStep.Build(Sources(), out var problems);
        Assert.Empty(problems);
    }

    /// <summary>
    /// Changing the number of stages or the first stage of a tier means changing the numbers in the
    /// loop, too.
    /// </summary>
    [Fact]
    public void Stages_of_each_campaign_tier_form_one_unbroken_chain()
    {
        using var scope = Registry.Enter(new());
        var tables = TablesStep.Build(Sources(), out _);
        DungeonInfoTable.Instance.loadDungeonInfoTable(tables.Single(table => table.Name == "dungeoninfoTable").Text);
        DungeonChapterTable.Instance.LoadDungeonChapterTable(tables.Single(table => table.Name == "DungeonChapterTable").Text);

        // Tier, where the client starts it, and how many fights lead to its end.
        foreach (var (tier, first, count) in new[] { (1, 10101, 129), (5, 50102, 64), (6, 60102, 48) })
        {
            var road = new List<DungeonInfo>();
            // The road ends where the next id leads to no stage.
            for (var at = DungeonInfoTable.Instance.getDungeonInfo(first); at != null; at = DungeonInfoTable.Instance.getDungeonInfo(at.mNextDungeon)) road.Add(at);
            Assert.Equal(count, road.Count);
            // A list equal to its own sorted copy never falls; equal neighbours are allowed.
            Assert.Equal(road.Select(fight => fight.mMinLevel).Order(), road.Select(fight => fight.mMinLevel));
            Assert.Equal(road.Select(fight => fight.mEnemyLevel).Order(), road.Select(fight => fight.mEnemyLevel));
            // Chapters 1 to 16 of tier 5 have the ids 501 to 516. Their lists, put end to end,
            // must be the road itself, with no stage missing, doubled or out of place.
            Assert.Equal(road.Select(fight => fight.mID), Enumerable.Range(1, 16).SelectMany(chapter => DungeonChapterTable.Instance.GetDungeonChapter(tier * 100 + chapter)!.dungeonList));
        }
    }

    // These have waves of the same kind in every stage, so that only the ratios could make a later one easier.
    [Fact]
    public void Elite_and_master_enemies_are_no_weaker_than_in_the_stages_before()
    {
        const int FirstElite = 50000, AfterMaster = 70000, FirstBoss = 3000;
        using var scope = Registry.Enter(new());
        LoadStages();
        // Stage 50102 belongs to chapter 501. Fights with a boss form a group of their own, so
        // their ratios are not compared with those of ordinary fights. GroupBy keeps the order of
        // mData, and that is the order judged below.
        var chapters = DungeonInfoTable.Instance.mData.Values.Where(static fight => fight.mID is > FirstElite and < AfterMaster)
            .GroupBy(static fight => (Chapter: fight.mID / 100, HasBoss: fight.mShowEnemyList.Any(static enemy => enemy > FirstBoss)));
        Assert.All(chapters, static chapter =>
        {
            Assert.Equal(chapter.Select(Life).Order(), chapter.Select(Life));
            Assert.Equal(chapter.Select(Blow).Order(), chapter.Select(Blow));
        });

        static int Life(DungeonInfo fight) => fight.mHPRatio[RoleFightType.RoleFight_Normal];
        static int Blow(DungeonInfo fight) => fight.mDamageRatio[RoleFightType.RoleFight_Normal];
    }

    [Fact]
    public void Fights_name_all_their_enemies()
    {
        const int FirstFloor = 5001, LastFloor = 5100; // the tower shows its monsters itself
        using var scope = Registry.Enter(new());
        LoadStages();
        // Waves with the enemies 5, 5 and 7 need a list of just 5 and 7, in whatever order. The
        // shown list is not made distinct, so naming an enemy twice fails.
        Assert.All(DungeonInfoTable.Instance.mData.Values.Where(static fight => fight.mID is < FirstFloor or > LastFloor), static fight =>
            Assert.Equal(fight.mEnemyList.SelectMany(static wave => wave.Select(static enemy => enemy.mID)).Distinct().Order(), fight.mShowEnemyList.Order()));
    }

    [Fact]
    public void Skills_of_a_hero_jewels_daily_tasks_shops_and_ways_to_goods_have_pictures_of_their_own()
    {
        var tables = TablesStep.Build(Sources(), out _).ToDictionary(static table => table.Name);
        // Describes how a sprite looks: its drawing followed by its colours. Sorting the colours
        // makes two sprites equal even if their colours were listed in different orders.
        var drawn = SpriteList.Read(Path.Combine(Sources(), "../art")).ToDictionary(static sprite => (sprite.Atlas, sprite.Name),
            static sprite => sprite.Drawing + string.Join(' ', sprite.Colours.OrderBy(static colour => colour.Key, StringComparer.Ordinal)));
        IEnumerable<string> Column(string table, string column)
        {
            // A column that does not exist gives -1, and reading the first row then throws.
            var at = Array.IndexOf(tables[table].Header, column);
            return tables[table].Rows.Select(row => row.Cells[at]);
        }

        // SkillAtlas holds what heroes do; nobody sees the buttons of enemies.
        var neighbours = Column("roleTable", "mSkillAtkInfo").Select(static skills => (Atlas: "SkillAtlas", Names: skills.Split(';')))
            .Append(("ItemAtlas2", [.. Column("JewelTable", "mIcon")]))
            .Append(("UIAtlas", [.. Column("ActiveTaskTable", "mIcon")]))
            .Append(("UIAtlas", [.. Column("ShopTable", "mIco")]))
            .Append(("UIAtlas", [.. Column("ItemDropTable", "mName").Zip(Column("ItemDropTable", "mIcon")).Distinct().Select(static way => way.Second)]));
        // Each hero's skills are a list of their own, so two heroes may share a picture. Names
        // that have no sprite in the list come out as null and are dropped by OfType.
        Assert.All(neighbours, list => Assert.Distinct(list.Names.Select(name => drawn.GetValueOrDefault((list.Atlas, name))).OfType<string>()));
    }
}
