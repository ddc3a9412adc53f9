namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqIslandHomeRequest() => Send(new PBIslandHomeRequest { pid = OwnId });

    public void ReqIslandInRequest() => Send(new PBIslandInRequest { pid = OwnId });

    public void ReqIslandStartRequest(List<string> heroes) => Send(new PBIslandStartRequest { pid = OwnId, fight = heroes });

    public void ReqIslandEndRequest(int state, List<HeroInfo> heros, List<HeroInfo> targets) =>
        Send(new PBIslandEndRequest { pid = OwnId, win = state, heroes = heros, target = targets });

    public void ReqIslandBoxRequest() => Send(new PBIslandBoxRequest { pid = OwnId });

    public void ReqIslandBuyRequest() => Buy(new PBIslandBuyRequest { pid = OwnId });

    public void ReqIslandPointRequest(int point) => Send(new PBIslandPointRequest { pid = OwnId, point = point });

    public void ReqIslandDoorRequest(List<int> doors) => Send(new PBIslandDoorRequest { pid = OwnId, stat_array = doors });
}
