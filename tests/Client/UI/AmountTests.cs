using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI;

/// <summary>The counters of currencies in the upper corners.</summary>
public sealed class AmountTests : IDisposable
{
    readonly HeadlessGame game = new();

    public AmountTests()
    {
        game.Player.level = 80;
        game.LogIn();
    }

    public void Dispose() => game.Dispose();

    /// <summary>A label stands beside the sprite "money" of its counter.</summary>
    internal static void LeaveTheirIconsFree(IEnumerable<UILabel> labels)
    {
        foreach (var label in labels)
        {
            var counter = label.Owner.Parent!;
            var (icon, amount) = (Bounds.OfWidgets(counter.Child("money")!, counter), Bounds.OfWidgets(label.Owner, counter));
            Assert.True(amount.Min.X > icon.Max.X, $"{label.text} begins at {amount.Min.X}, its icon ends at {icon.Max.X}.");
        }
    }

    [Theory]
    [InlineData("PVPUI", 3)]
    [InlineData("COSHomeUI", 2)]
    [InlineData("BossUI", 2)]
    [InlineData("WorldBossUI", 2)]
    [InlineData("TowerUI", 2)]
    [InlineData("GrimholdUI", 3)]
    [InlineData("RewardUI", 1)]
    [InlineData("SoulChangeUI", 2)]
    [InlineData("PetDungeonMapUI", 2)]
    [InlineData("sGame_EntranceUI", 1)]
    public void The_largest_amounts_leave_their_icons_free(string window, int currencies)
    {
        foreach (var money in Enum.GetValues<mMoneyType>()) HeadlessGame.Client.MoneyData[money] = 999_999_999;
        game.Open(window);
        game.Step(40); // so that nothing is counted any more
        var amounts = Screen.Shown(window).First().AllBelow<UILabel>().FindAll(static label => label.text == "999990K");
        Assert.Equal(currencies, amounts.Count);
        LeaveTheirIconsFree(amounts);
    }

    [Theory]
    [InlineData("PVPUI")]
    [InlineData("COSHomeUI")]
    [InlineData("BossUI")]
    [InlineData("WorldBossUI")]
    [InlineData("GrimholdUI")]
    [InlineData("GuildTaskUI2")]
    [InlineData("RewardUI")]
    [InlineData("PetDungeonMapUI")]
    [InlineData("sGame_EntranceUI")]
    public void Plus_beside_the_diamonds_leads_to_the_diamond_shop(string window)
    {
        game.Open(window);
        game.Step(40);
        UIManager.Instance.CloseUI("WaitingUI"); // no server answers here
        game.Press("AddDiamond");
        game.StepUntil(() => game.Exists("RechargeUI"), 200);
        Assert.False(game.Exists(window));
    }
}
