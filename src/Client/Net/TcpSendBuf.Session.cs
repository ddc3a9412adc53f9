namespace Veloria.Client;

partial class TcpSendBuf
{
    public void SendLogin() => Send(new PBLoginRequest
    {
        token = Client.mToken,
        account = Client.mAccount,
        pf = Client.mPlatFrom,
        device = Device.Model,
        os = "ANDROID",
        ver = Device.System,
        uuid = Device.Id,
        area = Client.mLoginGameInfo!.area,
    });

    public void ReLoginRequest() => Send(new PBReLoginRequest { pid = OwnId, token = Client.mToken });

    public void ReqHero() => Send(new PBHeroesRequest { pid = OwnId });

    public void SendPing() => Send(new PBPingRequest { pid = OwnId });

    public void RedPointEraseQequest(int index) => Send(new PBRedPointErase { index = index });

    public void AddPointRequest(int type, int addtype) => Send(new PBAddPointRequest { type = type, addtype = addtype });

    public void SendCollectInfoRequest(int type, int data, string other) =>
        Send(new PBCollectInfoRequest { pid = OwnId, type = type, data = data, other = other });
}
