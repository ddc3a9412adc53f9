using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Rankings;

public sealed class RankWindowTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public void Dispose() => game.Dispose();

    RankItem OwnRow()
    {
        RankUI.OpenAt(RankTreeTag.Power);
        game.Push(new PBCommonRankResponse { type = (int)RankType.RANK_POWER });
        return RankUI.Instance.selfRankInfo;
    }

    [Theory]
    [InlineData(-1, "titleWords-015")]
    [InlineData(0, "titleWords-015")]
    [InlineData(3, "ranking_3")]
    [InlineData(4, null)]
    public void Rank_is_shown_as_a_medal_a_number_or_a_dash(int rank, string? sprite)
    {
        var row = OwnRow();
        row.InitSelfInfo(rank, 1_230_000);
        Assert.Equal(sprite, row.rankSpr!.Owner.Active ? row.rankSpr.spriteName : null);
        Assert.Equal((sprite == null, "1230K"), (row.rankLabel!.Owner.Active, row.dataLabel!.text));
    }

    [Fact]
    public void An_empty_place_of_a_mini_game_hides_the_head_until_somebody_takes_it()
    {
        var row = OwnRow();
        row.InitsGameWall(new() { pid = "7", name = "Bea", frame = 1000, data = -1 }, 4);
        Assert.Null(row.Owner.GetBelow<PlayerHead>());
        Assert.Equal($"From {GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_WallRankLimit)} points", row.dataLabel!.text);
        row.InitCOSPointPlayerRank(new() { pid = "399999", nickName = "Bea", frame = 1000 });
        Assert.NotNull(row.Owner.GetBelow<PlayerHead>());
        Assert.Equal("Bea\nServer 3", row.nameLabel!.text);
    }

    [Fact]
    public void Rows_are_numbered_by_their_places()
    {
        RankUI.OpenAt(RankTreeTag.FriendBossMark);
        game.Push(new PBWBossRankResponse { ranks = [.. ((int[])[90, 80, 70, 60, 60, 50]).Select(static mark => new PBBossRank { mark = mark, frame = 1000 })] });
        Assert.Equal(["4", "5", "6"], Enumerable.Range(3, 3).Select(row => game.TextOf($"normalRankItemGo{row}/rankLabel")));
    }

    [Fact]
    public void A_ranking_is_where_it_was_left_after_writing_to_somebody_on_it()
    {
        game.Server.Answer((PBCommonRankRequest request) => new PBCommonRankResponse
        {
            type = request.type, list = [.. Enumerable.Range(1, 50).Select(static id => new PBRankInfo { pid = $"{id}", name = $"N{id}", frame = 1000 })],
        });
        game.Server.Answer((PBProfilesRequest request) => new PBProfilesResponse { list = new() { pid = request.pid, name = "Bea", frame = 1000 } });
        game.Server.Answer((PBChatHomeRequest request) => new PBChatHomeResponse { channel = request.channel });
        RankUI.OpenAt(RankTreeTag.Power);
        game.Step(5);
        var list = RankUI.Instance.Owner.FindDeep("normalRankGrid")!.Get<VirtualGrid>()!;
        list.Reveal(30);
        game.Step();
        var place = Screen.PlaceOf(Screen.Shown("normalRankItemGo30").Single());
        game.Press("normalRankItemGo30");
        game.Step(5);
        game.Press("PriChatBtn");
        game.Step(5);
        game.Press("ChatUI/CloseUI");
        game.Step(10);
        Assert.Equal(place, Screen.PlaceOf(Screen.Shown("normalRankItemGo30").Single()));
        game.Press("nodeBtn1");
        game.Step(10);
        Assert.True(game.Exists("normalRankItemGo0"));
    }

    [Fact]
    public void A_refused_ranking_leaves_no_rows_of_the_last_one_and_a_late_one_opens_nothing()
    {
        RankUI.OpenAt(RankTreeTag.PlayerLevel);
        game.Push(new PBCommonRankResponse { list = [new() { pid = "7", name = "Bea", frame = 1000 }] });
        Assert.True(game.Exists("normalRankItemGo0"));
        game.Press("nodeBtn5");
        game.Push(new PBCommonRankResponse { result = "Not today." });
        Assert.False(game.Exists("normalRankItemGo0"));
        game.Press("RankUI/CloseBtn");
        game.Push(new PBPVPListResponse());
        game.Push(new PBTopTenPraiseResponse { index = 1 });
        Assert.False(game.Exists("RankUI"));
    }

    [Fact]
    public void Bubbles_never_repeat_and_take_neither_signatures_nor_names_for_templates()
    {
        RankUI.OpenAt(RankTreeTag.TopTen);
        game.Push(new PBCommonRankResponse
        {
            type = (int)RankType.RANK_TOPTEN,
            list = [new() { name = "Bea", frame = 1000, sign = "[-]guild_name", guild = "first_player" }],
        });
        List<string> said = [];
        for (var turn = 0; turn < 60; turn++)
        {
            game.StepUntil(() => game.Exists("popo"));
            said.Add(game.TextOf("popo"));
            game.StepUntil(() => !game.Exists("popo"));
        }
        Assert.DoesNotContain(said.Zip(said.Skip(1)), pair => pair.First == pair.Second);
        Assert.Contains(PlayerText.Escape("[-]guild_name"), said);
        Assert.Contains("For first_player, and for lunch!", said);
    }
}
