namespace Veloria.Server;

// Empty state for what every login asks for but the server does not run yet.
partial class Session
{
    PBActivityLResponse Answer(PBActivityLRequest _) => new();

    PBActivityTResponse Answer(PBActivityTRequest request) => new() { aid = request.aid };
}
