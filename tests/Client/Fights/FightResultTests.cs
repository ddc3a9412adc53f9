using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.eFightType;

namespace Veloria.Tests.Client.Fights;

public sealed class FightResultTests : DirectorTest
{
    const int Tea = 4001, Cake = 4002, Soup = 4003, Jewel = 3010;

    public FightResultTests() => SetWaves([[Minion]]);

    static FightResult Window => FightResult.Instance;

    static PBItemInfo Item(int id, int count) => new() { bid = id, num = count };
    static PBIntIntEntry Money(int key, int amount) => new() { key = key, value = amount };
    static PBJewelBox Box(int id, bool granted = false) => new() { bid = id, num = 2, status = granted ? 1 : 0 };
    static int ItemOf(mMoneyType currency) => Global.moneyItemDic[currency];

    /// <summary>Item and count of every cell in the row of rewards.</summary>
    static (int, string)[] Row =>
    [
        .. Window.ItemGrid.Owner.Children.Where(static cell => cell.Active).Select(static cell => cell.Get<ItemBase>() is { } item
            ? (item.itemInfo!.mID, item.ItemNumLab.text) : (cell.Get<JewelBase>()!.JewelID, cell.Get<JewelBase>()!.numLabel.text)),
    ];

    void Win(PBEndFightResponse reply, int fallen = 0)
    {
        game.Server.Answer((PBEndFightRequest _) => reply);
        Begin();
        Director.DieNum = fallen;
        End(won: true);
        StepToResult();
    }

    void Lose()
    {
        Begin();
        End(won: false);
        StepToResult();
        StepToButtons();
    }

    void ShowInstant(InstantOutcome outcome)
    {
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        game.Open("FightResultUI");
        Window.Instant = outcome;
        Window.FightOver();
    }

    void StepToButtons() => game.StepUntil(() => game.Exists("BackRoom"));

    [Fact]
    public void A_victory_counts_up_and_lists_each_item_once()
    {
        Win(new() { rewardMoney = [Money(1, 16_777_217)], power = 6, rewardItem = [Item(Tea, 2), Item(Jewel, 1), Item(Tea, 3)] });
        StepToButtons();
        Assert.Equal(("16777217", "6"), (game.TextOf("MoneyLab"), game.TextOf("ExpLab")));
        Assert.Equal([(Tea, "5"), (Jewel, "1")], Row);
    }

    [Fact]
    public void Row_of_rewards_starts_at_its_left_edge_although_a_frame_takes_long()
    {
        Win(new() { rewardItem = [Item(Tea, 2), Item(Cake, 1)] });
        game.StepUntil(() => Row.Length == 1);
        game.World.Frame(0.5f);
        Assert.Equal(2, Row.Length);
        StepToButtons();
        game.Step(10);
        var row = Window.ItemGrid.Owner.GetAbove<UIDraggablePanel>()!;
        var view = row.panel.clipRange;
        Assert.Equal(view.X - view.Z / 2 + row.padding.X, Bounds.OfWidgets(row.Owner).Min.X, 0.5f);
    }

    [Theory]
    [InlineData(0, new[] { -18f, 66, 150 })]
    [InlineData(1, new[] { 8f, 124 })]
    [InlineData(3, new[] { 66f })]
    public void Each_fallen_hero_costs_a_star_but_the_last(int fallen, float[] places)
    {
        Win(new(), fallen);
        StepToButtons();
        Assert.Equal(places, Window.StrAnis.Where(star => star.Owner.ActiveInScene).Select(star => star.Owner.Parent!.Position.X));
    }

    [Fact]
    public void Trial_result_shows_items_but_no_stars_or_experience_bars()
    {
        Win(new() { sf = Trials.FirstKey, rewardItem = [Item(Tea, 2)], rewardExp = [new() { hid = 101, level = 20, maxExp = 100 }] });
        StepToButtons();
        Assert.DoesNotContain(Window.StrAnis, star => star.Owner.ActiveInScene);
        Assert.DoesNotContain(Window.RoleExpObj, bar => bar.Active);
        Assert.Equal([(Tea, "2")], Row);
    }

