using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class ExpeditionsRoad
{
    [Leg]
    void Island()
    {
        OpenIsland();
        var team = Client.FormationList.ToList();
        EditPlayer(player =>
        {
            var points = player.Island!.Points;
            (points[0], points[1]) = (points[0] with { Kind = IslandEncounter.Rival }, points[1] with { Kind = IslandEncounter.FreePass });
        });
        Picture("map");
        Tap("CZButton");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => Reads("You are on the beach already. Fight somebody first."));
        Wait(3);
        Hold("Dungeon_4_SBOX", 0.4f, () =>
        {
            CheckEqual("15000+", TextOf("mNoPassTipsLab"));
            Picture("worth", after: 0.1f);
        });
        Tap("Dungeon_3");
        WaitUntil(() => Reads("First through the gate with the lantern."));
        Tap("Dungeon_1");
        Picture("doors");
        Tap("DoorBtn_Right");
        Picture("door-opens");
        WaitUntil(() => !Sees("mFXWindow"));
        Picture("rivals");
        Hold("ResultDoor_Right", 0.4f, () => Picture("rival-tips", after: 0.1f));
        Tap("CloseUIResultWindow");
        Tap("Dungeon_1");
        WaitFor("mResultWindow");
        CheckEqual((260, false), ((int)Find("GoFightBtn").Position.X, Sees("mFXWindow")));
        Check(FightOnIsland(), "the rivals are beaten");
        var wounds = ReadPlayer(player => player.Island!.Heroes);
        Check(wounds.Count == team.Count && wounds.Values.Any(hero => hero.Life < hero.FullLife), "the server keeps the wounds");
        Hold("Dungeon_1", 0.6f, () => Picture("beaten-tips", after: 0.3f));

        var (gold, coins) = (Holds(Currencies.Gold), GrimCoins);
        Tap("Dungeon_2_SBOX");
        Tap("Dungeon_2_SBOX");
        WaitFor("mBoxResultWindow");
        Picture("box");
        CheckEqual((gold + IslandRules.BoxGold(1, Veteran.Level), coins + IslandRules.BoxCoins(1, Veteran.Level)),
            (Holds(Currencies.Gold), GrimCoins));
        Tap("BoxOKButton");
        Tap("Dungeon_3");
        Tap("DoorBtn_Left");
        Tap("CloseUIResultWindow"); // a free door lets the player pass either way
        Tap("Dungeon_4_SBOX");
        Tap("BoxOKButton");

        Tap("Dungeon_5");
        Tap("DoorBtn_Center");
        Hold("ResultDoor_Center", 0.4f, () => Picture("boss", after: 0.1f));
        Check(FightOnIsland(() => Check(Fight.RoleList.TrueForAll(hero => hero.NowHP <= wounds[hero.RoleData.mID].Life + hero.MaxHP / 5))));
        CheckEqual(6, ORVMapUI.Instance.currentPoint);
        Picture("further");
        Tap("DHButton");
        Tap("ShopUI/CloseUI");
        Tap("RuleButton");
        Picture("rules");
        Tap("CloseRuleBtn");
        LeaveIsland();
        Check(team.SequenceEqual(Client.FormationList) && team.SequenceEqual(ReadPlayer(player => player.Team)));
    }

    [Leg]
    void IslandLost()
    {
        OpenIsland();
        var team = ReadPlayer(player => player.Team);
        EditPlayer(player => player.Island!.Points[0] = player.Island.Points[^1] with { Kind = IslandEncounter.Rival });
        Tap("Dungeon_1");
        Tap("DoorBtn_Left");
        // On its own level one well-led hero can beat a rival's whole team.
        EditPlayer(player => player.Heroes[team[0]].Level = 1);
        ChooseTeam();
        for (var others = team.Count - 1; others > 0; others--)
        {
            Tap("DungeonReadyUI/Sel1");
            Wait(0.5f);
        }
        Tap("DungeonReadyUI/StartFight");
        Check(!FinishOnIsland(), "one hero is too few");
        var run = ReadPlayer(player => player.Island!);
        CheckEqual((1, false), (ORVMapUI.Instance.currentPoint, run.IsPassed));
        Check(IslandRun.HasFallen(run.Heroes, team[0]), "the hero has fallen");
        Check(run.Enemies.Values.Any(enemy => enemy.Life < enemy.FullLife), "the rivals keep their wounds");
        EditPlayer(static player =>
        {
            var (rival, wounds) = player.Island!.Enemies.First();
            player.Island.Enemies[rival] = wounds with { Life = wounds.FullLife / 3 };
        });
        run = ReadPlayer(player => player.Island!);

        Tap("Dungeon_1");
        WaitFor("mResultWindow");
        Hold("ResultDoor_Left", 0.4f, () =>
        {
            Picture("wounded-rivals", after: 0.1f);
            foreach (var (rival, left) in run.Enemies)
                CheckEqual((float)left.Life / left.FullLife, Find($"TipsHeadObj{rival}").GetBelow<UIFilledSprite>()!.fillAmount);
        });
        ChooseTeam();
        CheckEqual(string.Join(' ', team[1..]), string.Join(' ', DungeonReadyUI.Instance.AllList));
        ScrollTo($"Role{team[0]}");
        CheckEqual($"Role{team[0]}", RowsOf("RoleGrid")[^1]); // below those who can step in
        Tap($"Role{team[0]}");
        WaitUntil(() => Reads("Worn out"));
        Picture("reserves");
        Tap("DungeonReadyUI/StartFight");
        WaitUntil(() => Fight.FightState == FightState.FightState_ReadyFight);
        CheckEqual(string.Join(' ', run.Enemies.Where(enemy => enemy.Value.Life > 0).Select(enemy => (enemy.Key, enemy.Value.Life))),
            string.Join(' ', Fight.EnemyList.Select(enemy => (enemy.RoleData.mID, enemy.NowHP))));
        WaitForFight();
        Tap("ControlUI/PauseBtn");
        Tap("ControlUI/ExitBtn");
        WaitUntil(() => Sees("ORVMapUI") && !Sees("WaitingUI"));
        CheckEqual((1, 1), (ORVMapUI.Instance.currentPoint, ReadPlayer(player => player.Island!.Heroes.Count)));
        LeaveIsland();
        CheckEqual(team[0], Client.FormationList[0]);
    }

    [Leg]
    void IslandEnd()
    {
        OpenIsland();
        EditPlayer(player => (player.Island!.Point, player.Island.IsPassed) = (IslandRules.Points, true));
        LogInAgain(restartServer: true);
        OpenIsland();
        Tap("CZButton");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => Reads("Nobody guards the next box. Open it first."));
        Picture("last-box", after: 2.5f);
        Tap("Dungeon_24_LBOX");
        WaitFor("GetRoleUI");
        Wait(6);
        Tap("GetRoleUI/CloseUIBtn");
        Picture("lumi");
        CheckEqual(4, RowsOf("mRewardGrid").Length);
        Tap("BoxOKButton");
        Check(!Sees("selObj") && Sees("crossed"), "the run is over");
        Picture("crossed");
        Tap("CZButton");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => ORVMapUI.Instance.currentPoint == 1);
        Tap("CZButton");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => Reads("The next boat leaves tomorrow."));
        Picture("restarted", after: 3);
        CheckEqual((1, "Restarts left: 0"), (ORVMapUI.Instance.currentPoint, TextOf("remainTimesLab")));
        GuardIsland();
        EditPlayer(static player => player.Island!.Heroes = player.Heroes.Keys.ToDictionary(static hero => hero,
            static hero => new IslandUnit(BattleUnit.KeyOf(mine: true, hero), Life: 0, FullLife: 900, CoolDowns: [])));
        Tap("ORVMapUI/CloseUI");
        OpenIsland();
        Tap("Dungeon_1");
        Tap("DoorBtn_Left");
        ChooseTeam();
        Tap("DungeonReadyUI/StartFight");
        WaitUntil(() => Reads("Everybody is worn out. The next boat leaves tomorrow."));
        Tap("DungeonReadyUI/CloseUI");
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => TextOf("remainTimesLab") == "Restarts left: 1");
        LeaveIsland();
    }

    // Here the player's bar and the shortcuts lie over every dialog.
    [Leg]
    void IslandShortcuts()
    {
        OpenIsland();
        EditPlayer(static player => player.Money[mMoneyType.MONEY_DIAMOND] = 0);
        OpenDiamondShop();
        Tap("PlayerInfoUI/AddVim");
        Tap("QuickBuyUI/CloseUI");
        OpenDiamondShop();
        Tap("SlideBtnUI/SwitchRightBtn");
        Tap("3BagBtn");
        Picture("bag");
        Tap("PackUI/CloseUI");
        LeaveIsland();

        void OpenDiamondShop()
        {
            Tap("PlayerInfoUI/AddTili");
            Tap("QuickBuyUI/BuyBtn");
            Tap("MessageBoxUI/OKBtn");
            WaitFor("RechargeUI/CloseBtn");
        }
    }

    void LeaveIsland()
    {
        Tap("ORVMapUI/CloseUI");
        Tap("GrimholdUI/CloseUI");
        Tap("DailyChallengeUI/CloseUI");
        WaitForHome();
    }

    void OpenIsland()
    {
        if (!Sees("GrimholdUI")) OpenChallengeHub("grimholdBtn");
        Picture("way");
        Tap("islandBtn");
        WaitUntil(() => Sees("ORVMapUI") && !Sees("WaitingUI"));
        Wait(0.3f);
    }

    void ChooseTeam()
    {
        Tap("GoFightBtn");
        WaitFor("DungeonReadyUI");
        Picture("team");
    }

    bool FightOnIsland(Action? atStart = null)
    {
        ChooseTeam();
        Tap("DungeonReadyUI/StartFight");
        return FinishOnIsland(atStart);
    }

    /// <summary>From the start of the fight back to the map. True if it was won.</summary>
    bool FinishOnIsland(Action? atStart = null)
    {
        WaitForFight();
        atStart?.Invoke();
        Picture("fight", after: 4);
        var won = FightToResult();
        WaitFor("BackRoom");
        Picture("result");
        LeaveResult();
        WaitUntil(() => Sees("ORVMapUI") && !Sees("WaitingUI"));
        return won;
    }
}
