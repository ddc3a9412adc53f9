using static Veloria.Client.ReadyType;

namespace Veloria.Client;

// From the start button to the loading window: the request of the fight mode, and after the server's yes its launcher.
partial class SetRoleReadyUI
{
    static FightTarget Target => Client.FightTarget;

    public void PressStart()
    {
        Client.mRunFightType = RunFightType.RunFightType_Normal;
        var mode = Client.mReadyType;
        if (StartRequest(mode) is not { } request) return;
        if (Client.FormationList.Count == 0)
        {
            Dialogs.Tip(TeamEmpty);
            return;
        }
        if (mode == Ready_Guild) Client.mRunFightType = RunFightType.RunFightType_Quick;
        if (mode is not (Ready_PVP or Ready_Tower or Ready_Pet)) Client.SaveData();
        Dialogs.Ask(request, mode == Ready_Guild ? Texts.Working : Texts.OneMoment);
    }

    /// <summary>Null for the modes whose own windows start them.</summary>
    static Action<TcpSendBuf>? StartRequest(ReadyType mode) => mode switch
    {
        Ready_PVE => static send => send.StartFight(Client.SelDungeonID, Client.FormationList, 0),
        Ready_Grimhold => static send => send.StartFight(Client.SelDungeonID, Client.FormationList, Target.GrimholdDetailID),
        Ready_PVP => static send => send.StartPVPFightRequest(Target.OpponentID, 0),
        Ready_Daily => static send => send.StartDaily(Target.dailyRewardRuleId / 100, Client.DailyChallengeType, Client.DailyChallengeHard),
        Ready_WorldBoss => BossRequest(),
        Ready_Guild => static send => send.GuildTaskFightRequest(Target.GuildTask),
        Ready_Tower => static send => send.TowerFightStartRequest(),
        Ready_DiamondDungeon => static send => send.BookFightRequest(Target.BookDungeon, Target.BookPage, Target.BookStage),
        Ready_mystical => static send => send.MysticalFightRequest(Target.MysticalID),
        Ready_Pet => static send => send.SpiritStartFightRequest(Target.OpponentID),
        _ => null,
    };

    static Action<TcpSendBuf>? BossRequest()
    {
        if (Client.TcpMessage.WorldBoss is not { } boss || WorldBossTable.Instance.GetWorldBoss(boss.boss) is not { } row) return null;
        return send =>
        {
            Client.SelDungeonID = row.mDungeonID;
            send.RequestWorldBossStart(row.mDungeonID, boss.pid, boss.level, Target.BossTickets);
        };
    }

    /// <summary>The server has accepted the start, and the fight director has the heroes' data.</summary>
    public void StartFight()
    {
        Client.mNeedRecordFight = false;
        var mode = Client.mReadyType;
        if (Launcher(mode) is not { } launch) return;
        // A fight can be started again from its result, with a lead that this window has never checked against the team.
        var team = Client.FormationList;
        var lead = Client.GameSetting.SelHero;
        Client.mControlID = team.ElementAtOrDefault(lead >= 0 && lead < team.Count ? lead : 0);
        if (mode == Ready_DiamondDungeon) Target.IsOnDungeonReadyUI = false;
        if (mode == Ready_Grimhold) Target.NeedOpenFightReadyUI = false;
        GameClient.ShowLoading(mode == Ready_PVP ? UIName.PK_LOADING_UI : UIName.PVE_LOADING_UI);
        Client.mNeedRecordFight = mode == Ready_PVP;
        launch();
    }

    static Action? Launcher(ReadyType mode) => mode switch
    {
        Ready_PVE => Client.StartFight,
        Ready_PVP => static () => Client.StartPK(PKLoadingUI.Instance.StartPK),
        Ready_Daily => Client.StartDaily,
        Ready_WorldBoss => Client.StartWorldBoss,
        Ready_Guild => Client.StartGuildTask,
        Ready_Tower => Client.StartTower,
        Ready_DiamondDungeon => Client.StartDiamondDungeon,
        Ready_mystical => Client.StartMysticalFight,
        Ready_Jewel => Client.StartJewelFight,
        Ready_Grimhold => Client.StartGrimhold,
        Ready_Pet => Client.StartPetFight,
        _ => null,
    };
}
