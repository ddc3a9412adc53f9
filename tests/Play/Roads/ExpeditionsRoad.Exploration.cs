using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class ExpeditionsRoad
{
    const string LongestName = "Wwwwwwwmmmmmmmm";

    int Diamonds => ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));

    int Holds(int item) => ReadPlayer(player => Currencies.OfItem(item) is { } money ? player.Owns(money) : player.Owns(item));

    [Leg]
    void Exploration()
    {
        OpenExploration();
        Picture("maps");
        Tap("map5");
        Check(Reads("clear Harbour Errands first"));
        var diamonds = Diamonds;
        Tap("map4");
        Picture("guards", after: 2);
        Hold(RowsOf("EnemyTable")[0], 0.4f, () => Check(Sees("TipsUI")));
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/CloseUI");
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        Check(PlayFight(), "the guards are beaten");
        CheckEqual(diamonds + 50, Diamonds);

        Tap("map4/addBtn");
        Picture("introduction");
        Tap("AddDungeonHeroBtn");
        Tap("Page1");
        Picture("heroes");
        Tap("RoleInfo_101");
        Tap("CheckBox_Type2");
        Check(Reads(Dialogs.Text(5803)));
        Tap("CheckBox_Time1");
        Picture("start", after: 2.5f);
        var (energy, price) = (ReadPlayer(player => player.Energy.Count), int.Parse(TextOf("costNum")));
        Tap("StartFightBtn");
        WaitFor("mysticalLeftResult");
        CheckEqual(energy - price, ReadPlayer(player => player.Energy.Count));
        MoveClock(TimeSpan.FromHours(2.1));
        Picture("on-the-way", after: 1.5f);
        CheckEqual(5, TextOf("logLabel").Split('\n').Length);
        Tap("CloseMysticalInfoUI");
        Tap("map1/addBtn");
        Tap("AddDungeonHeroBtn");
        Check(!Sees("RoleInfo_101") && Sees("RoleInfo_" + ReadPlayer(player => player.Team.First(hero => hero != 101))), "Wren is out");
        Tap("CloseChooseHeroPanel");
        Tap("CloseMysticalInfoUI");

        MoveClock(TimeSpan.FromHours(2));
        Picture("back");
        Tap("map4");
        Picture("finds", after: 1.5f);
        var finds = ExplorationRules.Yield(MysticalUI.Instance.CurrentSearchMystical);
        var before = finds.ConvertAll(find => Holds(find.mId));
        PressKey(Key.Enter);
        WaitFor("ShowRewardUI");
        Picture("claimed");
        Check(finds.Select((find, i) => Holds(find.mId) == before[i] + find.mNum).All(paid => paid), "what is shown is given");
        Tap("ShowRewardUI/CloseRewardPanel");
        WaitFor("map4/addBtn");
        LeaveExploration();
    }

    [Leg]
    void ExplorationHelp()
    {
        Veteran.Create(Simulation.Server, "bob", Password, LongestName);
        var (ownId, now) = (Client.PlayerInfo.pid, Client.GetSynNowTime());
        Simulation.Server.Edit("bob", bob =>
        {
            bob.Friends = [ownId];
            bob.Explore(2, ExplorationRules.CostCode(0, 2), 101, now - 3_600_000, new(1)).Collapse = new(203, now - 60_000);
        });
        var bobsId = Simulation.Server.Read("bob", bob => bob.Pid);
        EditPlayer(player => player.AddFriend(bobsId));
        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = 987_654_321);
        OpenExploration();
        Tap("helpFriendBtn");
        Picture("friends");
        var diamonds = Diamonds;
        VisitFriend(bobsId);
        Picture("friends-maps");
        Tap("map1");
        Check(Reads(Dialogs.Text(5806)));
        Tap("map2");
        Picture("collapsed", after: 2.5f);
        Tap("HelpFriendInResultBtn");
        WaitFor("mysticalHelpPanel");
        Picture("helped");
        CheckEqual((diamonds + 5, "Robin"), (Diamonds, Simulation.Server.Read("bob", bob => bob.Explorations[2].Rescue?.Helper)));
        Tap("HelpSuccessBtn");
        Check(Reads("Robin brought the bear a cushion") && !Sees("HelpFriendInResultBtn"));
        Tap("CloseMysticalInfoUI");

        Tap("helpFriendBtn");
        VisitFriend(Veteran.Friends[0]);
        var collapsed = $"map{MysticalUI.Instance.mysticalOfMaps.Find(map => map.bollapse == 1)!.id}";
        Check(Screen.Reachable(collapsed) != null, "the friend's chart shows who calls for help");
        Tap(collapsed);
        LoseReplyTo(() => Tap("HelpFriendInResultBtn"));
        WaitUntil(() => TextOf("lastHelpNumLabel").EndsWith('1'));
        CheckEqual((diamonds + 10, false), (Diamonds, MysticalUI.Instance.IsOnMySelfMysticalUI));
        Check(!Sees("HelpFriendInResultBtn"), "the page shows that the help has arrived");
        Tap("CloseMysticalInfoUI");
        Tap("BackBtn");
        WaitFor("map1/addBtn");

        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => TextOf("lastHelpNumLabel").EndsWith('3'));
        EditPlayer(player => player.Friends.Clear());
        Tap("helpFriendBtn");
        Picture("no-friends");
        Tap("CloseHelpFriendBtn");
        LeaveExploration();

        Simulation.Server.Edit("bob", bob => bob.ExplorationMaps = 6);
        LogInAgain(restartServer: true, account: "bob");
        OpenExploration();
        Picture("far-maps");
        Check(Screen.Reachable("map7") != null, "the chart has scrolled to the next guards");
        ScrollTo("map2");
        Tap("map2");
        Check(Reads("Robin brought the bear a cushion"), "the rescue outlasts a restart");
        Tap("CloseMysticalInfoUI");
        Wait(1);
        Check(Screen.Reachable("map2") != null, "the chart stays where it was scrolled");
        Tap("helpFriendBtn");
        VisitFriend(ownId);
        Tap("BackBtn");
        WaitUntil(() => !Sees("cloudObj") && !Sees("BackBtn"));
        Check(Screen.Reachable("map7") != null, "back from a friend's, the chart shows the next guards");
        Tap("helpFriendBtn");
        VisitFriend(ownId);
        Check(Screen.Reachable("map1") != null, "a friend's chart begins at its left end");
        Tap("BackBtn");
        WaitUntil(() => !Sees("cloudObj") && !Sees("BackBtn"));
        LeaveExploration();
    }

    void OpenExploration()
    {
        OpenChallengeHub("mysticalBtn");
        WaitUntil(() => Sees("MysticalUI") && !Sees("DailyChallengeUI"));
    }

    void VisitFriend(string pid)
    {
        WaitFor("helpFriendPanel");
        ScrollTo($"friend_{pid}");
        Tap($"friend_{pid}/EnterBtn");
        WaitUntil(() => !Sees("cloudObj") && !Sees("helpFriendPanel"));
    }

    void LeaveExploration()
    {
        Tap("MysticalUI/CloseUI");
        Tap("DailyChallengeUI/CloseUI");
    }
}
