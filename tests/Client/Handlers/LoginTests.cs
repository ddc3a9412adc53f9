/*
 * Follows a login from the server's answer to the home screen: what is stored, which requests go
 * out and in what order, and what a logout leaves behind. The game starts logged out here, so a
 * test can shape game.Player before LogIn(), or connect and push a login answer of its own.
 * Requests are compared by number through game.Server.Commands, and Forget() separates the phases
 * of a test. State is read straight from the GameClient, TcpMessageManage and TcpSendBuf
 * singletons.
 */
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Handlers;

/// <summary>From the login's answer to the home screen.</summary>
public sealed class LoginTests : IDisposable
{
    const int Bag = 10101, Mail = 10601, Dungeons = 10005, Ping = 10011, Arena = 10401, Guild = 11101;

    readonly HeadlessGame game = new();

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_answer_fills_the_state_and_asks_for_the_heroes()
    {
        game.Connect();
        // Set before the answer to show that the login leaves this currency alone: it must still
        // be 9 when the others have taken their values.
        Client.MoneyData[mMoneyType.MONEY_GUILD] = 9;
        // editNameCD is 2 to the power of 40, which no 32-bit number holds: a cast to int on the
        // way would turn it into 0.
        game.Server.Push(new PBLoginResponse
        {
            info = game.Player, fight = [103, 101], aidInfo = [104], pet = 6001, max_level = 55, isNew = 1, flags = 5, power = 1234, editNameCD = 1L << 40, adUrl = "https://x",
        });
        game.Step();
        Assert.Equal([10206, 10002, 11500], game.Server.Commands);
        Assert.Equal((0, 5000, 300, 9), (Client.MoneyData[mMoneyType.MONEY_PAY], Client.MoneyData[mMoneyType.MONEY_GOLD],
            Client.MoneyData[mMoneyType.MONEY_DIAMOND], Client.MoneyData[mMoneyType.MONEY_GUILD]));
        Assert.Equal([103, 101], Client.FormationList);
        Assert.Equal([103, 101], Client.teamFateHeroIds.Keys);
        Assert.Equal([104], Client.AidFormationList);
        Assert.Equal(6001, Client.formationPetId);
        Assert.Equal((55, 1, 5, 1234, 1L << 40, "https://x"),
            (TcpMessageManage.Instance.mMaxTeamLevel, Client.mIsNew, Client.mOpenCliendFunc, Client.teamPower, Client.EditNameCD, Client.AdUrl));
        Assert.Equal("session", TcpSendBuf.Instance.m_SendPB.UID);
    }

    [Fact]
    public void A_refused_login_leads_back_with_the_reason_and_still_names_the_session()
    {
        game.Connect();
        MessageBoxManager.Instance.OpenWaiting("Wait");
        game.Server.Push(new PBLoginResponse { result = "Who are you?" });
        game.Step(3);
        Assert.Equal(("Who are you?", false), (game.TextOf("ShowTipsUI/mTips"), game.Exists("WaitingUI")));
        Assert.Null(Client.m_PlayerInfo);
        Assert.Equal(("session", eNetState.net_none), (TcpSendBuf.Instance.m_SendPB.UID, TcpConnect.Instance.CurNetState));
    }

    [Fact]
    public void A_session_asks_for_what_is_missing_and_for_what_the_level_opens()
    {
        game.Player.level = 1;
        game.LogIn();
        TcpReceiveBuf.Instance.RequestGameInfo();
        var low = game.Server.Commands;
        // Except leaves the expected ids that were not sent, so an empty result means that all
        // went out. Further requests do not matter here.
        Assert.Empty(((int[])[Mail, Dungeons, Ping]).Except(low));
        // The bag has come and pushes keep it as it is.
        Assert.DoesNotContain(Bag, low);
        Assert.DoesNotContain(Arena, low);

        game.Server.Forget();
        // Written directly into the state and not pushed, so that the next call of RequestGameInfo
        // has to notice the new level and guild.
        Client.PlayerInfo.level = 99;
        Client.PlayerInfo.guild = "Lamps";
        TcpReceiveBuf.Instance.RequestGameInfo();
        Assert.Empty(((int[])[Arena, Guild]).Except(game.Server.Commands));

        game.Server.Forget();
        // An empty cache makes the bag count as missing again. The arena's data is put back by
        // hand, so it must not be asked for although level 99 opens it.
        TcpMessageManage.Instance.Clear();
        TcpMessageManage.Instance.mPVPHome = new();
        TcpReceiveBuf.Instance.RequestGameInfo();
        Assert.Contains(Bag, game.Server.Commands);
        Assert.DoesNotContain(Arena, game.Server.Commands);
    }

