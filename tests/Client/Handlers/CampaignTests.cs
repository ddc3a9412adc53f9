using protobuf;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Handlers;

/// <summary>How far the dungeon list says the player has come.</summary>
public sealed class CampaignTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;

    public CampaignTests() => HeadlessGame.AddRows(DungeonInfoTable.Instance,
        "mID=10905 mNextDungeon=10906", "mID=10906 mMinLevel=12 mEnterCount=9", "mID=10999 mDungeonShowType=2",
        "mID=7902 mDungeonType=8", "mID=7903 mDungeonType=8");

    public void Dispose() => game.Dispose();

    void List(params int[] ids)
    {
        game.Push(new PBFuBensResponse { infos = [.. ids.Select(id => new PBFuBenInfo { bid = id, star = 3 })], starRewards = [4], boxs = [5] });
    }

    [Fact]
    public void A_new_player_begins_every_series()
    {
        List();
        Assert.Equal((10101, 50102, 60102, 30101), (Client.DungeonNowID, Client.DungeonJYNowID, Client.DungeonSYNowID, Client.DungeonGrimholdNowID));
        Assert.Equal([10101, 50102, 60102], Client.DungeonData.Keys);
        Assert.Equal((0, DungeonInfoTable.Instance.getDungeonInfo(10101)!.mEnterCount), (Client.DungeonData[10101].star, Client.DungeonData[10101].num));
    }

    [Theory]
    [InlineData(12, 10906, 9)]
    [InlineData(11, 10905, 0)]
    public void The_next_dungeon_waits_for_its_level(int level, int next, int attempts)
    {
        Client.PlayerInfo.level = level;
        List(10999, 10101, 10905); // a side dungeon leads nowhere
        Assert.Equal((next, attempts), (Client.DungeonNowID, Client.DungeonData[next].num));
        Assert.True(Client.DungeonData.ContainsKey(10999));
    }

    [Fact]
    public void Last_elite_chapter_in_the_list_becomes_the_current_one()
    {
        List(7903, 7902);
        Assert.Equal((7902, 1, 1), (Client.DungeonGrimholdNowID, Client.DungeonRewardList.Count, Client.DungeonBoxList.Count));
    }

    [Fact]
    public void A_refused_list_changes_nothing_and_still_lets_the_player_in()
    {
        List(10905);
        Client.mGameState = GameState.GameState_Login;
        game.Server.Push(new PBFuBensResponse { result = "Later" });
        game.StepUntil(() => Client.mGameState == GameState.GameState_Room, limit: 2);
        Assert.True(Client.DungeonData.ContainsKey(10905));
    }
}
