using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class EliteChapterTests : ServerTest
{
    /// <summary>Its stars: a win, no fallen hero, 45 seconds.</summary>
    const int Last = 30106;

    TestPlayer ann;

    public EliteChapterTests() => ann = VeteranPlayer();

    string Begin(int dungeon) => ann.ResultOf(new PBStartFightRequest { bid = dungeon, fight = [101] });

    void Fight(int win, int fallen, int seconds)
    {
        Assert.Equal("", Begin(Last));
        Assert.Equal("", ann.ResultOf(new PBEndFightRequest { bid = Last, win = win, die = fallen, time = 20 * seconds }));
    }

    PBFuBenInfo? Listed() => ann.Ask<PBFuBensResponse>(new PBFuBensRequest()).infos.Find(record => record.bid == Last);

    [Fact]
    public void Stars_add_up_over_fights_and_three_allow_sweeps()
    {
        var campaignStars = Server.Read("ann", player => player.Standing(StandingKind.CampaignStars));
        Fight(win: 1, 0, 10);
        Assert.Null(Listed());
        Fight(win: 0, fallen: 0, seconds: 46);
        // As a number, these two stars would be three.
        Assert.Equal(0b011, Listed()!.star);
        Assert.Equal("Sweeping needs three stars.", ann.ResultOf(new PBFubenSweepRequest { fid = Last, num = 1 }));
        Fight(win: 0, fallen: 1, seconds: 45);
        Assert.Equal("", ann.ResultOf(new PBFubenSweepRequest { fid = Last, num = 1 }));
        Assert.Equal("That is enough of this stage for today.", Begin(Last));
        Assert.Equal((3, 0, campaignStars), Server.Read("ann", player =>
            (player.DoneToday(Deed.EliteChapterWin), player.DoneToday(Deed.CampaignWin), player.Standing(StandingKind.CampaignStars))));
        Restart();
        (ann = Player()).LogIn();
        Assert.Equal((0b111, 0), (Listed()!.star, Listed()!.num));
        Assert.Equal(3, ann.Ask<PBBuyFubenResponse>(new PBBuyFubenRequest { fid = Last }).num);
    }

    [Theory]
    [InlineData(false, 60, 30201, "This gate is still shut.")]
    [InlineData(true, 60, 30202, "This gate is still shut.")]
    [InlineData(true, 37, 30201, "This stage opens at level 38.")]
    [InlineData(true, 38, 30201, "")]
    public void A_chapter_needs_the_one_before_and_its_level(bool firstFinished, int level, int dungeon, string result)
    {
        if (firstFinished) Fight(win: 0, 0, 10);
        Server.Edit("ann", player => player.Level = level);
        Assert.Equal(result, Begin(dungeon));
    }

    [Fact]
    public void A_star_reward_needs_its_chapters_stars_and_is_paid_once()
    {
        string Claim(int reward, int chapter) => ann.ResultOf(new PBORVStarRewardRequest { rewardid = reward, chapterid = chapter });
        Assert.Equal("This takes more stars.", Claim(9013, 1));
        Assert.Equal("There is no such reward.", Claim(9021, 1));
        Assert.Equal("There is no such reward.", Claim(9011, 99));
        Assert.Equal("", Claim(9012, 1));
        Assert.Equal("This reward has been taken.", Claim(9012, 1));
        Assert.Equal(Veteran.OtherCurrencies + 80, Server.Read("ann", player => player.Owns(mMoneyType.MONEY_GRIMHOLD)));
    }
}
