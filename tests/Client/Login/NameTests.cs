using protobuf;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Login;

/// <summary>The first name, and the later ones.</summary>
public sealed class NameTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    List<string> Sent => game.Server.Sent<PBEditNickNameRequest>().ConvertAll(request => request.nickname);

    void AskForName()
    {
        Client.PlayerInfo.nick_name = "";
        UIManager.Instance.CloseAllUI();
        UIManager.Instance.OpenUI("CreateNameUI");
        game.StepUntil(() => CreateNameUI.Instance.moveState == 3, limit: 400);
        game.Press("NextBG");
        game.Press("NextBG");
        game.StepUntil(() => game.Exists("ReqName"));
    }

    [Fact]
    public void A_taken_name_is_told_and_another_one_leads_home()
    {
        game.Server.Answer((PBEditNickNameRequest request) => request.nickname == "Ann"
            ? new PBEditNickNameResponse { result = "Somebody else goes by this name" } : new PBEditNickNameResponse { nickname = "Sir Bob", editNameCD = 1 });
        AskForName();
        CreateNameUI.Instance.nickNameInput.text = "Ann";
        game.Press("ReqName");
        game.Step(2);
        Assert.Equal("Somebody else goes by this name", game.TextOf("ShowTipsUI/mTips"));

        CreateNameUI.Instance.nickNameInput.text = " Bob ";
        game.Press("ReqName");
        game.Step(2);
        Assert.Equal(["Ann", "Bob"], Sent);
        Assert.Equal(("Sir Bob", 1, 1L), (Client.PlayerInfo.nick_name, Client.PlayerInfo.guide_point, Client.EditNameCD));
        Assert.Contains("Sir Bob", game.TextOf("SayLab"));
        // The first guide would open the home screen anew.
        Client.PlayerInfo.guide_point = 1000;
        UIManager.Instance.CloseUI("MainBtnUI");
        game.Server.Forget();
        game.Press("NextBG");
        game.Press("NextBG");
        game.StepUntil(() => !game.Exists("CreateNameUI") && game.Exists("MainUI"));
        // The home screen asks this whenever it opens.
        game.Step(2);
        Assert.Single(game.Server.Sent<PBSmallGameUpdateRequest>());
    }

    [Fact]
    public void Enter_takes_a_proposed_name_only_once_it_could_be_read_and_the_key_has_rested()
    {
        AskForName();
        var field = CreateNameUI.Instance.nickNameInput;
        for (var hammered = 0; hammered < 6; hammered++)
        {
            field.submitted!(field);
            game.Step(10);
        }
        Assert.Empty(Sent);
        game.Step(30);
        field.submitted!(field);
        Assert.Equal([field.text], Sent);
    }

    [Fact]
    public void Enter_that_was_pressed_too_early_does_not_hold_up_a_typed_name()
    {
        AskForName();
        var field = CreateNameUI.Instance.nickNameInput;
        field.text = "Ann";
        for (var pressed = 0; pressed < 3; pressed++)
        {
            field.submitted!(field);
            game.Step(25);
        }
        Assert.Equal("Ann", Sent.FirstOrDefault());
    }

    [Theory]
    [InlineData(PlatformType.Dravik, "1234567", "1234567")]
    [InlineData(PlatformType.Dravik, "12345678", null)]
    [InlineData(PlatformType.MirshIOS, "12345678", null)]
    [InlineData(PlatformType.SalbIOS, "123456789012345", "123456789012345")]
    [InlineData(PlatformType.SalbIOS, "1234567890123456", null)]
    [InlineData(PlatformType.Dravik, @"  A\n234567 ", "A234567")]
    public void A_name_has_a_length_that_its_edition_allows(PlatformType edition, string typed, string? sent)
    {
        Client.Platform = edition;
        AskForName();
        CreateNameUI.Instance.nickNameInput.text = typed;
        game.Press("ReqName");
        Assert.Equal(sent == null ? [] : [sent], Sent);
        Assert.Equal(sent == null, game.Exists("ShowTipsUI") && game.TextOf("ShowTipsUI/mTips").StartsWith("That name is too long."));
    }

    [Fact]
    public void The_field_for_a_later_name_states_its_limit_and_cuts_nothing()
    {
        game.Open("RoleSettingUI");
        game.Press("EditBtn");
        RoleSettingUI.Instance.nickNameLabel.text = "Bartholomew";
        game.Press("ReqNameOKBtn");
        Assert.Equal(("Names have up to 7 letters.", "Bartholomew"), (game.TextOf("nameLimit"), RoleSettingUI.Instance.nickNameLabel.text));
        Assert.Equal("That name is too long. Names have up to 7 letters.", game.TextOf("ShowTipsUI/mTips"));
        var field = RoleSettingUI.Instance.nickNameLabel.Owner.WorldPosition.Y;
        Assert.True(MathF.Abs(ShowTipsUI.Instance.mTips.Owner.WorldPosition.Y - field) > 50, "The tip hides the name.");
        Assert.Empty(Sent);
    }

    [Fact]
    public void What_is_typed_after_a_press_replaces_the_old_name()
    {
        game.Open("RoleSettingUI");
        game.Press("EditBtn");
        game.Press("nickNameLabel");
        game.Type("Bob");
        Assert.Equal("Bob", RoleSettingUI.Instance.nickNameLabel.text);
    }

    [Fact]
    public void Every_name_that_is_offered_can_be_taken()
    {
        for (var i = 0; i < 50; i++) Assert.InRange(PlayerNames.Random()!.Length, 2, 7);
        Client.Platform = PlatformType.LomenAndroid;
        Assert.Null(PlayerNames.Random());
    }

    [Fact]
    public void Player_sent_back_to_the_login_while_choosing_a_name_stays_there()
    {
        AskForName();
        Client.BackToLogin();
        game.Step(10);
        Assert.Equal((true, false), (game.Exists("LoginUI"), game.Exists("MainUI")));
    }

    [Fact]
    public void An_empty_later_name_has_no_price()
    {
        Client.EditNameCD = 1;
        game.Open("RoleSettingUI");
        game.Press("EditBtn");
        RoleSettingUI.Instance.nickNameLabel.text = "  ";
        game.Press("ReqNameOKBtn");
        game.Step(5);
        Assert.Contains("You need a name first. Legends do, too.", game.Texts);
        Assert.False(game.Exists("MessageBoxUI"));
    }

    [Theory]
    [InlineData(0, 300, true, false)] // the first change is free
    [InlineData(1, 300, true, true)]
    [InlineData(1, 99, false, true)]
    public void A_later_name_costs_diamonds_and_says_so(long last, int diamonds, bool sent, bool asked)
    {
        Client.EditNameCD = last;
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = diamonds;
        game.Open("RoleSettingUI");
        game.Press("EditBtn");
        RoleSettingUI.Instance.nickNameLabel.text = "Bob";
        game.Press("ReqNameOKBtn");
        game.Step(5);
        Assert.Equal(asked, game.Exists("MessageBoxUI"));
        if (asked) game.Press("OKBtn");
        game.Step(2);
        Assert.Equal(sent ? ["Bob"] : [], Sent);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void After_a_free_change_whose_answer_is_lost_the_next_name_asks_for_its_price(bool refused, bool asked)
    {
        game.Open("RoleSettingUI");
        game.Press("EditBtn");
        Rename("Bob");
        if (refused) game.Push(new PBEditNickNameResponse { result = "Somebody else goes by this name" });
        game.Push(new PBReLoginResponse { token = "renewed" });
        Rename("Sue");
        Assert.Equal(asked, game.Exists("MessageBoxUI"));
        Assert.Equal(asked ? ["Bob"] : ["Bob", "Sue"], Sent);

        void Rename(string name)
        {
            RoleSettingUI.Instance.nickNameLabel.text = name;
            game.Press("ReqNameOKBtn");
            game.Step(2);
        }
    }
}
