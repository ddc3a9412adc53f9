using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI;

public sealed class PlayerBarTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static PlayerInfoUI Bar => PlayerInfoUI.Instance;

    public void Dispose() => game.Dispose();

    void Push(int gold = -1, int stamina = -1, int power = -1)
    {
        var push = new PBRefreshPlayer();
        if (gold >= 0) push.money.Add(new() { key = (int)mMoneyType.MONEY_GOLD, value = gold });
        if (stamina >= 0) push.other.Add(new() { key = 1, value = stamina });
        if (power >= 0) push.other.Add(new() { key = 13, value = power });
        game.Server.Push(push);
        game.Step(2);
    }

    [Fact]
    public void Latest_change_of_gold_is_shown_for_its_full_time()
    {
        Push(gold: 5100);
        game.Step(20);
        Push(gold: 4800);
        Assert.Equal(("- 300", new Color(1, 0, 0)), (Bar.MoneyChange.text, Bar.MoneyChange.color));
        game.Step((int)(Bar.PowerShowTime / Time.Step) - 6);
        Assert.Equal("- 300", Bar.MoneyChange.text);
        game.Step(10);
        Assert.Equal(("", "4800"), (Bar.MoneyChange.text, Bar.MoneyLab.text));
    }

    [Theory]
    [InlineData("PlayerInfoUI")]
    [InlineData("GrimholdUI")] // has a bar of its own
    public void Gold_won_in_a_fight_is_announced_once_by_the_first_bar_after_it(string window)
    {
        Push(gold: 5_000_000);
        UIManager.Instance.CloseUI("PlayerInfoUI");
        GameClient.Instance.mGameState = GameState.GameState_Fight;
        Push(gold: 5_004_000);
        Push(gold: 5_005_000);
        game.Step((int)(Bar.PowerShowTime / Time.Step) + 5);
        Assert.Equal("", Bar.MoneyChange.text);
        GameClient.Instance.mGameState = GameState.GameState_Room;
        game.Open(window);
        Assert.Equal("+ 5000", game.TextOf(window + "/MoneyChange"));
        game.Open("PlayerInfoUI");
        Assert.Equal(window == "PlayerInfoUI", Bar.MoneyChange.text != "");
    }

    [Theory]
    [InlineData(100, "100", "")]
    [InlineData(130, "[80DAFF]130[-]", "+ 30")]
    [InlineData(40, "40", "- 60")]
    public void Stamina_above_its_cap_is_coloured(int stamina, string shown, string change)
    {
        Push(stamina: stamina);
        Assert.Equal((shown, change), (Bar.PowerNowLab.text, Bar.TiliChange.text));
    }

    [Fact]
    public void A_new_levels_goal_counts_in_the_experience_bar_at_once()
    {
        game.Server.Push(new PBRefreshPlayer { other = { new() { key = 4, value = 50 }, new() { key = 5, value = 200 } } });
        game.Step(3);
        Assert.Equal(0.25f, MainBtnUI.Instance.TeamExpSpr.fillAmount);
    }

    [Fact]
    public void First_amounts_after_a_login_are_not_shown_as_a_change()
    {
        Push(stamina: 90);
        GameClient.Instance.BackToLogin();
        game.Step(2);
        (game.Player.pid, game.Player.curPower, game.Player.money[1]) = ("p2", 40, 70);
        game.LogIn();
        game.StepUntil(() => game.Exists("PlayerInfoUI"));
        Assert.Equal(("40", "70", ""), (Bar.PowerNowLab.text, Bar.MoneyLab.text, Bar.TiliChange.text));
    }

    [Fact]
    public void Amounts_of_the_player_bar_end_before_their_plus_buttons()
    {
        Push(gold: 123456, stamina: 7);
        game.Step(40);
        Assert.Equal((Global.UIMoneyPos, Global.UIPowerPos), (RightOf(Bar.MoneyLab), (int)MathF.Round(Bounds.OfWidgets(Bar.PowerMaxLab.Owner, Bar.PowerMaxLab.Owner.Parent!).Max.X)));
        Assert.Equal(RightOf(Bar.PowerNowLab), (int)MathF.Round(Bounds.OfWidgets(Bar.PowerMaxLab.Owner, Bar.PowerMaxLab.Owner.Parent!).Min.X));

        static int RightOf(UILabel label) => (int)MathF.Round(Bounds.OfWidgets(label.Owner, label.Owner.Parent!).Max.X);
    }

    [Fact]
    public void The_largest_amounts_leave_their_icons_free()
    {
        var client = GameClient.Instance;
        client.MoneyData[mMoneyType.MONEY_GOLD] = client.MoneyData[mMoneyType.MONEY_DIAMOND] = 999_999_999;
        (client.teamPower, client.PlayerInfo.vim, client.PlayerInfo.curPower, client.PlayerInfo.maxPower) = (99999, 999, 999, 200);
        Bar.SetPlayerInfo();
        game.Step(40);
        UI.AmountTests.LeaveTheirIconsFree([Bar.ForceNum, Bar.VimNowLabel, Bar.PowerNowLab, Bar.MoneyLab, Bar.DiamondLab]);
    }

    [Fact]
    public void Stamina_tip_fits_its_background()
    {
        Bar.SetTiliInfo();
        var ground = Bounds.OfWidgets(Bar.tiliTips.bgspr!, null);
        var words = Bounds.OfWidgets(Bar.tiliTips.root, null);
        Assert.True(words.Size.Y > 20 && ground.With(words) == ground, $"The words lie at {words}, their ground at {ground}.");
    }

    [Fact]
    public void A_stronger_team_is_announced_and_counted()
    {
        Push(power: 700);
        Assert.Contains("+ 700", game.Texts);
        game.Step(60);
        Assert.DoesNotContain("+ 700", game.Texts);
        Assert.Equal("700", Bar.ForceNum.text);
    }
}
