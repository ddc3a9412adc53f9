using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI;

public sealed class HelperTests : WindowTest
{
    sealed class PressRecorder : Component
    {
        public List<string> Heard = [];
    }

    static PressTable<PressRecorder> Table(bool andPrefixes) => new PressTable<PressRecorder>(andPrefixes)
        .On("Role", recorder => recorder.Heard.Add("the role"))
        .On("Row_3", (recorder, pressed) => recorder.Heard.Add("third of " + pressed.Parent!.Name))
        .OnPrefix("Role", (recorder, id) => recorder.Heard.Add($"role {id}"))
        .OnPrefix("Row_", (recorder, id) => recorder.Heard.Add($"row {id}"))
        .OnPrefix<long>("Mail_", (recorder, id) => recorder.Heard.Add($"mail {id}"))
        .OnPrefix<string>("R", (recorder, rest) => recorder.Heard.Add($"rest {rest}"));

    [Theory]
    [InlineData("Role", false, "the role")]
    [InlineData("Role12", false, "role 12")]
    [InlineData("RoleAid", false, "rest oleAid")] // no number: the next prefix
    [InlineData("role12", false, "")]
    [InlineData("Row_3", false, "third of list")]
    [InlineData("Row_3", true, "third of list, row 3")]
    [InlineData("Mail_900719925474", false, "mail 900719925474")]
    [InlineData("", false, "")]
    public void A_press_is_answered_by_name_then_by_prefix(string name, bool andPrefixes, string heard)
    {
        var recorder = new SceneObject("recorder").Add<PressRecorder>();
        var pressed = new SceneObject(name, new("list"));
        Assert.Equal(heard.Length > 0, Table(andPrefixes).Run(recorder, pressed));
        Assert.Equal(heard, string.Join(", ", recorder.Heard));
    }

    [Theory]
    [InlineData(new[] { 75f }, 0)]
    [InlineData(new[] { 40f, 36f }, -1)]
    [InlineData(new[] { -100f, 20f }, 1)]
    [InlineData(new[] { -100f, 100f }, 0)]
    public void Swipe_turns_a_page_only_after_enough_movement(float[] moves, int turned)
    {
        var swipe = new Swipe();
        swipe.Drag(new(-500, 0));
        swipe.Press();
        foreach (var move in moves) swipe.Drag(new Vector2(move, 0));
        Assert.Equal((turned, 0), (swipe.Release(), swipe.Release()));
    }

    [Theory]
    [InlineData(5, "1 5 1")]
    [InlineData(0, "0 0 0")]
    public void A_count_stays_between_one_and_what_is_possible(int max, string shown)
    {
        var seen = new List<int>();
        var stepper = new Stepper(seen.Add);
        stepper.Start(max);
        stepper.Add(10);
        stepper.Add(-10);
        Assert.Equal(shown, string.Join(' ', seen));
    }

    [Theory]
    [InlineData(0, 1, "You don't have enough for that.")]
    [InlineData(3, 10, "3 is the most just now.")]
    [InlineData(3, 2, "")]
    [InlineData(3, -1, "It can't be less.")]
    public void A_count_says_why_it_ends(int max, int change, string reason)
    {
        var stepper = new Stepper(static _ => { });
        stepper.Start(max);
        Assert.Equal(reason, stepper.LimitOf(change));
    }

    [Fact]
    public void A_hold_repeats_in_its_rhythm_and_tells_a_tap_from_a_hold()
    {
        var acted = new List<int>();
        var hold = new HoldRepeat(first: 17, every: 7);
        hold.Press(acted.Add, atOnce: false);
        for (var i = 0; i < 16; i++) hold.Step();
        Assert.True(hold.Release());

        hold.Press(acted.Add, atOnce: false);
        for (var i = 0; i < 32; i++) hold.Step();
        hold.Pause(20);
        for (var i = 0; i < 20; i++) hold.Step();
        Assert.Equal((false, false), (hold.Release(), hold.Release()));
        hold.Step();
        Assert.Equal([17, 24, 31, 52], acted);
    }

    [Fact]
    public void A_price_stands_beside_what_the_player_has_and_its_colour_says_whether_that_is_enough()
    {
        GameClient.Instance.MoneyData[mMoneyType.MONEY_GOLD] = 100;
        GameClient.Instance.mItemList[8001] = new() { bid = 8001, num = 2 };
        Cost[] costs = [new(0, mMoneyType.MONEY_GOLD, 100), new(8001, null, 3), new(0, mMoneyType.MONEY_DIAMOND, 5)];
        Assert.Equal(["[00ff00]100[-]/100", "[d06114]2[-]/3", "[d06114]0[-]/5"], costs.Select(static cost => cost.OwnOfNeed()));
        Assert.Equal([false, true, true], costs.Select(static cost => cost.IsShort));
    }

    [Fact]
    public void A_part_of_a_window_that_is_opened_while_it_closes_stays()
    {
        Write("DiaryUI", """
            <Window name="DiaryUI"><ChildUICtrl name="part"><Animation clips="window_open; window_close"/><Node name="Panel"/></ChildUICtrl><ChildUICtrl name="plain"/></Window>
            """);
        Windows.OpenUI("DiaryUI");
        Step(2);
        var (part, plain) = (Find<ChildUICtrl>("DiaryUI", "part")!, Find<ChildUICtrl>("DiaryUI", "plain")!);
        plain.Close(true);
        Assert.False(plain.Owner.Active);
        part.Close(true);
        Step();
        part.Open(true);
        Step(10);
        Assert.True(part.Owner.Active);
        part.Close(true);
        Step(10);
        Assert.False(part.Owner.Active);
    }

    [Theory]
    [InlineData(2, "Life+12\nAttack+3")]
    [InlineData(3, "words")]
    public void Equipment_tells_what_it_adds_and_other_items_what_they_say(int type, string text)
    {
        AddRows(ItemInfoTable.Instance,
            $"mItemFunctionDescribe=words mItemType={type} mItemPropertyValue1=12 mItemPropertyType2=1 mItemPropertyValue2=3 mItemPropertyType3=-1");
        AddTexts((344, "Life"), (345, "Attack"));
        var label = new SceneObject("label").Add<UILabel>();
        Windows.SetItemFunctionLab(label, ItemInfoTable.Instance.getItemData(0)!);
        Assert.Equal(text, label.text);
    }
}
