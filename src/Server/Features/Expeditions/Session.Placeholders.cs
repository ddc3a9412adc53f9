namespace Veloria.Server;

// Empty state for what every login asks for but the server does not run yet.
partial class Session
{
    PBMysticalResponse Answer(PBMysticalRequest _) => new();

    // The client divides by the full life, so it is never 0.
    PBSpiritHomeResponse Answer(PBSpiritHomeRequest request) => new() { life = 1, curLife = 1, type = request.type };
}
