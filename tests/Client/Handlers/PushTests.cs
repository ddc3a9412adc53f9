/*
 * Sends single unasked messages to a logged-in client and checks what they change in money,
 * heroes, bag, pets, windows and dots. The results are read from the GameClient and
 * RedPointManager singletons, mostly right after game.Push returns; where a window or an answer
 * has to arrive first, StepUntil waits for it. What an item or a pet means comes from table rows,
 * so those tests add rows of their own before they push.
 */
using protobuf;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Handlers;

/// <summary>Changes that the server tells by itself, before the answer to what caused them.</summary>
public sealed class PushTests : IDisposable
{
    const int Box = 17, Card = 22, Plain = 16, PetKey = 24, PetPatch = 25;
    /// <summary>
    /// The pet's row below names its key 7901, but not the patch 8101. The patch is recognised by
    /// its id alone, so keep the distances between these numbers.
    /// </summary>
    const int Key = 7901, Patch = Key + 200, Pet = 6901;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    static void AddItem(int id, int type) => HeadlessGame.AddRows(ItemInfoTable.Instance, $"mID={id} mItemType={type}");

    /// <summary>
    /// The enum's value is the index into the list of dots.
    /// </summary>
    static bool Dot(ClientRedPointType flag) => RedPointManager.Instance.ClientRedPointList[(int)flag];

    [Fact]
    public void Pushed_amounts_are_stored_before_the_answer_to_their_request_is_handled()
    {
        game.Server.Answer((PBMailListRequest _) =>
        {
            // Pushed from within the server's answer, so the amounts arrive ahead of the mail
            // list. The two lists count their keys separately: key 1 is gold in money, but
            // curPower in other.
            game.Server.Push(new PBRefreshPlayer { money = { new PBIntIntEntry { key = 1, value = 42 } }, other = { new PBIntIntEntry { key = 1, value = 7 } } });
            return new PBMailListResponse();
        });
        TcpSendBuf.Instance.ReqMailListRequest(0);
        game.StepUntil(() => TcpMessageManage.Instance.mMailList != null);
        // The diamonds were not in the push and stay at 300: a push changes only the amounts it
        // names.
        Assert.Equal((42, 300, 7), (Client.MoneyData[mMoneyType.MONEY_GOLD], Client.MoneyData[mMoneyType.MONEY_DIAMOND], Client.PlayerInfo.curPower));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_level_opens_its_features_whichever_push_tells_it_first(bool noticeFirst)
    {
        // The level comes from the table, so the test still holds when the feature opens at
        // another level. The player starts one below it.
        var opening = OpenUILevelTable.Instance.GetOpenUILevel(OpenUILevel.TOWER, 0);
        Client.PlayerInfo.level = opening - 1;
        game.Server.Forget();
        var notice = new PBPlayerUpLevelResponse { n_level = opening };
        var value = new PBRefreshPlayer { other = { new PBIntIntEntry { key = 3, value = opening } } };
        if (noticeFirst) game.Push(notice);
        game.Push(value);
        if (!noticeFirst) game.Push(notice);
        Assert.Equal(opening, Client.PlayerInfo.level);
        // Both messages tell of the same level. Single fails for no request as well as for two, so
        // whichever comes second must not ask again.
        Assert.Single(game.Server.Sent<PBTowerHomeRequest>());
    }

    [Theory]
    [InlineData("MainBtnUI")]
    [InlineData("ActivityTaskUI")]
    public void Level_up_window_opens_over_the_window_in_which_the_level_was_reached(string window)
    {
        game.Open(window);
        game.Push(new PBPlayerUpLevelResponse { level = 20, n_level = 21 });
        game.StepUntil(() => game.Exists("UpgradeUI"), limit: 2);
    }

    [Fact]
    public void A_new_hero_leaves_the_list_of_those_that_are_missing()
    {
        game.Push(new PBHeroSPResponse { infos = { new PBHeroSP { bid = 102 }, new PBHeroSP { bid = 103 }, new PBHeroSP { bid = 101 } } });
        game.Push(new PBRefreshHero { bInfo = { new PBBaseHeroInfo { hid = 101, suits = 5 }, new PBBaseHeroInfo { hid = 102 } } });
        // 102 has left the list, but 101 stays although it came in the same push and its suits
        // were updated. Being pushed is not enough; the hero has to be new.
        Assert.Equal([103, 101], Client.mSPlist.ConvertAll(hero => hero.bid));
        Assert.Equal((2, 5), (Client.HeroData.Count, Client.HeroData[101].suits));
        game.Push(new PBHeroSPResponse());
        Assert.Empty(Client.mSPlist);
    }

    [Fact]
    public void The_bag_list_replaces_the_bag_and_finds_who_wears_the_jewels()
    {
        // All that is set up here, apart from the hero, is outdated and must be gone after the
        // push: item 1, its mark, the dot and the entry for jewel 5.
        Client.HeroData[103] = new() { hid = 103, jewels = [0, 8] };
        Client.mItemList[1] = new();
        Client.mItemRedList.Add(1);
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.PACK] = true;
        Client.mJewelRoleList[5] = 1;
        game.Push(new PBItemListResponse
        {
            infos = { new PBItemInfo { bid = 4001, num = 2 }, new PBItemInfo { bid = 4001, num = 3 } },
            jewels = { new PBJewelInfo { uid = 8, stat = 1 }, new PBJewelInfo { uid = 9, stat = 1 }, new PBJewelInfo { uid = 10 } },
        });
        // Only jewel 8 is found on a hero. Jewel 9 has the same stat, but nobody wears it, so it
        // gets no entry.
        Assert.Equal([KeyValuePair.Create(8, 103)], Client.mJewelRoleList);
        Assert.Equal(3, Client.mJewelList.Count);
        // Item 4001 comes twice, with 2 and then 3. The later entry wins and the amounts are not
        // added, so the bag holds 3 and not 5.
        Assert.Equal((1, 3), (Client.mItemList.Count, Client.GetItemNum(4001)));
        Assert.Equal((0, false), (Client.mItemRedList.Count, Dot(ClientRedPointType.PACK)));
    }

