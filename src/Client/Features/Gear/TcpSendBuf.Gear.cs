namespace Veloria.Client;

partial class TcpSendBuf
{
    public void EquipStep(int itemBid) => Send(new PBEquipStepRequest { pid = OwnId, bid = itemBid });

    public void EquipStrengthenRequest(int heroHid, int equipPos, List<PBStrengthen> strongItemLst) =>
        Send(new PBEquipStrengthenRequest { pid = OwnId, hid = heroHid, position = equipPos, infos = strongItemLst });

    /// <summary>Names the position only; the hero is not sent.</summary>
    public void BuyStrengthenRequest(int heroHid, int equipPos) =>
        Send(new PBBuyStrengthenRequest { pid = OwnId, position = equipPos });

    public void ReqPropStrong(int heroId, int pos, int num) =>
        Send(new PBPropsStrengthRequest { hid = heroId, pos = pos, num = num });

    public void ReqPropRefine(int heroId, int pos, List<PBIntIntEntry> mate) =>
        Send(new PBPropsRefineRequest { hid = heroId, pos = pos, mate = mate });

    public void ReqPropStep(int heroId, int pos) => Buy(new PBPropsStepUpRequest { hid = heroId, pos = pos });

    public void RequestUpStar(int hid, int pos, int type) => Send(new PBEquipStarRequest { hid = hid, pos = pos, type = type });
}
