using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI.Rewards;

public sealed class RewardTests : WindowTest
{
    static ShowRewardUI Window => ShowRewardUI.Instance;

    static List<ActiveTaskReward> Items(int count, int nothingAt = -1) =>
        [.. Enumerable.Range(0, count).Select(i => new ActiveTaskReward(mId: 9001 + i, mType: i == nothingAt ? -1 : (int)RewardItemType.Item, mNum: 1))];

    [Theory]
    [InlineData(3, 3, 1)]
    [InlineData(5, 4, 2)]
    public void Rewards_stand_four_in_a_line(int count, int line, int lines)
    {
        Window.ShowRewardPanel(Items(count + 1, nothingAt: 1), "", null, "", true, true);
        Step();
        Assert.Equal(count, RowsOf("ShowRewardUI", "reward_list").Length);
        Assert.Equal((line, lines), (Window.reward_list.maxPerLine, Window.reward_list.maxPerColumn));
    }

    [Fact]
    public void Callback_of_the_reward_window_may_open_it_again()
    {
        var answers = 0;
        Window.ShowRewardPanel(Items(1), "first", _ =>
        {
            answers++;
            Window.ShowRewardPanel(Items(2), "second", null, "", true, true);
        }, "", true, true);
        Step(10);
        Press("CloseRewardPanel");
        Assert.Equal((1, true, "second"), (answers, Window.isOpen, Window.rewardTitle.text));
        Step(10);
        Press("CloseRewardPanel");
        Assert.Equal((1, false), (answers, Window.isOpen));
    }

    [Fact]
    public void Rewards_that_were_taken_dont_come_back_when_the_next_window_cant_open()
    {
        LogWatch.Expect("MissingUI");
        Window.ShowRewardPanel(Items(1), "", _ => Windows.OpenUI("MissingUI"), "", true, true);
        Step(10);
        Press("CloseRewardPanel");
        Assert.False(Window.isOpen);
    }

    [Fact]
    public void Ticks_of_an_earlier_choice_are_forgotten_when_the_window_reopens()
    {
        var chosen = new List<(int, int)>();
        void Show() => Window.ShowChooseRewardPanel(Items(3, nothingAt: 0), 5, "", (index, num) => chosen.Add((index, num)));
        Show();
        Step(10);
        Press("checkbox_2_9003");
        Window.CloseSelf();
        Show();
        Step(10);
        Press("CloseChooseRewardPanel");
        Press("checkbox_2_9003");
        for (var i = 0; i < 7; i++) Press("upBtn");
        Press("CloseChooseRewardPanel");
        Assert.Equal([(-1, 1), (2, 5)], chosen);
        Press("down10Btn");
        Assert.Equal("1", Window.curUseNumLab.text);
    }

    [Fact]
    public void Dragging_the_list_of_choices_ticks_none()
    {
        var chosen = 0;
        Window.ShowChooseRewardPanel(Items(12), 5, "", (index, _) => chosen = index);
        Step(10);
        var at = PlaceOf("checkbox_0_9001");
        Finger(at, true);
        Step();
        Finger(at + new Vector2(0, 60), true);
        Step();
        Finger(at + new Vector2(0, 60), false);
        Step();
        Press("CloseChooseRewardPanel");
        Assert.Equal(-1, chosen);
    }

    [Theory]
    [InlineData(RewardItemType.Diamond, 9002, "DW-zuanshi")]
    [InlineData(RewardItemType.Money, 9003, "DW-pvp")] // the item says which currency it is
    [InlineData(RewardItemType.PetM, 9012, "DW-pet")]
    [InlineData(RewardItemType.Item, 4001, "4001")]
    public void Price_shows_the_icon_of_its_currency(RewardItemType type, int id, string picture)
    {
        Window.ShowChooseRewardPanel(Items(1), 5, "", null);
        Window.SetPrice(new() { type = (int)type, iid = id, num = 3 });
        Assert.Equal(picture, Window.moneyIcon.spriteName);
        Assert.Equal("3", Window.costLab.text);
    }

