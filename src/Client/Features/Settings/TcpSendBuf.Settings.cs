namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqEditNickNameRequest(string nickname) => Send(new PBEditNickNameRequest { pid = OwnId, nickname = nickname });

    public void ReqEditIconRequest(string icon, int boader) =>
        Send(new PBEditIconRequest { pid = OwnId, icon = int.Parse(icon), frame = boader });

    public void HeadFrameRequest() => Send<PBHeadFrameRequest>();

    public void GetSignRequest() => Send<PBGetSignRequest>();

    public void ChangeSignRequest(string sign) => Send(new PBChangeSignRequest { sign = sign });
}
