using protobuf;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

sealed partial class ExpeditionsRoad
{
    static PBSpiritHomeResponse Paddock => Client.TcpMessage.spiritHomeResponse!;

    [Leg]
    void PetDungeon()
    {
        OpenChallengeHub("petDunBtn");
        Picture("map");
        Hold("hpTips", 0.5f, () => Picture("pool", after: 0.1f));
        Tap("box0");
        WaitUntil(() => Reads("Beat the teams before this box first."));
        Tap("resetBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => Reads("You are at the start already. Fight a team first."));
        Wait(3);
        Tap("enemy1");
        Picture("locked", after: 2);
        foreach (var button in (string[])["fight", "quickFight"])
        {
            Tap(button);
            WaitUntil(() => Reads("One team after the other, please."));
            Check(!Sees("SetRoleReadyUI") && !Sees("quickFightTipsPanel"), "a locked team is refused at once");
            Wait(3);
        }
        Tap("closePlayerInfo");
        Tap("enemy0");
        Picture("enemy", after: 2);
        var acorns = Holds(9012);
        Tap("fight");
        Tap("SetRoleReadyUI/CloseUI");
        Tap("fight");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        Picture("fight", after: 4);
        Check(PlayFight(), "the first team is beaten");
        CheckEqual((acorns + 7, 1), (Holds(9012), Paddock.open));

        Tap("enemy1");
        Tap("quickFight");
        Tap("todayHideBtn");
        Picture("question");
        Tap("quickFightTipsPanel/OKBtn");
        Picture("scuffle");
        WaitFor("RecordGo");
        Picture("won");
        Tap("CloseRecord");
        while (Paddock.open < 3) FightQuickly();
        CheckPaddockAgrees();
        Picture("box-earned");

        Tap("box0");
        Picture("cards", after: 0.5f);
        var box = ReadPlayer(player => player.PetDungeon!.Boxes[0]);
        var prize = PetDungeonRules.Prizes([box.Cards[box.Prize]])[0];
        var held = Holds(prize.mId);
        Picture("cards-down", after: 1.6f);
        Tap("cardObj1");
        WaitFor("allCardBtn");
        Picture("card-drawn");
        CheckEqual((RewardCell.NameOf(prize), held + prize.mNum), (TextOf("cardObj1/itemNameLab"), Holds(prize.mId)));
        TapShortOfDiamonds("allCardBtn");
        var diamonds = Diamonds;
        Tap("allCardBtn");
        Tap("MessageBoxUI/OKBtn");
        Tap("ShowRewardUI/CloseRewardPanel");
        CheckEqual(diamonds - 60 + PetDungeonRules.Prizes(box.Cards).Where(card => card.mId == Currencies.Diamonds).Sum(card => card.mNum), Diamonds);
        Tap("closeCard");
        Tap("PetDungeonMapUI/shopBtn");
        Tap("ShopUI/CloseUI");

        // The pool carries a team past the second box, but seldom to the end.
        while (Paddock.curLife > 0 && Paddock.open < Paddock.info.Count) FightQuickly();
        Check(Paddock.open >= 6, $"one pool beats {Paddock.open} teams");
        CheckPaddockAgrees();
        LeavePaddock();
    }

    [Leg]
    void PetDungeonWounds()
    {
        EditPlayer(player => (player.PetDungeon!.Beaten, player.PetDungeon.Life, player.Team) = (11, 15_000, [.. player.Team.Take(2)]));
        EditPlayer(player => (player.Money[mMoneyType.MONEY_PET], player.Name) = (987_654_321, LongestName));
        LogInAgain(restartServer: true);
        OpenChallengeHub("petDunBtn");
        Tap("enemy11");
        Tap("fight");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        Tap("ControlUI/PauseBtn");
        Tap("ControlUI/ExitBtn");
        WaitForRoom();
        CheckEqual(15_000, Paddock.curLife);

        Tap("quickFight");
        Tap("quickFightTipsPanel/OKBtn");
        WaitFor("RecordGo");
        Picture("lost");
        Tap("CloseRecord");
        Picture("wounds");
        var wounded = Paddock.info[11].infos.Sum(hero => hero.attrs[0]);
        Check(wounded < Paddock.info[11].life.Sum(full => full.value), "the enemy keeps its wounds");
        Tap("fight");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        CheckEqual(Paddock.info[11].infos.Count(hero => hero.attrs[0] > 0), Fight.EnemyList.Count);
        Check(!PlayFight(), "two heroes are too few");
        CheckPaddockAgrees();
        Check(Paddock.curLife == 0 && !Sees("enemyInfoPanel"), "the pool is empty");
        Picture("worn-out");

        var diamonds = Diamonds;
        Tap("topUpBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => TextOf("hpLabel") == "100%");
        CheckEqual((diamonds - 50, "1"), (Diamonds, TextOf("resetLifeLab")));
        Tap("resetBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => Reads("Open your boxes first."));
        Picture("boxes-first");
        for (var box = 0; box < 3; box++)
        {
            ScrollTo($"box{box}");
            Tap($"box{box}");
            Tap("cardObj0");
            Tap("closeCard");
        }
        Tap("resetBtn");
        LoseReplyTo(() => Tap("MessageBoxUI/OKBtn"));
        WaitUntil(() => TextOf("resetNumLab") == "0" && Paddock.open == 0);
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => TextOf("resetNumLab") == "1" && TextOf("resetLifeLab") == "2");
        LeavePaddock();
    }

    [Leg]
    void PetDungeonRefusedEnd()
    {
        OpenChallengeHub("petDunBtn");
        Tap("enemy0");
        Tap("fight");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        EditPlayer(player => player.PetDungeon!.Fight = null);
        Tap("ControlUI/auto");
        WaitUntil(() => Reads("This fight is over."), 120);
        Tap("MessageBoxUI/OKBtn");
        WaitForRoom();
        CheckPaddockAgrees();
        LeavePaddock();
    }

    void FightQuickly()
    {
        if (!Sees("enemyInfoPanel")) Tap($"enemy{Paddock.open}");
        Tap("quickFight");
        Tap("CloseRecord");
    }

    /// <summary>The client patches its record after each fight, and has to arrive where the server has.</summary>
    void CheckPaddockAgrees()
    {
        var run = ReadPlayer(player => player.PetDungeon!);
        CheckEqual((run.Beaten, run.Life), (Paddock.open, (int)Paddock.curLife));
        foreach (var (hero, life) in run.RivalLife) CheckEqual(life, Paddock.info[run.Beaten].infos.Find(each => each.hid == hero)!.attrs[0]);
    }

    void LeavePaddock()
    {
        Tap("PetDungeonMapUI/CloseUI");
        Tap("DailyChallengeUI/CloseUI");
    }
}