    [Theory]
    [InlineData(true, 2, false)]
    [InlineData(false, 2, true)]
    [InlineData(false, 1, false)]
    public void A_trial_is_offered_once_more_only_to_who_lost_it_and_has_an_attempt_left(bool won, int attempts, bool offered)
    {
        const int CoinRain = 22101;
        Stages[CoinRain] = Stages[Stage] with { mID = CoinRain };
        var home = Client.TcpMessage.mSpecialFightDic[Trials.FirstKey] = new() { type = Trials.FirstKey, num = attempts };
        game.Server.Answer((PBEndFightRequest _) => new PBEndFightResponse { sf = Trials.FirstKey });
        Begin(stage: CoinRain);
        End(won);
        StepToResult();
        StepToButtons();
        Assert.Equal((attempts - 1, offered), (home.num, game.Exists("Restart")));
    }

    [Fact]
    public void Experience_finds_its_hero_in_any_order_and_marks_each_level()
    {
        Client.HeroData[108].levels[0].curExp = 100;
        Win(new()
        {
            exp = 40,
            rewardExp =
            [
                new() { hid = 108, level = 20, curExp = 100, maxExp = 100 }, new() { hid = 999 },
                new() { hid = 101, level = 22, curExp = 30, maxExp = 120 },
            ],
        });
        var marks = new HashSet<SceneObject>();
        game.StepUntil(() =>
        {
            marks.UnionWith(Window.RoleExpObj.SelectMany(row => row.Children).Where(part => part.Name == "LevelupLab"));
            return game.Exists("BackRoom");
        });
        int RowOf(int hero) => Director.RoleList.FindIndex(unit => unit.RoleData.mID == hero);
        Assert.Equal(2, marks.Count);
        var risen = RowOf(101);
        Assert.Equal(("Exp+40", "22", 0.25f), (Window.RoleExpLab[risen].text, Window.RoleLevelLab[risen].text, Window.RoleExpSpr[risen].fillAmount));
        Assert.Equal("Full", Window.RoleExpLab[RowOf(108)].text);
        Assert.False(Window.RoleExpObj[RowOf(103)].Active);
    }

    [Fact]
    public void A_press_shows_the_rest_at_once_and_a_second_one_does_not_leave_it_unread()
    {
        Client.HeroData[101].levels[0].curExp = 100;
        Win(new()
        {
            exp = 40, power = 6, rewardMoney = [Money(1, 900)], rewardItem = [Item(Tea, 2), Item(Cake, 1), Item(Soup, 1)],
            rewardExp = [new() { hid = 101, level = 23, curExp = 30, maxExp = 120 }],
        });
        game.Press("ShowRest");
        game.Step(3);
        Assert.Equal(("900", "6", "23", 3), (game.TextOf("MoneyLab"), game.TextOf("ExpLab"), Window.RoleLevelLab[0].text, Row.Length));
        Assert.Equal(3, Window.StrAnis.Count(static star => star.Owner.ActiveInScene));
        game.StrokeKey(Key.Enter);
        Assert.True(Window.isOpen);
        game.PressEscape();
        StepToRoom();
    }

    [Fact]
    public void A_press_also_brings_the_report_of_a_friend_boss_before_one_can_leave()
    {
        (Director.FightType, Director.Win, Director.WorldBossResponse) = (FightType_WORLDBOSS, true, new() { coin = 30 });
        game.Open("FightResultUI");
        Window.ShowResult();
        game.Press("ShowRest");
        game.Step();
        Assert.True(game.Exists("AttackBOSSWinUI"));
    }

