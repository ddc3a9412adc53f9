using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class TeamTests : ServerTest
{
    /// <summary>A new player has Wren in the team and Barley on the bench. Barley aids the front row, Wren's, with defence.</summary>
    const int Wren = 101, Barley = 102, Tobin = 104, Aldous = 115;

    TestPlayer LoggedIn()
    {
        var ann = Player();
        ann.LogIn();
        return ann;
    }

    TestPlayer PlayerOfLevel(int level)
    {
        var ann = LoggedIn();
        Server.Edit("ann", player => player.Level = level);
        return ann;
    }

    static int Attribute(TestPlayer ann, int hero, RoleATTR attribute) =>
        ann.Ask<PBHeroFullResponse>(new PBHeroFullRequest { hid = hero }).info.attrs[(int)attribute];

    [Fact]
    public void A_summon_takes_the_soul_stones_once_and_no_gold()
    {
        var ann = LoggedIn();
        var needed = ann.Ask<PBHeroSPResponse>(new PBHeroSPRequest()).infos.Single(souls => souls.bid == Tobin).MaxNum;
        var gold = Server.Read("ann", player => player.Owns(mMoneyType.MONEY_GOLD));
        string Summon(int hero) => ann.Ask<PBHeroBornResponse>(new PBHeroBornRequest { bid = hero }).result;
        Server.Edit("ann", player => player.Items[1000 + Tobin] = needed - 1);
        Assert.NotEmpty(Summon(Tobin));
        Server.Edit("ann", player => player.Items[1000 + Tobin] = 2 * needed);
        Assert.Empty(Summon(Tobin));
        Assert.Equal(Tobin, Assert.Single(ann.Received<PBRefreshHero>()!.bInfo).hid);
        Assert.All([Tobin, 3001, 0, -1], hero => Assert.NotEmpty(Summon(hero)));
        Assert.Equal((needed, gold), Server.Read("ann", player => (player.Owns(1000 + Tobin), player.Owns(mMoneyType.MONEY_GOLD))));
    }

    [Theory]
    [InlineData(10, 1021)] // the feature is closed
    [InlineData(27, 1022)] // the slot is closed
    [InlineData(60, 1020)]
    [InlineData(60, -1)]
    [InlineData(60, 1011)] // fights
    [InlineData(60, 1151)] // not owned
    [InlineData(60, 1021, 1022)]
    [InlineData(60, 1021, 1041)]
    public void An_aid_team_that_breaks_a_rule_is_refused(int level, params int[] team)
    {
        var ann = PlayerOfLevel(level);
        Server.Edit("ann", player => player.AddHero(Tobin));
        Assert.NotEmpty(ann.Ask<PBAidChangeTeamResponse>(new PBAidChangeTeamRequest { team = [.. team] }).result);
        Assert.Empty(Server.Read("ann", player => player.AidTeam));
    }

    [Fact]
    public void Aid_reaches_window_fight_and_power_and_outlasts_a_restart()
    {
        var ann = PlayerOfLevel(60);
        Server.Edit("ann", player => player.Heroes[Wren].Level = 60);
        var (defence, power) = (Attribute(ann, Wren, RoleATTR.ATTR_DEFEND), Server.Read("ann", player => player.Power()));
        var reply = ann.Ask<PBAidChangeTeamResponse>(new PBAidChangeTeamRequest { team = { 1023 } });
        Assert.True(reply.power > power);
        var aided = Attribute(ann, Wren, RoleATTR.ATTR_DEFEND);
        Assert.True(aided > defence);
        var fight = ann.Ask<PBStartFightResponse>(new PBStartFightRequest { bid = Campaign.FirstNormal, fight = { Wren } });
        Assert.Equal(aided, fight.infos[0].attrs[(int)RoleATTR.ATTR_DEFEND]);
        Restart();
        var login = Player().LogIn();
        Assert.Equal((1023, reply.power), (Assert.Single(login.aidInfo), login.power));
    }

    [Fact]
    public void An_aid_hero_can_neither_join_the_team_nor_a_fight()
    {
        var ann = PlayerOfLevel(60);
        ann.Ask<PBAidChangeTeamResponse>(new PBAidChangeTeamRequest { team = { 1021 } });
        Assert.NotEmpty(ann.Ask<PBChangeTeamResponse>(new PBChangeTeamRequest { team = { Barley } }).result);
        Assert.NotEmpty(ann.Ask<PBStartFightResponse>(new PBStartFightRequest { bid = Campaign.FirstNormal, fight = { Barley } }).result);
        ann.Ask<PBAidChangeTeamResponse>(new PBAidChangeTeamRequest());
        Assert.Empty(ann.Ask<PBChangeTeamResponse>(new PBChangeTeamRequest { team = { Barley } }).result);
    }

    [Fact]
    public void A_fate_partner_strengthens_from_the_bench()
    {
        var ann = LoggedIn();
        var life = Attribute(ann, Wren, RoleATTR.ATTR_LIFE);
        Server.Edit("ann", player => player.AddHero(Aldous));
        Assert.True(Attribute(ann, Wren, RoleATTR.ATTR_LIFE) > life);
    }

    [Fact]
    public void Only_a_guard_of_the_team_can_follow_it()
    {
        var ann = LoggedIn();
        Assert.NotEmpty(ann.Ask<PBPetInTeamResponse>(new PBPetInTeamRequest { id = 6001 }).result);
        Assert.Empty(ann.Ask<PBPetInTeamResponse>(new PBPetInTeamRequest()).result);
    }
}
