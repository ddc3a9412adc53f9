namespace Veloria.Client;

partial class TcpSendBuf
{
    /// <summary>Jewel 0 takes off what the slot holds.</summary>
    public void JewelEquipRequest(int heroId, int uid, int pos) =>
        Send(new PBEquipJewelRequest { hid = heroId, eid = uid, pos = pos });

    public void JewelStrthRequest(int uid, List<int> mates) => Send(new PBJewelStrthRequest { jid = uid, mates = mates });

    public void JewelRefineRequest(int uid) => Send(new PBJewelRefineRequest { jid = uid });

    public void JewelCombineRequest(int baseId) => Send(new PBJewelCombineRequest { baseId = baseId });

    public void JewelMeltingRequest(int needJewel, int bid) => Send(new PBJewelMeltingRequest { needJewel = needJewel, bid = bid });

    public void JewelReliveRequest(int jewelId) => Send(new PBJewelReliveRequest { uid = jewelId });

    public void JewelSellRequest(List<int> sellIds) => Send(new PBJewelSellRequest { pid = OwnId, jewels = sellIds });

    public void JewelChipRequest() => Send<PBJewelChipRequest>();
}
