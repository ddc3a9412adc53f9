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
}
