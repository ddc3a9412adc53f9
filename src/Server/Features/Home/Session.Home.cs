namespace Veloria.Server;

partial class Session
{
    /// <summary>Points that were due have come back before this: every request brings them.</summary>
    PBAddPointResponse Answer(PBAddPointRequest request)
    {
        // Reserves of games that don't run have no next point; a day is soon enough to ask again.
        var (next, interval) = Player.NextPoint(request.type, server.Now) ?? (server.Now + DayLength, DayLength);
        return new() { type = request.type, nextTime = next, interval = interval };
    }

    /// <summary>What players do is not collected here.</summary>
    void Answer(PBCollectInfoRequest _) { }
}
