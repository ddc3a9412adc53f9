using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI;

public sealed class MessageTests : WindowTest
{
    static MessageBoxManager Boxes => MessageBoxManager.Instance;

    [Theory]
    [InlineData(mMoneyType.MONEY_DIAMOND, 1200, 0, "Buy $ Item X 2 for 1200 diamonds?")]
    [InlineData(mMoneyType.MONEY_DIAMOND, 1, 0, "Buy $ Item X 2 for 1 diamond?")]
    [InlineData(mMoneyType.MONEY_PVP, 1200, 3, "Buy $ Item X 2 for 1200 Arena Coins + 3 gold?")]
    public void A_purchase_is_asked_for_with_its_goods_and_price(mMoneyType money, int price, int gold, string question)
    {
        var bought = 0;
        GameClient.Instance.ChangeMoneyData(money, price);
        GameClient.Instance.ChangeMoneyData(mMoneyType.MONEY_GOLD, gold);
        Dialogs.ConfirmPurchase(1598, "$ Item", new(0, money, price), () => bought++, count: 2, extra: Cost.Of(Currencies.Gold, gold));
        Step(10);
        Assert.Equal((question, 0), (TextOf("MessageBoxUI", "mTips"), bought));
        Press("OKBtn");
        Assert.Equal(1, bought);
    }

    [Fact]
    public void A_series_of_quick_presses_agrees_to_no_question_that_opens_under_it()
    {
        var agreed = 0;
        Dialogs.Confirm("Pay?", () => agreed++);
        Step();
        var ok = World.Service<PointerEvents>().PlaceOf(MessageBoxUI.Instance.OKBtn.WorldPosition);
        PressOK(after: 10);
        Dialogs.Confirm("Pay again?", () => agreed++);
        for (var press = 0; press < 10; press++) PressOK(after: 7);
        Assert.Equal(1, agreed);
        PressOK(after: 8);
        Assert.Equal(2, agreed);

        void PressOK(int after)
        {
            Step(after);
            Finger(ok, true);
            Step();
            Finger(ok, false);
            Step();
        }
    }

    [Theory] // below the middle, but not on a button there, since that is what the tip is about
    [InlineData(0, -200, -120)]
    [InlineData(-170, -60, 60)]
    [InlineData(-246, -50, 60)] // a panel's lowest button, with the price above it
    public void A_tip_stands_clear_of_what_was_pressed(float pressedAt, float from, float to)
    {
        Finger(new(0, pressedAt), true);
        Finger(new(0, pressedAt), false);
        Step();
        Boxes.AddShowTips("Not yet.");
        Step();
        Assert.InRange(ShowTipsUI.Instance.mTips.Owner.WorldPosition.Y, from, to);
    }

    [Fact]
    public void A_question_puts_away_the_tip_that_would_hide_it()
    {
        Boxes.AddShowTips("Press + to buy more.");
        Step();
        Dialogs.Confirm("Buy more?", () => { });
        Step();
        Assert.Equal((false, true), (ShowTipsUI.Instance.isOpen, MessageBoxUI.Instance.isOpen));
    }

    [Theory] // also while a fight stands still
    [InlineData(1)]
    [InlineData(0)]
    public void A_tip_fades_goes_and_begins_anew_with_the_next(float timeScale)
    {
        World.Time.Scale = timeScale;
        Boxes.AddShowTips("one");
        Step(31);
        Boxes.AddShowTips("two");
        Assert.Equal("two", TextOf("ShowTipsUI", "mTips"));
        Assert.Equal(1, ShowTipsUI.Instance.mTips.alpha);
        Step(40);
        Assert.True(ShowTipsUI.Instance.isOpen);
        Assert.InRange(ShowTipsUI.Instance.mTips.alpha, 0, 0.3f);
        Step();
        Assert.False(ShowTipsUI.Instance.isOpen);
    }

    [Fact]
    public void A_sentence_stays_longer_than_a_word()
    {
        Boxes.AddShowTips(new('x', 60));
        Step(41);
        Assert.Equal(1, ShowTipsUI.Instance.mTips.alpha);
        Step(31);
        Assert.False(ShowTipsUI.Instance.isOpen);
    }

    [Theory]
    [InlineData(0, 9, false)] // most answers come sooner
    [InlineData(0, 10, true)]
    [InlineData(20, 19, false)]
    [InlineData(20, 20, true)]
    [InlineData(0, 11, true, 0.3f)] // slow motion
    [InlineData(0, 8, false, 0)] // a pause
    [InlineData(0, 11, true, 0)]
    public void The_waiting_box_can_be_seen_after_its_delay(int delay, int steps, bool seen, float timeScale = 1)
    {
        World.Time.Scale = timeScale;
        _ = WaitingUI.Instance;
        Boxes.OpenWaiting("wait", delay);
        Step(steps);
        Assert.Equal(seen, WaitingUI.Instance.ShowObj.Active);
        Boxes.OpenWaiting("wait for the next", delay);
        Assert.Equal(seen, WaitingUI.Instance.ShowObj.Active);
    }

