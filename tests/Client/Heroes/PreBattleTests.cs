using protobuf;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Client.ReadyType;

namespace Veloria.Tests.Client.Heroes;

public sealed class PreBattleTests : HeroWindowTest
{
    static SetRoleReadyUI Window => SetRoleReadyUI.Instance;

    void Open(ReadyType mode = Ready_PVE)
    {
        Client.mReadyType = mode;
        MainBtnUI.Instance.GoTo("SetRoleReadyUI");
        game.StepUntil(() => game.Exists("SetRoleReadyUI"));
    }

    static int StoredLead()
    {
        Client.LoadData(Client.PlayerInfo.pid);
        return Client.GameSetting.SelHero;
    }

    T Sent<T>() where T : new() => Assert.Single(game.Server.Sent<T>());

    [Theory]
    [InlineData(Ready_PVE, "10203 101,108 0", 1)]
    [InlineData(Ready_Grimhold, "10203 101,108 55", 1)]
    [InlineData(Ready_PVP, "bo 0", 0)]
    [InlineData(Ready_Daily, "4 2 3", 1)]
    [InlineData(Ready_WorldBoss, "31999 cy 9 2", 1)]
    [InlineData(Ready_Guild, "11", 1)]
    [InlineData(Ready_Tower, "11313", 0)]
    [InlineData(Ready_DiamondDungeon, "6 7 8", 1)]
    [InlineData(Ready_mystical, "12", 1)]
    [InlineData(Ready_Pet, "bo", 0)]
    public void Each_mode_sends_its_own_request_behind_the_waiting_box(ReadyType mode, string request, int storedLead)
    {
        HeadlessGame.AddRows(WorldBossTable.Instance, "mID=77 mDungeonID=31999");
        Client.TcpMessage.WorldBoss = new() { boss = 77, pid = "cy", level = 9 };
        (Client.SelDungeonID, Client.DailyChallengeType, Client.DailyChallengeHard) = (10203, 2, 3);
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        Client.FightTarget = new()
        {
            GrimholdDetailID = 55, OpponentID = "bo", dailyRewardRuleId = 499, BossTickets = 2, GuildTask = 11,
            BookDungeon = 6, BookPage = 7, BookStage = 8, MysticalID = 12,
        };
        Open(mode);
        game.Press("SetRoleReadyUI/Sel1");
        game.Press("SetRoleReadyUI/StartFight");
        game.Step(2);
        Assert.Equal(request, mode switch
        {
            Ready_PVE or Ready_Grimhold when Sent<PBStartFightRequest>() is var r => $"{r.bid} {string.Join(',', r.fight)} {r.orvid}",
            Ready_PVP when Sent<PBStartPVPFightRequest>() is var r => $"{r.target} {r.state}",
            Ready_Daily when Sent<PBDailyDunStartRequest>() is var r => $"{r.bid} {r.type} {r.hard}",
            Ready_WorldBoss when Sent<PBWBossStartRequest>() is var r => $"{r.bid} {r.pid} {r.level} {r.type}",
            Ready_Guild => $"{Sent<PBGuildTaskFightRequest>().tid}",
            Ready_Tower => $"{Sent<PBTowerFightStartRequest>().cmd}",
            Ready_DiamondDungeon when Sent<PBBookFightRequest>() is var r => $"{r.bid} {r.yid} {r.stage}",
            Ready_mystical => $"{Sent<PBMysticalFightRequest>().bid}",
            _ => Sent<PBSpiritStartFightRequest>().target,
        });
        Assert.True(game.Exists("WaitingUI"));
        Assert.Equal(mode == Ready_Guild, Client.mRunFightType == RunFightType.RunFightType_Quick);
        Assert.Equal(storedLead, StoredLead());
    }

    [Theory]
    [InlineData(Ready_Jewel)]
    [InlineData(Ready_Dragon)]
    [InlineData(Ready_COS)]
    [InlineData(Ready_WorldBoss)] // without a boss
    public void A_mode_without_a_request_opens_no_waiting_box(ReadyType mode)
    {
        Open(mode);
        game.Press("SetRoleReadyUI/StartFight");
        game.Step(2);
        Assert.False(game.Exists("WaitingUI"));
    }

