using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Home;

/// <summary>The connection breaks while somebody plays.</summary>
public sealed class LostLineTests
{
    const int PaperLantern = 8060, TenSeconds = 200;

    static GameClient Client => GameClient.Instance;
    static int Diamonds => Client.MoneyData[mMoneyType.MONEY_DIAMOND];

    [Theory]
    [InlineData(null)]
    [InlineData(2)] // the renewed login arrives as well, and its answer is lost
    public void Reward_claimed_while_the_connection_broke_is_shown_after_the_reconnect(int? breaksAgainAfter)
    {
        LogWatch.Expect("dropped");
        using var game = HeadlessGame.OnServer();
        game.Press("SwitchRightBtn");
        game.Press("2ActivityBtn");
        game.Press("taskBtn");
        game.StepUntil(() => game.Exists("TaskItem_401/TaskComplete"));
        var (diamonds, lanterns) = (Diamonds, Client.GetItemNum(PaperLantern));
        game.Network.MessagesLeft = 1; // the wish arrives, its answer doesn't
        game.Press("TaskItem_401");
        game.Step(TenSeconds);
        Assert.Equal("The connection is gone. Shall we try again?", game.TextOf("MessageBoxUI/mTips"));
        Assert.Equal(diamonds, Diamonds);

        (game.Network.IsDown, game.Network.MessagesLeft) = (false, breaksAgainAfter);
        game.Press("OKBtn");
        if (breaksAgainAfter != null)
        {
            game.StepUntil(() => game.Exists("MessageBoxUI"));
            game.Network.IsDown = false;
            game.Press("OKBtn");
        }
        game.StepUntil(() => Diamonds == diamonds + 30);
        game.StepUntil(() => !game.Exists("WaitingUI"));
        Assert.Equal(lanterns + 1, Client.GetItemNum(PaperLantern));
        game.StepUntil(() => !game.Exists("TaskItem_401"));

        game.Press("TaskTagUI/CloseUI");
        game.StepUntil(() => game.Exists("MainBtnUI"));
        Assert.Equal(GameState.GameState_Room, Client.mGameState);
    }
}