    [Theory] // also while a fight stands still
    [InlineData(1)]
    [InlineData(0)]
    [InlineData(0.3f)] // slow motion
    public void Waiting_box_times_out_and_drops_the_connection(float timeScale)
    {
        LogWatch.Allow("The waiting box has timed out");
        _ = WaitingUI.Instance;
        Connect();
        World.Time.Scale = timeScale;
        Boxes.OpenWaiting("one", 20);
        Step(150);
        Boxes.OpenWaiting("two", 20);
        Step(199);
        Assert.Equal((true, eNetState.net_working), (WaitingUI.Instance.isOpen, Connection.CurNetState));
        Step(5);
        Assert.Equal((false, eNetState.net_dropped), (WaitingUI.Instance.isOpen, Connection.CurNetState));
    }

    [Theory]
    [InlineData(MessageBoxType.MessageBox_Ok, -1900, false)]
    [InlineData(MessageBoxType.MessageBox_OkNO, -1900, true)]
    [InlineData(MessageBoxType.MessageBox_SystemOk, -2500, false)]
    [InlineData(MessageBoxType.MessageBox_SystemOkNO, -2500, true)]
    public void The_kind_of_a_box_decides_buttons_and_depth(MessageBoxType type, float depth, bool two)
    {
        Boxes.OpenMessageBox("text", type);
        Step(8);
        var box = MessageBoxUI.Opened!;
        Assert.Equal((depth, two, "OK", "Cancel"), (box.BoxObj.WorldPosition.Z, box.NOBtn.Active, box.mOKTips.text, box.mCancelTips.text));
        Assert.Equal(two, box.OKBtn.Position.X > 0);
    }

    [Theory] // a question may be about diamonds, and may follow another key press
    [InlineData(MessageBoxType.MessageBox_Ok, false)]
    [InlineData(MessageBoxType.MessageBox_OkNO, true)]
    public void Enter_closes_a_notice_but_agrees_to_nothing(MessageBoxType type, bool staysOpen)
    {
        var keys = new HeldKeys();
        World.Current.Service<Keyboard>().Source = keys;
        Boxes.OpenMessageBox("text", type);
        Step(15);
        keys.Down(Key.Enter);
        keys.Up(Key.Enter);
        Step(15);
        Assert.Equal(staysOpen, MessageBoxUI.Instance.isOpen);
    }

    [Fact]
    public void Message_box_calls_back_once_after_closing_and_may_open_the_next_box()
    {
        var answers = new List<string>();
        Boxes.OpenMessageBox("one", MessageBoxType.MessageBox_OkNO, ok =>
        {
            answers.Add($"one {ok} {MessageBoxUI.Instance.isOpen}");
            Boxes.OpenMessageBox("two", MessageBoxType.MessageBox_OkNO, ok => answers.Add($"two {ok}"), "Sure");
        });
        // Both kinds of question may wait at the same time.
        Boxes.OpenWorldBossMessage(1, ok => answers.Add($"boss {ok}"));
        Windows.CloseUI("MessageWorldBossUI");
        Step(8);
        Press("OKBtn");
        Step(8);
        Assert.Equal("Sure", TextOf("MessageBoxUI", "mOKTips"));
        Press("1NOBtn");
        MessageBoxUI.Instance.OnGetPressMessageOver(MessageBoxUI.Instance.OKBtn);
        Assert.Equal(["one True False", "two False"], answers);
    }

    [Theory]
    [InlineData(MessageInputType.MessageInput_Num, "12")]
    [InlineData(MessageInputType.MessageInput_String, "a1b2")]
    public void A_number_box_takes_digits_only(MessageInputType type, string taken)
    {
        string? said = null;
        Boxes.OpenMessageInput("how many", type, (ok, text) => said = text);
        Step(8);
        Assert.Equal("", MessageInputUI.Instance.mInput.text);
        MessageInputUI.Instance.mInput.text = "a1b2";
        Press("OKBtn");
        Assert.Equal(taken, said);
    }

    [Fact]
    public void Help_shows_the_rules_of_the_feature_that_asked()
    {
        foreach (var type in (HelpType[])[HelpType.Tower, HelpType.World_Boss])
        {
            GameClient.Instance.Help = type;
            Windows.OpenUI("HelpUI");
            Step(2);
            var rules = Veloria.Tables.HelpInfoTable.Instance.GetHelpInfoListByType((int)type)!;
            Assert.Equal(rules[0].mMainTitle, TextOf("HelpUI", "helpTitle"));
            Assert.Equal(rules.Select(rule => rule.mContent), HelpUI.Instance.ruleTable.Owner.Children.Where(row => row.Active).Select(row => row.Child("content")!.Get<UILabel>()!.text));
        }
        Press("CloseUI");
        Step(8);
        Assert.False(HelpUI.Instance.isOpen);
    }
}
