using protobuf;
using Veloria.Client;

namespace Veloria.Tests.Client.Login;

/// <summary>What the player sets about themselves.</summary>
public sealed class SettingTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_portrait_is_chosen_from_own_heroes_and_earned_frames()
    {
        game.Server.Answer((PBHeadFrameRequest _) => new PBHeadFrameResponse { info = [1000, 1003] });
        game.Server.Answer((PBEditIconRequest request) => new PBEditIconResponse { icon = request.icon, frame = request.frame });
        Client.PlayerInfo.frame = 1000;
        game.Open("RoleSettingUI");
        game.Press("ChangeHeadIconAndBoxBtn");
        game.Step(10);
        game.Press("IconName_101");
        game.Press("IconName_108");
        Assert.Equal(Dialogs.Text(13001), game.TextOf("ShowTipsUI/mTips"));
        game.Press("BoxBtn");
        game.Step(2);
        Assert.Equal((true, false), (game.Exists("boader_1003/CheckBox"), game.Exists("boader_1001/CheckBox")));
        game.Press("boader_1000/CheckBox");
        game.Press("SaveBtn");
        game.Step(2);
        Assert.Equal(("Saved.", 101, 1000), (game.TextOf("ShowTipsUI/mTips"), Client.PlayerInfo.icon, Client.PlayerInfo.frame));
    }

    [Theory]
    [InlineData(null, 0, -105)]
    [InlineData("ChangeHeadIconAndBoxBtn", -340, 225)]
    [InlineData("EditBtn", 0, 80)]
    public void Only_a_press_beside_a_panel_closes_it(string? opens, float x, float y)
    {
        game.Open("RoleSettingUI");
        if (opens != null) game.Press(opens);
        game.Step(10);
        var shown = game.Texts;
        game.Tap(new(x, y));
        game.Step(10);
        Assert.Equal(shown, game.Texts);
        game.Tap(new(540, 300));
        game.Step(10);
        Assert.NotEqual(shown, game.Texts);
    }

    [Theory]
    [InlineData(59, "59", "10/200")]
    [InlineData(60, "60 (max)", "0/0")]
    public void At_the_highest_level_there_is_nothing_more_to_gain(int level, string shown, string exp)
    {
        (Client.PlayerInfo.level, Client.PlayerInfo.curExp, Client.PlayerInfo.maxExp) = (level, 10, 200);
        game.Open("RoleSettingUI");
        Assert.Equal((shown, exp), (game.TextOf("teamLevel"), game.TextOf("teamExp")));
    }

    [Fact]
    public void A_signature_has_twenty_letters_at_most_and_shows_once_it_is_taken()
    {
        var sign = "";
        game.Server.Answer((PBChangeSignRequest request) => { sign = request.sign; return new PBChangeSignResponse(); });
        game.Server.Answer((PBGetSignRequest _) => new PBGetSignResponse { sign = sign });
        game.Open("RoleSettingUI");
        game.Press("ChangeSingLabBtn");
        var input = RoleSettingUI.Instance.changeSignInput;
        input.text = new('x', 21);
        game.Press("ChangeBtn");
        Assert.Equal(("", "Twenty characters at most, please."), (sign, game.TextOf("ShowTipsUI/mTips")));
        input.text = new('x', 20);
        game.Press("ChangeBtn");
        game.Step(3);
        Assert.Equal(new string('x', 20), game.TextOf("roleSign"));
    }

    [Fact]
    public void The_next_player_is_not_offered_the_last_ones_signature()
    {
        var sign = "Tea!";
        game.Server.Answer((PBGetSignRequest _) => new PBGetSignResponse { sign = sign });
        foreach (var player in (string[])["p1", "p2"])
        {
            Client.BackToLogin();
            game.Step(2);
            game.Player.pid = player;
            game.LogIn();
            game.Open("RoleSettingUI");
            game.Press("ChangeSingLabBtn");
            Assert.Equal(sign, RoleSettingUI.Instance.changeSignInput.text);
            sign = "";
        }
    }

    [Fact]
    public void The_way_back_to_the_login_is_asked_for_first()
    {
        game.Open("RoleSettingUI");
        game.Press("BackLoginBtn");
        game.Press("OKBtn");
        game.StepUntil(() => game.Exists("LoginUI"));
        Assert.Equal((GameState.GameState_Login, false), (Client.mGameState, game.Exists("RoleSettingUI")));
    }
}
