using static Veloria.Rules.eFightType;

namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The heroes of the last instant pet-dungeon fight, as they ended.</summary>
    public readonly List<QuickActor> myTeamQuickActor = [], enemyTeamQuickActor = [];

    /// <summary>Opens the window that a replay was started from; false if there is none.</summary>
    bool OpenInstantOrigin()
    {
        const int PointPhase = 1, WarPhase = 3;
        switch (QuickFightManager.Instance.FightType)
        {
            case FightType_PVP: return ReturnTo(UIName.PVP_UI);
            case FightType_Guild: return ReturnTo(UIName.GUILD_TASK_UI);
            case FightType_Jewel: return OpenJewelContest();
            case FightType_Dragon: return ReturnTo(UIName.WORLD_BOSS_UI);
            case FightType_COS when mTcpMes.mSpanHomeResponse is { state: PointPhase }: return ReturnTo(UIName.COS_POINT_PVP_UI);
            case FightType_COS when mTcpMes.mSpanHomeResponse is { state: WarPhase }:
                mTcpMes.mSpanPlayersResponse = null;
                return ReturnTo(UIName.COS_WAR_PVP_UI);
            default: return false;
        }
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetInstantFights()
    {
        myTeamQuickActor.Clear();
        enemyTeamQuickActor.Clear();
        QuickFightManager.Instance.Forget();
    }
}
