using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Core;

/// <summary>How numbers, attributes and amounts are written.</summary>
public sealed class TextTests : CoreTest
{
    readonly SceneObject panel;
    readonly UILabel label;

    public TextTests()
    {
        AddTexts((4000, "W"), (2001, "[ff0000]Attack[-]"), (3301, "Attack"), (3304, "Crit"), (3401, "Attack a level"), (344, "Life"), (345, "Attack"));
        panel = new("Panel");
        label = new SceneObject("Label", panel).Add<UILabel>();
        label.Owner.Add<Animation>();
    }

    [Theory]
    [InlineData(-5, "-5")]
    [InlineData(999_999, "999999")]
    [InlineData(1_000_000, "100W")]
    [InlineData(1_239_999, "123W")]
    public void Large_numbers_count_ten_thousands(int number, string text) => Assert.Equal(text, Client.GetNumeral(number));

    [Theory]
    [InlineData(0, 100, "10 20 30 40 50 60 70 80 90 100 100")]
    [InlineData(5, 0, "4 3 2 1 0 0")]
    [InlineData(0, 19, "1 2 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 19")]
    [InlineData(1_500_000, 1_600_000, "151W 152W 153W 154W 155W 156W 157W 158W 159W 160W 160W")]
    public void A_change_is_counted_in_ten_steps_or_by_ones(int from, int to, string shown)
    {
        label.text = Client.GetNumeral(from);
        Client.SetChangeLabAni(panel, label, 0, to);
        var seen = new List<string>();
        while (Client.mChangeNumList.Any(change => change.isPlayChangeNum))
        {
            Steps(1);
            seen.Add(label.text);
        }
        Assert.Equal(shown, string.Join(' ', seen));
        Steps(1);
        Assert.Empty(Client.mChangeNumList);
    }

    [Fact]
    public void A_new_change_goes_on_from_what_the_label_shows()
    {
        label.text = "0";
        Client.SetChangeLabAni(panel, label, 0, 100);
        Steps(3);
        Client.SetChangeLabAni(panel, label, 0, 20);
        Assert.Single(Client.mChangeNumList);
        Steps(1);
        Assert.Equal("29", label.text);
    }

    [Theory]
    [InlineData(30, true)] // what it shows at this moment
    [InlineData(20, false)] // the panel has been closed
    public void A_number_set_at_once_ends_the_count_to_an_earlier_one(int next, bool visible)
    {
        label.text = "0";
        Client.SetChangeLabAni(panel, label, 0, 100);
        Steps(3);
        panel.Active = visible;
        Client.SetChangeLabAni(panel, label, 0, next);
        Steps(20);
        Assert.Equal($"{next}", label.text);
    }

    [Theory]
    [InlineData("", true, true)]
    [InlineData("7", false, true)]
    [InlineData("7", true, false)]
    [InlineData("soon", true, true)]
    public void Label_that_can_not_animate_shows_its_new_number_at_once(string shown, bool visible, bool animated)
    {
        label.text = shown;
        panel.Active = visible;
        if (!animated) label.Owner.Remove(label.Get<Animation>()!);
        Client.SetChangeLabAni1(panel, label, 0, 1_234_567);
        Assert.Contains(label.text, (string[])["1234567", "123W"]);
        Assert.Empty(Client.mChangeNumList);
    }

    [Theory]
    [InlineData(RoleATTR.ATTR_ATTACK, 12_345_678, false, 0, false, "Attack +12345678")]
    [InlineData(RoleATTR.ATTR_ATTACK, 5, false, 0, true, "[ff0000]Attack[-] +5")]
    [InlineData(RoleATTR.ATTR_DECRITICAL, 1250, false, 0, false, "Crit +12.5%")]
    [InlineData(RoleATTR.ATTR_DECRITICAL, 1205, true, 0, false, "12.05%")]
    [InlineData(RoleATTR.ATTR_LIFE, 7, false, 0, false, "")] // it has no name
    [InlineData(RoleATTR.ATTR_LIFE, 7, true, 0, false, "7")]
    [InlineData(RoleATTR.ATTR_ATTACK_LEVEL, 40, true, 0, false, "40")]
    [InlineData(RoleATTR.ATTR_FightMax, 40, true, 0, false, "")]
    public void Attributes_are_written_by_their_kind(RoleATTR type, int value, bool hideName, int hero, bool coloured, string text)
    {
        LogWatch.Allow("no text 33"); // some kinds have no name
        Assert.Equal(text, Client.GetAttrStr((int)type, value, hideName, hero, coloured));
    }

    [Theory]
    [InlineData(999, RewardItemType.Hero, false)]
    [InlineData(1000, RewardItemType.Item, false)]
    [InlineData(3000, RewardItemType.Jewel, false)]
    [InlineData(3990, RewardItemType.Jewel, false)]
    [InlineData(3001, RewardItemType.Item, false)]
    [InlineData(4000, RewardItemType.Item, false)]
    [InlineData(10000, RewardItemType.Item, false)]
    [InlineData(10001, RewardItemType.Item, true)]
    [InlineData(59998, RewardItemType.Item, true)]
    [InlineData(59999, RewardItemType.Item, false)]
    public void Range_of_an_id_tells_its_kind_of_reward(int id, RewardItemType type, bool costume) =>
        Assert.Equal((type, costume), (Client.GetItemType(id), Client.IsFashion(id)));

    [Fact]
    public void Amounts_are_coloured_by_whether_they_are_enough()
    {
        Client.mItemList[8010] = new() { bid = 8010, num = 5 };
        Client.SetItemNumColor(label, 5, 8010);
        Assert.Equal("[00ff00]5[-]/5", label.text);
        Client.SetItemNumColor(label, 1, 8011);
        Assert.Equal("[d06114]0[-]/1", label.text);

        Client.ChangeMoneyData(mMoneyType.MONEY_GOLD, 20);
        Client.CheckMoneyShowLabColor(20, label, mMoneyType.MONEY_GOLD);
        Assert.Equal("[00FF00]20", label.text);
        Client.CheckMoneyShowLabColor(0, label, mMoneyType.MONEY_PET);
        Assert.Equal("[FF0000]0", label.text);
    }

    [Fact]
    public void Platforms_get_the_values_of_their_edition()
    {
        Client.mLoginGameInfo = new() { host_id = 7, name = "Harbour" };
        (Client.PlayerInfo.level, Client.PlayerInfo.vip) = (12, 3);
        Client.ChangeMoneyData(mMoneyType.MONEY_DIAMOND, 80);
        var time = Client.GetSelfNowTime(true);

        Assert.Equal(("7;Harbour;p1;Ann;12;0;3;;80", "12", "Ann"), Told(PlatformType.Dravik));
        Assert.Equal(("", "12", "Ann"), Told(PlatformType.NevaCard));
        Assert.Equal(("p1;7", "12", "Ann"), Told(PlatformType.KaravIOS));
        Assert.Equal(($"EnterServer;p1;Ann;7;Harbour;12;0;{time};3", "p1;Ann;7;Harbour;12", "p1;Ann;7;Harbour;12"), Told(PlatformType.RukoCard));
        Assert.Equal(("7;Harbour;p1;Ann;12;0;3;;80", "7;Harbour;p1;Ann;12;0;3;;80", "Ann"), Told(PlatformType.SalbIOS));

        static (string, string, string) Told(PlatformType edition)
        {
            Client.Platform = edition;
            return (Client.GetSDKJsonString(), Client.getLevelUpStr(), Client.getChangeNameStr());
        }
    }
}
