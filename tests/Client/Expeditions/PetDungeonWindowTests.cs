using protobuf;
using Veloria.Client;

namespace Veloria.Tests.Client.Expeditions;

public sealed class PetDungeonWindowTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public PetDungeonWindowTests() => game.Push(new PBSpiritHomeResponse
    {
        life = 3, curLife = 1, resetLife = 1, boxInfo = { new() { key = 7, value = 1 } },
        info = { new() { pid = "200001", nickName = "Rival", head = 101, frame = 1000, infos = { new() { hid = 102, attrs = { 50 } } } } },
    });

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_second_press_starts_no_second_quick_fight()
    {
        game.Open("PetDungeonMapUI");
        game.Press("enemy0");
        game.Press("quickFight");
        game.Press("todayHideBtn");
        game.Press("quickFightTipsPanel/OKBtn");
        game.Tap(Screen.PlaceOf(Screen.Shown("quickFight").First()));
        game.Step(5);
        Assert.Single(game.Server.Sent<PBSpiritStartFightRequest>());
    }

    [Fact]
    public void A_refill_that_is_answered_after_closing_shows_at_the_next_opening()
    {
        game.Push(new PBSpiritBuyLifeResponse { curLife = 3 });
        game.Open("PetDungeonMapUI");
        Assert.Equal(("100%", "0"), (game.TextOf("hpLabel"), game.TextOf("resetLifeLab")));
    }

    [Fact]
    public void Healing_is_for_teams_that_have_fallen()
    {
        game.Open("PetDungeonMapUI");
        game.Press("topUpBtn");
        Assert.Equal(("Your heroes heal once they have all fallen.", false), (game.TextOf("ShowTipsUI/mTips"), game.Exists("MessageBoxUI")));
    }

    [Fact]
    public void The_picked_card_shows_the_prize_and_a_box_may_hold_fewer_cards_than_the_panel()
    {
        game.Server.Answer((PBSpiritBoxOpenRequest _) => new PBSpiritBoxOpenResponse
        {
            info = { new() { key = 1 }, new() { key = 3 }, new() { key = 17, value = 1 } },
        });
        game.Server.Answer((PBSpiritBoxRequest request) => new PBSpiritBoxResponse { type = request.type });
        game.Open("PetDungeonMapUI");
        game.Press("box0");
        game.Press("cardObj0", limit: 100);
        game.StepUntil(() => game.Exists("allCardBtn"));
        Assert.Equal([17, 1, 3], Enumerable.Range(0, 3).Select(card => game.TextOf($"cardObj{card}/itemNameLab"))
            .Select(name => new[] { 1, 3, 17 }.Single(id => RewardCell.NameOf(Rules.PetDungeonRules.Prizes([id])[0]) == name)));
        Assert.False(game.Exists("cardObj3"));
    }
}
