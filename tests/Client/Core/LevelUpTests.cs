using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Core;

public sealed class LevelUpTests : CoreTest
{
    const int PVPHome = 10401, Shop = 10706, Market = 10701;

    public LevelUpTests()
    {
        // Everything else opens far away.
        AddRows(OpenUILevelTable.Instance, [.. Enum.GetValues<OpenUILevel>().Select(feature => $"mType={(int)feature} mLevel={Level(feature)} mVipLevel=-1")]);
        Connect();

        static int Level(OpenUILevel feature) => feature switch
        {
            OpenUILevel.PVP => 10,
            OpenUILevel.FASHION or OpenUILevel.SOUL_CHANGE => 20,
            _ => 90,
        };
    }

    void Reach(int level) => Client.RefreshPlayer(new() { key = 3, value = level });

    [Theory]
    [InlineData(9, 10, PVPHome, Shop, Market)]
    [InlineData(9, 12, PVPHome, Shop, Market)] // one fight can bring several levels
    [InlineData(10, 11, Market)]
    [InlineData(10, 10)]
    [InlineData(8, 9, Market)]
    public void The_market_is_fetched_with_each_level_and_a_feature_when_its_own_is_reached(int before, int level, params int[] fetched)
    {
        Client.PlayerInfo.level = before;
        Reach(level);
        Assert.Equal(fetched, Sent);
    }

    [Fact]
    public void New_features_are_marked()
    {
        Client.PlayerInfo.level = 19;
        Reach(20);
        Assert.Equal((true, false, true), (Client.GameSetting.fashionOpen, Client.GameSetting.jewelMetlingOpen, Client.GameSetting.soulChangeOpen));
    }

    [Fact]
    public void A_won_dungeon_leads_on_when_the_level_allows_it()
    {
        AddRows(DungeonInfoTable.Instance,
            "mID=10101 mNextDungeon=10102", "mID=10102 mMinLevel=5 mNextDungeon=10103", "mID=10103",
            "mID=50101 mNextDungeon=50102", "mID=50102 mMinLevel=5 mEnterCount=3",
            "mID=60101 mNextDungeon=60102", "mID=60102 mMinLevel=5");
        (Client.DungeonNowID, Client.DungeonJYNowID, Client.DungeonSYNowID) = (10101, 50101, 60101);
        Client.m_DungeonData[60101] = new() { bid = 60101, star = 2 };
        Client.m_DungeonData[10101] = new() { bid = 10101, star = 1 };
        Client.m_DungeonData[50101] = new() { bid = 50101, star = 3 };

        Reach(4);
        Assert.Equal((10101, 50101), (Client.DungeonNowID, Client.DungeonJYNowID));
        Reach(5);
        Reach(6);
        Assert.Equal((10102, 50102), (Client.DungeonNowID, Client.DungeonJYNowID));
        Assert.Equal((0, 3), (Client.m_DungeonData[50102].star, Client.m_DungeonData[50102].num));
        Assert.Equal(60102, Client.DungeonSYNowID);
    }

    [Fact]
    public void A_closed_feature_says_which_level_opens_it()
    {
        AddTexts((115, "From level _Level"), (5513, "From level _Level or VIP #"));
        AddRows(OpenUILevelTable.Instance, "mType=9 mLevel=25 mVipLevel=3 mVipOpenLevel=15");
        Client.PlayerInfo.level = 15;

        Assert.False(Client.OpenUIByLevel(OpenUILevel.FASHION));
        Assert.Equal("From level 20", MessageBoxManager.Instance.mTipsInfo);
        Assert.False(Client.OpenUIByLevel(OpenUILevel.TOWER));
        Assert.Equal("From level 25 or VIP 3", MessageBoxManager.Instance.mTipsInfo);
        Client.PlayerInfo.vip = 3;
        Assert.True(Client.OpenUIByLevel(OpenUILevel.TOWER));
        Client.PlayerInfo.level = 14;
        Assert.False(Client.OpenUIByLevel(OpenUILevel.TOWER));
        Assert.Equal("From level 15", MessageBoxManager.Instance.mTipsInfo);
    }
}
