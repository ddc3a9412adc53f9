using Veloria.Engine;
using Veloria.Engine.Figures;
using Player = Veloria.Engine.Animation;

namespace Veloria.Tests.Engine.Figures;

public sealed class LookTests : IDisposable
{
    const string Header = "model\trig\theight\tbuild\thead\tskin\thair\thairColour\tbody\tcolour1\tcolour2\tcolour3\theaddress\tright\tleft\textra\teyes\tmood\tnote";
    const string Row = "hero_1\tupright\t1.1\tslim\tbig\t#ffd9b8\ttwin-tails\t#7a4a2b\ttunic\t#78b9f0\t#fff0cf\t#5e4030\twizard-hat\tsword\tnone\tcape+wings-bat\t#6e4a2f\thappy\tnote";

    readonly World world = new();
    readonly LogLines said = [];

    public void Dispose()
    {
        said.Dispose();
        world.Dispose();
    }

    [Theory]
    [InlineData("wizard-hat", "wizzard-hat", "looks.tsv:3: headdress 'wizzard-hat' is unknown; nearest: 'wizard-hat'")]
    [InlineData("#7a4a2b", "brown", "looks.tsv:3: hairColour 'brown' is no colour")]
    [InlineData("\t1.1\t", "\ttall\t", "looks.tsv:3: height 'tall' is no size")]
    [InlineData("\ttunic\t", "\twolf\t", "looks.tsv:3: a upright has no body 'wolf'")]
    [InlineData("\tnote", "", "looks.tsv:3: 18 cells in place of 19")]
    [InlineData("\tslim\t", "\t2\t", "looks.tsv:3: build '2' is unknown")]
    public void Bad_row_of_the_figure_table_is_reported_and_skipped(string part, string broken, string message)
    {
        var list = LookList.Read("looks.tsv", $"{Header}\n{Row}\n{Row.Replace("hero_1", "hero_2", StringComparison.Ordinal).Replace(part, broken, StringComparison.Ordinal)}\n{Row.Replace("hero_1", "hero_3", StringComparison.Ordinal)}\n");
        Assert.Equal(message, Assert.Single(list.Problems));
        Assert.Equal(["hero_1", "hero_3"], list.Looks.Keys);
        Assert.Equal((Hair.TwinTails, Extra.Cape | Extra.WingsBat, 1.1f), (list.Looks["hero_1"].Hair, list.Looks["hero_1"].Extra, list.Looks["hero_1"].Height));
    }

    [Fact]
    public void Missing_figure_is_logged_once_and_replaced_by_an_animated_one()
    {
        LogWatch.Expect("There is no figure 'hero_1001'");
        var (store, _) = Content.Open();
        var figure = store.Load<SceneObject>("Role/hero_1001")!;
        store.Load<SceneObject>("RoleUI/hero_1001");
        Assert.InRange(figure.Get<Player>()!.Length("att00"), 0.4f, 1);
        Assert.Single(said, line => line.Contains("'hero_1001'", StringComparison.Ordinal) && line.Contains("hero_101", StringComparison.Ordinal));
    }

    [Fact]
    public void Without_any_content_there_are_still_figures()
    {
        LogWatch.Expect("is missing", "There is no figure 'hero_101'");
        using var empty = new TempFolder();
        Assert.NotNull(Content.Open(empty.Path).Store.Load<SceneObject>("Role/hero_101")!.Copy().Child("rolemesh"));
    }

    [Theory]
    [InlineData("hero_101")]
    [InlineData("boss_3012")]
    [InlineData("pet_6004")]
    public void Portraits_show_the_head_in_the_middle_and_repeat_exactly(string model)
    {
        const int size = 64;
        var (_, figures) = Content.Open();
        var picture = figures.Portrait(model, PortraitKind.Head, size);
        Assert.Equal(255, picture[(size / 2 * size + size / 2) * 4 + 3]);
        var covered = Enumerable.Range(0, size * size).Count(i => picture[i * 4 + 3] > 128) / (float)(size * size);
        Assert.InRange(covered, 0.35f, 0.95f);
        Assert.Equal(picture, figures.Portrait(model, PortraitKind.Head, size));
    }

    [Fact]
    public void Portrait_centres_a_head_that_is_carried_far_ahead_of_its_body()
    {
        const int size = 64;
        var picture = Content.Open().Figures.Portrait("boss_2128", PortraitKind.Head, size);
        Assert.True(IsSkin(0.33f) && IsSkin(0.63f), "a shell or nothing stands where the face should be");

        // The tortoise is yellow, its shell copper; shade takes a little more from the green.
        bool IsSkin(float across)
        {
            var pixel = picture.AsSpan(((int)(size * 0.3f) * size + (int)(size * across)) * 4, 4);
            return pixel[0] > 200 && pixel[1] > pixel[0] * 0.65f;
        }
    }
}
