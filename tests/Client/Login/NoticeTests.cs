using System.Text;
using Veloria.Client;

namespace Veloria.Tests.Client.Login;

/// <summary>Pages that the publisher shows around the login.</summary>
public sealed class NoticeTests : LoginGame
{
    const string Page = "https://news/today";

    void Enter(string adUrl)
    {
        Client.m_PlayerInfo = Game.Player;
        Client.AdUrl = adUrl;
        UIManager.Instance.OpenUI("LoginAdUI");
        Game.Step(10);
    }

    [Fact]
    public void An_advert_shows_once_a_login_and_not_again_on_a_day_when_the_player_had_enough()
    {
        Web.Files[Page] = "Buy <b>tea</b>"u8.ToArray();
        Enter(Page);
        Assert.Equal(("Buy <b>tea</b>", ""), (Game.TextOf("LoginAdUI/words"), Client.AdUrl));
        Game.Press("closeTips");
        Game.Press("CloseAdBtn");
        Enter(Page);
        Assert.Equal((false, ""), (Game.Exists("LoginAdUI"), Client.AdUrl));

        Game.Clock.Now += TimeSpan.FromDays(1);
        Enter(Page);
        Assert.True(Game.Exists("LoginAdUI"));
        Enter("");
        Assert.False(Game.Exists("LoginAdUI"));
    }

    [Fact]
    public void A_page_that_does_not_come_says_so()
    {
        LogWatch.Expect("can't be fetched");
        Enter(Page);
        Assert.Equal("No answer from the server. Please try again.", Game.TextOf("LoginAdUI/words"));
    }

    [Theory]
    [InlineData(PlatformType.Dravik, "http://127.0.0.1:17640/veloria/affiche?pfid=RuduDI")]
    [InlineData(PlatformType.Morvane, "http://127.0.0.1:17640/statics/note.html")]
    [InlineData(PlatformType.NevaCard, "http://127.0.0.1:17640/news/veloria")]
    [InlineData(PlatformType.KaravAndroid, "http://127.0.0.1:17640/veloria/affiche?pfid=18")]
    [InlineData(PlatformType.SalbIOS, null)]
    public void Each_edition_has_its_news(PlatformType edition, string? address)
    {
        LogWatch.Allow("can't be fetched");
        Client.Platform = edition;
        Open();
        Submit();
        Game.Step(5);
        Assert.Equal(address == null ? [] : [address], Web.Asked);
    }

    [Theory]
    [InlineData("Plain < text\r\n[ff0000]", "Plain < text\n[ff0000]")]
    [InlineData("<html><head><title>x</title></head><body><h1>News</h1>\n<p>Tea &amp;\n cake<br>today</p><script>bad()</script></body></html>", "News\nTea & cake\ntoday")]
    [InlineData("<p>One</p><p></p><p></p><p></p><p>Two</p>", "One\n\nTwo")]
    public void Of_a_page_only_its_words_are_shown(string page, string words) => Assert.Equal(words, Pages.TextOf(Encoding.UTF8.GetBytes(page)));
}
