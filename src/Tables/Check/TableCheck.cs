using System.Text;

namespace Veloria.Tables;

/// <summary>Loads all tables as the game does and finds what does not fit together.</summary>
public sealed partial class TableCheck
{
    readonly List<TableProblem> problems = [];
    readonly TableTrace trace = new();

    TableCheck() { }

    /// <summary>Checks the built content.</summary>
    public static IReadOnlyList<TableProblem> Problems(string contentFolder)
    {
        using var side = Registry.Enter(new Registry());
        return Problems(LoadData.Instance.Open(contentFolder).ToDictionary(file => file.Name, file => Encoding.UTF8.GetString(file.Bytes)));
    }

    /// <param name="texts">The whole text of each table, header included, by the table's file name.</param>
    public static IReadOnlyList<TableProblem> Problems(IReadOnlyDictionary<string, string> texts)
    {
        var check = new TableCheck();
        using (Registry.Enter(new Registry()))
        {
            check.Load(texts);
            check.Links();
            check.Rules();
            check.Texts();
        }
        return [.. check.problems.OrderBy(problem => problem.File, StringComparer.Ordinal).ThenBy(problem => problem.Line)
            .ThenBy(problem => problem.Column)];
    }

    void Load(IReadOnlyDictionary<string, string> texts)
    {
        var data = LoadData.Instance;
        data.Trace = trace;
        foreach (var name in data.BuiltFiles)
        {
            if (!texts.TryGetValue(name, out var text))
            {
                problems.Add(new(name, 0, 0, "the file is missing"));
                continue;
            }
            if (LoadData.TableOf(name) is { } table) Header(table, text);
            data.AddTable(name, Encoding.UTF8.GetBytes(text));
        }
        foreach (var name in texts.Keys.Except(data.BuiltFiles)) problems.Add(new(name, 0, 0, "no table has this name"));
        problems.AddRange(data.Problems);
    }

    void Header(Table table, string text)
    {
        var header = text.AsSpan(0, text.AsSpan().IndexOf('\n') is >= 0 and var end ? end : text.Length).TrimEnd('\r').ToString().Split('\t');
        var columns = table.Columns;
        for (var i = 0; i < columns.Count; i++)
        {
            if (i < header.Length && header[i] == columns[i]) continue;
            problems.Add(new(table.Name, 1, i + 1,
                $"the column '{columns[i]}' is expected here{(i < header.Length ? $", not '{header[i]}'" : "")}"));
            return;
        }
    }

    void Links()
    {
        foreach (var use in trace.Links)
        {
            var link = use.Link == Link.Thing ? KindOf(use.Id) : use.Link;
            if (!Exists(link, use.Id)) problems.Add(new(use.File, use.Line, use.Column, $"there is no {Name(link)} {use.Id}"));
        }
    }

    static string Name(Link link) => string.Concat(link.ToString().Select((letter, i) =>
        char.IsUpper(letter) ? (i > 0 ? " " : "") + char.ToLowerInvariant(letter) : letter.ToString()));

    static bool Exists(Link link, int id) => link switch
    {
        Link.Role => RoleTable.Instance.mData.ContainsKey(id),
        Link.RoleAttr => RoleAttrTable.Instance.mData.ContainsKey(id),
        Link.PassiveSkill => PassiveSkillTable.Instance.mData.ContainsKey(id),
        Link.Characteristic => CharacteristicInfoTable.Instance.mData.ContainsKey(id),
        Link.Star => StarInfoTable.Instance.mData.ContainsKey(id),
        Link.Quality => RoleQualityTable.Instance.mData.ContainsKey(id),
        Link.Head => HeadTable.Instance.mData.ContainsKey(id),
        Link.Attack => AttackInfoTable.Instance.mData.ContainsKey(id),
        Link.Hit => AtkCountInfoTable.Instance.mData.ContainsKey(id),
        Link.Bullet => FlyInfoTable.Instance.mData.ContainsKey(id),
        Link.Summon => CallInfoTable.Instance.mData.ContainsKey(id),
        Link.State => SkillStateInfoTable.Instance.mData.ContainsKey(id),
        Link.Effect => EffectInfoTable.Instance.mData.ContainsKey(id),
        Link.Skill => SkillDetailInfoTable.Instance.mData.ContainsKey(id),
        Link.SkillLevel => SkillLevelInfoTable.Instance.mData.ContainsKey(id),
        Link.Item => ItemInfoTable.Instance.mData.ContainsKey(id),
        Link.DropPath => ItemDropTable.Instance.mData.ContainsKey(id),
        Link.ChoiceBox => ItemChoseRewardTable.Instance.mData.ContainsKey(id),
        Link.Jewel => JewelTable.Instance.mData.ContainsKey(id),
        Link.Fashion => FashionTable.Instance.mData.ContainsKey(id),
        Link.Pet => PetTable.Instance.mData.ContainsKey(id),
        Link.PetAttr => PetAttrTable.Instance.mData.ContainsKey(id),
        Link.Dungeon => DungeonInfoTable.Instance.mData.ContainsKey(id),
        Link.StarReward => DungeonStarRewardTable.Instance.mData.ContainsKey(id),
        Link.EliteDungeon => GrimholdDungeonTable.Instance.mData.ContainsKey(id),
        Link.HelpEntry => SystemHelpSecondTable.Instance.mData.ContainsKey(id),
        Link.PetOrItem => Exists(Link.Pet, id) || Exists(Link.Item, id),
        _ => true,
    };

    static Link KindOf(int thing) => thing switch
    {
        < 1000 => Link.Role,
        >= 3000 and < 4000 when thing % 10 == 0 => Link.Jewel,
        > 10000 and < 59999 => Link.Fashion,
        _ => Link.Item,
    };

    void Texts()
    {
        using var list = new StreamReader(typeof(TableCheck).Assembly.GetManifestResourceStream("RequiredTexts.tsv")!);
        list.ReadLine();
        while (list.ReadLine()?.Split('\t') is [var id, var placeholders])
        {
            var number = int.Parse(id);
            if (!FontInfoTable.Instance.mFontData.TryGetValue(number, out var row))
            {
                problems.Add(new("fontinfoTable", 0, 0, $"text {id} is missing"));
                continue;
            }
            foreach (var placeholder in placeholders.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                if (!row.text.Contains(placeholder, StringComparison.Ordinal))
                    Report(FontInfoTable.Instance, number, nameof(FontInfo.text), $"text {id} has lost its placeholder '{placeholder}'");
        }
    }

    /// <summary>Reports a row by its key, at the column of that name.</summary>
    void Report(Table table, int key, string column, string message) =>
        ReportLine(table, trace.Lines.GetValueOrDefault((table.Name, key)), column, message);

    void ReportLine(Table table, int line, string column, string message) =>
        problems.Add(new(table.Name, line, table.Columns.ToList().IndexOf(column) + 1, message));
}
