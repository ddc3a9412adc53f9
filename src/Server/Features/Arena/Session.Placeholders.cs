namespace Veloria.Server;

// Empty state for what every login asks for but the server does not run yet.
partial class Session
{
    PBCommonRankResponse Answer(PBCommonRankRequest request) => new() { type = request.type };

    PBWBossHomeResponse Answer(PBWBossHomeRequest _) => new();

    PBBossAwardHomeResponse Answer(PBBossAwardHomeRequest request) => new() { type = request.type };

    // The client divides by the full life, so it is never 0.
    PBDragonHomeResponse Answer(PBDragonHomeRequest _) => new() { bossLife = 1, time = server.Now + DayLength };
}
