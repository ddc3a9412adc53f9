namespace Veloria.Server;

// Empty state for what every login asks for but the server does not run yet.
partial class Session
{
    const int LaunchOver = 3;

    PBLaunchResponse Answer(PBLaunchRequest _) => new() { state = LaunchOver };

    PBTeamBuyHomeResponse Answer(PBTeamBuyHomeRequest _) => new();

    PBShareResponse Answer(PBShareRequest _) => new();
}
