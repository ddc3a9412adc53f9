namespace Veloria.Client;

partial class TcpSendBuf
{
    /// <summary>0 friends, 1 energy gifts, 2 blacklist, 3 applications, 4 recommended players.</summary>
    public void RequestFriendsList(int type) => Send(new PBFriendListRequest { type = type });

    public void RequestFriendAdd(int type, string playerID) => Send(new PBFriendAddRequest { type = type, pid = playerID });

    public void RequestFriendPresent(string pid) => Send(new PBFriendPresentRequest { pid = pid });

    public void RequestGetPresentVimList(List<string> pid) => Buy(new PBGetPresentVimRequest { pid = pid });

    public void RequestPlayerProfile(string pid, int type) => Send(new PBProfilesRequest { pid = pid, type = type });
}
