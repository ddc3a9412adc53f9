using Veloria.Client;

namespace Veloria.Tests.Client.UI;

public sealed class HelpTests
{
    [Fact]
    public void Help_is_as_high_as_its_rules_whatever_was_shown_before()
    {
        using var game = HeadlessGame.LoggedIn();
        float HeightOf(HelpType topic)
        {
            HelpUI.Show(topic);
            game.Step(2);
            var height = HelpUI.Instance.panel.box.Scale.Y;
            game.Press("HelpUI/CloseUI");
            return height;
        }

        var (one, three) = (HeightOf(HelpType.Relive), HeightOf(HelpType.Tower));
        Assert.InRange(one, 150, three - 100);
        Assert.Equal(one, HeightOf(HelpType.Relive));
    }
}