    [Fact]
    public void The_first_requests_of_a_session_keep_their_order()
    {
        game.Player.level = 99;
        game.Player.guild = "Lamps";
        game.LogIn();
        TcpMessageManage.Instance.Clear();
        TcpReceiveBuf.Instance.RequestGameInfo();
        // Order and repeats both count; 10807, for instance, goes out four times in a row. A
        // request added to RequestGameInfo needs its place in this list.
        Assert.Equal(
        [
            10115, 11320, 10201, 10201, 11317, 11306, 11310, 11323, 10401, 11132, 11101, 11300, 11333, 11334, 11333, 11333, 10118, 11461,
            10101, 10012, 10601, 10910, 10807, 10807, 10807, 10807, 10814, 10011, 10005, 10501, 10293, 10701, 10028, 10028, 10028,
            10706, 10706, 10706, 10706, 11400, 10708,
        ], game.Server.Commands);
    }

    [Fact]
    public void The_requests_after_a_rise_through_all_levels_keep_their_order()
    {
        game.Player.level = 1;
        game.Player.guild = "Lamps";
        game.LogIn();
        // Key 3 of other is the level. One push jumps from 1 to 99, so all features open at once,
        // and 10706 goes out three times at different places.
        game.Push(new PBRefreshPlayer { other = { new PBIntIntEntry { key = 3, value = 99 } } });
        Assert.Equal([10201, 10201, 10401, 10706, 11101, 10706, 11300, 11333, 11333, 11333, 11317, 11306, 11310, 10706, 10701, 11400, 11461, 11320, 11334],
            game.Server.Commands);
    }

    [Fact]
    public void The_home_screen_goes_by_the_servers_day_from_the_start()
    {
        Client.TimeVal = (long)TimeSpan.FromDays(207).TotalMilliseconds; // by the clock before the login it is Christmas
        game.LogIn();
        var music = game.World.Roots.First(static root => root.Name == "MusicManager").Get<AudioSource>()!;
        // Accepts each of the three tracks, so the test does not depend on which one is picked.
        Assert.Matches("^Room[123]$", music.clip!.Name);
    }

    [Theory]
    [InlineData("p1", true)]
    [InlineData("p2", false)]
    public void Last_fights_are_kept_over_a_logout_only_for_the_same_player(string next, bool kept)
    {
        game.LogIn();
        var cache = TcpMessageManage.Instance;
        // The first three entries must go in both cases. The three that follow are results of
        // fights, and their fate depends on who logs in next.
        cache.mMailList = new();
        cache.fashionDic[1] = new();
        cache.mTargetEnemyIndex = 3;
        cache.mStartFightResponse = new();
        cache.WorldBoss = new();
        cache.DragonKillsList.Add(new());
        // The next player is not known yet, so the fights have to outlive this call. The pid in
        // the login answer then decides: p1 finds them again, p2 does not.
        cache.Clear();
        game.Push(new PBLoginResponse { info = new() { pid = next } });
        // Read anew, so the test does not rely on the same object being in use after Clear and a
        // login.
        cache = TcpMessageManage.Instance;
        Assert.Equal((null, 0, -1), (cache.mMailList, cache.fashionDic.Count, cache.mTargetEnemyIndex));
        Assert.Equal((kept, kept, kept ? 1 : 0), (cache.mStartFightResponse != null, cache.WorldBoss != null, cache.DragonKillsList.Count));
    }
}
