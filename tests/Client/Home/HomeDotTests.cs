using protobuf;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Home;

public sealed class HomeDotTests : IDisposable
{
    const long Day = 24 * 3600_000;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;
    static MainBtnUI Home => MainBtnUI.Instance;

    public void Dispose() => game.Dispose();

    [Theory] // gifts taken, scrolls, seconds until the free draws, free draws left
    [InlineData(0b1111, 0, 100, 1, 100, false)]
    [InlineData(0b0111, 0, 100, 1, 100, true)] // the gift of VIP level 3
    [InlineData(0b1111, 1, 100, 1, 100, true)]
    [InlineData(0b1111, 0, 0.9, 1, 100, true)]
    [InlineData(0b1111, 0, 0.9, 0, 100, false)]
    [InlineData(0b1111, 0, 100, 0, 0.9, true)]
    public void The_summons_have_a_dot_when_something_is_free(int gifts, int scrolls, double normal, int left, double luxury, bool dot)
    {
        Client.PlayerInfo.vip = 3;
        Client.TcpMessage.mRechargeHome = new() { gifts = gifts };
        if (scrolls > 0) Client.mItemList[8060] = new() { bid = 8060, num = scrolls };
        var now = Client.GetNowTime(false);
        Client.TcpMessage.mBoxHome = new() { com_chou_cd = now + (long)(normal * 1000), com_chou_num = left, top_chou_cd = now + (long)(luxury * 1000) };
        Home.CheckMarketRedPoint();
        Assert.Equal(dot, Home.MarketTipsSpr.Enabled);
    }

