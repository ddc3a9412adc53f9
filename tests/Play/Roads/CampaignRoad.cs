using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed class CampaignRoad : Road
{
    const int Swept = 10808, TallestBoss = 61005, Crate = 8505;

    static DungeonMapUI Map => DungeonMapUI.Instance;

    int Diamonds => ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));

    [Leg(Start.Newcomer)]
    void Newcomer()
    {
        OpenMap();
        Picture("start");
        Tap("Dungeon_10102");
        Check(Reads(Dialogs.Text(121)));
        // The guides send a newcomer's team to the smithy; without that, the chapter's boss beats one in eight.
        EditPlayer(static player =>
        {
            foreach (var piece in player.Heroes.Values.SelectMany(static hero => hero.Gear)) piece.Level = 8;
        });
        for (var stage = 10101; stage <= 10108; stage++)
        {
            Tap($"Dungeon_{stage}");
            if (stage is 10101 or 10108) Picture($"stage-{stage}");
            Tap("StartDungeon");
            Tap("SetRoleReadyUI/StartFight");
            Check(PlayFight(), $"stage {stage} is won");
            if (stage == 10101) Strip("new-stars", every: 0.12f);
            if (stage < 10108) Wait(1.5f);
        }
        Strip("chapter-won", every: 0.4f);
        WaitFor("PassCelebrateObj");
        Picture("celebration");
        foreach (var box in (int[])[10101, 10103, 10106, 10108])
        {
            var before = Diamonds;
            Tap($"DungeonBox{box}");
            if (box == 10108) Picture("box");
            Tap("ShowRewardUI/" + ShowRewardUI.Instance.getRewardBtn.Owner.Name);
            WaitUntil(() => Client.DungeonBoxList.Contains(box));
            CheckEqual(before + 10, Diamonds);
            WaitUntil(() => !Sees("ShowRewardMoveUI"));
        }
        Tap("DungeonBox10108");
        CheckEqual("Claimed", TextOf("ShowRewardUI/okLabel"));
        Picture("claimed-box");
        Escape("ShowRewardUI");
        Tap("starReward");
        var held = Diamonds;
        Tap("getRewardBtn1011");
        WaitUntil(() => Client.DungeonRewardList.Contains(1011));
        CheckEqual(held + 20, Diamonds);
        Picture("star-reward");
        WaitUntil(() => !Sees("ShowRewardMoveUI"));
        Picture("claimed");
        Tap("DungeonStarRewardUI/CloseUI");
        Tap("BtnRight");
        WaitFor("OpenCelebrateObj");
        Picture("new-chapter");
        Picture("second-chapter", after: 2);
        Tap("DungeonMapUI/CloseUI");

        // The third box held a crate.
        TapAtHome("4BagBtn");
        Tap($"ItemObj:{Crate}");
        Picture("crate");
        Tap("PackUI/UseBtn");
        WaitFor("ShowRewardUI/CloseRewardPanel");
        Picture("what-was-inside");
        CheckEqual(3, RowsOf("reward_list").Length);
        Tap("ShowRewardUI/CloseRewardPanel");
        CheckEqual(0, ReadPlayer(static player => player.Owns(Crate)));
        Tap("PackUI/CloseUI");
    }

    [Leg]
    void BossAfterChapter()
    {
        const int LastOfChapter = 10508;
        EditPlayer(static player =>
        {
            foreach (var stage in player.Stages.Keys.Where(static stage => stage is >= LastOfChapter and < 20000).ToArray()) player.Stages.Remove(stage);
            (player.FoundBoss, player.BossSearches) = (null, 0);
        });
        LogInAgain();
        OpenStage(LastOfChapter);
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        Check(FightToResult());
        LeaveResult(meetsBoss: true);
        Strip("chapter-won", every: 0.5f);
        Check(Sees("PassCelebrateObj") && !Sees("MessageWorldBossUI"));
        WaitFor("MessageWorldBossUI");
        Picture("boss");
        Tap("MessageWorldBossUI/1NOBtn");
        Tap("DungeonMapUI/CloseUI");
    }

    [Leg]
    void Lands()
    {
        EditPlayer(player =>
        {
            for (var stage = Campaign.FirstNormal; stage != 11608; stage = Stage(stage).mNextDungeon) player.Stages.TryAdd(stage, 1 + stage % 3);
            for (var stage = Campaign.FirstMaster; stage != TallestBoss; stage = Stage(stage).mNextDungeon) player.Stages.TryAdd(stage, 3);
        });
        LogInAgain();
        OpenMap();
        for (var index = 15; index >= 0; index--)
        {
            Picture($"chapter-{index + 1}");
            CheckEqual(index, Map.ChapterNum);
            if (index % 2 == 1) Tap("BtnLeft");
            else Drag("MapPanel", new Vector2(200, 0));
        }
        Check(Map.Lands.lands[1].Owner.Active == Global.UIscreenHeight <= 640, "only high screens have to hide the land below");
        Tap("SyButton");
        Picture("tallest-boss", after: 1.5f);
        Check(Map.SelArrowObj.WorldPosition.Y < Global.UIscreenHeight / 2 - 120, "the arrow hangs below the player's bar");
        Tap("DungeonMapUI/CloseUI");
    }

    [Leg]
    void Tiers()
    {
        OpenMap();
        Picture("normal");
        Tap("leftChapter");
        Wait(1);
        CheckEqual(Veteran.NormalChapters - 1, Map.ChapterNum);
        Tap("JYButton");
        Picture("elite", after: 1.5f);
        Check(Map.SelArrowObj.Position.Y > 100, "the arrow hangs above the tall hat");
        Tap("BtnLeft");
        Picture("elite-won");
        Tap("SyButton");
        Picture("master", after: 1.5f);
        Tap("Dungeon_60102");
        Hold("EnemyInfo_0", 0.5f, () => Picture("enemy-tip"));
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/CloseUI");
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        Check(PlayFight());
        Picture("master-won", after: 2);
        CheckEqual(60105, Client.DungeonSYNowID);
        Tap("DungeonMapUI/CloseUI");
    }

    [Leg]
    void Sweeps()
    {
        EditPlayer(player => player.Experience = PlayerGrowth.ExperienceOf(player.Level) - 1);
        OpenStage(Swept);
        Picture("stage");
        Tap("SaodangBtn10");
        Strip("sweeping", every: 0.6f);
        Check(!Sees("UpgradeUI"));
        WaitFor("UpgradeUI");
        Picture("level-up", after: 1.5f);
        Tap("UpgradeUI/WhiteBGClose");
        Picture("swept");
        CheckEqual(0, ReadPlayer(player => player.RunsLeft(Stage(Swept))));
        Tap("SaoDangResultUI/CloseBtn");
        Picture("no-attempts");
        var before = Diamonds;
        Tap("BuyNumBtn");
        Picture("purchase");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => TextOf("numInfo") == "10/10");
        CheckEqual(before - 100, Diamonds);
        Tap("SaodangBtn");
        Picture("swept-once", after: 3);
        Check(Screen.Reachable("childItem_" + Stage(Swept).mDropItemList[0].mID) != null, "the new list starts at its top");
        Tap("SaoDangResultUI/CloseBtn");
        Tap("DungeonInfoUI/CloseUI");
        Tap("starReward");
        Picture("star-rewards");
        Tap("DungeonStarRewardUI/CloseUI");
        Tap("DungeonMapUI/CloseUI");
    }

    [Leg]
    void SideStage()
    {
        OpenStage(10509);
        Check(Reads("To sweep, win with nobody worn out."));
        Picture("what-three-stars-take");
        EditPlayer(static player => player.Stamina.Count = 0);
        Wait(0.5f);
        Tap("StartDungeon");
        Picture("no-stamina");
        Tap("MessageBoxUI/1NOBtn");
        Picture("soup-offered");
        TapShortOfDiamonds("QuickBuyUI/BuyBtn");
        Tap("QuickBuyUI/CloseUI");
        Tap("StartDungeon");
        Tap("MessageBoxUI/OKBtn");
        Picture("stamina-bought");
        Tap("QuickBuyUI/CloseUI");
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        Check(PlayFight());
        Picture("won", after: 2);
        CheckEqual((10901, 4), (Client.DungeonNowID, Map.ChapterNum));
        Tap("DungeonMapUI/CloseUI");
    }

    [Leg]
    void WheelAndEscape()
    {
        OpenMap();
        var start = Map.ChapterNum;
        Turn(-1, start - 1);
        Turn(1, start);
        Turn(-1, start - 1);
        Tap("starReward");
        Escape("DungeonStarRewardUI");
        Tap($"DungeonBox{Swept}");
        Escape("ShowRewardUI");
        Tap($"Dungeon_{Swept}");
        Wait(1);
        Turn(-1, start - 1);
        Tap("SaodangBtn10");
        Escape("SaoDangResultUI");
        Escape("DungeonInfoUI");
        Tap("SlideBtnUI/SwitchRightBtn");
        Escape("SlideBtnUI/PageBG");
        Escape("DungeonMapUI");

        void Turn(int notches, int chapter)
        {
            TurnWheel(Screen.PlaceOf(Map.Owner), notches);
            Wait(1);
            CheckEqual(chapter, Map.ChapterNum);
        }

        void Escape(string window)
        {
            WaitFor(window);
            Wait(0.6f);
            PressKey(Key.Escape);
            Wait(1);
            Check(!Sees(window), $"Escape closes {window}");
        }
    }

    [Leg]
    void Trouble()
    {
        OpenStage(Swept);
        Tap("SaodangBtn10");
        WaitFor("RewardItem_1");
        CutConnection();
        WaitFor("AnimationOBj");
        Picture("cut-in-a-chain");
        Tap("SaoDangResultUI/CloseBtn");
        CheckEqual($"{ReadPlayer(static player => player.RunsLeft(Stage(Swept)))}/10", TextOf("numInfo"));
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => TextOf("numInfo") == "10/10");
        EditPlayer(player => Tests.Veteran.FindBoss(player, Simulation.Clock.Now.ToUnixTimeMilliseconds()));
        TapTwice("SaodangBtn");
        WaitFor("AnimationOBj");
        CheckEqual(9, ReadPlayer(static player => player.RunsLeft(Stage(Swept))));
        Tap("SaoDangResultUI/CloseBtn");
        Tap("DungeonInfoUI/CloseUI");
        Tap("starReward");
        var before = Diamonds;
        TapTwice("getRewardBtn1081");
        Wait(1);
        CheckEqual((before + 20, 1), (Diamonds, Client.DungeonRewardList.Count));
        Check(!Reads("This reward has been taken."));
        Tap("DungeonStarRewardUI/CloseUI");
        Tap("DungeonMapUI/CloseUI");

        void TapTwice(string button)
        {
            Wait(1);
            var place = Screen.Reachable(button)!.Value;
            Tap(place);
            Tap(place);
        }
    }

    [Leg]
    void LostSweep()
    {
        OpenStage(Swept);
        Tap("SaodangBtn10");
        WaitFor("RewardItem_1");
        LoseReply(() => { });
        WaitFor("AnimationOBj");
        Picture("chain-ended");
        Tap("SaoDangResultUI/CloseBtn");
        CheckEqual(("7/10", 7), (TextOf("numInfo"), RunsLeft()));
        LoseReplyTo(() => Tap("SaodangBtn"));
        CheckEqual(("6/10", 6), (TextOf("numInfo"), RunsLeft()));
        Tap("SaodangBtn");
        WaitFor("AnimationOBj");
        CheckEqual(5, RunsLeft());
        Tap("SaoDangResultUI/CloseBtn");
        Tap("DungeonInfoUI/CloseUI");
        Tap("DungeonMapUI/CloseUI");

        int RunsLeft() => ReadPlayer(static player => player.RunsLeft(Stage(Swept)));
    }

    static DungeonInfo Stage(int id) => DungeonInfoTable.Instance.getDungeonInfo(id)!;
}