    [Theory]
    [InlineData(Box, 2, 3, true)]
    [InlineData(Box, 3, 2, false)]
    [InlineData(Box, 3, 0, false)]
    [InlineData(Card, 0, 1, true)]
    [InlineData(Plain, 0, 1, false)]
    public void Only_more_of_a_box_or_card_counts_as_new(int type, int before, int after, bool isNew)
    {
        AddItem(99001, type);
        // Zero before means that the bag has no entry at all, which is how a first card arrives.
        if (before > 0) Client.mItemList[99001] = new() { bid = 99001, num = before };
        // num is the new total and not a difference: a box going from 2 to 3 is new, one going
        // from 3 to 2 is not, and 0 removes the entry.
        game.Push(new PBRefreshItem { infos = { new PBItemInfo { bid = 99001, num = after } } });
        Assert.Equal((after, after > 0), (Client.GetItemNum(99001), Client.mItemList.ContainsKey(99001)));
        Assert.Equal((isNew, isNew), (Client.mItemRedList.Contains(99001), Dot(ClientRedPointType.PACK)));

        // What is gone can't be looked at, and leaves no dot behind.
        game.Push(new PBReMoveItem { infos = { new PBItemInfo { bid = 99001 } } });
        Assert.Equal((0, false), (Client.mItemRedList.Count, Dot(ClientRedPointType.PACK)));
    }

    [Theory]
    [InlineData(Patch, 29, false, false)]
    [InlineData(Patch, 30, false, true)]
    [InlineData(Patch, 30, true, false)]
    [InlineData(Key, 1, false, true)]
    public void A_pet_that_the_bag_can_bring_has_a_dot(int item, int count, bool owned, bool dot)
    {
        AddItem(Key, PetKey);
        AddItem(Patch, PetPatch);
        // It takes 30 patches to make the pet: 29 show no dot, 30 do, and a single key is enough.
        // A pet already owned shows none.
        HeadlessGame.AddRows(PetTable.Instance, $"mId={Pet} mKeyId={Key} mComNum=30 mOpen=1");
        if (owned) Client.PetData[Pet] = new();
        game.Push(new PBRefreshItem { infos = { new PBItemInfo { bid = item, num = count } } });
        Assert.Equal(dot, Dot(ClientRedPointType.PET_Key));
        // Once the item is gone the dot has to go out, whichever case came before.
        game.Push(new PBReMoveItem { infos = { new PBItemInfo { bid = item } } });
        Assert.False(Dot(ClientRedPointType.PET_Key));
    }

    [Fact]
    public void News_of_a_portrait_frame_are_told_in_the_servers_words()
    {
        game.Push(new PBIconFrame { content = "You have won the silver frame." });
        game.StepUntil(() => game.Exists("ShowTipsUI"), limit: 3);
        Assert.Equal("You have won the silver frame.", game.TextOf("ShowTipsUI/mTips"));
    }
}
