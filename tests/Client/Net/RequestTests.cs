using protobuf;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests.Client.Core;

namespace Veloria.Tests.Client.Net;

public sealed class RequestTests : CoreTest
{
    [Fact]
    public void A_request_goes_out_as_one_frame_with_the_session_in_its_envelope()
    {
        var (client, server) = MemoryConnection.Pair();
        var bytes = new List<byte>();
        server.Listen(part => bytes.AddRange(part), _ => { });
        Connection.Connector = (_, _) => Task.FromResult(client);
        Connection.StartConnect("game", 1);
        Connection.AnalyzeProtocol();
        Requests.m_SendPB.UID = "s1";

        Requests.SendPing();

        Assert.Equal("00000011" + "089B4E" + "12027331" + "2204" + "12027031", Convert.ToHexString([.. bytes]));
    }

    [Fact]
    public void The_login_names_player_and_machine_under_the_session_key()
    {
        Connect();
        Requests.Device = new("model", "system", "id");
        Requests.SendLogin();

        var message = Assert.Single(Messages);
        Assert.Equal(10001, message.cmd);
        Assert.Equal(0, message.content.Length % 16);
        var login = Content<PBLoginRequest>(message);
        Assert.Equal(
            ["token", "account", "RuduDI", "model", "ANDROID", "system", "id", "9"],
            [login.token, login.account, login.pf, login.device, login.os, login.ver, login.uuid, $"{login.area}"]);
    }

    [Fact]
    public void A_request_without_fields_carries_nothing_of_the_one_before()
    {
        Connect();
        Requests.ChatRequest(3, "friend", "secret");
        Requests.WorldBroadcastRequest();

        Assert.Equal((10815, 0), (Messages[1].cmd, Messages[1].content.Length));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(-1, 0)]
    [InlineData(1, 1)]
    public void Activity_request_with_an_id_below_1_is_not_sent(int id, int sent)
    {
        Connect();
        Requests.ActivityTRequest(id);
        Assert.Equal(sent, Frames.Count);
    }

    [Fact]
    public void Unchanged_guild_settings_are_left_out_of_the_request()
    {
        Connect();
        Requests.SendGuildSettingRequest(2, 40, -1, "", -1, -1);
        Requests.SendGuildSettingRequest(-1, -1, -1, " ", 0, 3);
        Requests.SendMemberManageRequest("", -2);
        Requests.SendMemberManageRequest("friend", 0);

        Assert.Equal(["10021828", "2201202800" + "3003", "", "1206667269656E641800"], Messages.Select(message => Convert.ToHexString(message.content)));
    }

    [Theory]
    [InlineData(23, 10202, 1)]
    [InlineData(23, 10201, 0)]
    [InlineData(22, 10202, 0)]
    public void The_guide_asks_for_opponents_of_its_own(int guidePoint, int dungeon, int state)
    {
        Connect();
        GameClient.Instance.PlayerInfo.guide_point = guidePoint;
        GameClient.Instance.DungeonNowID = dungeon;
        Requests.PVPPlayersRequest();
        Assert.Equal(state, Content<PBPVPPlayersRequest>(Messages[0]).state);
    }

    [Theory]
    [InlineData("rival", 12, 7)]
    [InlineData("stranger", 12, 0)]
    public void A_challenge_names_the_ranks_of_both_as_they_were_last_told(string target, int own, int theirs)
    {
        Connect();
        Requests.StartPVPFightRequest(target, 1);
        GameClient.Instance.TcpMessage.mPVPHome = new() { self = new() { index = 12 } };
        GameClient.Instance.TcpMessage.mPVPEnemyInfo = new() { infos = { new PBPVPBaseInfo { pid = "other", index = 3 }, new PBPVPBaseInfo { pid = "rival", index = 7 } } };
        Requests.StartPVPFightRequest(target, 1);

        Assert.Equal([(target, 0, 0, 1), (target, own, theirs, 1)],
            Messages.Select(Content<PBStartPVPFightRequest>).Select(challenge => (challenge.target, challenge.selfIndex, challenge.tarIndex, challenge.state)));
    }

    [Fact]
    public void A_result_names_heroes_by_id_and_never_turns_a_huge_amount_negative()
    {
        Connect();
        Requests.EndPVPFightRequest("rival", 1, new() { ["Mine101"] = 5_000_000_000 }, new() { ["Enemy102"] = 6 }, [new Unit(101, long.MaxValue), new Unit(103, 0)]);

        var result = Content<PBEndPVPFightRequest>(Messages[0]);
        Assert.Equal(("p1", "rival", 1), (result.self, result.target, result.win));
        Assert.Equal([(101, int.MaxValue)], result.self_heroes.Select(hit => (hit.key, hit.value)));
        Assert.Equal([(102, 6)], result.target_heroes.Select(hit => (hit.key, hit.value)));
        Assert.Equal([(101, int.MaxValue), (103, 0)], result.surplus.Select(left => (left.key, left.value)));
    }

    [Fact]
    public void A_hero_draw_opens_the_waiting_box()
    {
        Connect();
        Requests.BoxOpenRequest(1, 0, 10);
        Run(1);

        Assert.Equal(("Drawing", true), (MessageBoxManager.Instance.mWaitingInfo, UIManager.Instance.isOpenWindow("WaitingUI")));
        Assert.Equal(10502, Messages[0].cmd);
    }
}

sealed class Unit(int id, long hp) : IFightUnit
{
    public RoleData RoleData { get; } = new(RowReader.Blank) { mID = id };
    public long NowHP => hp;
}
