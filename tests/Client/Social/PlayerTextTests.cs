using Veloria.Engine;
using Veloria.Rules;

namespace Veloria.Tests.Client.Social;

public sealed class PlayerTextTests
{
    [Theory]
    [InlineData("[ff0000]red[-]")]
    [InlineData(@"one\nline")]
    [InlineData(@"[[ffffff-000000]\\n[")]
    public void An_escaped_text_is_drawn_letter_for_letter_on_one_line(string typed)
    {
        using var game = HeadlessGame.LoggedIn();
        var label = Veloria.Client.MainBtnUI.Instance.PlayerName;
        label.text = PlayerText.Escape(typed);
        Assert.Equal(typed, label.processedText.Replace("\u2060", ""));
        var shown = label.relativeSize;
        label.supportEncoding = false;
        Assert.Equal(label.font!.CalculatePrintedSize(label.processedText, false), shown);
        Assert.Equal(label.text, PlayerText.Escape(label.text));
    }

    [Theory]
    [InlineData("_Name beat _Boss", "_Boss", "_Boss beat Croak")]
    [InlineData("_Name2, _Name, _Name", "Ann", "Bob, Ann, Ann")]
    public void A_value_is_never_searched_for_placeholders(string template, string name, string filled) =>
        Assert.Equal(filled, Placeholders.Fill(template, ("_Name", name), ("_Name2", "Bob"), ("_Boss", "Croak")));

    [Theory]
    [InlineData("#A v. B\nSo. Good..12:100001", "So. Good.")]
    [InlineData("#A\n.12:100001", "")]
    [InlineData("#A.12:100001", null)]
    [InlineData("#A.12:100001\n", null)]
    [InlineData("x#A\nB.12:100001", null)]
    [InlineData("#A\nB.99999999999:100001", null)]
    [InlineData("#A\nB.12:1/2", null)]
    public void Message_is_a_replay_link_only_if_all_of_it_has_the_links_form(string message, string? comment) =>
        Assert.Equal(comment, ReplayLink.Parse(message)?.Comment);
}
