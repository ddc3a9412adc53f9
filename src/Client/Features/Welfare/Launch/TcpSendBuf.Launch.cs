namespace Veloria.Client;

partial class TcpSendBuf
{
    public void LaunchRequest() => Send<PBLaunchRequest>();

    public void LaunchRewardRequest(int type, int day, int id, int select) =>
        Buy(new PBLaunchRewardRequest { type = type, day = day, id = id, select = select });

    public void LaunchHalfRequest(int day) => Send(new PBLaunchHalfRequest { day = day });
}
