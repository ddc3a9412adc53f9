using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.UI;

public sealed class LayoutTests : WindowTest
{
    /// <summary>Names, sprites, buttons, fields and depths of every window and cell there is.</summary>
    [Fact]
    public void Every_layout_names_only_what_exists()
    {
        var problems = Layouts.Files.Order(StringComparer.Ordinal).SelectMany(LayoutCheck.Problems).ToArray();
        Assert.True(problems.Length == 0, string.Join('\n', problems));
    }

    [Fact]
    public void Every_window_name_has_a_layout()
    {
        var names = typeof(UIName).GetFields().Select(field => (string)field.GetRawConstantValue()!);
        Assert.DoesNotContain(names, name => AssetStore.Find<SceneObject>("UI/" + name)?.Get<UIBase>() == null);
    }

    [Theory]
    [InlineData("""<BossMove Playani="self"/><Animation/>""")]
    [InlineData("""<ChangeUIUV direction="1"/>""")]
    [InlineData("""<CloudFX><tweenPosFX delay="1" curve="0:0 1:1"/><tweenColorFX style="Loop" method="out" isPlayOnStar="true"/></CloudFX>""")]
    [InlineData("""<SwitchPosition worldPosition="0 50 0"/>""")]
    public void Settings_of_effects_can_be_written_in_layouts(string effect)
    {
        Write("Sample", $"<Node name=\"Sample\">{effect}</Node>");
        Assert.Empty(LayoutCheck.Problems("Sample.xml"));
    }
}
