namespace Veloria.Server;

// Empty state for what every login asks for but the server does not run yet.
partial class Session
{
    PBBoxHomeResponse Answer(PBBoxHomeRequest _) => new() { com_chou_cd = DayLength, top_chou_cd = DayLength };
}
