namespace Veloria.Client;

partial class TcpMessageManage
{
    [KeptAtLogout] public PBWBossHomeResponse? mWBossHomeResponse;
    [KeptAtLogout] public PBWBossEndResponse? WBossEndResponse;

    /// <summary>The friend boss chosen for the next fight.</summary>
    [KeptAtLogout] public PBWorldBoss? WorldBoss;

    public readonly List<PBIntIntEntry> WBossAwardList = [];
    [KeptAtLogout] public List<PBIntIntEntry> DragonMarkList = [], DragonKillsList = [];
}
