using System.Numerics;
using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tests;

namespace Veloria.Play;

// The fair's games run only on some days, and the carousel has to be turned to them.
partial class Monkey
{
    const int FairPresses = 80;

    /// <summary>In the order of the carousel.</summary>
    static readonly MiniGame[] fairGames = [MiniGame.Wall, MiniGame.Board, MiniGame.LuckyDial];

    /// <summary>Stays in one game for a while. Every other press goes to a playing button, since those are few among many cells.</summary>
    void VisitFair(MiniGame game)
    {
        for (var press = 0; press < FairPresses && Client.mGameState == GameState.GameState_Room; press++)
        {
            if (IMiniGameWindow.Opened == null && !EnterGame(game)) return;
            if (press % 2 == 0 && WaitForControls().FindAll(control => PlayingButton().IsMatch(control.Thing.Name)) is [_, ..] buttons)
            {
                var button = picker.PickAny(buttons);
                Note($"tap {button.Name}");
                Tap(button.At);
                Wait(random.Range(0.05f, 4f));
            }
            else Act();
            CheckState();
        }
    }

    bool EnterGame(MiniGame game)
    {
        FindWayHome();
        while (!Simulation.Server.IsMiniGameRunning(Account, game)) MoveClock(TimeSpan.FromHours(13));
        Simulation.Server.EditMiniGame(Account, game, progress =>
        {
            progress.AddScore(1000);
            if (game == MiniGame.Wall) (progress.Wall.Stage, progress.Wall.Damage) = (progress.Wall.Stage + 5, MiniGameRules.WallLife - 1);
            else if (game == MiniGame.Board) (progress.Board.LuckyDice, progress.Board.WheelSpins) = (3, 2);
        });
        FindWayHome();
        GoTo(["CarnivalBtn"]);
        Note($"turn the carousel to {game}");
        for (var turn = 1; turn < fairGames.Length && fairGames[sGame_EntranceUI.Instance.DifferentNum] != game; turn++)
        {
            if (Screen.Reachable("swipeArea") == null) return false;
            Drag("swipeArea", new Vector2(-200, 0));
        }
        Wait(0.7f);
        return TryTap("Btn_Enter");
    }

    [GeneratedRegex("^(Wall_|GetReward|OKBtn|RunBtn|Btn_Again|LuckyDice|NextGo|Shop$|buyGoods|Btn_RewardLottery|LotteryBtn|DialBlack|CloseBtn)")]
    private static partial Regex PlayingButton();
}
