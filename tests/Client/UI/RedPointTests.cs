using protobuf;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Engine;

namespace Veloria.Tests.Client.UI;

public sealed class RedPointTests : WindowTest
{
    static RedPointManager Dots => RedPointManager.Instance;

    public RedPointTests()
    {
        Dots.InitPoint();
        GameClient.Instance.guildShopRefrensh = false;
        foreach (var place in Enum.GetValues<RedPointSprType>())
        {
            var dot = new SceneObject($"{place}").Add<UISprite>();
            dot.Enabled = false;
            Dots.PointDic[place] = dot;
        }
    }

    string Lit => string.Join(' ', Dots.PointDic.Where(entry => entry.Value.Enabled).Select(entry => entry.Key).Order());

    [Theory]
    [InlineData(3, "MainTask MainRight TaskTagMian SlideTask SlideRight Friend SmallMenuOpen")]
    [InlineData(2, "Friend SmallMenuOpen")]
    public void Pushed_red_dots_also_light_the_dots_that_collect_them(int level, string lit)
    {
        GameClient.Instance.PlayerInfo.level = level;
        Dots.AddRedPoint([(int)RedPointType.TASK_COMMON_OK, (int)RedPointType.FRIEND, (int)RedPointType.MAX_COUNT, -1, 99]);
        Assert.Equal(lit, Lit);
        Dots.DelRedPoint([(int)RedPointType.TASK_COMMON_OK, (int)RedPointType.FRIEND]);
        Assert.Equal("", Lit);
    }

    [Theory] // each flag alone, and the rule that reads it
    [InlineData(ClientRedPointType.TOWER, "PVPChanllenge Tower")]
    [InlineData(ClientRedPointType.PACK, "MainRight SlideRight MainPack SlidePack")]
    [InlineData(ClientRedPointType.JEWEL_GRAB, "PVPChanllenge JewelGrab JewelMetling_JewelGrab")]
    [InlineData(ClientRedPointType.DRAGON, "PVPChanllenge FriendBoss")]
    [InlineData(ClientRedPointType.GUILD_SING_NUM, "MainGuild GuildSign")]
    [InlineData(ClientRedPointType.GUILD_TASK_OK, "")]
    [InlineData(ClientRedPointType.RANK, "Rank SmallMenuOpen")]
    [InlineData(ClientRedPointType.PET_Key, "Pet")]
    public void Client_flag_lights_its_dot_and_those_of_the_buttons_that_lead_there(ClientRedPointType flag, string lit)
    {
        Dots.ClientRedPointList[(int)flag] = true;
        Dots.ResetRedPoint();
        Assert.Equal(lit, Lit);
    }

    [Fact]
    public void A_collecting_dot_stays_while_any_reason_is_left()
    {
        Dots.ClientRedPointList[(int)ClientRedPointType.PACK] = Dots.ClientRedPointList[(int)ClientRedPointType.HEROINFO] = true;
        Dots.SetPackSpr();
        Dots.ClientRedPointList[(int)ClientRedPointType.PACK] = false;
        Dots.SetPackSpr();
        Assert.Equal("MainRight SlideRight", Lit);
    }

    [Fact]
    public void Joining_a_guild_asks_the_server_to_erase_its_dots_and_keeps_them_until_it_answers()
    {
        Connect();
        Dots.AddRedPoint([(int)RedPointType.GUILD_JOIN]);
        Dots.ClearGuildSprType();
        Assert.Equal(5, Content<PBRedPointErase>(Assert.Single(Messages)).index);
        Assert.Equal("MainGuild GuildJoin GuildManage", Lit);
    }

    /// <summary>Windows come one by one; each has to bring the dots that are its own.</summary>
    [Fact]
    public void Each_window_that_there_is_has_its_dots()
    {
        var windows = typeof(UIBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(UIBase)) && !type.IsAbstract).ToDictionary(WindowNameAttribute.Of);
        Assert.DoesNotContain(RedPointPlaces.All.Values, place => windows.TryGetValue(place.Window, out var type) && RedPointPlaces.FieldOf(type, place.Field) == null);
        Assert.Equal(Enum.GetValues<RedPointSprType>().Length, RedPointPlaces.All.Count);
    }
}
