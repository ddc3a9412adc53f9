namespace Veloria.Server;

// Features that don't run here yet, but whose state every login asks for: nothing has begun, and nothing can be claimed.
partial class Session
{
    const int Over = 3;

    PBLaunchResponse Answer(PBLaunchRequest _) => new() { state = Over };

    PBPetHomeResponse Answer(PBPetHomeRequest _) => new();

    PBPetInTeamResponse Answer(PBPetInTeamRequest request) => request.id == 0 ? new() : throw new Refusal("This pet hasn't joined you yet.");

    PBBoxHomeResponse Answer(PBBoxHomeRequest _) => new() { com_chou_cd = DayLength, top_chou_cd = DayLength };

    PBActivityLResponse Answer(PBActivityLRequest _) => new();

    PBActivityTResponse Answer(PBActivityTRequest request) => new() { aid = request.aid };

    PBAchievementShopResponse Answer(PBAchievementShopRequest request) => new() { type = request.type };

    PBTeamBuyHomeResponse Answer(PBTeamBuyHomeRequest _) => new();

    PBFriendListResponse Answer(PBFriendListRequest request) => new() { type = request.type };

    PBShareResponse Answer(PBShareRequest _) => new();

    PBSmallGameUpdateResponse Answer(PBSmallGameUpdateRequest _) => new();

    PBWorldBroadcastResponse Answer(PBWorldBroadcastRequest _) => new();

    PBJewelChipResponse Answer(PBJewelChipRequest _) => new();

    PBCommonRankResponse Answer(PBCommonRankRequest request) => new() { type = request.type };

    PBBookHomeResponse Answer(PBBookHomeRequest _) => new();

    PBDailyDunHomeResponse Answer(PBDailyDunHomeRequest _) => new();

    PBTowerHomeResponse Answer(PBTowerHomeRequest _) => new();

    PBMysticalResponse Answer(PBMysticalRequest _) => new();

    PBPVPHomeResponse Answer(PBPVPHomeRequest _) => new() { self = new() { pid = Player.Pid } };

    PBWBossHomeResponse Answer(PBWBossHomeRequest _) => new();

    PBBossAwardHomeResponse Answer(PBBossAwardHomeRequest request) => new() { type = request.type };

    // Bars show a part of the whole, so the whole is never 0.
    PBDragonHomeResponse Answer(PBDragonHomeRequest _) => new() { bossLife = 1, time = server.Now + DayLength };

    PBSpiritHomeResponse Answer(PBSpiritHomeRequest request) => new() { life = 1, curLife = 1, type = request.type };

    PBSuitsResponse Answer(PBSuitsRequest _) => new();

    PBSpanHomeResponse Answer(PBSpanHomeRequest _) => new() { nextTime = server.Now + DayLength };
}