    [Fact]
    public void A_held_button_of_ten_repeats_from_the_eleventh_step_on()
    {
        Window.ShowChooseRewardPanel(Items(1), 500, "", null);
        Window.SetPrice(new() { type = (int)RewardItemType.Diamond, iid = 9002, num = 3 });
        Step(10);
        Finger(PlaceOf("up10Btn"), true);
        Step(10);
        Assert.Equal("11", Window.curUseNumLab.text);
        Step(3);
        Assert.Equal(("41", "123"), (Window.curUseNumLab.text, Window.costLab.text));
        Finger(default, false);
        Step(20);
        Assert.Equal("41", Window.curUseNumLab.text);
    }

    [Theory]
    [InlineData(1 / 200f)]
    [InlineData(1 / 45f)]
    [InlineData(1 / 8f)]
    public void A_strip_rests_equally_long_at_any_frame_rate(float frame)
    {
        new RewardStrips().Show(UIManager.UIManagerObj, Items(2, nothingAt: 0));
        var strip = UIManager.UIManagerObj.AllBelow<ShowRewardMoveUI>()[0];
        var resting = 0;
        for (var i = 0; i < 1000 && strip.Alive; i++)
        {
            World.Frame(frame);
            if (strip.stop) resting++;
            Assert.True(strip.Owner.WorldPosition.Y <= 0 || resting > 0);
        }
        Assert.False(strip.Alive);
        Assert.InRange(resting * frame, 1.1f - 2 * frame, 1.1f + 2 * frame);
    }

    [Fact]
    public void A_press_on_a_strip_sends_it_away_and_reaches_nothing_below()
    {
        var button = new SceneObject("below", UIManager.UIManagerObj);
        var box = button.Add<BoxCollider>();
        box.size = new(2000, 2000, 1);
        new RewardStrips().Show(UIManager.UIManagerObj, Items(1));
        var strip = UIManager.UIManagerObj.AllBelow<ShowRewardMoveUI>()[0];
        for (var i = 0; i < 20 && !strip.stop; i++) Step();
        var place = World.Service<PointerEvents>().PlaceOf(strip.plate.Owner.WorldPosition);
        Assert.Same(strip.plate.Owner, World.Service<PointerEvents>().Find(place));
        Finger(place, true);
        Finger(place, false);
        Step(8);
        Assert.False(strip.Alive);
    }

    [Fact]
    public void Eight_strips_stand_before_each_other()
    {
        var strips = new RewardStrips(-1700);
        for (var i = 0; i < 9; i++) strips.Show(UIManager.UIManagerObj, Items(1));
        var depths = UIManager.UIManagerObj.AllBelow<ShowRewardMoveUI>().Select(strip => strip.Owner.WorldPosition.Z);
        Assert.Equal([-1700, -1800, -1900, -2000, -2100, -2200, -2300, -2400, -1700], depths);
        strips.Clear();
        Step();
        Assert.Empty(UIManager.UIManagerObj.AllBelow<ShowRewardMoveUI>());
    }

    [Fact]
    public void One_place_shows_any_kind_of_reward()
    {
        JewelTable.Instance.loadJewelInfoTable("mID\n" + string.Join('\t', ["3000", "Book", "", "301", "2", .. Enumerable.Repeat("0", 23)]));
        var place = new SceneObject("place", UIManager.UIManagerObj).Add<RewardCell>();
        place.Show(101, 1);
        Assert.NotNull(place.Owner.GetBelow<RoleHeadBase>());
        place.Show(3000, 4);
        Step();
        Assert.Equal("4", Assert.Single(place.Owner.AllBelow<JewelBase>()).numLabel.text);
        Assert.Null(place.Owner.GetBelow<RoleHeadBase>());
        // Rewards that the tables lack come from newer servers.
        place.Show(7654321, 2);
        var unknown = place.Owner.GetBelow<ItemBase>()!;
        Assert.Equal(("", "2"), (unknown.ItemSprite.spriteName, unknown.ItemNumLab.text));
    }
}
