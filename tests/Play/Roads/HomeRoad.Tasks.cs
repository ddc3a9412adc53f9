using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

partial class HomeRoad
{
    [Leg]
    void DailyTasks()
    {
        const int CampaignWins = 1, EliteWins = 2;
        EditPlayer(player =>
        {
            player.Did(Deed.CampaignWin, 10);
            player.Did(Deed.EliteWin, 3);
            player.Did(Deed.GearStrengthened, 3);
        });
        TapAtHome("2ActivityBtn");
        WaitFor($"TaskItem_{CampaignWins}/TaskComplete");
        Picture("two-done");
        Tap("ActivityTaskUI/box3");
        Picture("box-out-of-reach");
        Tap("CloseBoxDetialUI");

        Tap(Screen.PlaceOf(Find($"TaskItem_{CampaignWins}/firstReward")));
        WaitFor("ActivityTaskUI/CloseRewardPanel");
        Picture("reward");
        Tap("ActivityTaskUI/CloseRewardPanel");
        Tap($"TaskItem_{EliteWins}");
        Tap("ActivityTaskUI/CloseRewardPanel");
        WaitUntil(() => TextOf("integralLabel") == "35");
        Picture("box-waits");

        var gold = ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD));
        Tap("ActivityTaskUI/box0");
        Picture("box");
        Sounds.Clear();
        PressKey(Key.Enter);
        Picture("box-opened", after: 0.5f);
        Check(Sounds.Contains("reward"));
        CheckEqual(gold + 25_000, ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD)));
        Wait(3);
        ScrollTo($"TaskItem_{EliteWins}");
        Picture("done-today");

        EditPlayer(player => player.TasksTaken.UnionWith(TaskInfoTable.Instance.mData.Keys));
        TcpSendBuf.Instance.ReqTaskListRequest(1);
        Tap("taskBtn");
        WaitFor("TaskUI/allDone");
        Picture("journey-ended");
        Tap("TaskTagUI/CloseUI");
    }

    /// <summary>Each task leads to its feature, is done there, and pays.</summary>
    [Leg]
    void TaskWays()
    {
        const int RubLamp = 22, CombineJewel = 23, ResetPaddock = 24;

        void Go(int task, string window)
        {
            ScrollTo($"task_{task}");
            Tap($"task_{task}");
            WaitFor(window);
        }

        TapAtHome("2ActivityBtn");
        Go(RubLamp, "PackUI");
        var lamps = ReadPlayer(static player => player.Owns(Supplies.Lamp));
        Picture("lamps-in-the-bag");
        Tap("PackUI/UseBtn");
        Tap("UseItemUI/okBtn");
        WaitUntil(() => ReadPlayer(static player => player.Owns(Supplies.Lamp)) < lamps);
        Wait(3);
        Tap("PackUI/CloseUI");
        Go(CombineJewel, "JewelComponentUI");
        Tap("jewel3010");
        Wait(2.5f);
        Tap("compositionBtn");
        Tap("GrabEffectUI/OKBtn");
        Tap("JewelComponentUI/CloseBtn");
        Go(ResetPaddock, "PetDungeonMapUI");
        Tap("enemy0");
        Tap("quickFight");
        Tap("quickFightTipsPanel/OKBtn");
        Tap("CloseRecord");
        Tap("resetBtn");
        Tap("MessageBoxUI/OKBtn");
        Wait(2);
        Tap("PetDungeonMapUI/CloseUI");
        WaitFor("TaskTagUI");
        Tap("TaskTagUI/CloseUI");

        TapAtHome("2ActivityBtn");
        Picture("three-done");
        foreach (var task in (int[])[RubLamp, CombineJewel, ResetPaddock])
        {
            ScrollTo($"TaskItem_{task}");
            Tap($"TaskItem_{task}");
            Tap("ActivityTaskUI/CloseRewardPanel");
        }
        WaitUntil(() => TextOf("integralLabel") == "15");
        Tap("TaskTagUI/CloseUI");
    }
}
