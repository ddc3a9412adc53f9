using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Heroes;

public sealed class AidTests : HeroWindowTest
{
    const int TwoSlots = 28;

    static AidUI Window => AidUI.Instance;

    void Pick(int hid)
    {
        game.Press($"selAidRole{hid}");
        game.StepUntil(() => Window.flyEnd);
    }

    [Fact]
    public void Heroes_fill_the_open_slots_and_stand_on_the_ring_once_the_server_agrees()
    {
        game.Server.Answer((PBAidChangeTeamRequest request) => new PBAidChangeTeamResponse { team = request.team, power = 900 });
        Client.PlayerInfo.level = TwoSlots;
        Own(Clover, step: 5);
        Own(104);
        game.Open("AidUI");
        game.Press("hero0");
        Pick(Wren);
        AssertTip(5617);
        foreach (var hid in (int[])[Barley, Clover, 104, Barley]) Pick(hid);
        Assert.Equal([0, Clover, 0, 0, 0, 0], Window.formationDic);
        Assert.Equal(0, Window.showModels[1].showModel.mAddID);
        game.Press("OKBtn");
        game.StepUntil(() => !game.Exists("selHeroPanel"));
        Assert.Equal([Clover * 10 + 2], Client.AidFormationList);
        Assert.Equal((900, Clover), (Client.teamPower, Window.showModels[1].showModel.mAddID));
        Assert.Equal(("No help yet", "Life +4.5%"), (game.TextOf("frontAttrLab"), game.TextOf("backAttrLab")));
    }

    [Fact]
    public void A_locked_place_says_when_it_opens()
    {
        Client.PlayerInfo.level = TwoSlots;
        game.Open("AidUI");
        game.Press("changeBtn");
        game.Press("AidUI/Sel2");
        AssertTip($"Opens at level {AIdPosLevelTable.Instance.GetAidOpenLevelById(3)}.");
    }

    [Fact]
    public void A_refusal_keeps_the_edits_and_closing_the_panel_drops_them()
    {
        game.Server.Answer((PBAidChangeTeamRequest _) => new PBAidChangeTeamResponse { result = "Not now." });
        Client.AidFormationList.Add(Barley * 10 + 1);
        game.Open("AidUI");
        game.Press("changeBtn");
        game.Press("AidUI/Sel0");
        game.StepUntil(() => Window.flyEnd);
        Pick(Clover);
        game.Press("OKBtn");
        game.StepUntil(() => !game.Exists("WaitingUI"));
        AssertTip("Not now.");
        Assert.Equal(Clover, Window.formationDic[0]);
        game.Press("closeSelection");
        Assert.Equal((Barley, true), (Window.formationDic[0], game.Exists("AidUI")));
    }

    [Fact]
    public void Saved_entries_with_a_bad_slot_or_a_stranger_are_left_out()
    {
        Client.AidFormationList.AddRange([Barley * 10, Clover * 10 + 9, 5011]);
        game.Open("AidUI");
        Assert.Equal(new int[6], Window.formationDic);
        game.Press("hero1");
        AssertTip($"Opens at level {TwoSlots}.");
    }

    [Fact]
    public void Each_empty_place_takes_the_touches_on_its_own_sign()
    {
        Client.PlayerInfo.level = TwoSlots;
        game.Open("AidUI");
        foreach (var (slot, stand) in Window.showModels.Index())
        {
            var sign = stand.Owner.FindDeep(slot < 2 ? "plus" : "closed")!;
            foreach (var x in (float[])[-0.4f, 0, 0.4f])
                Assert.Equal($"hero{slot}", Screen.Pointers.Find(sign.ToWorld(new(x, 0, 0)).AsVector2())?.Name);
        }
    }

    [Theory]
    [InlineData(75, 0)]
    [InlineData(75.1f, 5)]
    [InlineData(-75.1f, 1)]
    public void A_swipe_brings_the_neighbouring_stand_to_the_front(float by, int front)
    {
        game.Open("AidUI");
        Window.OnPress(true);
        Window.OnDrag(new(by, 0));
        Window.OnPress(false);
        game.StepUntil(() => !Window.bRotation);
        Assert.Equal(front, Window.heroPos);
        Assert.Same(Window.showModels[front], Window.showModels.MinBy(stand => stand.Owner.WorldPosition.Z));
    }
}
