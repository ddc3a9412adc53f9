using Veloria.Client;

namespace Veloria.Tests.Client.Support;

public sealed class HeadlessGameTests
{
    [Fact]
    public void A_player_logs_in_reads_and_presses()
    {
        using var game = HeadlessGame.LoggedIn();
        var answers = new List<bool>();
        MessageBoxManager.Instance.OpenMessageBox("Tea?", MessageBoxType.MessageBox_OkNO, answers.Add);
        game.Press("1NOBtn");
        Assert.Equal([false], answers);
        MessageBoxManager.Instance.OpenMessageBox("Cake?", MessageBoxType.MessageBox_Ok, answers.Add);
        game.StepUntil(() => game.Exists("MessageBoxUI"));
        Assert.Equal("Cake?", game.TextOf("MessageBoxUI/mTips"));
        game.Press("OKBtn");
        Assert.Equal([false, true], answers);
        game.StepUntil(() => !game.Exists("MessageBoxUI"));
    }

    [Fact]
    public void The_games_own_server_answers_all_that_a_new_session_asks()
    {
        using var game = HeadlessGame.OnServer();
        game.Step(60);
        Assert.Equal("Ann", HeadlessGame.Client.PlayerInfo.nick_name);
        Assert.NotEmpty(HeadlessGame.Client.FormationList);
        Assert.Equal(HeadlessGame.Client.FormationList, HeadlessGame.Client.FormationList.Where(HeadlessGame.Client.HeroData.ContainsKey));
        Assert.True(HeadlessGame.Client.GetItemNum(4001) > 0);
        Assert.NotEmpty(TcpMessageManage.Instance.mMailList!.mails);
        Assert.Equal(10101, HeadlessGame.Client.DungeonNowID);
    }

    [Fact]
    public void Press_on_a_covered_button_throws()
    {
        using var game = new HeadlessGame();
        game.Open("HelpUI");
        MessageBoxManager.Instance.OpenMessageBox("Tea?", MessageBoxType.MessageBox_Ok);
        game.Step(10);
        Assert.Contains("is covered by", Assert.Throws<ArgumentException>(() => game.Press("HelpUI/CloseUI")).Message);
    }
}
