using protobuf;
using Veloria.Client;
using Veloria.Rules;

namespace Veloria.Tests.Client.Expeditions;

public sealed class EliteChapterWindowTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;

    static GrimholdDungeonUI Chapter => GrimholdDungeonUI.Instance;

    static bool HubDot => RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.GRIMHOLD];

    public void Dispose() => game.Dispose();

    void Win(int dungeons, int level = 60, int met = 0b111)
    {
        (Client.PlayerInfo.level, Client.PlayerInfo.curPower) = (level, 100);
        game.Push(new PBFuBensResponse { infos = [.. Enumerable.Range(30101, dungeons).Select(id => new PBFuBenInfo { bid = id, star = met, num = 3 })] });
    }

    void Enter()
    {
        game.Open("GrimholdUI");
        game.Press("dungeonInfo_1");
        game.Step(2);
    }

    [Theory]
    [InlineData(5, 38, 2, "A new castle opens!")]
    [InlineData(5, 37, 1, "The next castle opens at level 38.")]
    [InlineData(6, 38, 1, null)]
    public void Only_the_first_win_of_a_chapters_end_leads_into_the_next(int wonBefore, int level, int shown, string? tip)
    {
        Win(wonBefore, level);
        Enter();
        game.Press("dungeonPrefabs_106");
        Chapter.CloseSelf();
        Client.FightTarget.NeedOpenFightReadyUI = false;
        Win(6, level);
        Chapter.ReturnFromFight();
        game.Open("GrimholdDungeonUI");
        Assert.Equal((shown, shown == 2 ? 0 : 5), (Chapter.DungeonInfoID, Chapter.IndexOfDungeon));
        if (tip != null) Assert.Contains(tip, game.Texts);
    }

    [Fact]
    public void Elite_star_total_counts_the_set_bits_and_survives_the_hubs_check_of_other_chapters()
    {
        Win(3, level: 29, met: 0b101);
        Assert.False(HubDot);
        Win(3, met: 0b101);
        Enter();
        Assert.Equal("6/18", game.TextOf("starLabel"));
        game.Press("dungeonPrefabs_103");
        Assert.Equal(["X-liang", "X-an", "X-liang"], Chapter.starSprites.Select(star => star.spriteName));
        game.Press("SaodangBtn");
        Assert.Contains(Dialogs.Text(199), game.Texts);
        game.Tap(new(520, 0));
        Win(3, met: 0b101);
        Assert.True(HubDot && Chapter.starRedPoint.Enabled);
        game.Server.Answer((PBORVStarRewardRequest request) => new PBORVStarRewardResponse { rewardid = request.rewardid });
        game.Press("starReward");
        game.Press("getRewardBtn9011");
        game.Step(4);
        Assert.False(HubDot || Chapter.starRedPoint.Enabled);
    }

    [Theory]
    [InlineData(100, 3)]
    [InlineData(31, 2)]
    [InlineData(14, 0)]
    public void A_series_sweeps_as_often_as_stamina_allows(int stamina, int sweeps)
    {
        Win(1);
        Client.PlayerInfo.curPower = stamina;
        Enter();
        game.Server.Answer((PBFubenSweepRequest request) => new PBFubenSweepResponse { fid = request.fid, num = 1, sweeps = [new()] });
        game.Press("dungeonPrefabs_101");
        game.Press("SaodangBtn10");
        game.Step(120);
        Assert.Equal((sweeps, sweeps == 0), (game.Server.Sent<PBFubenSweepRequest>().Count, game.Exists("QuickBuyUI")));
        Assert.Equal($"{3 - sweeps}/3", game.TextOf("GrimholdDungeonUI/numInfo"));
    }

    [Fact]
    public void Reopened_ready_panel_starts_its_own_dungeon_after_another_kind_of_fight()
    {
        Win(0);
        Enter();
        game.Press("dungeonPrefabs_101");
        Chapter.CloseSelf();
        (Client.mReadyType, Client.SelDungeonID) = (ReadyType.Ready_PVE, Campaign.FirstNormal);
        game.Open("GrimholdDungeonUI");
        game.Press("GrimholdDungeonUI/StartDungeon");
        Assert.Equal((ReadyType.Ready_Grimhold, 30101), (Client.mReadyType, Client.SelDungeonID));
    }

    [Fact]
    public void A_runes_drop_path_leads_to_its_dungeon_once_that_is_open()
    {
        const int RuneOfFourthDungeon = 5104;
        Win(2);
        Client.GetItemWay(RuneOfFourthDungeon, null);
        game.Press("itemDropDungeon30104/GoBtnObj");
        Assert.False(game.Exists("GrimholdDungeonUI"));
        Win(6);
        Client.GetItemWay(RuneOfFourthDungeon, null);
        game.Press("itemDropDungeon30104/GoBtnObj");
        game.Step(2);
        Assert.Equal((1, 3, true), (Chapter.DungeonInfoID, Chapter.IndexOfDungeon, game.Exists("GrimholdDungeonUI/finger")));
    }
}
