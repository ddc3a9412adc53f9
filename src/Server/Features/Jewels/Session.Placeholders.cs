namespace Veloria.Server;

// Empty state for what every login asks for but the server does not run yet.
partial class Session
{
    PBJewelChipResponse Answer(PBJewelChipRequest _) => new();
}
