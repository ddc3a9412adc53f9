using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// Contesting, combining and melting chips.
sealed partial class JewelsRoad
{
    const int PurpleTome = 3040, WantedChip = 3042, Flag = 8080;

    int ChipsOf(int chip) => ReadPlayer(player => player.Owns(chip));

    void OpenWorkshop()
    {
        TapAtHome("2Daily");
        Wait(1);
        ScrollTo("jewelGrabBtn");
        Tap("jewelGrabBtn");
        WaitFor($"jewel{PurpleTome}");
    }

    void LeaveWorkshop()
    {
        Tap("JewelComponentUI/CloseBtn");
        Tap("DailyChallengeUI/CloseUI");
    }

    [Leg]
    void Grab()
    {
        Veteran.Create(Simulation.Server, "bea", name: "Wilhelmina Woww");
        Simulation.Server.Edit("bea", rival =>
        {
            rival.Give(RewardItemType.Item, WantedChip, 2);
            foreach (var hero in rival.Heroes.Values) hero.Level = 1;
        });
        EditPlayer(player => player.ChipContest.Misses = 3);
        OpenWorkshop();
        Picture("chips");
        Tap("wholeJewel");
        Picture("detail");
        Tap("okInfoBtn");
        Tap("truceBtn");
        Picture("truce");
        var flags = Client.GetItemNum(Flag);
        Tap($"trucePropGo{Flag}");
        Tap("QuickBuyUI/BuyBtn");
        WaitUntil(() => TextOf($"trucePropGo{Flag}/ItemNumLab") == $"{flags + 1}");
        Tap("QuickBuyUI/UseBtn");
        WaitFor("truceTimeLabel");
        Wait(2);
        Picture("under-truce");

        Tap($"component{WantedChip}");
        Tap("refreshBtn");
        Wait(5);
        Picture("rivals");
        Tap(RivalButton(0, "grabBtn"));
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => Client.mGameState == GameState.GameState_Fight);
        Wait(4);
        Strip("replay", 3, 1);
        WaitUntil(() => Sees("FightResultUI/cardObj1"), 200);
        Wait(1.5f);
        TurnCard("cards");
        Picture("result");
        LeaveResult();
        WaitFor($"component{WantedChip}");
        CheckEqual((1, 1), (ChipsOf(WantedChip), Simulation.Server.Read("bea", rival => rival.Owns(WantedChip))));
        Check(!Sees("refreshBtn") && Sees("truceBtn"));
        LeaveWorkshop();
    }

    [Leg]
    void FiveTimes()
    {
        EditPlayer(player => (player.Energy.Count, player.Experience) = (30, PlayerGrowth.ExperienceOf(player.Level) - 1));
        OpenWorkshop();
        Tap($"component{WantedChip}");
        WaitFor("plaerItem0");
        var gold = GoldOwned;
        Tap(RivalButton(0, "grab5Btn"));
        WaitFor("sweepBlock1");
        Strip("results", 6, 0.6f);
        WaitFor("sweepCompleteGo");
        Picture("complete");
        var grabs = RowsOf("sweepRewardGird").Length;
        var shownGold = Find("sweepRewardGird").Children.Where(block => block.Active)
            .Sum(block => int.Parse(block.FindDeep("MoneyLabelInfo")!.Get<UILabel>()!.text) + block.AllBelow<ItemBase>()
                .Where(item => item.itemInfo!.mID == Currencies.Gold).Sum(item => int.Parse(item.ItemNumLab.text)));
        CheckEqual((shownGold, false), (GoldOwned - gold, Sees("UpgradeUI")));
        CheckEqual((1, 30 + PlayerGrowth.EnergyOfLevel - JewelChips.Energy * grabs), (ChipsOf(WantedChip), Client.PlayerInfo.vim));
        Tap("CloseSweepBtn");
        WaitFor("UpgradeUI");
        Wait(2);
        Tap("UpgradeUI/WhiteBGClose");
        Check(!Sees("refreshBtn"));

        Tap("compositionBtn");
        WaitUntil(() => Reads("You don't have all the chips yet."));
        Tap("jewel3010");
        Wait(2.5f);
        Picture("all-chips");
        Tap("compositionBtn");
        WaitFor("GrabEffectUI");
        Strip("combining", 9, 0.45f);
        Picture("combined");
        Tap("GrabEffectUI/OKBtn");
        CheckEqual((1, 0), (CountOf(3010), ChipsOf(3011)));
        LeaveWorkshop();
    }

    // At the level where the contest opens, one filling of energy is enough for a blue jewel.
    [Leg]
    void FirstJewel()
    {
        const int Level = 13, Tome = 3000;
        EditPlayer(player =>
        {
            (player.Level, player.Experience) = (Level, 0);
            foreach (var hero in player.Heroes.Keys.Except(player.Team).ToList()) player.Heroes.Remove(hero);
            foreach (var hero in player.Team) player.Heroes[hero] = new() { Level = Level };
            foreach (var piece in player.Heroes.Values.SelectMany(hero => hero.Gear)) piece.Level = Level;
        });
        LogInAgain();
        OpenWorkshop();
        Tap($"jewel{Tome}");
        for (var grabs = 0; Enumerable.Range(Tome + 1, 3).FirstOrDefault(chip => ChipsOf(chip) == 0) is > 0 and var missing; grabs++)
        {
            Check(grabs < PlayerGrowth.MaxEnergy / JewelChips.Energy);
            if (Sees("closePlunderBtn")) Tap("closePlunderBtn");
            Tap($"component{missing}");
            Wait(0.5f);
            Tap(RivalButton(0, "grabBtn"));
            WaitUntil(() => Sees("FightResultUI/cardObj1") || Sees("FightResultUI/BackRoom"), 200);
            Wait(3);
            if (Sees("UpgradeUI")) Tap("UpgradeUI/WhiteBGClose");
            if (QuickFightManager.Instance.Outcome!.Won) TurnCard();
            LeaveResult();
            Wait(0.5f);
        }
        if (Sees("closePlunderBtn")) Tap("closePlunderBtn");
        Tap("compositionBtn");
        Tap("GrabEffectUI/OKBtn");
        CheckEqual(3, CountOf(Tome));
        LeaveWorkshop();
    }

    void TurnCard(string? picture = null)
    {
        Tap("FightResultUI/cardObj1");
        Wait(2);
        if (picture != null) Picture(picture);
        Tap(new System.Numerics.Vector2(0, -280));
        Wait(1);
    }

    // No button asks for a grab in real time.
    void StartRealTimeGrab()
    {
        OpenWorkshop();
        Tap($"component{WantedChip}");
        WaitFor("plaerItem0");
        Client.jewelTarget = RivalButton(0, "grabBtn")["grabBtn".Length..];
        (Client.mReadyType, Client.mRunFightType) = (ReadyType.Ready_Jewel, RunFightType.RunFightType_Normal);
        Dialogs.Ask(server => server.JewelFightRequest(Client.jewelTarget));
        WaitForFight();
    }

    // The end is told twice, as by a client whose first answer was lost.
    [Leg]
    void RealTimeGrab()
    {
        StartRealTimeGrab();
        // An even match: whatever the figures of the day, this one is to be won.
        foreach (var rival in Fight.EnemyList) rival.changeHP(rival.NowHP / 2, 0, rival, false);
        WaitUntil(() => Fight.ShowsResult, 200);
        Check(Fight.Win);
        TcpSendBuf.Instance.JewelFightEndRequest(0);
        WaitFor("FightResultUI/cardObj1");
        Wait(1.5f);
        CheckEqual(PlayerGrowth.MaxEnergy - JewelChips.Energy, Client.PlayerInfo.vim);
        TurnCard();
        Picture("result");
        LeaveResult();
        if (Sees("closePlunderBtn")) Tap("closePlunderBtn");
        LeaveWorkshop();
    }

    [Leg]
    void RefusedEnd()
    {
        StartRealTimeGrab();
        EditPlayer(player => player.ChipContest.Rivals.Clear());
        WaitUntil(() => Reads("This rival has moved on. Look for others."), 200);
        Picture("refused");
        Tap("MessageBoxUI/OKBtn");
        WaitForRoom();
        CheckEqual((0, PlayerGrowth.MaxEnergy), (ChipsOf(WantedChip), Client.PlayerInfo.vim));
        Tap($"component{WantedChip}");
        Tap("closePlunderBtn");
        LeaveWorkshop();
    }

    [Leg]
    void LostGrab()
    {
        OpenWorkshop();
        Tap($"component{WantedChip}");
        WaitFor("plaerItem0");
        var grab = RivalButton(0, "grabBtn");
        EditPlayer(player =>
        {
            foreach (var hero in player.Team) player.Heroes[hero] = new();
        });
        LoseReplyTo(() => Tap(grab));
        CheckEqual(GameState.GameState_Room, Client.mGameState);
        Tap(grab);
        WaitUntil(() => Sees("FightResultUI/BackRoom"), 200);
        Picture("defeat");
        LeaveResult();
        Picture("same-rivals");
        CheckEqual((0, PlayerGrowth.MaxEnergy - JewelChips.Energy), (ChipsOf(WantedChip), Client.PlayerInfo.vim));
        Tap("closePlunderBtn");
        LeaveWorkshop();
    }

    [Leg]
    void Melt()
    {
        TapAtHome("smallMenuBtn");
        Tap("JewelMetling");
        Tap("JewelChip_5");
        Picture("furnace");
        Tap("JewelIco");
        Picture("red-jewel");
        Tap("okInfoBtn");
        Tap("JewelChipAddBtn");
        Picture("candidates");
        Tap($"SelectJewel_{UidOf(3030)}");
        Tap("SlideBtnUI/SwitchRightBtn");
        Tap("SlideBtnUI/3BagBtn");
        Tap("PackUI/CloseUI");
        Picture("jewel-in-furnace");
        var (gold, price) = (GoldOwned, TextOf("jewel_chip_combine_cost"));
        Tap("JewelchipCombineBtn");
        Strip("melting", 4, 0.4f);
        WaitFor("JewelMetlingOKBtn");
        Picture("melted");
        Tap("JewelMetlingOKBtn");
        WaitUntil(() => !Sees("blank_box"));
        CheckEqual((price, "1", 1), (Cost.Enough + (gold - GoldOwned), TextOf("JewelChip_5/ItemNumLab"), CountOf(3030)));
        Tap("ChangeToGrabBtn");
        Tap($"jewel{RedTome}");
        Picture("red-chips");
        Tap("ChangeToRedJewelBtn");
        Tap("JewelComponentUI/CloseBtn");
        Tap("smallBtnGroupPanel");
    }

    [Leg]
    void NoJewelsYet()
    {
        EditPlayer(player => player.Jewels.Clear());
        OpenJewelWearer();
        Tap("leftJewel");
        Picture("empty-picker");
        Tap("gotoJewelGrabUI");
        WaitFor("jewel3000");
        Tap("JewelComponentUI/CloseBtn");

        EditPlayer(player => player.Give(RewardItemType.Jewel, 3000, 1));
        Tap("leftJewel");
        PickJewel(0);
        Tap("leftJewel");
        Tap("strongAddBgGrid");
        Picture("nothing-to-feed");
        Tap("findMarblesBtn");
        WaitFor("GetStarSPUI");
        Picture("sources");
        Tap("GetStarSPUI/CloseUI");
        Tap("JewelUI/CloseBtn");
        LeaveJewelWearer();
    }
}
