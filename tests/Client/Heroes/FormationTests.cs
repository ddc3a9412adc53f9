using protobuf;
using Veloria.Client;

namespace Veloria.Tests.Client.Heroes;

public sealed class FormationTests : HeroWindowTest
{
    static DungeonReadyUI Window => DungeonReadyUI.Instance;

    void Open()
    {
        game.Press("SwitchRightBtn");
        game.Press("2Team");
        game.StepUntil(() => game.Exists("DungeonReadyUI"));
    }

    void Accept()
    {
        game.Server.Answer((PBChangeTeamRequest request) => new PBChangeTeamResponse { team = request.team, power = 777 });
        game.Server.Answer((PBPetInTeamRequest request) => new PBPetInTeamResponse { id = request.id });
    }

    int[] Figures()
    {
        game.StepUntil(() => !Window.NpcSortList.Exists(slot => slot.isPlaying));
        return [.. Window.NpcSortList.Select(slot => slot.bChoose ? slot.figure.mAddID : 0)];
    }

    [Fact]
    public void A_hero_takes_its_place_by_fighting_distance_and_the_save_leads_home()
    {
        Accept();
        Open();
        game.Press($"Role{Clover}");
        Assert.Equal([false, true, true, false], Window.NpcSortList.Select(slot => slot.isPlaying));
        Assert.Equal([Wren, Clover, Pim, 0], Figures());
        Assert.Equal([Wren, Pim], Client.FormationList);
        game.Press("StartFight");
        game.StepUntil(() => game.Exists("MainBtnUI") && !game.Exists("WaitingUI"));
        Assert.Equal([Wren, Clover, Pim], Client.FormationList);
        Assert.Equal((777, Clover), (Client.teamPower, MainUI.Instance.showObjs[1].mAddID));
        Assert.Contains(Clover, Client.teamFateHeroIds.Keys);
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 4)]
    public void The_fourth_slot_opens_one_stage_beyond_the_configured_one(int beyond, int size)
    {
        Client.DungeonNowID = FourthSlotStage + beyond;
        Open();
        game.Press($"Role{Clover}");
        game.Press($"Role{Barley}");
        Assert.Equal((size, size == 3), (Window.AllList.Count, game.Exists("DungeonReadyUI/Seal")));
        if (size == 3) AssertTip(5514);
    }

    [Fact]
    public void Edits_in_mid_flight_end_with_the_slots_showing_the_team()
    {
        Open();
        foreach (var hid in (int[])[Clover, Wren, Barley, Pim]) Window.OnGetPressMessageOver(Window.RoleGrid.CellOf($"Role{hid}")!);
        Assert.Equal([Barley, Clover, 0, 0], Figures());
        game.Press("Sel2");
        Assert.Equal([Barley, Clover, 0, 0], Figures());
    }

    [Fact]
    public void Closing_in_mid_flight_drops_the_edits_and_leaves_no_slot_dead()
    {
        Open();
        game.Press("Sel0");
        game.Press("DungeonReadyUI/CloseUI");
        Assert.Empty(game.Server.Sent<PBChangeTeamRequest>());
        game.Open("DungeonReadyUI");
        Assert.Equal([Wren, Pim, 0, 0], Figures());
        game.Press("Sel1");
        Assert.Equal([Wren, 0, 0, 0], Figures());
    }

    [Fact]
    public void A_tab_without_heroes_says_so_until_the_window_opens_again()
    {
        Open();
        game.Press("Page2");
        Assert.True(game.Exists("noHeroes"));
        game.Open("DungeonReadyUI");
        Assert.Equal((Client.HeroData.Count, false), (game.RowsOf("RoleGrid").Length, game.Exists("noHeroes")));
    }

    [Fact]
    public void The_pets_tab_says_so_when_the_last_guarded_hero_leaves()
    {
        Guard(Pim);
        Open();
        game.Press("Page4");
        Assert.False(game.Exists("FontLab_2841"));
        game.Press("Sel1");
        Assert.True(game.Exists("FontLab_2841"));
        game.Press("Page0");
        Assert.False(game.Exists("FontLab_2841"));
    }

    [Fact]
    public void An_empty_team_and_an_aid_hero_are_refused_without_a_request()
    {
        Client.AidFormationList.Add(Clover * 10 + 1);
        Open();
        game.Press($"Role{Clover}");
        AssertTip(5618);
        game.Press($"Role{Wren}");
        game.Press($"Role{Pim}");
        game.Press("StartFight");
        AssertTip(168);
        Assert.Empty(game.Server.Sent<PBChangeTeamRequest>());
    }

    [Fact]
    public void A_refused_team_keeps_the_window_and_its_edits()
    {
        game.Server.Answer((PBChangeTeamRequest _) => new PBChangeTeamResponse { result = "Not today." });
        game.Server.Answer((PBPetInTeamRequest _) => new PBPetInTeamResponse());
        Open();
        game.Press($"Role{Pim}");
        game.Press("StartFight");
        game.StepUntil(() => !game.Exists("WaitingUI"));
        AssertTip("Not today.");
        Assert.Equal([Wren], Window.AllList);
        Assert.Equal([Wren, Pim], Client.FormationList);
    }

    [Fact]
    public void An_answer_without_the_window_takes_the_servers_team()
    {
        game.Push(new PBChangeTeamResponse { team = { Barley }, power = 5 });
        Assert.Equal([Barley], Client.FormationList);
        Assert.Equal(Barley, MainUI.Instance.showObjs[0].mAddID);
    }

    [Theory]
    [InlineData("")]
    [InlineData("Not today.")]
    public void Answer_without_the_team_window_closes_the_waiting_box(string result)
    {
        Dialogs.Ask(static server => server.SendChangeTeamRequest([Wren]));
        game.Push(new PBChangeTeamResponse { result = result, team = { Wren } });
        Assert.False(game.Exists("WaitingUI"));
    }

    [Fact]
    public void The_empty_pet_place_leads_to_the_pets_or_says_that_there_are_none()
    {
        Open();
        game.Press("petPlace");
        AssertTip(2841);
        var pet = Guard(Pim);
        game.Press("petPlace");
        Assert.Equal([$"petItem{pet}"], game.RowsOf("DungeonReadyUI/petGrid"));
    }

    [Fact]
    public void The_pets_tab_finds_its_place_when_it_first_shows()
    {
        Guard(Pim);
        Client.PlayerInfo.level = 1;
        Open();
        Assert.False(game.Exists("Page4"));
        game.Press("DungeonReadyUI/CloseUI");
        Client.PlayerInfo.level = 60;
        game.Open("DungeonReadyUI");
        game.Press("Page4");
        game.Press("Page0");
        Assert.True(game.Exists("RoleGrid"));
    }

    [Fact]
    public void The_pet_goes_and_comes_back_with_its_hero()
    {
        Accept();
        var pet = Guard(Pim);
        Client.HeroData[Wren].pets.Add(new() { value = 99999 });
        Open();
        game.Press("Page4");
        Assert.Equal([$"petItem{pet}"], game.RowsOf("DungeonReadyUI/petGrid"));
        game.Press($"petItem{pet}");
        game.Press("Page0");
        game.Press($"Role{Pim}");
        Assert.Equal((0, false), (Window.formationPetId, game.Exists("FormationPet")));
        game.Press("Page4");
        AssertTip(2841);
        Assert.Equal(0, Window.radioButtonGroup.selectIndex);
        game.Press($"Role{Pim}");
        game.Press("StartFight");
        game.StepUntil(() => Client.formationPetId == pet);
    }

    [Fact]
    public void Opened_from_the_shortcut_bar_it_leads_back_to_the_bars_window()
    {
        game.Open("RoleListUI");
        game.Press("SlideBtnUI/SwitchRightBtn");
        game.Press("2TeamBtn");
        game.Press("DungeonReadyUI/CloseUI");
        Assert.True(game.Exists("RoleListUI") && game.Exists("SlideBtnUI"));
    }
}