    [Theory]
    [InlineData(Ready_PVE, eFightType.FightType_PVE)]
    [InlineData(Ready_PVP, eFightType.FightType_PVP)]
    [InlineData(Ready_Daily, eFightType.FightType_Daily)]
    [InlineData(Ready_WorldBoss, eFightType.FightType_WORLDBOSS)]
    [InlineData(Ready_Guild, eFightType.FightType_Guild)]
    [InlineData(Ready_Tower, eFightType.FightType_Tower)]
    [InlineData(Ready_DiamondDungeon, eFightType.FightType_DIAMONDDUNGEON)]
    [InlineData(Ready_mystical, eFightType.FightType_Mystical)]
    [InlineData(Ready_Jewel, eFightType.FightType_Jewel)]
    [InlineData(Ready_Grimhold, eFightType.FightType_Grimhold)]
    [InlineData(Ready_Pet, eFightType.FightType_Pet)]
    public void A_granted_start_launches_the_modes_fight_with_the_lead_hero(ReadyType mode, eFightType fight)
    {
        Client.SelDungeonID = Campaign.FirstNormal;
        Client.FightTarget = new() { GuildStage = Campaign.FirstNormal, IsOnDungeonReadyUI = true, NeedOpenFightReadyUI = true };
        Client.mNeedRecordFight = true;
        Open(mode);
        game.Press("SetRoleReadyUI/Sel1");
        Window.StartFight();
        Assert.Equal((fight, GameState.GameState_Fight, Pim), (FightRender.Instance.FightType, Client.mGameState, Client.mControlID));
        Assert.Equal((false, mode == Ready_PVP), (Window.isOpen, Client.mNeedRecordFight));
        Assert.Equal((mode != Ready_DiamondDungeon, mode != Ready_Grimhold),
            (Client.FightTarget.IsOnDungeonReadyUI, Client.FightTarget.NeedOpenFightReadyUI));
    }

    [Theory]
    [InlineData("Too tired.", GameState.GameState_Room)]
    [InlineData("", GameState.GameState_Fight)]
    public void A_start_that_is_refused_or_comes_outside_the_room_ends_the_waiting_and_launches_nothing(string result, GameState state)
    {
        LogWatch.Allow("FightError");
        Open();
        game.Press("SetRoleReadyUI/StartFight");
        Client.mGameState = state;
        game.Push(new PBStartFightResponse { result = result });
        Assert.Equal((false, true), (game.Exists("WaitingUI"), Window.isOpen));
    }

    [Fact]
    public void An_empty_formation_is_told_and_sends_nothing()
    {
        Client.FormationList.Clear();
        Open();
        game.Press("SetRoleReadyUI/StartFight");
        AssertTip(168);
        Assert.Empty(game.Server.Sent<PBStartFightRequest>());
    }

    [Fact]
    public void A_lead_beyond_the_team_is_reset_and_stored_and_an_empty_slot_cannot_lead()
    {
        Client.GameSetting.SelHero = 2;
        Client.SaveData();
        Open();
        game.Press("SetRoleReadyUI/Sel2");
        Assert.Equal((0, 0), (Client.GameSetting.SelHero, Window.radioButtonGroup.selectIndex));
        Assert.Equal(0, StoredLead());
    }

    [Theory]
    [InlineData(Ready_PVE, 1002, true)]
    [InlineData(Ready_PVE, 1001, false)]
    [InlineData(Ready_Grimhold, 1002, false)]
    public void The_buff_marker_needs_its_time_card(ReadyType mode, int card, bool shown)
    {
        Client.TcpMessage.mRechargeHome = new() { timeCards = { new TimeCard { card = card, end = long.MaxValue } } };
        Open(mode);
        Assert.Equal(shown, game.Exists("buffTips"));
    }

    [Fact]
    public void A_pet_is_chosen_among_the_teams_first_guards()
    {
        game.Server.Answer((PBPetInTeamRequest request) => new PBPetInTeamResponse { id = request.id });
        Client.formationPetId = Guard(Clover, 1);
        Open();
        Assert.True(game.Exists("petSelLabel"));
        game.Press("selPetBtn");
        AssertTip(2841);
        var pet = Guard(Pim);
        game.Press("selPetBtn");
        Assert.Equal((150, 170, 85), (Window.petBgFill.Scale.Y, Window.petBg.Scale.Y, Window.petTitle.Position.Y));
        game.Press($"petItem{pet}");
        game.StepUntil(() => game.Exists("SetRoleReadyUI/formationPetHead"));
        Assert.Equal((pet, true), (Client.formationPetId, game.Exists($"petItem{pet}/select")));
    }

    [Fact]
    public void After_editing_the_close_button_still_leads_to_the_opener()
    {
        Open();
        game.Press("Edit");
        game.Press("DungeonReadyUI/CloseUI");
        game.Press("SetRoleReadyUI/CloseUI");
        Assert.True(game.Exists("MainBtnUI"));
    }
}
