using protobuf;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Rules;
using static Veloria.Client.TypeOfDungeonMap;

namespace Veloria.Tests.Client.Expeditions;

public class ExplorationViewTests
{
    const long Now = 1_800_000_000_000;

    [Theory]
    [InlineData(0, 11, 0, -1, true, Self_Lock)]
    [InlineData(1, 0, 0, null, true, Self_Unlock_Unadd)]
    [InlineData(1, 11, 0, 1, true, Self_Unlock_Exploring)]
    [InlineData(1, 11, 1, 1, false, Friend_Unlock_Risking)]
    [InlineData(1, 11, 1, 0, true, Self_Finished)]
    [InlineData(1, 0, 0, -1, false, Friend_Finished)]
    public void A_maps_state_follows_from_its_record(int clear, int cost, int collapse, int? endsIn, bool isOwn, TypeOfDungeonMap state) =>
        Assert.Equal(state, MysticalDungeonMap.CheckMapType(
            new() { clear = clear, consume = cost, bollapse = collapse, hero = cost == 0 ? 0 : 101, overTime = Now + endsIn ?? 0 }, isOwn, Now));

    [Fact]
    public void A_claim_shows_the_find_of_a_rescue_that_came_while_the_page_was_open()
    {
        using var game = HeadlessGame.LoggedIn();
        var exploration = new PBMystical { id = 1, clear = 1, consume = 11, hero = 101, overTime = 1000, reward = { new() { id = 1, time = 1 } } };
        game.Server.Answer((PBMysticalRequest _) => new PBMysticalResponse { mystical = [exploration] });
        game.Server.Answer((PBGetMysticalRewardRequest _) => new PBGetMysticalRewardResponse());
        game.Open("MysticalUI");
        game.Step(3);
        game.Press("map1");
        exploration.bollapseEvent.Add(new() { type = ExplorationRules.Rescue, eventid = 301, time = 2, saveName = "Ann" });
        game.Press("GetRewardBtn");
        game.StepUntil(() => game.Exists("ShowRewardUI"));
        Assert.Equal([(4001, "2"), (4002, "2")],
            ShowRewardUI.Instance.reward_list.Owner.AllBelow<ItemBase>().Select(static cell => (cell.itemInfo!.mID, cell.ItemNumLab.text)));
        Assert.True(game.Exists("mysticalInfoPanel"));
    }

    [Fact]
    public void A_VIP_level_that_is_bought_while_a_hero_sets_out_leaves_the_hero_chosen()
    {
        using var game = HeadlessGame.LoggedIn();
        GameClient.Instance.PlayerInfo.level = 30;
        game.Server.Answer((PBMysticalRequest _) => new PBMysticalResponse { mystical = [new() { id = 1, clear = 1 }] });
        game.Open("MysticalUI");
        game.Step(3);
        game.Press("addBtn");
        game.Press("AddDungeonHeroBtn");
        game.Press("RoleInfo_101");
        RechargeUI.Open();
        GameClient.Instance.PlayerInfo.vip = 12;
        TcpReceiveBuf.Instance.VipLevelRequest();
        game.Step(60);
        game.Press("RechargeUI/CloseBtn");
        game.Press("CheckBox_Type2");
        Assert.Equal((true, 101, 2), (game.Exists("StartFightBtn"), MysticalUI.Instance.CurrentChooseHeroID, MysticalUI.Instance.CurrentChooseType));
    }

    [Fact]
    public void Midnight_leaves_the_chosen_hero_and_the_list_of_friends_open()
    {
        using var game = HeadlessGame.LoggedIn();
        GameClient.Instance.PlayerInfo.level = 30;
        game.Server.Answer((PBMysticalRequest _) => new PBMysticalResponse { mystical = [new() { id = 1, clear = 1 }], saveCount = 3 });
        game.Server.Answer((PBGetFriendMysticalRequest _) => new PBGetFriendMysticalResponse { friendMystical = [new() { pid = "bo", icon = 101, frame = 1000 }] });
        game.Open("MysticalUI");
        game.Step(3);
        game.Press("addBtn");
        game.Press("AddDungeonHeroBtn");
        game.Press("RoleInfo_101");
        game.Press("CheckBox_Time1");
        // Midnight's notice and the answer to the next ping come together, and each makes the client ask for all features.
        for (var asked = 0; asked < 2; asked++) TcpReceiveBuf.Instance.RequestGameInfo();
        game.Step(60);
        Assert.Equal((true, 101, 1), (game.Exists("StartFightBtn"), MysticalUI.Instance.CurrentChooseHeroID, MysticalUI.Instance.CurrentChooseTime));
        game.Press("CloseMysticalInfoUI");
        game.StepUntil(() => !game.Exists("mysticalInfoPanel"));
        game.Press("helpFriendBtn");
        game.StepUntil(() => game.Exists("friend_bo"));
        game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_0AM });
        game.Step(60);
        Assert.True(game.Exists("friend_bo"));
    }

    [Fact]
    public void The_log_runs_a_second_ahead_and_changes_once_for_each_find()
    {
        using var game = HeadlessGame.LoggedIn();
        var exploration = new PBMystical
        {
            hero = 101, overTime = Now + 60_000, heroItemNum = 2, heroItemEvent = 200,
            reward = { new() { id = 1, time = Now - 5000 }, new() { id = 1, time = Now + 900 }, new() { id = 2, time = Now + 1100 } },
            bollapseEvent = { new() { type = 1, eventid = 301, time = Now - 5000, saveName = "item[ff0000]" } },
        };
        var lines = ExplorationLog.Lines(exploration, Now);
        Assert.Collection(lines,
            line => Assert.EndsWith("A find is due.", line),
            line => Assert.Contains("Wren tripped", line),
            line => Assert.Contains(PlayerText.Escape("item[ff0000]") + " came with a saw", line),
            line => Assert.Contains("Wren tripped", line));
        Assert.Equal([(4001, 4), (4002, 2)], ExplorationRules.Yield(exploration, Now + 1000).Select(find => (find.mId, find.mNum)));

        List<long> changes = [];
        for (var at = Now; (at = ExplorationLog.NextChange(exploration, at)) != long.MaxValue && changes.Count < 9;) changes.Add(at - Now);
        Assert.Equal([100, 59_000, 61_000], changes);
        Assert.Contains("Soul of Wren x2", ExplorationLog.Lines(exploration, Now + 61_000)[1]);
    }
}
