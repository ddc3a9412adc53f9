using static Veloria.Rules.eFightType;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Client;

/// <summary>
/// Runs the instant fights. Each entry computes the fight whose records it has taken, reports it to the server and leaves the
/// waiting box open for the answer.
/// </summary>
public sealed partial class QuickFightManager : QuickBattle
{
    bool mNeedUploadRecord;

    public static QuickFightManager Instance => Registry.Current.Get<QuickFightManager>();

    static GameClient Client => GameClient.Instance;
    static FightTarget Target => Client.FightTarget;
    static TcpMessageManage Cache => TcpMessageManage.Instance;

    static QuickTeam Team => new(Client.FormationList, Client.HeroData)
    {
        Name = Client.PlayerInfo.nick_name, Level = Client.PlayerInfo.level, PetId = Client.formationPetId, Lead = Client.GameSetting.SelHero,
    };

    public override int Draw(int from, int to) => World.Current.Random.Range(from, to);
    public override float Draw(float from, float to) => World.Current.Random.Range(from, to);
    public override void MissingRow(string what) => RealTimeBattle.Instance.MissingRow(what);

    /// <summary>Arena, jewel contest or pet dungeon.</summary>
    public void startPK(eFightType fightType, bool bNeedRecord, bool bNeedUploadRecord)
    {
        mNeedUploadRecord = bNeedUploadRecord;
        var opponent = OpponentIn(fightType);
        SetUpTeams(fightType, Team, opponent, bNeedRecord);
        FightAndReport(opponent.Id);
    }

    public void startSpanFightPK(bool bNeedRecord, bool bNeedUploadRecord) => startPK(FightType_COS, bNeedRecord, bNeedUploadRecord);

    public void startWorldBoss(int DungeonID)
    {
        if (Dungeon(DungeonID) is not { } dungeon) return;
        SetUpWorldBoss(Team, dungeon, Target.IsDoubleFight);
        FightAndReport();
    }

    public void startGuildTask(eFightType type, int DungeonID)
    {
        if (Dungeon(DungeonID) is not { } dungeon) return;
        SetUpBoss(type, Team, dungeon);
        FightAndReport();
    }

    public void startDragon(eFightType type, int DungeonID) => startGuildTask(type, DungeonID);

    internal static QuickOpponent OpponentIn(eFightType type) => type switch
    {
        FightType_PVP when Cache.mPVPEnemyInfo?.infos.Find(player => player.pid == Target.OpponentID) is { } entry =>
            new(entry.pid, entry.nick_name, entry.fightPoint),
        FightType_COS when Cache.mTargetPlayerInfo is { } rival => new(rival.pid, rival.nickname, rival.power),
        _ => new(Target.OpponentID, Target.OpponentName, Target.OpponentPower),
    };

    static DungeonInfo? Dungeon(int id)
    {
        if (DungeonInfoTable.Instance.getDungeonInfo(id) is { } row) return row;
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        Dialogs.Tip(GameClient.FightUnavailable);
        return null;
    }

    void FightAndReport(string opponent = "")
    {
        startFight();
        // Against these bosses only the damage counts.
        if (FightType is FightType_Guild or FightType_Dragon) Result = Won;
        Dialogs.Ask(server => _sendResult(server, opponent), Texts.OneMoment);
        unanswered = true;
        reportWait = MessageBoxManager.Instance.WaitingNumber;
        DungeonOver();
    }

    void _sendResult(TcpSendBuf server, string opponent)
    {
        switch (FightType)
        {
            case FightType_PVP: server.EndQuickPVPFightRequest(opponent, Result, MyDps, EnemyDps, RoleList); break;
            case FightType_WORLDBOSS: server.RequestWBossEnd(AllDps, 0, MyDps, UsedSteps); break;
            case FightType_Guild: server.GuildTaskFightEndRequest(Target.GuildTask, AllDps, 0, UsedSteps, MyDps); break;
            case FightType_Jewel: server.JewelFightEndRequest(Result); break;
            case FightType_Dragon: server.DragonFightEndRequest(AllDps, 0, UsedSteps, MyDps); break;
            case FightType_COS: server.SpanEndFightRequest(opponent, Result, MyDps, EnemyDps, RoleList); break;
            case FightType_Pet:
                Target.PetFightFailed = Result != Won;
                server.SpiritEndFightRequest(opponent, Result, MyDps, EnemyDps,
                    KeepHeroes(RoleList, Client.myTeamQuickActor), KeepHeroes(EnemyList, Client.enemyTeamQuickActor), PetDungeonRules.Finished);
                break;
        }
    }

    /// <summary>Leaves a side's heroes to the pet dungeon's window, and answers the life that they have left.</summary>
    static List<PBIntIntEntry> KeepHeroes(List<QuickActor> side, List<QuickActor> kept)
    {
        kept.Clear();
        kept.AddRange(side.Where(static unit => unit.m_Type != RoleType.Role_Call));
        return TcpSendBuf.HitPointsLeft(kept);
    }
}
