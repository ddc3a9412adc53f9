using Veloria.Client;
using Veloria.Rules;
using Veloria.Tests;

namespace Veloria.Play;

// From a goal's row into its feature, played there until the goal is reached, and back to the hub.
partial class ActivitiesRoad
{
    const int BossHunt = 109, MagpieWeek = 110, Wall = 10005, Board = 10006, Dials = 10007;
    const string Entrance = "sGame_EntranceUI";

    int Done(Deed deed) => ReadPlayer(player => player.DoneToday(deed));

    [Leg]
    void Hunts()
    {
        for (var day = 1; day < 8; day++) NextDay();
        AvoidInterruptions();
        OpenHub();
        Tab(BossHunt);
        VisitAndReturn("commonFriendBoss_item_1/GoToFriendBoss", "BossUI", SweepBoss);
        ClaimGoal(BossHunt, "getReward_commonFriendBoss_1");
        Picture("bosses");
        Tab(MagpieWeek);
        VisitAndReturn("commonGrab_item_1/GoToGrab", "JewelComponentUI", ContestChips);
        ClaimGoal(MagpieWeek, "getReward_commonGrab_1");
        CloseHub();
    }

    /// <summary>The stage window promises what a sweep then pays, also when midnight ends the activity under it.</summary>
    [Leg]
    void DoubleLoot()
    {
        for (var day = 1; day < 7; day++) NextDay();
        AvoidInterruptions();
        OpenStage(10808);
        Picture("stage");
        var doubled = SweepAsPromised();
        NextDay();
        Check(!Sees("doubleMark"));
        AvoidInterruptions();
        CheckEqual(doubled, 2 * SweepAsPromised());
        Tap("DungeonInfoUI/CloseUI");
        Tap("DungeonMapUI/CloseUI");
    }

    int SweepAsPromised()
    {
        var (drop, cell) = (DungeonInfoUI.Instance.mSelDungeon!.mDropItemList[0].mID, Find("DungeonInfoUI/Item_0").GetBelow<ItemBase>()!);
        var (promised, count) = (int.Parse(TextOf("DungeonInfoUI/goldLabel")), cell.itemInfo!.mID == drop ? int.Parse(cell.ItemNumLab.text) : 0);
        var (gold, items) = (Gold, Owned(drop));
        Tap("SaodangBtn");
        WaitFor("SaoDangResultUI/AnimationOBj");
        Picture("swept");
        Tap("SaoDangResultUI/CloseBtn");
        CheckEqual((gold + promised, items + count), (Gold, Owned(drop)));
        return promised;
    }

    /// <summary>No level-up and no new boss comes between the next presses.</summary>
    void AvoidInterruptions()
    {
        var now = Client.GetSynNowTime();
        EditPlayer(player =>
        {
            player.Experience = 0;
            Veteran.FindBoss(player, now);
        });
    }

    void FightInArena()
    {
        Tab(ArenaWeek);
        VisitAndReturn("commonPVP_item_1/GoToPVP", "PVPUI", () =>
        {
            while (Done(Deed.ArenaFight) < 3)
            {
                var rival = Client.TcpMessage.mPVPEnemyInfo!.infos.FindIndex(static rival => rival.pid == Client.PlayerInfo.pid) + 1;
                ScrollTo($"FightBtn{rival}");
                Tap($"FightBtn{rival}");
                SkipToResult();
                WaitUntil(() => Sees("cardObj1") || Sees("FightResultUI/BackRoom"));
                PickCard();
                LeaveResult();
                Wait(3);
                if (Sees("PVPRewardUI")) Tap("OKBtnSpr");
                Wait(1);
            }
        });
    }

    void SweepBoss()
    {
        Tap("fightBtn1");
        for (var sweep = 0; sweep < 3; sweep++)
        {
            Tap("sweepBtn");
            Tap("SweepOk");
            Wait(1);
            if (Sees("sharePanel")) Tap("ShareBtn");
        }
        if (Sees("WorldBOSSInfoUI")) Escape("WorldBOSSInfoUI");
    }

    // A five-times grab ends with the chip that it was after.
    void ContestChips()
    {
        while (Done(Deed.JewelContest) < 5)
        {
            if (!Sees("plaerItem0"))
            {
                var chip = ((int[])[3042, 3043, 3044, 3102, 3103]).First(chip => Owned(chip) == 0);
                Tap($"jewel{JewelChips.JewelOf(chip)!.mID}");
                Tap($"component{chip}");
            }
            WaitFor("plaerItem0");
            Tap(Find("plaerItem0").Children.Single(static child => child.Name.StartsWith("grab5Btn", StringComparison.Ordinal)).Name);
            WaitFor("sweepCompleteGo");
            Tap("CloseSweepBtn");
            Wait(1);
        }
        if (Sees("plaerItem0")) PressKey(Engine.Key.Escape);
    }

    void SweepEliteDungeons()
    {
        Tab(Expeditions);
        ScrollTo("mix_item_5");
        VisitAndReturn("mix_item_5/GoToGrimhold", "GrimholdUI", () =>
        {
            Tap("dungeonInfo_1");
            foreach (var dungeon in (int[])[104, 105])
            {
                AvoidInterruptions();
                Tap($"dungeonPrefabs_{dungeon}");
                Tap("SaodangBtn10");
                WaitFor("SaoDangResultUI/AnimationOBj");
                Tap("SaoDangResultUI/CloseBtn");
                Escape("StartDungeon");
            }
            Escape("GrimholdDungeonUI");
        });
    }

    void PlayAtFair(int aid, string way, string game, Action play)
    {
        Tab(aid);
        VisitAndReturn(way, Entrance, () =>
        {
            Wait(0.5f);
            Tap("Btn_Enter");
            WaitFor(game);
            Wait(3);
            play();
            Tap(game + "/CloseUI");
            WaitFor(Entrance);
        });
    }

    void StrikeWall() => PlayAtFair(Wall, "activeText_item_1/GoToActiveText", "sGame_KnockWallUI", () =>
    {
        foreach (var piece in (int[])[7, 8, 6, 4, 5])
        {
            Tap($"Wall_{piece}");
            Wait(0.5f);
        }
    });

    void SpinDial() => PlayAtFair(Dials, "activeLottery_item_1/GoToActiveLottery", "sGame_DialLotteryUI", () =>
    {
        for (var spin = 0; spin < 3; spin++)
        {
            Tap("LotteryBtn_1");
            Wait(0.5f);
            WaitUntil(static () => sGame_DialLotteryUI.Instance.CanDownBtn);
        }
    });

    void ThrowDice() => PlayAtFair(Board, "activeTrip_item_1/GoToActiveTrip", "sGame_MonopolyUI", () =>
    {
        Tap("RunBtn_10");
        WaitUntil(() => Sees("DiceOKBtn") && sGame_MonopolyUI.Instance.CanDice, 60);
        Tap("DiceOKBtn");
    });
}