    [Fact]
    public void A_hurried_defeat_is_not_left_unread_either()
    {
        Begin();
        End(won: false);
        game.Press("ShowRest", limit: 200);
        StepToButtons();
        game.StrokeKey(Key.Enter);
        Assert.True(Window.isOpen);
    }

    [Fact]
    public void The_book_shows_a_long_row_once_although_its_heroes_finish_first()
    {
        int[] items = [.. ItemInfoTable.Instance.mData.Keys.Where(id => id >= Tea).Take(9)];
        Begin(Client.StartDiamondDungeon);
        End(won: true);
        Director.BookEndFightResponse = new() { items = [.. items.Select(id => Item(id, 1)), Item(Jewel, 0)] };
        Director.GetResult = true;
        StepToResult();
        StepToButtons();
        Assert.Equal(items.Select(id => (id, "1")), Row);
    }

    [Fact]
    public void A_victory_on_the_island_names_its_box_and_no_amounts()
    {
        (Director.FightType, Director.Win) = (FightType_ORV, true);
        game.Open("FightResultUI");
        Window.ShowResult();
        Assert.Equal((true, false), (game.Exists("BackRoom"), game.Exists("Restart")));
        Assert.Contains("box", game.TextOf("nothingLab"), StringComparison.Ordinal);
        Assert.Empty(game.RowsOf("counters"));
        Assert.DoesNotContain(Window.StrAnis, star => star.Owner.Parent!.Active);
    }

    [Fact]
    public void Rewards_of_each_kind_of_fight_come_from_its_own_reply()
    {
        Client.FightTarget.BossTickets = 2;
        Director.WorldBossResponse = new() { coin = 30 };
        Director.TowerResponse = new() { rewardMoney = [Money(8, 7), Money(1, 90)], rewardItem = [Item(Tea, 1)] };
        Director.PVPResponse = new() { rewardItem = [Item(Cake, 1)] };
        Director.FightEndResponse = new() { money = 0 };
        Director.DailyResponse = new() { gold = 5, items = [Item(Soup, 4)] };
        Director.SpiritEndFightResponse = new() { guanqia = [Money(Tea, 1), Money(Tea, 2)] };

        Check(FightType_WORLDBOSS, 0, (ItemOf(mMoneyType.MONEY_BOSS), 3000));
        Check(FightType_Tower, 90, (ItemOf(mMoneyType.MONEY_TOWER), 7), (Tea, 1));
        Check(FightType_PVP, 0, (ItemOf(mMoneyType.MONEY_PVP), 100), (Cake, 1));
        Check(FightType_Guild, 0);
        Check(FightType_Daily, 5, (Soup, 4));
        Check(FightType_Pet, 0, (Tea, 1), (Tea, 2));

        static void Check(eFightType type, int gold, params (int, int)[] items)
        {
            Director.FightType = type;
            var rewards = FightRewards.Of(Director);
            Assert.Equal((gold, 0), (rewards.Money, rewards.Stars));
            Assert.Equal(items, rewards.Items.Select(item => (item.bid, item.num)));
        }
    }

    [Theory]
    [InlineData(5, new[] { "gold" })]
    [InlineData(0, new string[0])]
    public void Reward_amounts_of_0_are_hidden(int gold, string[] shown)
    {
        (Director.FightType, Director.Win) = (FightType_Daily, true);
        Director.DailyResponse = new() { gold = gold, items = [Item(Soup, 4)] };
        game.Open("FightResultUI");
        Window.ShowResult();
        Assert.Equal(shown, game.RowsOf("counters"));
    }

    [Theory]
    [InlineData(14, 10299, false, true)]
    [InlineData(15, 10299, false, false)]
    [InlineData(14, 10301, false, false)]
    [InlineData(14, 10299, true, false)]
    public void Only_a_new_player_s_first_defeat_starts_the_guide(int level, int stage, bool hadIt, bool starts)
    {
        (Client.PlayerInfo.level, Client.mDungeonNowID, Client.GameSetting.bFail) = (level, stage, hadIt);
        Lose();
        Assert.Equal((starts, starts || hadIt), (Client.m_FightFail, Client.GameSetting.bFail));
    }