    [Theory]
    [InlineData(29, 3, true)]
    [InlineData(30, 3, false)] // no energy fits in
    [InlineData(29, 0, false)]
    public void Friends_have_a_dot_while_their_energy_can_be_claimed(int energy, int claimsLeft, bool dot)
    {
        RedPointManager.Instance.InitPoint();
        Client.ApplyList.Clear();
        Client.GiftList.Add(new() { pid = "p9" });
        (Client.PlayerInfo.vim, Client.LastNumOfGetVim) = (energy, claimsLeft);
        Home.CheckFriendRedPoint();
        Assert.Equal(dot, Home.friendTipsSpr.Enabled);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_aid_has_a_dot_while_a_hero_is_free_for_it(bool allFight)
    {
        RedPointManager.Instance.InitPoint();
        Client.PlayerInfo.level = 60;
        Client.AidFormationList.Clear();
        Client.FormationList.Clear();
        if (allFight) Client.FormationList.AddRange(Client.HeroData.Keys);
        Home.CheckAidTipSpr();
        Assert.Equal(!allFight, Home.AidBtnTipsSpr.Enabled);
    }

    [Fact]
    public void An_explorer_who_comes_back_lights_the_challenge()
    {
        RedPointManager.Instance.InitPoint();
        Client.TcpMessage.mMysticalResponse = new() { mystical = [new() { overTime = Client.GetSynNowTime() + 1000 }] };
        game.Step(2);
        Assert.False(RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.MYSTICSL]);
        game.StepUntil(() => RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.MYSTICSL], limit: 30);
    }

    [Theory]
    [InlineData(4, false, true)]
    [InlineData(3, false, false)]
    [InlineData(4, true, false)]
    public void A_free_map_lights_the_challenge_while_somebody_can_set_out(int energy, bool allAway, bool dot)
    {
        RedPointManager.Instance.InitPoint();
        Client.PlayerInfo.vim = energy;
        var away = allAway ? Client.HeroData.Keys.ToArray() : [];
        Client.TcpMessage.mMysticalResponse = new()
        {
            mystical = [new() { clear = 1 }, .. away.Select(static hero => new PBMystical { clear = 1, consume = 11, hero = hero, overTime = long.MaxValue })],
        };
        game.Step(2);
        Assert.Equal(dot, RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.MYSTICSL]);
    }

    [Theory] // the hour at the start, the hour now
    [InlineData(12, 13, false)] // not armed: the player came in the middle of it
    [InlineData(11, 12, true)]
    [InlineData(14, 18, true)]
    [InlineData(14, 20, false)]
    public void Start_of_a_meal_hour_lights_the_activity_dot_once(int start, int now, bool dot)
    {
        Home.needShowActiveSpr = false;
        Home.CheckActiveRedPoint();
        HeadlessGame.SetHour(start);
        game.Step(2);
        HeadlessGame.SetHour(now);
        game.Step(2);
        Assert.Equal(dot, Home.ActiveTipsSpr.Enabled);
        Home.CheckActiveRedPoint();
        game.Step(2);
        Assert.False(Home.ActiveTipsSpr.Enabled);
    }

    [Theory] // days until the end, plays left
    [InlineData(-0.1, 3, true, false)] // over, but the day isn't
    [InlineData(-2, 3, false, false)]
    [InlineData(1, 3, true, true)]
    [InlineData(1, 0, true, false)]
    [InlineData(1e9, 3, true, true)] // one that never ends
    public void Mini_games_can_be_reached_until_their_last_day_is_over(double days, int plays, bool way, bool dot)
    {
        var now = Client.GetSynNowTime();
        Home.UpdateSGOverTime([new() { id = 3, time = now + (long)(days * Day), num = plays }]);
        Assert.Equal((way, dot), (Home.SGEntrance.Active, Home.SGTipsSpr.Enabled));
    }

    [Fact]
    public void The_end_of_a_mini_game_is_asked_about_once_also_before_the_next_one_begins()
    {
        var now = Client.GetSynNowTime();
        Home.UpdateSGOverTime([new() { id = 3, time = now + 1000 }, new() { id = 1, time = now + Day }]);
        game.Server.Forget();
        game.Step(100);
        Assert.Single(game.Server.Sent<PBSmallGameUpdateRequest>());
    }

    [Fact]
    public void News_of_the_realm_are_asked_for_every_two_minutes()
    {
        game.Server.Forget();
        game.Step(20 * 301);
        Assert.InRange(game.Server.Sent<PBWorldBroadcastRequest>().Count, 2, 3);
    }

    [Fact]
    public void A_hero_who_can_be_summoned_lights_the_ways_to_the_heroes()
    {
        RedPointManager.Instance.InitPoint();
        var stone = RoleTable.Instance.getRoleData(102)!.mSPID;
        Client.mSPlist.Add(new() { bid = 102, MaxNum = 10 });
        Client.mItemList[stone] = new() { bid = stone, num = 9 };
        Home.CheckHeroInfoTipSpr();
        Assert.False(Home.heroInfoTipSpr.Enabled);
        game.Push(new PBRefreshItem { infos = { new PBItemInfo { bid = stone, num = 10 } } });
        Assert.True(Home.heroInfoTipSpr.Enabled && Home.RightTipsSpr.Enabled);
    }

    [Theory]
    [InlineData("2Daily", "DailyChallengeUI")]
    [InlineData("ActiveBtn", "ActiveUI3")]
    [InlineData("4_StoreObj", "MarketUI")]
    public void Each_way_home_asks_once_for_what_the_dots_show(string button, string window)
    {
        game.Server.Answer((PBActivityLRequest _) => new PBActivityLResponse { info = [new() { aid = 6 }] });
        game.Press(button);
        game.Step(8);
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        game.Server.Forget();
        game.Press($"{window}/CloseUI");
        game.Step(8);
        Assert.Single(game.Server.Sent<PBActivityLRequest>());
        Assert.Single(game.Server.Sent<PBSmallGameUpdateRequest>());
    }

    [Fact]
    public void A_sale_that_has_just_ended_is_no_news_at_home()
    {
        Client.FavourableIsOpen = true;
        game.Server.Answer((PBFavourableHomeRequest _) => new PBFavourableHomeResponse { result = "Over." });
        Home.OpenWindow();
        game.Step(3);
        Assert.NotEmpty(game.Server.Sent<PBFavourableHomeRequest>());
        Assert.False(game.Exists("ShowTipsUI"));
    }

    [Fact]
    public void Events_bring_their_buttons()
    {
        game.Server.Answer((PBActivityLRequest _) => new PBActivityLResponse
        {
            info = [new() { aid = 10003 }, new() { aid = 20001, point = 1 }, new() { aid = 6, point = 1 }, new() { aid = 7, type = 29, point = 1 }],
        });
        Client.TcpMessage.mLaunchResponse = new() { state = 2 };
        Client.LaunchRedPointDic[2] = [false, true, false, false];
        Home.OpenWindow();
        game.Step(3);
        Assert.Equal(["StartGameActiveBtn", "SpecialActiveBtn", "halfMonthActive", "LuckyCharge", "RechargeBtn"], game.RowsOf("topBtnGrid"));
        Assert.False(Home.Owner.FindDeep("SpecialActiveTipsSpr")!.Get<Engine.UISprite>()!.Enabled); // the claim lies in the fortnight
        Assert.True(Home.LaunchTipsSpr.Enabled && Home.halfMonthTipsSpr.Enabled && Home.WelfareTipSpr.Enabled && Home.LuckyChargeSpr.Enabled);
        Home.CheckLuckyCharge(3);
        Assert.False(Home.LuckyChargeBtn.Active);
    }

    [Fact]
    public void Buttons_for_sharing_rewards_appear_and_disappear()
    {
        game.Server.Push(new PBShareResponse { share = 1, bind = 1 });
        game.StepUntil(() => game.Exists("998ShareFBObj"));
        Client.FBShare = true;
        game.Server.Answer((PBShareGetAwardRequest request) => new PBShareGetAwardResponse { type = request.type });
        game.Press("998ShareFBObj");
        game.StepUntil(() => !game.Exists("998ShareFBObj"));
        Assert.True(game.Exists("997BindAccountObj"));
        Assert.False(Client.FBShare);
    }
}
