using protobuf;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class ArenaRoad : Road
{
    const string LongestName = "Wwwwwwwmmmmmmmm";

    static List<PBPVPBaseInfo> Rivals => Client.TcpMessage.mPVPEnemyInfo!.infos;

    /// <summary>The position in the list of the rival just above the player.</summary>
    static int NextRival => Rivals.FindIndex(rival => rival.pid == Client.PlayerInfo.pid) + 1;

    int Owns(mMoneyType money) => ReadPlayer(player => player.Owns(money));

    [Leg]
    void Climb()
    {
        OpenArena();
        Picture("ladder", after: 2.6f);
        Tap("ReCordBtn");
        Picture("empty-log");
        Tap("CloseRecordUI");

        var (rival, diamonds, coins) = (Rivals[NextRival], Owns(mMoneyType.MONEY_DIAMOND), Owns(mMoneyType.MONEY_PVP));
        ScrollTo($"FightBtn{NextRival}");
        Picture("within-reach");
        var offered = int.Parse(TextOf($"EnemyObj_{NextRival}/WinRewardLabel"));
        Tap($"FightBtn{NextRival}");
        WatchDuel("fight");
        WaitFor("PVPRewardUI");
        Picture("new-best");
        CheckEqual(($"{offered}", diamonds + offered), (TextOf("RewardNumLab"), Owns(mMoneyType.MONEY_DIAMOND)));
        Tap("OKBtnSpr");
        CheckEqual(($"{rival.index}", "9/10"), (TextOf("RankLab"), TextOf("attemptsLab")));
        CheckEqual($"+ {Owns(mMoneyType.MONEY_PVP) - coins}", PVPUI.Instance.PVPUI_CoinsChange.text);
        Picture("coins-won", after: 0.3f);

        Tap("SateBtn");
        Picture("tiers");
        Tap("CloseSateUI");
        var rivals = Rivals;
        TapShortOfDiamonds("PayBtn");
        Check(rivals == Rivals, "the same rivals wait");
        diamonds = Owns(mMoneyType.MONEY_DIAMOND);
        Tap("PayBtn");
        Picture("purchase");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => TextOf("attemptsLab") == "10/10");
        CheckEqual(diamonds - ArenaRules.AttemptPrice(0), Owns(mMoneyType.MONEY_DIAMOND));
        Tap("NextBtn");
        Tap("ConvertBtn");
        Picture("shop");
        Tap("ShopUI/CloseUI");
        Tap("PVPUI/RankBtn");
        WaitFor("RankUI/selfRankInfo");
        Picture("ranking");
        CheckEqual($"{rival.index}", TextOf("RankUI/selfRankInfo/rankLabel"));
        Tap("RankUI/CloseBtn");

        // The recording has to come from the server's file.
        Leave("PVPUI");
        LogInAgain(restartServer: true);
        RecordViewRender.Instance.VideoDataDic.Clear();
        OpenArena();
        Tap("ReCordBtn");
        Picture("log");
        var record = ReadPlayer(player => player.ArenaLog[0].Record);
        Tap($"shareRecord{record}");
        Picture("share");
        Tap("share2World");
        Write("shareInput", "Look at that!");
        Picture("comment");
        Tap("shareOk");
        WaitUntil(() => Simulation.Server.IsSharedInChat(record));
        Tap(Screen.PlaceOf(Find("DataRatioBtn")));
        WatchRecording();
        Tap("CloseRecordUI");
        Leave("PVPUI");

        Veteran.Create(Simulation.Server, "eve", Password, "Eve");
        var sharer = Client.PlayerInfo.pid;
        LogInAgain(account: "eve");
        RecordViewRender.Instance.VideoDataDic.Clear();
        TapAtHome("1Chat");
        Tap($"pvpRecord{record}:{sharer}");
        Picture("shared-fight");
        Tap("recordPlayBtn");
        WatchToEnd();
        Tap("DataBtn");
        Picture("shared-damage", after: 2.5f);
        CheckEqual(("Robin", rival.nick_name), (TextOf("SelfTeamLab"), TextOf("EnemyTeamLab")));
        Tap("CloseDataRatioUI");
        Tap("VedioEndBtn");
        WaitForRoom();
        Picture("back-from-link");
        LogInAgain(account: "robin");

        MoveClock(TimeSpan.FromDays(1));
        CollectMail("Arena reward", mMoneyType.MONEY_PVP, ArenaRules.TierOf(rival.index)!.mPVPMoneyNum);
    }

    [Leg]
    void ShareInGuild()
    {
        Veteran.Create(Simulation.Server, "eve", Password, "Eve");
        Simulation.Server.JoinGuild("eve");
        Simulation.Server.JoinGuild(Account);
        OpenArena();
        ScrollTo($"FightBtn{NextRival}");
        Tap($"FightBtn{NextRival}");
        WatchDuel();
        Tap("OKBtnSpr");
        Tap("ReCordBtn");
        var record = ReadPlayer(player => player.ArenaLog[0].Record);
        Tap($"shareRecord{record}");
        Tap("share2Guild");
        Write("shareInput", "[ff0000]No. 1:2");
        Tap("shareOk");
        WaitUntil(() => Simulation.Server.IsSharedInChat(record));

        var link = $"pvpRecord{record}:{Client.PlayerInfo.pid}";
        LogInAgain(account: "eve");
        TapAtHome("1Chat");
        Wait(1);
        Check(!Sees(link), "the world channel has no such line");
        Tap("GuildChatBtn");
        WaitFor(link);
        Picture("guild-line");
        Tap(link);
        Tap("recordPlayBtn");
        WatchRecording();
        LogInAgain(account: "robin");
    }

    [Leg]
    void Run()
    {
        TakePlace(900);
        EditPlayer(player => player.Experience = PlayerGrowth.ExperienceOf(player.Level) - 1);
        OpenArena();
        var coins = Owns(mMoneyType.MONEY_PVP);
        const string below = "QuickFightBtn0";
        Picture("rivals-below");
        Tap(below);
        WaitFor("Fight_2");
        WaitUntil(() => Sees("Fight_2/ItemBase"));
        Tap("Fight_2/ItemBase");
        Check(Sees("TipsUI") && !Sees("completeObj"));
        Tap("Hurry");
        WaitUntil(() => Sees("completeObj"), 3);
        Picture("five-fought");
        CheckEqual((5, -1400f), (RowsOf("sweepGrid").Length, Find("completeObj").Position.Y));
        Check(Owns(mMoneyType.MONEY_PVP) >= coins + 5 * ArenaRules.CoinsOfDefeat && !Sees("UpgradeUI"));
        Tap("CloseSweepBtn");
        WaitFor("UpgradeUI");
        Wait(1.5f);
        Tap("UpgradeUI/WhiteBGClose");

        // Out of energy after two fights.
        EditPlayer(player => player.Energy.Count = 2 * ArenaRules.EnergyPerFight);
        coins = Owns(mMoneyType.MONEY_PVP);
        Tap(below);
        WaitFor("QuickBuyUI");
        Check(RowsOf("sweepGrid").Length == 2 && !Sees("completeObj"));
        PressKey(Engine.Key.Escape);
        Tap("CloseSweepBtn");
        CheckEqual($"+ {Owns(mMoneyType.MONEY_PVP) - coins}", PVPUI.Instance.PVPUI_CoinsChange.text);

        // Out of attempts after three more.
        EditPlayer(player => player.Energy.Count = PlayerGrowth.MaxEnergy);
        Tap(below);
        WaitUntil(() => Reads("No arena fights left"));
        CheckEqual(3, RowsOf("sweepGrid").Length);
        Tap("CloseSweepBtn");
        Tap("ReCordBtn");
        Picture("full-log", after: 3);
        Tap("CloseRecordUI");
        Leave("PVPUI");
    }

    [Leg]
    void TwoAccounts()
    {
        Veteran.Create(Simulation.Server, "bob", Password, LongestName);
        TakePlace(4);
        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = player.Money[mMoneyType.MONEY_PVP] = 987_654_321);
        // The defender has left most of the team at home.
        EditPlayer(player => player.Team = [player.Team[0]]);
        LogInAgain(account: "bob");
        TakePlace(6);
        OpenArena();
        Picture("near-the-top");
        Tap($"FightBtn{Rivals.FindIndex(rival => rival.nick_name == "Robin")}");
        WatchDuel("duel");
        Tap("OKBtnSpr");
        CheckEqual("4", TextOf("RankLab"));
        Leave("PVPUI");

        LogInAgain(account: "robin");
        OpenArena();
        Picture("overtaken");
        Check(TextOf("RankLab") == "6" && PVPUI.Instance.FightLogTips.Enabled && !Sees("PVPRewardUI"));
        Tap("ReCordBtn");
        Picture("attacked");
        CheckEqual((LongestName, "Lost", false), (TextOf("namelab"), TextOf("logGrid/Result"), PVPUI.Instance.FightLogTips.Enabled));
        Tap("CloseRecordUI");
        Tap("SateBtn");
        Picture("high-tier");
        Tap("CloseSateUI");
        Leave("PVPUI");
    }

    [Leg]
    void LostReplies()
    {
        OpenArena();
        var fight = $"FightBtn{NextRival}";
        ScrollTo(fight);
        LoseReplyTo(() => Tap(fight));
        CheckEqual(("9/10", 0), (TextOf("attemptsLab"), ReadPlayer(player => player.ArenaFights)));
        Tap("PayBtn");
        var rivals = Rivals.ConvertAll(static rival => rival.pid);
        LoseReplyTo(() => Tap("MessageBoxUI/OKBtn"));
        CheckEqual("10/10", TextOf("attemptsLab"));
        Check(rivals.SequenceEqual(Rivals.Select(static rival => rival.pid)), "the same rivals wait after a lost connection");
        ScrollTo(fight);
        Tap(fight);
        WatchDuel("fight");
        Tap("OKBtnSpr");
        var place = Rivals[NextRival].index;
        ScrollTo($"FightBtn{NextRival}");
        LoseFightResult($"FightBtn{NextRival}");
        CheckEqual(($"{place}", place), (TextOf("RankLab"), Rivals[NextRival - 1].index));
        MoveClock(TimeSpan.FromDays(1) + TimeSpan.FromMinutes(5));
        WaitUntil(() => TextOf("attemptsLab") == "10/10");
        Tap("PVPUI/CloseUI");

        Tap("cosBtn");
        Wait(1);
        Tap("pointGo");
        LoseReplyTo(() => Tap("fightBtn_0"));
        CheckEqual(("Fights left: 9", "unranked"), (TextOf("fightCount"), TextOf("myPointRank")));
        LoseFightResult("fightBtn_0");
        Check(TextOf("fightCount") == "Fights left: 8" && TextOf("myPointRank") != "unranked");
        Tap("COSPointPVPUI/CloseUI");

        GoToMinute(33);
        WaitUntil(() => !Sees("warLock"));
        Tap("battlefieldGo");
        WaitFor("fightBtn_0");
        place = WarRivals[NextWarRival].rank;
        ScrollTo($"fightBtn_{NextWarRival}");
        LoseFightResult($"fightBtn_{NextWarRival}");
        CheckEqual(($"{place}", place), (TextOf("myPointRank"), WarRivals[NextWarRival + 1].rank));
        Tap("COSWarPVPUI/CloseUI");
        Leave("COSHomeUI");
    }

    /// <summary>The two windows that no button leads to, and the real-time fight behind one of them.</summary>
    [Leg]
    void Versus()
    {
        MainBtnUI.Instance.GoTo("PVPChallengeUI");
        Picture("small-hub");
        foreach (var (entry, window) in ((string, string)[])[("jewelGrabBtn", UIName.JEWEL_COMBINE_UI), ("friendBossBtn", "BossUI")])
        {
            Tap("PVPChallengeUI/" + entry);
            WaitFor(window);
            Wait(1);
            PressKey(Engine.Key.Escape);
        }
        Tap("PVPChallengeUI/mysticalBtn");
        Strip("clouds", count: 6, every: 0.55f);
        WaitUntil(() => Sees("MysticalUI") && !Sees("PVPChallengeUI"));
        Tap("MysticalUI/CloseUI");
        Tap("PVPChallengeUI/pvpBtn");
        WaitFor("EnemyObj_0");
        var rival = Rivals[NextRival];
        (PVPUI.Instance.SelectPlayerID, Client.mReadyType) = (rival.pid, ReadyType.Ready_PVP);
        PVPUI.Instance.GoTo(UIName.SET_ROLE_READY_UI);
        Tap("SetRoleReadyUI/StartFight");
        WaitFor("PKLoadingUI");
        CheckEqual((rival.nick_name, Client.GetNumeral(rival.fightPoint)), (TextOf("m_EnemyName"), TextOf("m_EnemyPower")));
        Picture("versus", after: 2.5f);
        WaitUntil(() => !Sees("PKLoadingUI"));
        var won = FightToResult();
        WaitUntil(() => Sees("cardObj1") || Sees("FightResultUI/BackRoom"));
        PickCard();
        LeaveResult();
        if (won) Tap("OKBtnSpr");
        CheckEqual(won ? rival.index : 1001, ReadPlayer(player => player.BestArenaPlace));
        Tap("PVPUI/CloseUI");
        Tap("PVPChallengeUI/CloseUI");
    }

    /// <summary>The server pays for the fight, but nothing of its answer arrives.</summary>
    void LoseFightResult(string button)
    {
        Wait(1);
        var (player, gold) = (ReadPlayer(player => player), Owns(mMoneyType.MONEY_GOLD));
        Simulation.Network.BreaksWhen = () => player.Owns(mMoneyType.MONEY_GOLD) != gold;
        PlayThroughCut(() => Tap(button));
        CheckEqual(Owns(mMoneyType.MONEY_GOLD), Client.MoneyData[mMoneyType.MONEY_GOLD]);
    }

    /// <summary>Through the hub and home.</summary>
    void Leave(string window)
    {
        Tap(window + "/CloseUI");
        Tap("DailyChallengeUI/CloseUI");
        WaitForHome();
    }

    void TakePlace(int place) => Simulation.Server.TakeArenaPlace(Account, place);

    /// <summary>From the press that starts an instant fight, through its replay and result, back to the room.</summary>
    void WatchDuel(string? picture = null)
    {
        WaitFor("RecordVedioControlUI");
        if (picture != null) Picture(picture, after: 4);
        WaitUntil(() => Sees("cardObj1") || Sees("FightResultUI/BackRoom"), seconds: 150);
        PickCard();
        WaitForResult();
        if (picture != null)
        {
            Picture(picture + "-result", after: 2);
            Tap("FightResultUI/FightData");
            Picture(picture + "-damage", after: 2.5f);
            CheckEqual(QuickFightManager.Instance.FightEnemyData.Count, RowsOf("EnemyHeroGrid").Length);
            Tap("CloseDataRatioUI");
        }
        LeaveResult();
    }

    void WatchRecording()
    {
        WaitFor("RecordVedioControlUI");
        Picture("replay", after: 2);
        Tap("PauseBtn");
        Tap("ExitBtn");
        WaitForRoom();
    }
}
