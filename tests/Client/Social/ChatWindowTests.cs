using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;

namespace Veloria.Tests.Client.Social;

public sealed class ChatWindowTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();
    List<PBChatContent> lines = [];

    public ChatWindowTests() => game.Server.Answer((PBChatHomeRequest request) => new PBChatHomeResponse { channel = request.channel, content = lines });

    public void Dispose() => game.Dispose();

    static PBChatContent Line(string pid, string text) => new() { srcId = pid, srcName = "Player " + pid, msg = text, icon = 101, frame = 1000 };

    void Open()
    {
        game.Open("ChatUI");
        game.Step(10);
    }

    void Send(string text)
    {
        ChatUI.Instance.ChatInputGroup[(int)ChatUI.Instance.MChatType - 1].text = text;
        game.Press("SendBtn");
        game.Step(2);
    }

    [Theory]
    [InlineData('x', 0, 511)]
    [InlineData('x', 61, 331)]
    [InlineData(' ', 3, 368)]
    public void A_bad_text_is_not_sent(char letter, int length, int tip)
    {
        Open();
        Send(new(letter, length));
        Assert.Contains(Dialogs.Text(tip), game.Texts);
        Assert.Empty(game.Server.Sent<PBChatRequest>());
    }

    [Fact]
    public void A_message_loses_its_link_marks_and_the_next_has_to_wait()
    {
        Open();
        Send(new('#', 60));
        Send("too soon");
        Assert.Contains(Dialogs.Text(1041), game.Texts);
        game.Step(100);
        Send("later");
        Assert.Equal([new('*', 60), "later"], game.Server.Sent<PBChatRequest>().Select(request => request.msg));
    }

    [Fact]
    public void Enter_sends_and_without_a_partner_the_private_channel_asks_for_one()
    {
        Open();
        game.Press("worldInput");
        game.Type("Hello, road!", Key.Enter);
        Assert.Equal("Hello, road!", game.Server.Sent<PBChatRequest>().Single().msg);
        game.Press("PrivateChatBtn");
        game.Step(5);
        game.Press("PriChatObj");
        Assert.Equal(Dialogs.Text(1026), game.TextOf("ShowTipsUI/mTips"));
    }

    [Theory]
    [InlineData(Key.Shift)]
    [InlineData(Key.Control)]
    public void Enter_sends_once_with_a_key_that_is_still_held(Key held)
    {
        Open();
        game.Press("worldInput");
        var keys = new HeldKeys();
        World.Current.Service<Keyboard>().Source = keys;
        keys.Write("HELLO!");
        game.Step(2);
        keys.Down(held);
        keys.Down(Key.Enter);
        game.Step(2);
        Assert.Equal("HELLO!", game.Server.Sent<PBChatRequest>().Single().msg);
        Assert.DoesNotContain(Dialogs.Text(1041), game.Texts);
    }

    [Theory]
    [InlineData("", "Hello, road!")]
    [InlineData("Next", "Next")]
    public void Refused_words_come_back_unless_the_next_ones_are_begun(string begun, string left)
    {
        Open();
        Send("Hello, road!");
        var field = ChatUI.Instance.ChatInputGroup[0];
        Assert.Equal("", field.text);
        field.text = begun;
        game.Push(new PBChatResponse { result = "Not so fast." });
        Assert.Equal(left, field.text);
    }

    [Fact]
    public void Blacklisted_players_are_left_out_and_a_list_of_another_channel_is_not_drawn()
    {
        HeadlessGame.Client.BlackList.Add(new() { pid = "7" });
        lines = [Line("7", "boo"), Line("8", "#no link")];
        Open();
        game.Push(new PBChatHomeResponse { channel = 3, content = [Line("9", "private"), Line("9", "private")] });
        Assert.Equal(["MesObj_1_8"], game.RowsOf("MesGrid"));
        Assert.Contains("#no link", game.Texts);
        game.Press("Player_1");
        Assert.Equal("8", game.Server.Sent<PBProfilesRequest>().Single().pid);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_message_scrolls_the_list_to_it_unless_a_finger_holds_the_list(bool isHeld)
    {
        lines = [.. Enumerable.Range(0, 20).Select(static i => Line("8", "message " + i))];
        Open();
        var list = Screen.Shown("ChatMesDrag").First().Get<UIDraggablePanel>()!;
        list.SetDragAmount(0, 0.5f, updateScrollbars: true);
        list.OnPress(isHeld);
        var place = list.Owner.Position;
        lines = [.. lines, Line("8", "the newest")];
        game.Step(110);
        Assert.Equal((isHeld, !isHeld), (list.Owner.Position == place, game.Texts.Contains("the newest")));
    }

    [Fact]
    public void The_players_own_message_is_in_sight_also_when_an_older_list_comes_before_its_answer()
    {
        lines = [.. Enumerable.Range(0, 20).Select(static i => Line("8", "message " + i))];
        Open();
        Send("Hello, road!");
        game.Push(new PBChatHomeResponse { channel = 1, content = lines });
        game.Push(new PBChatResponse { channel = 1, srcId = HeadlessGame.Client.PlayerInfo.pid, msg = "Hello, road!", icon = 101, frame = 1000 });
        var row = Screen.Shown("MesObj_20_p1").Single();
        Assert.True(row.GetAbove<UIDraggablePanel>()!.Shows(row));
    }

    [Fact]
    public void A_private_message_needs_a_partner_who_is_chosen_by_name()
    {
        lines = [Line("8", "hello")];
        Open();
        game.Press("PrivateChatBtn");
        game.Step(5);
        Send("to whom?");
        Assert.Contains(Dialogs.Text(1026), game.Texts);
        game.Press("NameObj");
        Send("to you");
        Assert.Equal([(3, "8")], game.Server.Sent<PBChatRequest>().Select(request => (request.channel, request.tarId)));
    }

    [Fact]
    public void An_announcement_cuts_off_the_news_and_own_news_come_first()
    {
        game.Push(new PBWorldBroadcastResponse { content = ["first", "second"] });
        game.StepUntil(() => game.Texts.Contains("first"));
        game.Push(new PBWorldBroadcastResponse { content = ["$101$ and $$99$"], mine = 1 });
        game.Push(new PBBroadcastResponse());
        Assert.False(game.Exists("MessageHorseLampUI"));
        game.Push(new PBBroadcastResponse { content = "Hear!" });
        game.Step(2);
        Assert.False(game.Exists("MessageWorldHorseLampUI"));
        Assert.Equal(["Wren and 99", "second"], MessageWorldHorseLampUI.Instance.AllMsg);
        game.StepUntil(() => !game.Exists("MessageHorseLampUI"));
        game.StepUntil(() => MessageWorldHorseLampUI.Instance.mLabel.text == "second", limit: 500);
        game.StepUntil(() => !game.Exists("MessageWorldHorseLampUI"));
    }

    [Fact]
    public void Five_waiting_news_ask_for_more_once()
    {
        game.Step(2);
        game.Server.Forget();
        game.Push(new PBWorldBroadcastResponse { content = ["a", "b", "c", "d", "e", "f"] });
        game.Step(60);
        Assert.Single(game.Server.Sent<PBWorldBroadcastRequest>());
    }
}
