using System.Runtime.CompilerServices;
using System.Xml.Linq;
using Veloria.Engine;

namespace Veloria.Tests.Client.Fx;

/// <summary>The game's own effect files, with the scripts that they carry.</summary>
public sealed class EffectContentTests : IDisposable
{
    readonly Game game = new(playerFolder: null, seed: 1);

    public void Dispose() => game.Dispose();

    static string TableFile([CallerFilePath] string here = "") =>
        Path.GetFullPath(Path.Combine(here, "../../../../content/tables/effectinfoTable.tsv"));

    [Fact]
    public void All_effects_of_the_game_can_be_made()
    {
        foreach (var name in game.Effects.Names) Assert.NotNull(game.Assets.Load<SceneObject>("Effect/" + name));
        Assert.Empty(game.Effects.Problems);
    }

    [Fact]
    public void No_two_great_skills_share_both_sign_and_motion()
    {
        var file = Path.Combine(Path.GetDirectoryName(TableFile())!, "../effects/great-skills.xml");
        var looks = XElement.Load(file).Elements("Use").Select(use => ((string?)use.Attribute("part"), (string?)use.Attribute("sign"))).ToList();
        Assert.NotEmpty(looks);
        Assert.Distinct(looks);
    }

    public static TheoryData<string, int> Rows()
    {
        var rows = new TheoryData<string, int>();
        foreach (var line in File.ReadLines(TableFile()).Skip(1))
            if (line.Split('\t') is { Length: > 6 } cells) rows.Add(cells[1], int.Parse(cells[6]));
        return rows;
    }

    /// <param name="name">An effect that the fight's table names.</param>
    /// <param name="steps">How long the table gives it; 0: until its owner ends.</param>
    [Theory, MemberData(nameof(Rows))]
    public void Each_effect_fills_the_time_that_its_row_gives_it_and_is_gone_before_it_is_cut_off(string name, int steps)
    {
        Assert.Contains(name, game.Effects.Names);
        var made = game.Assets.Load<SceneObject>("Effect/" + name)!.Copy();
        // One that only colours its figure, or only sounds, has nothing to cut off.
        if (made.GetBelow<EffectVisual>() == null) return;
        made.Position = new(0, 100, 0);
        bool Shows() => made.AllBelow<EffectVisual>().Exists(piece => piece.Quads().Exists(Pieces.Shows));

        var seconds = steps == 0 ? 4 : steps * Time.Step;
        var seen = 0;
        for (var i = 0; i < 50; i++)
        {
            game.World.Frame(seconds / 50);
            if (Shows()) seen++;
        }
        Assert.InRange(seen, 30, 50);
        Assert.Equal(steps == 0, Shows());
    }
}
