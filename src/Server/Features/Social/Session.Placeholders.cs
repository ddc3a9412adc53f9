namespace Veloria.Server;

// Empty state for what every login asks for but the server does not run yet.
partial class Session
{
    PBFriendListResponse Answer(PBFriendListRequest request) => new() { type = request.type };

    PBWorldBroadcastResponse Answer(PBWorldBroadcastRequest _) => new();
}
