using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class GuildRoad : Road
{
    const string Ok = "MessageBoxUI/OKBtn", LongName = "WWWWWWWWWWWWWWW";
    const int Frogs = 111;

    int Diamonds => ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));

    int Coins => ReadPlayer(player => player.Owns(mMoneyType.MONEY_GUILD));

    T ReadGuild<T>(Func<Guild, T> read) => Simulation.Server.ReadGuild(read, Account);

    [Leg]
    void Join()
    {
        OpenLane();
        Picture("list");
        Tap("prePageBtnObj");
        WaitUntil(() => Reads("first page"));
        Tap("nextPageBtnObj");
        WaitUntil(() => TextOf("pageLabel") == "Page 2");
        Tap("nextPageBtnObj");
        WaitUntil(() => TextOf("pageLabel") == "Page 3");
        Wait(3);
        Picture("last page");
        Search("12a");
        WaitUntil(() => Reads("only digits"));
        Wait(3);
        Search("108");
        WaitUntil(() => Reads("SeaDogs"));
        Picture("search");
        TapJoin();
        WaitUntil(() => Reads("You have knocked"));
        CheckEqual("", Client.PlayerInfo.guild);
        Search("103");
        WaitUntil(() => Reads("Picnic"));
        TapJoin();
        WaitForHall();
        Wait(3);
        Picture("hall");
        Check(!Sees("GuildControlObj"));
        WaitUntil(() => GuildUI.Instance.AIRole.bMove, seconds: 900);
        Strip("the mascot walks", every: 0.45f);

        Tap(Screen.PlaceOf(Find("GuildMemberGrid/namelab")));
        WaitFor("guildRoleDetailPanel");
        Picture("a member's card");
        PressKey(Key.Escape);
        // No button leads to this panel.
        GuildUI.Instance.GuildPlayerInfoPanel.Active = true;
        Tap("PriChatObj");
        WaitFor("ChatUI");
        CheckEqual(GuildUI.Instance.SelMemberID, ChatUI.Instance.SelMemberInfo.pid);
        Wait(1);
        PressKey(Key.Escape);
        WaitForHall();

        var coins = Coins;
        Tap("PraiseBtn");
        Picture("praise");
        Tap("PraiseInfo_2");
        WaitUntil(() => !Sees("GuildPraiseUI"));
        CheckEqual(coins + 50, Coins);
        Wait(4);
        Tap("GuildHireObj");
        WaitFor("GuildHireUI");
        Picture("own hero");
        Tap("GoTeamObj");
        Picture("who serves");
        PressKey(Key.Escape);
        Tap("Page2");
        Picture("the guild's heroes");
        Tap("CloseGuildHireUI");
        Tap("GuildShopObj");
        Tap("ShopUI/CloseUI");

        Tap("GuildExitBtnObj");
        Tap(Ok);
        WaitForHome();
        CheckEqual(0, ReadPlayer(player => player.GuildId));
    }

    [Leg]
    void SignIn()
    {
        Simulation.Server.JoinGuild(Account);
        OpenHall();
        Tap("GuildSignObj");
        Picture("kinds");
        CheckEqual(("190/190", "full"), (TextOf("guildSignPanel/progressLabel"), TextOf("signItem2/activeLabel")));
        Tap("signItem3");
        WaitUntil(() => Reads("Needs VIP 2"));
        Wait(3);
        var (diamonds, coins) = (Diamonds, Coins);
        Tap("signItem2");
        Tap(Ok);
        WaitFor("guildSignResultPanel");
        Picture("signed");
        CheckEqual("full", TextOf("guildSignResultPanel/reward3"));
        CheckEqual((diamonds - 20, coins + 200), (Diamonds, Coins));
        Tap("guildSignResultPanel/OKBtn");
        var prize = GuildRules.BoxReward(3, 3)!;
        var owned = ReadPlayer(player => player.Owns(prize.mId));
        Tap("box2");
        Picture("box");
        PressKey(Key.Enter);
        Picture("opened");
        CheckEqual(owned + prize.mNum, ReadPlayer(player => player.Owns(prize.mId)));
        Wait(4);
        Tap("box2");
        Check(Sees("getedBoxBtn") && !Sees("getBtn"));
        Tap("CloseBoxDetialUI");

        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => !Sees("signed"));
        Tap("signItem1");
        LoseReplyTo(() => Tap(Ok));
        CheckEqual(coins + 250, Coins);
        Tap("CloseSignUI");
        Tap("GuildLogBtnObj");
        WaitFor("GuildLogPanel");
        Picture("log");
        Tap("CloseGuildLogUI");
        Tap("GuildUI/CloseUI");
    }

    [Leg]
    void Found()
    {
        OpenLane();
        Tap("CreateGuildBtnObj");
        Tap("ChangeGuildIconBtn");
        Tap("MarkIconSprBtn");
        Picture("pictures");
        Tap("MarkIcon_1018");
        Tap("MarkIconFrameSprBtn");
        Picture("frames");
        Tap("MarkIconFrame_3");
        Picture("emblem");
        Tap("ChangeOKBtn");
        Write("foundingPanel/input", "Larks");
        Picture("founding");
        var diamonds = Diamonds;
        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = 499);
        Wait(1);
        Tap("CreateGuildBtn");
        Tap(Ok);
        WaitFor("MarketUI");
        Wait(1);
        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = diamonds);
        Tap("MarketUI/CloseUI");
        WaitFor("foundingPanel");
        Picture("back from the diamond shop");
        CheckEqual("Larks", TextOf("CreateGuildNameLab"));
        Tap("CreateGuildBtn");
        Tap(Ok);
        WaitForHall();
        CheckEqual((diamonds - 500, (1018, 3)), (Diamonds, ReadGuild(guild => (guild.Icon, guild.Frame))));
        Picture("new hall");
        Tap("GuildTaskObj");
        WaitUntil(() => Reads("Opens at guild level 2."));
        Wait(3);

        Tap("GuildControlObj");
        Picture("menu");
        Tap("GuildApplyBtnObj");
        WaitFor("GuildApplyOKBtn");
        Picture("applications");
        PressScrolled("GuildApplyGrid", () =>
        {
            Tap($"{RowsOf("GuildApplyGrid")[2]}/GuildApplyOKBtn");
            WaitUntil(() => TextOf("GuildApplyMemberNumLab").StartsWith("2/"));
        });
        for (var members = 3; members <= 13; members++)
        {
            TapQuickly("GuildApplyOKBtn");
            WaitUntil(() => TextOf("GuildApplyMemberNumLab").StartsWith($"{members}/"));
        }
        Picture("no applications");
        CheckEqual(2, ReadGuild(guild => guild.Level));
        Tap("CloseGuildApplyUI");

        Tap("GuildMemberColBtnObj");
        Tap("MemberColDevoteBtn");
        Picture("members");
        Tap("MemberColLastTimeBtn");
        var row = RowsOf("GuildControlUI/GuildMemberGrid")[1]; // below the founder's own
        var pid = row.Split('_')[1];
        Tap(row);
        Picture("member");
        ActOnMember("MemberAppointBtn", pid, GuildJob.Manager);
        Picture("appointed");
        Tap(row);
        Tap("RemoveJobBtn");
        WaitUntil(() => !Sees("GuildMemberInfoPanel"));
        CheckEqual(GuildJob.Member, ReadGuild(guild => guild.Member(pid)!.Job));
        Tap(row);
        ActOnMember("MemberRemoveBtn", pid, null);
        Tap("CloseGuildMemberColUI");
        Tap("CloseGuildControlUI");
        Tap("GuildExitBtnObj");
        Tap(Ok);
        WaitUntil(() => Reads("A leader leaves last. Hand over first."));
        Picture("leader-stays");
        Tap("GuildControlObj");

        Tap("GuildTaskBtnObj");
        WaitFor("task_2");
        Tap("GuildTaskUI2/CloseUI");
        Tap("GuildDelBtnObj");
        Picture("question before the end");
        Tap(Ok);
        WaitForHome();
        CheckEqual("", Client.PlayerInfo.guild);
    }

    [Leg]
    void Settings()
    {
        FoundOnServer("Larks");
        OpenHall();
        Tap("GuildControlObj");
        Tap("GuildSetBtnObj");
        Tap("rightChangeLevelBtn");
        for (var times = 0; times < 2; times++) Tap("leftChangeLevelBtn");
        Tap("leftChangeGuildTypeBtn");
        Tap("InsertOpenCloseBtn");
        Picture("door");
        Save("ChangeGuildSettingOKBtn");
        CheckEqual((GuildMode.Open, 15), ReadGuild(guild => (guild.Mode, guild.EntryLevel)));

        var notice = "[ff0000]Tea at five, bosses at six. Whoever takes the last biscuit bakes the next tin, and that means you too, Ferdinand";
        Tap("GuildChagneNoticeBtnObj");
        Write("noticeInput", notice);
        Picture("notice");
        Save("ChangeNoticeOKBtn");
        CheckEqual(notice, ReadGuild(guild => guild.Notice));

        var diamonds = Diamonds;
        Tap("GuildMarkBtnObj");
        Save("ChangeOKBtn");
        CheckEqual((1012, 2, false), ReadGuild(guild => (guild.Icon, guild.Frame, guild.MarkChanged)));
        Tap("GuildRenameBtnObj");
        Write("renamePanel/input", "");
        Tap("ReqNameOKBtn");
        WaitUntil(() => Reads("Give your guild a name"));
        Picture("no name");
        Tap("renamePanel/CancelBtn");
        foreach (var name in (string[])["Wrens", "Finches"])
        {
            Tap("GuildRenameBtnObj");
            Write("renamePanel/input", name);
            Picture("rename to " + name);
            Tap("ReqNameOKBtn");
            Save(Ok);
            CheckEqual(name, TextOf("guildNameLabel"));
        }
        CheckEqual(diamonds - 300, Diamonds);
        Tap("GuildRenameBtnObj");
        Write("renamePanel/input", "Robins");
        TapShortOfDiamonds("ReqNameOKBtn");
        Tap("renamePanel/CancelBtn");
        Tap("CloseGuildControlUI");

        Simulation.Server.EditGuild(guild => (guild.Name, guild.Level, guild.Experience) = (LongName, 10, 199_999), Account);
        LogInAgain(restartServer: true);
        OpenHall();
        Picture("longest name and notice");
        Tap("GuildExitBtnObj");
        Picture("last to leave");
        Check(Reads("The last one out closes it for good."));
        Tap(Ok);
        WaitForHome();
        CheckEqual("", Client.PlayerInfo.guild);
    }

    /// <summary>Two accounts take turns at one client; what happens to the one who is logged in comes from the server.</summary>
    [Leg]
    void TwoPlayers()
    {
        var (guild, founder) = (FoundOnServer("Larks"), Account);
        Veteran.Create(Simulation.Server, "bob", Password, LongName);
        LogInAgain(account: "bob");
        OpenLane();
        Search($"{guild}");
        WaitUntil(() => Reads("Larks"));
        TapJoin();
        WaitUntil(() => Reads("You have knocked"));
        Tap("CloseCreateGuildUI");

        LogInAgain(account: founder);
        OpenHall();
        Check(GuildUI.Instance.guildManageRedPoint.Enabled);
        Tap("GuildControlObj");
        Tap("GuildApplyBtnObj");
        var bob = Simulation.Server.Read("bob", player => player.Pid);
        WaitFor("GuildApplyOKBtn");
        Scroll("applyDragPanel", new(0, 380));
        Scroll("applyDragPanel", new(0, 380));
        Tap($"OneGuildApplyInfoObj_{bob}/GuildApplyOKBtn");
        Tap("clearBtn");
        WaitFor("noApplicants");
        Tap("CloseGuildApplyUI");
        Tap("GuildMemberColBtnObj");
        Tap("OneGuildRoleInfoObj_" + bob);
        ActOnMember("MemberAssignmentBtn", bob, GuildJob.Leader);
        Check(!Sees("GuildControlUI") && !Sees("GuildControlObj"));
        Wait(1);
        Picture("handed over");

        Simulation.Server.EditGuild(own => (own.Members[0].Job, own.Level) = (GuildJob.Manager, 4), Account);
        Tap("GuildControlObj");
        CheckEqual("4", TextOf("guildLvLabel"));
        Picture("a manager's menu");
        Simulation.Server.RemoveFromGuild("Larks has shown you the door.", Account);
        WaitForHome();
        Check(Reads("shown you the door"));

        Wait(3);
        OpenLane();
        Search($"{Frogs}");
        WaitUntil(() => Reads("Frogs"));
        TapJoin();
        MoveClock(TimeSpan.FromMinutes(1));
        WaitForHall();
        CheckEqual("Frogs", TextOf("guildNameLabel"));
        Tap("GuildUI/CloseUI");
    }

    int FoundOnServer(string name)
    {
        Simulation.Server.FoundGuild(name, Account);
        return ReadPlayer(player => player.GuildId);
    }

    void OpenLane()
    {
        TapAtHome("4Guild");
        WaitFor("GuildBtnLab");
    }

    void OpenHall()
    {
        WaitUntil(() => Client.PlayerInfo.guild != "");
        TapAtHome("4Guild");
        WaitForHall();
    }

    void WaitForHall()
    {
        WaitFor("GuildSignObj");
        Wait(0.5f);
    }

    void Search(string number)
    {
        Tap("SearchGuildBtnObj");
        Write("serchInput", number);
        Tap("SearchGuildBtn");
    }

    // The button's own name holds a slash.
    void TapJoin()
    {
        Wait(0.5f);
        Tap(Screen.PlaceOf(Find("searchPanel/GuildBtnLab")));
    }

    void Save(string button)
    {
        Tap(button);
        WaitFor("GuildSetBtnObj");
        Wait(3);
    }

    void ActOnMember(string button, string pid, GuildJob? becomes)
    {
        Tap(button);
        Tap(Ok);
        Wait(1);
        CheckEqual(becomes, ReadGuild(guild => guild.Member(pid)?.Job));
    }
}
