namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The heroes of the last instant pet-dungeon fight, as they ended.</summary>
    public readonly List<QuickActor> myTeamQuickActor = [], enemyTeamQuickActor = [];

    [On(SessionEvent.LoggedOut)]
    void ForgetInstantFights()
    {
        myTeamQuickActor.Clear();
        enemyTeamQuickActor.Clear();
        QuickFightManager.Instance.Forget();
    }
}
