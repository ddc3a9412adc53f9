using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public class GuideTests : ServerTest
{
    const int Barley = 102, Clover = 103;

    readonly TestPlayer ann;

    public GuideTests()
    {
        ann = Player();
        ann.LogIn();
    }

    protected override bool Introduction => true;

    void Win(int stage) => Server.Edit("ann", player =>
    {
        player.Stamina.Count = 100;
        player.RecordWin(DungeonInfoTable.Instance.getDungeonInfo(stage)!, fallen: 0);
    });

    bool Has(int hero) => Server.Read("ann", player => player.Heroes.ContainsKey(hero));

    [Fact]
    public void The_team_of_two_grows_with_the_first_lantern_and_the_fourth_place()
    {
        var login = Player().LogIn();
        Assert.Equal(-4, login.info.guide_point);
        Assert.Equal([101, 108], login.fight);
        var again = Player();
        again.LogIn();
        again.Send(new PBNewPlayerGuideRequest { guide_point = 6 });
        Assert.Equal("", again.ResultOf(new PBBoxOpenRequest { type = (int)DrawKind.Luxury, num = 1 }));
        Win(10207);
        Assert.Equal((true, false), (Has(Clover), Has(Barley)));
        Win(10208);
        Assert.True(Has(Barley));
    }

    [Theory]
    [InlineData(-1, 0, false, 1, 1)] // named, but the report was lost
    [InlineData(1, 0, false, 1, 1)]
    [InlineData(1, 1, false, 1, 2)]
    [InlineData(2, 2, false, 1, 6)]
    [InlineData(1, 8, false, 8, 6)] // would otherwise never get a third hero for free
    [InlineData(1, 8, true, 8, 7)] // nor place her in the team
    [InlineData(23, 17, true, 29, 23)]
    [InlineData(23, 16, true, 50, 23)] // high by other fights
    [InlineData(1, 17, true, 30, 41)]
    [InlineData(1000, 17, true, 30, 1000)]
    public void A_login_passes_over_lessons_that_the_player_is_past(int point, int wins, bool hasClover, int level, int expected)
    {
        ann.Send(new PBEditNickNameRequest { nickname = "Ann" });
        const int StagesOfChapter = 8;
        for (var i = 0; i < wins; i++) Win(Campaign.FirstNormal + i / StagesOfChapter * 100 + i % StagesOfChapter);
        Server.Edit("ann", player =>
        {
            (player.GuidePoint, player.Level) = (point, level);
            if (hasClover) player.AddHero(Clover);
        });
        Restart();
        Assert.Equal(expected, Player().LogIn().info.guide_point);
    }

    [Fact]
    public void Tutorial_fight_is_still_due_after_a_restart_of_the_server()
    {
        Restart();
        Assert.Equal(-4, Player().LogIn().info.guide_point);
    }
}
