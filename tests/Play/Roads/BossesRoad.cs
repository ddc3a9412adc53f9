using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class BossesRoad : Road
{
    int Coins => ReadPlayer(player => player.Owns(mMoneyType.MONEY_BOSS));

    int Tickets => ReadPlayer(player => player.BossTickets.Count);

    [Leg]
    void FriendBoss()
    {
        EditPlayer(player => (player.FoundBoss, player.BossSearches, player.Friends) = (null, 0, []));
        MoveClock(TimeSpan.FromHours(1));
        OpenBosses();
        WaitFor("goToDunObj");
        Picture("no-boss");
        Tap("goToDunBtn");
        WaitFor("DungeonMapUI");
        Wait(1.2f);
        Tap("Dungeon_10901");
        Tap("DungeonInfoUI/StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        Check(FightToResult(), "the stage is won");
        LeaveResult(meetsBoss: true);
        Picture("found");
        Tap("MessageWorldBossUI/OKBtn");
        WaitFor("fightBtn1");
        Picture("list");
        Check(!Sees("PlayerInfoUI"), "the player bar doesn't cover the bosses' amounts");

        // It is past 13:00, when a double fight costs one ticket.
        var coins = Coins;
        Tap("fightBtn1");
        Picture("details");
        Tap("doublePlayingBtn");
        Picture("team");
        Check(!Sees("MainBtnUI"), "the home screen's buttons are behind no team");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        Picture("fight", after: 3);
        FightToResult();
        WaitFor(UIName.ATTACK_BOSS_WIN_UI);
        Picture("result");
        CheckEqual((coins + 100, 9), (Coins, Tickets));
        CheckEqual($"Marks: +{(Fight.AllDps + 9) / 10}", TextOf("IntegralNumLab"));
        Tap("OKBtnSpr");
        LeaveResult();
        WaitFor("sharePanel");
        Picture("share");
        Tap("ShareBtn");
        WaitUntil(() => !Sees("sharePanel"));
        Check(ReadPlayer(player => player.FoundBoss!.IsShared && player.DoneToday(Deed.BossShared) == 1));

        Wait(3);
        MoveClock(TimeSpan.FromHours(1));
        CheckEqual("2", TextOf("sweepExpendLabel"));
        coins = Coins;
        Sweep();
        Picture("sweep");
        CheckEqual(coins + int.Parse(TextOf("AttackBOSSWinUI/bossMoneyLabel")), Coins);
        Tap("SweepOk");
        CheckEqual("1/4", TextOf("sliderNum"));
        Sweep();
        Tap("SweepOk");
        WaitFor("goToDunObj");
        Check(!Sees("WorldBOSSInfoUI"), "the last attack closes the details");

        Tap("BossUI/integralBtn");
        Claim(1);
        Picture("milestones");
        Tap("CloseShopUI");
        Tap("BossUI/IntegralBtn");
        Picture("marks");
        LoseReplyTo(() => Tap("hurtRankBtn"));
        WaitFor("PlayerInfo1");
        Picture("best-hit");
        Tap("rewardRuleBtn");
        Picture("rank-rewards");
        Tap("CloseUI2");
        Tap("BossUI/shopBtn");
        Tap("ShopUI/CloseUI");
        Tap("BossUI/CloseBtn");
        WaitForHome();

        MoveClock(TimeSpan.FromDays(1));
        const string RankMail = "Friend boss ranking";
        CollectMail(RankMail, mMoneyType.MONEY_BOSS, ReadPlayer(player => player.Mails.Single(mail => mail.Title == RankMail).Gifts.Single().mNum));
    }

    [Leg]
    void FoundBySweep()
    {
        EditPlayer(player => (player.FoundBoss, player.BossSearches) = (null, 0));
        OpenStage(10808);
        Tap("SaodangBtn10");
        Tap("MessageWorldBossUI/OKBtn");
        WaitFor("fightBtn1");
        Picture("list");
        var runs = ReadPlayer(player => player.DoneToday(Deed.CampaignWin));
        Wait(5);
        CheckEqual(runs, ReadPlayer(player => player.DoneToday(Deed.CampaignWin)));
        Tap("BossUI/CloseBtn");
        WaitForHome();
    }

    [Leg]
    void Friends()
    {
        const string LongName = "[ff0000]WWWWWWW";
        Veteran.Create(Simulation.Server, "bea", Password, LongName);
        var now = Client.GetSynNowTime();
        var (ann, bea) = (Client.PlayerInfo.pid, Simulation.Server.Read("bea", player => player.Pid));
        Simulation.Server.Edit("bea", player =>
        {
            player.Friends = [ann];
            player.FoundBoss!.IsShared = true;
        });
        EditPlayer(player =>
        {
            (player.Friends, player.BossTickets.Count) = ([bea], 2);
            player.FoundBoss = player.CreateFriendBoss(player.Id, now - (long)TimeSpan.FromMinutes(119.8).TotalMilliseconds);
        });
        OpenBosses();
        WaitFor("fightBtn2");
        Picture("two-bosses");
        Tap("fightBtn1");
        WaitUntil(() => Reads("This boss has gone home."), what: "the own boss to leave");
        Picture("gone-home");
        Check(!Sees("WorldBOSSInfoUI") && !Sees("fightBtn2"), "a boss that has left isn't offered");
        CheckEqual(PlayerText.Escape(LongName), TextOf("BossList_1/FinderName"));

        // A sweep whose answer is lost is booked once, and the window goes on.
        Tap("fightBtn1");
        LoseReplyTo(() => Tap("sweepBtn"));
        WaitUntil(() => TextOf("SurplusNumLab") == "1/10");
        CheckEqual(3, Simulation.Server.Read("bea", player => player.FoundBoss!.AttacksLeft));

        // No button chooses the instant fight.
        (Client.mRunFightType, Client.SelDungeonID) = (RunFightType.RunFightType_Quick, 24004);
        TcpSendBuf.Instance.RequestWorldBossStart(Client.SelDungeonID, bea, TcpMessageManage.Instance.WorldBoss!.level, 1);
        WaitFor(UIName.ATTACK_BOSS_WIN_UI);
        CheckEqual($"Damage: {QuickFightManager.Instance.AllDps}", TextOf("DamageNumLab"));
        Tap("OKBtnSpr");
        Tap("PlayingBtn");
        WaitFor("QuickBuyUI");

        LogInAgain(restartServer: true, account: "bea");
        OpenBosses();
        WaitUntil(() => Sees("fightBtn1") && TextOf("BossList_1/ExpeditionNum") == "2/4");
        CheckEqual("Marks: 0 (unranked)", TextOf("BossUI/integralInfoLabel"));
        LeaveBosses();
    }

    void OpenBosses()
    {
        TapAtHome("2Daily");
        Tap("friendBossBtn");
        WaitFor("BossUI");
    }

    void LeaveBosses()
    {
        Tap("BossUI/CloseBtn");
        Tap("DailyChallengeUI/CloseUI");
        WaitForHome();
    }

    void Sweep()
    {
        Tap("sweepBtn");
        WaitFor("SweepOk");
    }

    void Claim(int milestone)
    {
        Tap($"getPointReward{milestone}");
        WaitUntil(() => TextOf($"getPointReward{milestone}/label") == "Claimed" && Sees("ShowRewardMoveUI"));
        WaitUntil(() => !Sees("ShowRewardMoveUI"));
    }
}
