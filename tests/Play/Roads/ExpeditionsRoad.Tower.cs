using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class ExpeditionsRoad : Road
{
    int TowerCoins => ReadPlayer(player => player.Owns(mMoneyType.MONEY_TOWER));

    int TowerDiamonds => ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));

    [Leg]
    void Tower()
    {
        OpenTower();
        Picture("floor");
        Check(TowerUI.Instance.towerShopRedPoint.Enabled, "the fifth floor has unlocked goods");
        Tap("challengeBtn");
        Check(Reads(Dialogs.Text(1437)));
        Tap("blackBg");
        Tap("choiceBtn");
        Tap("choiceEnemy3");
        Strip("chosen", every: 0.2f);
        CheckEqual("9", TextOf("surplusChoiceNumLabel"));
        var coins = TowerCoins;
        FightInTower();
        Strip("beaten", every: 0.25f);
        WaitUntil(() => TextOf("surplusEnemyNumLabel") == "8");
        Tap("choiceEnemy100");
        Picture("all", after: 3);
        FightInTower();
        WaitFor("passFloorPanel");
        Picture("passed");
        CheckEqual(coins + TowerRules.Bounty(Veteran.TowerFloor, [1, 1, 2, 3, 4]).Coins, TowerCoins);
        var (wall, wheel) = (TowerUI.Instance.wallAni[0].tex!.material!, TowerUI.Instance.wheelsRotaAni[0].Owner);
        var (scrolled, turned) = (wall.TexTrans, wheel.Rotation);
        Tap("PassFloderOKButton");
        Wait(0.9f);
        Check(wall.TexTrans != scrolled && wheel.Rotation != turned, "wall and wheels move");
        Strip("ride", every: 0.1f);
        WaitUntil(() => TextOf("curFloorLabel") == "6F");
        Tap("helpBtn");
        Picture("help");
        Tap("HelpUI/CloseUI");
        Tap("TowerUI/rankBtn");
        Picture("ranks");
        Tap("RankUI/CloseBtn");
        Tap("exchangeBtn");
        Tap("ShopUI/CloseUI");
        WaitFor("TowerUI");
        LeaveTower();
    }

    [Leg]
    void TowerResets()
    {
        OpenTower();
        var diamonds = TowerDiamonds;
        ResetTower();
        Picture("offer");
        CheckEqual(diamonds, TowerDiamonds);
        Tap("CloseShopBtn");
        Picture("offer-waits");
        LogInAgain(restartServer: true);
        OpenTower();
        Tap("randomGoods");
        var price = int.Parse(TextOf("nowPirceLabel"));
        TapShortOfDiamonds("TowerUI/buyBtn");
        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = diamonds);
        Wait(0.5f);
        Tap("TowerUI/buyBtn");
        WaitUntil(() => !Sees("randomGoodsPanel"));
        Picture("bought", after: 0.5f);
        CheckEqual(diamonds - price, TowerDiamonds);
        WaitUntil(() => !Sees("ShowRewardMoveUI"));
        var coins = TowerCoins;
        Tap("quickChallengeBtn");
        Picture("sweeping", after: 2.4f);
        WaitFor("sweepCompleteGo");
        Picture("swept");
        CheckEqual(coins + Enumerable.Range(1, Veteran.TowerFloor - 1).Sum(floor => TowerRules.Bounty(floor, [1, 1, 2, 3, 4]).Coins), TowerCoins);
        Tap("CloseSweepBtn");
        WaitUntil(() => TextOf("curFloorLabel") == "5F");
        Picture("second-reset-costs");
        CheckEqual("50", TextOf("resetNeedMoneyLabel"));
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => Sees("freeResetGo"), 90);

        // The reset is booked, and its answer never comes.
        Tap("resetBtn");
        LoseReplyTo(() =>
        {
            Tap("MessageBoxUI/OKBtn");
            WaitFor("WaitingUI");
        });
        Tap("continueFightBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitFor("quickChallengeBtn");
        CheckEqual((1, 1), ReadPlayer(player => (player.Tower.Floor, player.DoneToday(Deed.TowerReset))));
        LeaveTower();
    }

    [Leg]
    void TowerTop()
    {
        EditPlayer(player =>
        {
            player.Tower.Enter(player.Tower.Best = TowerRules.TopFloor);
            player.Money[mMoneyType.MONEY_TOWER] = player.Money[mMoneyType.MONEY_DIAMOND] = 999_999;
            player.Team = [player.Team[0]];
        });
        LogInAgain();
        OpenTower();
        Tap("choiceEnemy100");
        Picture("top", after: 3);
        Tap("challengeBtn");
        Tap("SetRoleReadyUI/StartFight");
        Check(!PlayFight(), "one hero loses on the top floor");
        Picture("lost");
        CheckEqual(11, TowerUI.EnemyList.Sum(kind => kind.value));
        LeaveTower();
        EditPlayer(player => player.Tower.Defeat(player.Tower.Left()));
        OpenTower();
        Picture("empty");
        ResetTower();
        Tap("CloseShopBtn");
        Tap("continueFightBtn");
        Tap("MessageBoxUI/OKBtn");
        Tap("quickChallengeBtn");
        Tap("CloseSweepBtn");
        Picture("stopped", after: 0.3f);
        Tap("quickChallengeBtn");
        Tap("Hurry");
        WaitUntil(() => Sees("sweepCompleteGo"), 15);
        Picture("all-swept");
        Tap("CloseSweepBtn");
        WaitUntil(() => TextOf("curFloorLabel") == "100F");
        LeaveTower();
    }

    [Leg]
    void TowerTrouble()
    {
        OpenTower();
        TapQuickly("choiceEnemy1");
        Tap("challengeBtn");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        EditPlayer(player => player.Fight = null);
        Tap("ControlUI/auto");
        WaitUntil(() => Reads("This fight is over."), 120);
        Tap("MessageBoxUI/OKBtn");
        WaitForRoom();
        WaitUntil(() => Sees("TowerUI") && TextOf("surplusChoiceNumLabel") == "9");
        CheckEqual("11", TextOf("surplusEnemyNumLabel"));

        Veteran.Create(Simulation.Server, "bob", Password, "Bob");
        LogInAgain(account: "bob");
        OpenTower();
        CheckEqual(("10", 0), (TextOf("surplusChoiceNumLabel"), TowerUI.EnemyList.Count));
        LeaveTower();
    }

    void OpenTower()
    {
        OpenChallengeHub("towerBtn");
        WaitUntil(() => Sees("TowerUI") && TextOf("curFloorLabel") != "");
        Wait(0.5f);
    }

    void LeaveTower()
    {
        Tap("TowerUI/CloseUI");
        Tap("DailyChallengeUI/CloseUI");
    }

    void FightInTower()
    {
        Tap("challengeBtn");
        Tap("SetRoleReadyUI/StartFight");
        Check(PlayFight(), "the tower fight is won");
    }

    void ResetTower()
    {
        Tap("resetBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitFor("randomGoodsPanel");
    }
}
