using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed class SocialRoad : Road
{
    const string LongestName = "WWWWWWWWWWWWWWW";

    /// <summary>A second real account, logged in.</summary>
    TestPlayer Neighbour()
    {
        Veteran.Create(Simulation.Server, "bob", name: LongestName);
        var bob = new TestPlayer(Simulation.Server, TestServer.Tables, "bob");
        bob.LogIn();
        bob.Send(new PBChangeSignRequest { sign = "[ff0000]Not red[-]" });
        return bob;
    }

    void CloseFriends()
    {
        Tap("FriendsUI/CloseBtn");
        Tap("smallBtnGroupPanel");
    }

    void Say(string field, string text)
    {
        Write(field, text);
        Tap("SendBtn");
        WaitUntil(() => Reads(text));
    }

    [Leg]
    void Chat()
    {
        var bob = Neighbour();
        bob.Send(new PBChatRequest { channel = 1, msg = new('W', ChatRules.MaxLength) });
        TapAtHome("1Chat");
        Say("worldInput", "Good evening, everybody!");
        Picture("world");
        Tap("PrivateChatBtn");
        Picture("nobody");
        bob.Send(new PBChatRequest { channel = 3, tarId = Client.PlayerInfo.pid, msg = "Have you seen my [ff0000]goose?" });
        Wait(6);
        Tap("NameObj");
        Write("ChatUI/input", "It went that way.");
        HoldKey(Key.Shift, 0.5f, () => PressKey(Key.Enter));
        WaitUntil(() => Reads("To " + LongestName));
        Picture("private");
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => !Reads("12:00"), what: "the date in place of yesterday's time");
        Picture("yesterday");
        Tap("Player_0");
        Tap("addBlacklistBtn");
        WaitUntil(() => Client.BlackList.Count == 1);
        Tap("WorldChatBtn");
        Wait(1);
        Check(!Reads(LongestName));
        Tap("ChatUI/CloseUI");

        Veteran.Create(Simulation.Server, "eve", Password, "Eve");
        LogInAgain(account: "eve");
        TapAtHome("1Chat");
        Tap("PrivateChatBtn");
        Check(Sees("noPartner") && Client.BlackList.Count == 0);
        CheckEqual("", ChatUI.Instance.SelMemberInfo.name);
        Tap("ChatUI/CloseUI");
    }

    [Leg]
    void Guild()
    {
        TapAtHome("1Chat");
        Simulation.Server.JoinGuild(Account);
        Tap("GuildChatBtn");
        Say("guildInput", "Glad to be here.");
        Picture("channel");
        Tap("ChatUI/CloseUI");
        TapAtHome("4Guild");
        WaitUntil(() => GuildUI.Opened is { MemberDic.Count: > 1 });
        Wait(1);
        var members = Find("GuildMemberDragablePanel");
        var start = members.Position;
        TurnWheel(Screen.PlaceOf(members), 6);
        Wait(1);
        var place = members.Position;
        Check(place != start);
        Tap(Screen.PlaceOf(members));
        Picture("card");
        var member = GuildUI.Instance.MemberDic[GuildUI.Instance.SelMemberID];
        CheckEqual(($"{member.exp}", ReadPlayer(player => player.GuildName)), (TextOf("guild_weekExp"), TextOf("roleDetailPanel/playerGuild")));
        Tap("ShowPlayerDetailInfo/PriChatBtn");
        Say("ChatUI/input", "Hello there!");
        WaitUntil(() => Reads("From " + member.name));
        Picture("answer");
        Tap("ChatUI/CloseUI");
        Wait(1);
        CheckEqual(place, members.Position);
        Tap("GuildUI/CloseUI");
    }

    [Leg]
    void Banners()
    {
        var bob = Neighbour();
        Simulation.Server.Edit("bob", player => player.Draws.Progress = DrawState.FullProgress);
        bob.Send(new PBBoxSRANKRequest());
        WaitFor("MessageWorldHorseLampUI", seconds: 130);
        Picture("news", after: 5);
        Simulation.Server.Broadcast("The dragon has been sent to bed!");
        Picture("announcement", after: 3);
        Check(!Sees("MessageWorldHorseLampUI"));
        WaitUntil(() => !Sees("MessageHorseLampUI"));
        Open("WeixinUI2");
        Picture("account");
        Tap("ClickCopyBtn");
        Tap("WeixinUI2/closeBtn");
    }

    [Leg]
    void Friends()
    {
        var bob = Neighbour();
        bob.Send(new PBFriendAddRequest { pid = Client.PlayerInfo.pid });
        OpenFriends();
        Tap("applyBtn");
        Picture("requests");
        Tap($"applyItem{bob.Pid}/agreeBtn");
        WaitUntil(() => !Sees($"applyItem{bob.Pid}"));
        Tap("refuseBtn");
        WaitUntil(() => Client.ApplyList.Count == 1);
        Tap("friendBtn");
        Picture("friends");
        Tap($"friendItem{bob.Pid}/headParent");
        Picture("card");
        Tap("lookFormationBtn");
        Picture("team");
        var first = TextOf("roleInfoPanel/roleName");
        Drag("roleInfoPanel/swipe", by: new(-120, 0));
        Check(TextOf("roleInfoPanel/roleName") != first);
        Tap("CloseRoleInfoBtn");
        Tap("addBlacklistBtn");
        Tap("blacklistBtn");
        Picture("blacklist");
        Tap("removeBlacklistBtn");
        Picture("empty", after: 3);

        Tap("friendBtn");
        Tap("recommendBtn");
        Picture("recommended");
        Tap("addBtn");
        WaitUntil(() => Client.FriendList.Count == Veteran.Friends.Length + 2);
        Wait(5);
        var shown = Client.RecommendFriendList;
        Tap("RefreshBtn");
        WaitUntil(() => Client.RecommendFriendList != shown);
        Tap("CloseRecommendBtn");
        Tap("addPanelBtn");
        Write("searchFriendName", Client.RecommendFriendList[0].name);
        Picture("search");
        Tap("FriendsUI/OKBtn");
        WaitUntil(() => !Sees("addPanel") && Client.FriendList.Count == Veteran.Friends.Length + 3);
        Tap("signBtn");
        Write("changeSignInput", "Mind the geese");
        Picture("signature", after: 3);
        Tap("ChangeBtn");
        WaitUntil(() => Client.playerSign == "Mind the geese");
        Tap($"friendItem{bob.Pid}/headParent");
        Tap("deleteFriendBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => !Sees($"friendItem{bob.Pid}"));
        CloseFriends();
    }

    [Leg]
    void Gifts()
    {
        OpenFriends();
        Wait(1);
        Tap("giveVimBtn");
        WaitUntil(() => Client.FriendList[^1].data == 1);
        ScrollTo("FriendsUI/gaveVimTips");
        Picture("sent");
        EditPlayer(player =>
        {
            player.Energy.Count = 26;
            Array.ForEach(Veteran.Friends, player.ReceiveEnergy);
        });
        Tap("getVimBtn");
        Picture("gifts");
        Tap("getGiftBtn");
        WaitUntil(() => Client.GiftList.Count == 5);
        Tap("getAllVimBtn");
        CutConnection();
        Wait(5);
        Tap("getAllVimBtn");
        WaitUntil(() => Client.GiftList.Count == 2);
        CheckEqual("30/30", TextOf("ownVim"));
        CheckEqual(4, ReadPlayer(player => player.Day.EnergyClaimed));
        CloseFriends();
    }

    [Leg]
    void Mail()
    {
        EditPlayer(player =>
        {
            var now = Simulation.Clock.GetUtcNow().ToUnixTimeMilliseconds();
            for (var i = 1; i <= 20; i++)
                player.AddMail(now - i, $"News from the road, part {i}", "Dear Lampwarden,\nall is well. The geese send their regards.", []);
            player.AddMail(now + 2, "A cart full of things", "It was left at the gate with your name on it. Somebody was sitting on top, and has come along.",
                [.. ((int[])[9001, 9002, 9003, 9008, 4001, 8061, 3010]).Select(id => new ActiveTaskReward(mId: id, mType: id == 3010 ? 12 : 3, mNum: id == 9001 ? 12_345_678 : 2))]);
            player.AddMail(now + 1, "A guest", "Lumi has fallen off her island again.", [new(mId: 510, mType: (int)RewardItemType.Hero, mNum: 1)]);
        });
        var (gold, diamonds) = ReadPlayer(player => (player.Owns(mMoneyType.MONEY_GOLD), player.Owns(mMoneyType.MONEY_DIAMOND)));
        TapAtHome("MailBtnObj");
        Picture("parcels");
        Tap("Item_22/ReadBtn");
        Picture("parcel");
        Tap("MailDetailUI/CloseBtn");
        WaitFor("ShowRewardUI");
        Picture("collected");
        Escape("ShowRewardUI");
        Tap("Item_1/GetBtn");
        Strip("received", count: 3, every: 0.4f);
        Wait(2);
        CheckEqual((gold + 12_345_678, diamonds + 102), (Client.MoneyData[mMoneyType.MONEY_GOLD], Client.MoneyData[mMoneyType.MONEY_DIAMOND]));
        Tap("Item_23/GetBtn");
        WaitFor("GetRoleUI");
        Picture("guest", after: 3);
        Tap("GetRoleUI/CloseUIBtn");
        Picture("empty", after: 3);
        EditPlayer(player => player.AddMail(Simulation.Clock.GetUtcNow().ToUnixTimeMilliseconds(), "A late parcel", "It fell off the cart.", [new(mId: 4001, mType: 3, mNum: 1)]));
        Tap("Item_24/GetBtn");
        Tap("Btn2");
        Picture("letters");
        Tap("Item_2/ReadBtn");
        Picture("letter");
        Tap("MailDetailUI/CloseBtn");
        Tap("MailNewUI/CloseBtn");
    }
}
