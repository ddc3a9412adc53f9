namespace Veloria.Client;

// Declarations that let the director compile ahead of the units; each goes when its class is written.
public partial class PlayerActor : NpcActor;
public partial class Pet;
