using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Social;

public sealed class MailWindowTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public void Dispose() => game.Dispose();

    static PBMail Mail(string id, int open = 0, long time = 0, params int[] types) => new()
    {
        id = id, title = id, open = open, create_time = time, mailType = types.Length > 0 ? 1 : 0, rIcon = "nobody",
        rewards = [.. types.Select(type => new PBMailReward { type = type, num = 5 })],
    };

    void Open(params PBMail[] mails)
    {
        game.Server.Answer((PBMailListRequest _) => new PBMailListResponse { mails = [.. mails], create_time = 0x1_8000_0000 });
        game.Server.Answer((PBMailOpenRequest _) => new PBMailOpenResponse());
        game.Open("MailNewUI");
        game.Step(10);
    }

    [Fact]
    public void Unread_mail_stands_above_newer_read_mail_in_its_own_tab()
    {
        Open(Mail("read", 1, 9), Mail("old", 0, 1), Mail("new", 0, 2), Mail("odd", 2));
        Assert.Equal(Dialogs.Text(5913), game.TextOf("NoMail"));
        game.Press("Btn2");
        game.Step(5);
        Assert.Equal(["Item_new", "Item_old", "Item_read"], game.RowsOf("Grid2"));
        Assert.Equal(int.MinValue, game.Server.Sent<PBMailListRequest>()[^1].create_time);
    }

    [Fact]
    public void An_opened_parcel_keeps_its_tabs_dot_until_it_is_claimed()
    {
        RedPointManager.Instance.InitPoint();
        RedPointManager.Instance.AddRedPoint([(int)RedPointType.MAIL_RECEIVE]);
        Open(Mail("gold", 1, 0, 5), Mail("letter", 1));
        Assert.Equal((false, true, false), (game.Exists("Item_gold/RedPoint"), Dot("RP_Mail_Reward"), Dot("RP_Mail_Read")));
        Assert.Empty(game.Server.Sent<PBRedPointErase>());
        game.Push(new PBMailReceiveResponse { eid = "gold" });
        Assert.False(Dot("RP_Mail_Reward"));

        static bool Dot(string name) => MailNewUI.Instance.Owner.FindDeep(name)!.Get<UISprite>()!.Enabled;
    }

    [Fact]
    public void New_mail_comes_in_on_top_and_moves_nothing_that_was_scrolled_to()
    {
        List<PBMail> mails = [.. Enumerable.Range(1, 20).Select(static day => Mail($"{day}", 0, day))];
        Open([.. mails]);
        game.Press("Btn2");
        game.Step(10);
        game.Press("Item_19/ReadBtn");
        game.Step(2);
        Receive("new");
        Assert.Equal(["Item_new", "Item_20", "Item_19", "Item_18"], game.RowsOf("Grid2")[..4]);

        MailNewUI.Instance.Owner.FindDeep("Grid2")!.Get<VirtualGrid>()!.view.SetDragAmount(0, 0.5f, updateScrollbars: true);
        game.Step();
        var place = Screen.PlaceOf(Screen.Shown("Item_10").Single());
        Receive("newest");
        Assert.Equal(place, Screen.PlaceOf(Screen.Shown("Item_10").Single()));

        void Receive(string id)
        {
            mails.Add(Mail(id, 0, 100));
            game.Push(new PBMailListResponse { mails = [.. mails] });
            game.Step();
        }
    }

    [Fact]
    public void A_reward_belongs_to_the_mail_that_the_reply_names()
    {
        Open(Mail("gold", 0, 2, 5), Mail("tokens", 0, 1, 10));
        game.Press("Item_gold/GetBtn");
        game.Press("Item_tokens/GetBtn");
        game.Push(new PBMailReceiveResponse { eid = "gold" });
        Assert.Equal(["Item_tokens"], game.RowsOf("Table1"));
        Assert.Equal(9001, MailNewUI.Instance.Owner.GetBelow<ShowRewardMoveUI>()!.rewardList.Single().mId);
        game.Server.Answer((PBMailListRequest _) => new PBMailListResponse());
        game.Push(new PBMailReceiveResponse { result = "Gone." });
        game.Step(2);
        Assert.True(game.Exists("NoMail"), "the list is asked for anew");
    }

    [Fact]
    public void A_hero_who_has_joined_since_the_mail_was_listed_comes_as_soul_stones()
    {
        var mail = Mail("hero", 0, 0, 1);
        mail.rewards[0].iid = 110;
        Open(mail);
        game.Press("GetBtn");
        game.Push(new PBMailReceiveResponse { eid = "hero", rewards = [new() { type = 1, iid = 110, num = 1, hero_sp = 1110, hero_sp_num = 20 }] });
        Assert.Equal((1110, 20), (GetRoleUI.Instance.mRewardHeroInfo!.HeroSwitchItem, GetRoleUI.Instance.mRewardHeroInfo.SwitchItemCount));
    }

    [Fact]
    public void Several_heroes_of_a_mail_are_presented_one_after_the_other()
    {
        Open(Mail("heroes", 0, 0, 1, 1, 1));
        game.Press("GetBtn");
        game.Push(new PBMailReceiveResponse
        {
            eid = "heroes", rewards = [.. ((int[])[110, 101, 305]).Select(static hero => new PBMailReward { type = 1, iid = hero, num = 1 })],
        });
        foreach (var hero in (int[])[110, 101, 305])
        {
            game.StepUntil(() => game.Exists("GetRoleUI"), limit: 20);
            Assert.Equal(hero, GetRoleUI.Instance.mRewardHeroInfo!.RewardHeroID);
            game.Step(60);
            game.Press("GetRoleUI/CloseUIBtn");
        }
        game.Step(40);
        Assert.False(game.Exists("GetRoleUI"));
    }

    [Fact]
    public void Many_attachments_open_the_reward_window_even_after_the_mailbox_has_closed()
    {
        Open(Mail("rich", 0, 0, 4, 5, 6, 7, 8));
        game.Press("GetBtn");
        game.Press("MailNewUI/CloseBtn");
        game.Push(new PBMailReceiveResponse { eid = "rich" });
        Assert.True(game.Exists("ShowRewardUI"));
    }

    [Theory]
    [InlineData("GetRoleUI", "picture")]
    [InlineData("UpgradeUI", "bg")]
    public void New_hero_and_new_level_hide_the_rewards_that_brought_them(string window, string backdrop)
    {
        Open(Mail("rich", 0, 0, 4, 5, 6, 7, 8));
        game.Press("GetBtn");
        game.Push(new PBMailReceiveResponse { eid = "rich" });
        game.Open(window);
        var rewards = ShowRewardUI.Instance.Owner.AllBelow<Widget>().Min(static part => part.Owner.WorldPosition.Z);
        Assert.True(UIManager.Instance.GetUIBase(window)!.Owner.FindDeep(backdrop)!.WorldPosition.Z < rewards);
    }

    [Fact]
    public void Mail_page_collects_only_the_mail_that_it_shows()
    {
        Open(Mail("gold", 0, 0, 5), Mail("letter"));
        game.Press("ReadBtn");
        game.Step(10);
        Assert.Equal(Dialogs.Text(45), game.TextOf("btnLabel"));
        game.Tap(new(-500, 0));
        game.Press("Btn2");
        game.Press("Item_letter/ReadBtn");
        game.Press("MailDetailUI/CloseBtn");
        Assert.Empty(game.Server.Sent<PBMailReceiveRequest>());
        game.Press("Btn1");
        game.Press("Item_gold/ReadBtn");
        game.Step(10);
        game.Press("MailDetailUI/CloseBtn");
        Assert.Equal("gold", game.Server.Sent<PBMailReceiveRequest>().Single().eid);
    }

    [Fact]
    public void Escape_puts_a_letter_away_without_collecting_it()
    {
        Open(Mail("gold", 0, 0, 5));
        game.Press("ReadBtn");
        game.PressEscape();
        Assert.Equal((false, true), (game.Exists("MailDetailUI"), game.Exists("MailNewUI")));
        Assert.Empty(game.Server.Sent<PBMailReceiveRequest>());
    }

    [Fact]
    public void An_empty_list_erases_the_dot_and_a_deletion_asks_for_the_list_again()
    {
        Open();
        Assert.Equal(0, game.Server.Sent<PBRedPointErase>().Single().index);
        game.Server.Forget();
        game.Push(new PBMailDelResponse());
        Assert.Single(game.Server.Sent<PBMailListRequest>());
    }
}