    [Theory]
    [InlineData(true, "AUTO does its best.")]
    [InlineData(false, "Chin up!")]
    public void A_defeat_on_auto_asks_the_player_to_lead(bool auto, string advice)
    {
        Begin();
        if (RoleControl.Instance.Auto != auto) RoleControl.Instance.SetAuto();
        End(won: false);
        StepToResult();
        StepToButtons();
        Assert.StartsWith(advice, game.TextOf("adviceTitle"), StringComparison.Ordinal);
    }

    [Fact]
    public void A_lost_grab_asks_nobody_to_lead_since_nobody_can()
    {
        RoleControl.Instance.setControlBtn(false);
        ShowInstant(new(FightType_Jewel, Won: false, new PBJewelEndFightResponse()));
        StepToButtons();
        Assert.StartsWith("Chin up!", game.TextOf("adviceTitle"), StringComparison.Ordinal);
    }

    [Fact]
    public void Advice_waits_for_the_end_of_the_first_lessons()
    {
        Client.PlayerInfo.guide_point = 17;
        Lose();
        game.Step(10);
        game.Press("LoseInfo1");
        game.Step(5);
        Assert.True(Window.isOpen);
        Assert.Equal("Chin up! Help opens soon.", game.TextOf("adviceTitle"));
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void First_clear_of_a_stage_hides_the_restart_button(bool first, bool offered)
    {
        Client.FightTarget.FirstClear = first;
        Win(new());
        StepToButtons();
        Assert.Equal(offered, game.Exists("Restart"));
    }

    [Fact]
    public void A_lost_arena_fight_shows_its_currency_but_neither_items_nor_cards()
    {
        ShowInstant(new(FightType_PVP, Won: false, new PBEndPVPFightResponse
        {
            rewardMoney = [Money(1, 50), Money(3, 8)], rewardItem = [Item(Tea, 1)], boxReward = [Box(Tea, true), Box(Cake), Box(Soup)],
        }));
        StepToButtons();
        game.Step(45);
        Assert.Equal([(ItemOf(mMoneyType.MONEY_PVP), "8")], Row);
        Assert.Equal(("50", true, false), (game.TextOf("MoneyLab"), game.Exists("Result_fail"), game.Exists("turnCardPanel")));
    }

    [Theory]
    [InlineData(0, new[] { Cake, Tea, Soup })]
    [InlineData(2, new[] { Tea, Soup, Cake })]
    public void Whichever_card_is_tapped_shows_the_granted_prize(int tapped, int[] shown)
    {
        Client.jewelChipId = Cake;
        // Twice, since the second flip meets what the first has left.
        for (var i = 0; i < 2; i++)
        {
            ShowInstant(new(FightType_Jewel, Won: true, new PBJewelEndFightResponse { boxReward = [Box(Tea), Box(Cake, true), Box(Soup)] }));
            game.StepUntil(() => game.Exists("turnCardPanel"));
            game.Step(15);
            game.Tap(new(0, 280));
            Assert.False(game.Exists("BackRoom"));
            game.Press($"cardObj{tapped}");
            game.Press("cardObj1");
            StepToButtons();
            Assert.Equal(shown, Window.cardRewardObjs.Select(card => card.itemBase.itemInfo!.mID));
            Assert.All(Window.cardRewardObjs, card => Assert.Equal(1, card.cardFront.Get<Widget>()!.alpha));
            // Held, a prize tells what it is; only a tap beside the cards takes it.
            var prize = Window.cardRewardObjs[0].itemBase.Owner.WorldPosition;
            game.Tap(new(prize.X, prize.Y));
            game.Step(10);
            Assert.True(game.Exists("turnCardPanel"));
            game.Tap(new(0, 280));
            game.Step(10);
            Assert.Equal([(Cake, "2")], Row);
            Assert.Equal((true, Dialogs.Text(2418), false),
                (Client.jewelGrabSucess, game.TextOf("plunderResultLabel"), game.Exists("turnCardPanel")));
            Window.CloseSelf();
        }
    }

    [Theory]
    [InlineData(0, -1, 0)]
    [InlineData(3, -1, 0)]
    [InlineData(2, 1, 1)] // too few for a flip, but the prize is the player's
    public void Cards_that_can_not_be_turned_are_not_offered(int boxes, int granted, int cells)
    {
        ShowInstant(new(FightType_PVP, Won: true, new PBEndPVPFightResponse
        {
            boxReward = [.. Enumerable.Range(0, boxes).Select(i => Box(Tea + i, i == granted))],
        }));
        StepToButtons();
        game.Step(45);
        Assert.Equal((false, cells), (game.Exists("turnCardPanel"), Row.Length));
    }

    [Theory]
    [InlineData(4, 9, 70, "has 0.01% of its life", null)]
    [InlineData(0, 0, 70, "earns you 70 boss coins extra", null)]
    [InlineData(0, 9, 70, "has 0.00% of its life", "earns you 70 boss coins extra")]
    [InlineData(0, 0, 0, null, null)] // felled by somebody else before this fight was over
    public void Dragon_result_announces_the_rewards_for_lucky_and_last_blows(
        long lifeLeft, int luckyReward, int killReward, string? first, string? second)
    {
        var reply = new PBDragonFightEndResponse { bossCurLife = lifeLeft, lifeReward = luckyReward, killReward = killReward };
        ShowInstant(new(FightType_Dragon, Won: true, reply)
        {
            Dragon = new() { bossLife = 100_000, bossId = DragonBossTable.Instance.mData.Keys.First() },
        });
        foreach (var message in ((string?[])[first, second]).OfType<string>())
        {
            game.StepUntil(() => game.Texts.Exists(text => text.Contains(message)));
            game.Press("MessageBoxUI/OKBtn");
        }
        game.StepUntil(() => game.Exists("AttackBOSSWinUI"));
        game.Step(10);
        Assert.False(game.Exists("MessageBoxUI"));
    }

    [Fact]
    public void The_statistics_list_both_sides_of_the_fight()
    {
        Win(new());
        Director.MyDps.Clear();
        Director.EnemyDps.Clear();
        (Director.MyDps["Mine103"], Director.MyDps["Mine101"], Director.MyDps["Mine2011"]) = (250, 1000, 7);
        (Director.EnemyDps[$"{Boss}"], Director.EnemyDps["Enemy77777"]) = (4000, 1);
        StepToButtons();
        game.Press("FightData");
        game.Step(45);
        Assert.Equal(["MineHero_101", "MineHero_103"], game.RowsOf("MineHeroGrid"));
        Assert.Equal([0.25f, 0.0625f, 1], Bars);
        Assert.Equal(("4000", true), (game.TextOf($"EnemyHero_{Boss}/PowerLabel"), game.Exists("BossSpr")));
    }

    [Fact]
    public void Statistics_without_damage_have_empty_bars_and_one_row_a_log()
    {
        DataRatioUI.Show([new() { hid = 101 }, new() { hid = 101 }], [new() { hid = Boss }], DataFightType.D_PVPFightData);
        game.Step(45);
        Assert.Equal([0, 0, 0], Bars);
        Assert.Equal((Dialogs.Text(530), false), (game.TextOf("EnemyTeamLab"), game.Exists("BossSpr")));
        Assert.True(game.Exists("theirSide"));
        DataRatioUI.Show([new() { hid = 101 }], [], DataFightType.D_PVEFightData);
        Assert.False(game.Exists("theirSide"));
    }

    static IEnumerable<float> Bars => DataRatioUI.Instance.Owner.AllBelow<UIFilledSprite>().Select(static bar => bar.fillAmount);
}
