namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBBoxHomeResponse? mBoxHome;

    /// <summary>The highest level that the server lets a hero reach.</summary>
    public int mMaxTeamLevel;
}
