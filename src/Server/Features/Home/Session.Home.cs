namespace Veloria.Server;

// What the home screen asks for first.
partial class Session
{
    const long DayLength = 24 * 60 * 60 * 1000;

    PBHeroesResponse Answer(PBHeroesRequest _) => new() { info = [.. Player.HeroRecords()] };

    PBItemListResponse Answer(PBItemListRequest _) => new()
    {
        infos = [.. Player.Items.Select(item => new PBItemInfo { bid = item.Key, num = item.Value })],
        jewels = [.. Player.JewelRecords()],
    };

    /// <summary>The heroes that the player lacks, with the soul stones that call them.</summary>
    PBHeroSPResponse Answer(PBHeroSPRequest _) => new()
    {
        infos =
        [
            .. from role in RoleTable.Instance.mRoleData.Values
               where role.mIsShow == 1 && !Player.Heroes.ContainsKey(role.mID)
               select new PBHeroSP
               {
                   bid = role.mID,
                   curNum = Player.Owns(role.mSPID),
                   MaxNum = RoleQualityTable.Instance.GetRoleQuality(role.mQualityID)?.mNeedFrags ?? 0,
               },
        ],
    };

    PBPingResponse Answer(PBPingRequest _) => new() { system_time = server.Now };

    /// <summary>Points that were due have come back before this: every request brings them.</summary>
    PBAddPointResponse Answer(PBAddPointRequest request)
    {
        // Reserves of games that don't run have no next point; a day is soon enough to ask again.
        var (next, pause) = Player.NextPoint(request.type, server.Now) ?? (server.Now + DayLength, DayLength);
        return new() { type = request.type, nextTime = next, interval = pause };
    }

    PBNewPlayerGuideResponse Answer(PBNewPlayerGuideRequest request)
    {
        Player.GuidePoint = request.guide_point;
        return new();
    }

    /// <summary>What players do is not collected here.</summary>
    void Answer(PBCollectInfoRequest _) { }
}
