namespace Veloria.Server;

partial class Player
{
    /// <summary>How far the guides have led; where they begin is up to them.</summary>
    public int GuidePoint { get; set; } = -1;
}

partial class Session
{
    PBNewPlayerGuideResponse Answer(PBNewPlayerGuideRequest request)
    {
        Player.GuidePoint = request.guide_point;
        return new();
    }
}
