namespace Veloria.Server;

partial class Session
{
    static readonly FriendPage[] pushedFriendLists = [FriendPage.Friend, FriendPage.GetVim, FriendPage.Apply];

    Friendships Friendships => new(server, Player);

    PBFriendListResponse Answer(PBFriendListRequest request) => FriendList((FriendPage)request.type);

    PBFriendAddResponse Answer(PBFriendAddRequest request)
    {
        Friendships.Change((FriendChange)request.type, server.Population.Require(request.pid));
        return new() { type = request.type, pid = request.pid };
    }

    PBFriendPresentResponse Answer(PBFriendPresentRequest request)
    {
        Friendships.SendEnergy(server.Population.Require(request.pid));
        return new() { pid = request.pid };
    }

    PBGetPresentVimResponse Answer(PBGetPresentVimRequest request)
    {
        Player.ClaimEnergy(request.pid);
        return new() { pid = request.pid };
    }

    PBProfilesResponse Answer(PBProfilesRequest request)
    {
        var found = (ProfileKey)request.type == ProfileKey.Name
            ? server.Population.FindByName(PlayerText.Plain(request.pid)) ?? throw new Refusal("Nobody goes by this name.")
            : server.Population.Require(request.pid);
        return new() { list = found.Profile() };
    }

    [OnElapsedTime]
    void ReceiveBotVisits() => Friendships.ReceiveBotVisits();

    [RedDot(RedPointType.FRIEND)]
    int WaitingFriends() =>
        Player.Applicants.Count + FriendRules.Claimable(Player.EnergyGifts.Count, Player.EnergyClaimsLeft(), Player.Energy.Count);

    /// <summary>Others change these lists, and the client works out its red dot and the card's buttons from them.</summary>
    [Pushes]
    void PushFriendLists()
    {
        foreach (var page in pushedFriendLists)
        {
            var members = PlayersOn(page).Select(other => (other.Id, page == FriendPage.GetVim ? Player.EnergyClaimsLeft() : 1));
            if (snapshot.ChangedNumbers($"friends {page}", members).Count > 0 && !muted) Send(FriendList(page));
        }
    }

    PBFriendListResponse FriendList(FriendPage page)
    {
        List<PBPlayerProfile> list = [.. PlayersOn(page).Select(other => other.Profile(withTeam: false))];
        if (page == FriendPage.Friend) list.ForEach(friend => friend.data = Player.Day.EnergySentTo.Contains(friend.pid) ? 1 : 0);
        return new() { type = (int)page, list = list, data = page == FriendPage.GetVim ? Player.EnergyClaimsLeft() : 0 };
    }

    IEnumerable<PlayerView> PlayersOn(FriendPage page) => page switch
    {
        FriendPage.Friend => Views(Player.Friends),
        FriendPage.GetVim => Views(Player.EnergyGifts),
        FriendPage.Blacklist => Views(Player.Blacklist),
        FriendPage.Apply => Views(Player.Applicants),
        FriendPage.Recommend => Friendships.Recommend(),
        _ => throw new Refusal("There is no such list."),
    };

    IEnumerable<PlayerView> Views(List<string> pids) => pids.Distinct().Select(server.Population.Find).OfType<PlayerView>();
}
