using System.Numerics;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

partial class MinigamesRoad
{
    const string BoardWindow = "sGame_MonopolyUI";

    static sGame_MonopolyUI BoardUI => sGame_MonopolyUI.Instance;

    void EnterBoard(Action<MiniGameProgress> prepare)
    {
        PassDays(5);
        Prepare(MiniGame.Board, prepare);
        Enter(sGame_EntranceUI.BoardEntry, BoardWindow);
        FinishRoll();
    }

    /// <summary>When rolling is allowed again, the window has to agree with the server.</summary>
    void FinishRoll()
    {
        Wait(0.3f);
        WaitUntil(() => BoardUI.CanDice);
        var board = Progress(MiniGame.Board).Board;
        CheckEqual((board.Cell, board.LuckyDice, board.Shop.Count > 0), (BoardUI.StepNumber, BoardUI.LuckyDiceNum, BoardUI.ShopNum != 0));
    }

    void RollLucky(int face, int endsOn, Action? meanwhile = null)
    {
        Tap("LuckyDice_" + face);
        meanwhile?.Invoke();
        FinishRoll();
        CheckEqual(endsOn, BoardUI.StepNumber);
    }

    [Leg]
    void CellEvents()
    {
        EnterBoard(progress => progress.Board.LuckyDice = 8);
        Picture("start");
        Tap("Map_14");
        Picture("cell-info");
        Tap("CloseMapInfo");
        Tap("rolls/LuckyDice");
        Picture("lucky-die");
        var gold = ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD));
        RollLucky(2, 2, () => Strip("reward", every: 0.5f));
        Check(ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD)) - gold is >= 5000 and <= 10_000);
        RollLucky(2, 7);
        Picture("after-a-goose");
        RollLucky(1, 8);
        CheckEqual("6", TextOf("LuckyDiceNumLabel"));
        RollLucky(2, 23, () => Strip("jump", every: 0.55f));
        RollLucky(1, 24);

        Tap("extras/Shop");
        Picture("shop");
        var ware = MonoShopTable.Instance.GetMonoShopInfo(Progress(MiniGame.Board).Board.Shop.Keys.Min())!;
        TapQuickly($"ShopItem_{ware.ShopID}/buyGoodsBtn");
        Picture("question");
        TapQuickly("MessageBoxUI/OKBtn");
        Picture("bought", 0.5f);
        CheckEqual(ware.NewPrice, Spent);
        Tap("CloseBtn_Shop");
        Tap("rolls/LuckyDice");
        Picture("warning", 3);
        Tap("NextGo");
        RollLucky(6, 2, () =>
        {
            WaitFor("celebration");
            Picture("round", 0.6f);
        });
        CheckEqual("1", TextOf("ScreenNumChangeLabel"));
        Tap("CloseBtn_Lucky");

        Tap("Btn_RewardLottery");
        Picture("wheel");
        var prizes = MonoLotteryTable.Instance.nData.Values.Select(row =>
            new ActiveTaskReward(row.RewardID, row.RewardType, row.RewardNum)).ToList();
        var before = prizes.ConvertAll(Holds);
        Tap("wheelPopup/OKBtn");
        Picture("prize", 3.5f);
        var won = BoardUI.wheel.SectorOnTop - 1;
        CheckEqual(before[won] + prizes[won].mNum, Holds(prizes[won]));
        Wait(2.5f);
        Tap("CloseBtn_Wheel");
        VisitRecords(MiniGame.Board, "AchieveInfoItem_");
        ReadRules("Btn_RuleHelp");
        GoHome(BoardWindow);
    }

    [Leg]
    void Dice()
    {
        EnterBoard(progress => (progress.Board.Cell, progress.Board.LuckyDice) = (12, 1));
        Tap("rolls/LuckyDice");
        RollLucky(1, 11);
        Drag(Screen.PlaceOf(Find("Player")), Screen.PlaceOf(Find("Player")) + new Vector2(500, 0));
        Picture("dragged");
        Tap("RunBtn_1");
        Tap("Hurry");
        WaitUntil(() => BoardUI.CanDice, 3.5f);
        FinishRoll();
        Picture("one-die");
        CheckEqual("9", TextOf("ticketCount"));
        Tap("DiceOKBtn");

        TapShortOfDiamonds("RunBtn_10");
        var (spent, price) = (Spent, TextOf("tenCost/diamonds"));
        Roll("RunBtn_10");
        WaitFor("tenDice");
        Check(Screen.Reachable("Btn_AchieveReward") == null, "Another panel can hide what the dice find.");
        Strip("ten-dice", every: 0.45f);
        FinishRoll();
        Picture("ten-results");
        CheckEqual((price, "0"), ($"{Spent - spent}", TextOf("ticketCount")));
        (spent, price) = (Spent, TextOf("againCost/diamonds"));
        Roll("Btn_Again");
        Tap("Hurry");
        WaitUntil(() => BoardUI.CanDice, 2);
        FinishRoll();
        CheckEqual(price, $"{Spent - spent}");
        Tap("DiceOKBtn");

        Tap("AddTicket");
        Tap("BuyBtn_1");
        Picture("tickets");
        CheckEqual("1", TextOf("ticketCount"));
        Tap("CloseBtn_Buy");
        LoseReplyTo(() => Roll("RunBtn_1"));
        WaitUntil(() => TextOf("ticketCount") == "0");
        Wait(2);
        FinishRoll();
        GoHome(BoardWindow);
    }

    void Roll(string button)
    {
        Tap(button);
        if (Sees("NextGo")) Tap("NextGo");
    }

    [Leg]
    void BoardEnds()
    {
        PassDays(8);
        EnterBoard(progress => (progress.Score, progress.Board.Cell, progress.Board.WheelSpins) = (7000, 15, 3));
        Picture("far-end");
        PlayTheEnd(BoardWindow, "finalRanking", "Around Veloria", leftBehind: true);
    }
}
