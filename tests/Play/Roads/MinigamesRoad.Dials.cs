using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

partial class MinigamesRoad
{
    const string DialWindow = "sGame_DialLotteryUI";

    static sGame_DialLotteryUI DialUI => sGame_DialLotteryUI.Instance;

    [Leg]
    void Dials()
    {
        Enter(sGame_EntranceUI.DialEntry, DialWindow);
        Picture("lucky");
        var sectors = MiniGameRules.Sectors(MiniGame.LuckyDial);
        var prizes = sectors.ConvertAll(row =>
            new ActiveTaskReward(row.RewardType > 0 ? row.RewardID : 9002, row.RewardType, (int)row.RewardNum));
        for (var spin = 0; spin < 3; spin++)
        {
            var before = prizes.ConvertAll(Holds);
            Tap("LotteryBtn_1");
            if (spin == 0) Strip("spin", every: 0.42f);
            WaitUntil(() => DialUI.CanDownBtn);
            var won = DialUI.dials[0].SectorOnTop - 1;
            if (prizes[won].mType > 0) CheckEqual(before[won] + prizes[won].mNum, Holds(prizes[won]));
            else Check(Holds(prizes[won]) > before[won]);
        }
        CheckEqual(("30", "20"), (TextOf("MyIntegralLabel"), TextOf("NeedDiamond_1")));
        Wait(3);
        Hold("lucky/Icon_2", 0.5f, () => Picture("pot-tip", 0.3f));

        Tap("LuxuryDialBtn");
        Picture("luxury", 4);
        CheckEqual("450", TextOf("NeedDiamond_10"));
        Tap("LotteryBtn_10");
        Strip("ten", every: 0.3f);
        WaitUntil(() => DialUI.CanDownBtn);
        Picture("ten-prizes");
        CheckEqual((10, 450), (RowsOf("tenGrid").Length, Spent));
        Escape("tenBackdrop");

        Tap("Btn_Rank");
        Picture("ranking");
        Tap("LuckyRank");
        WaitUntil(() => TextOf("RankTitleLabel") == "Lucky wheel");
        Tap("rankingPanel/CloseBtn");
        Tap("Btn_RewardShow");
        Picture("rank-rewards");
        Tap("LuckyReward");
        Tap("CloseBtn_Rewards");
        ReadRules("Btn_Rule");

        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = 0);
        Tap("LotteryBtn_1");
        WaitFor("MessageBoxUI");
        Check(DialUI.CanDownBtn && !Screen.Texts.Contains("You are short of diamonds."));
        Picture("short");
        PressKey(Key.Escape);
        GoHome(DialWindow);
    }

    [Leg]
    void DialsEnd()
    {
        PassDays(4);
        Prepare(MiniGame.LuckyDial, progress => progress.Score = 1500);
        Enter(sGame_EntranceUI.DialEntry, DialWindow);
        PlayTheEnd(DialWindow, "rankingPanel", "Lucky wheel", leftBehind: false);
    }
}
