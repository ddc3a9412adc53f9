namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqPack() => Send(new PBItemListRequest { pid = OwnId });

    public void ItemSell(List<PBStringShortIntEntry> mItems) => Send(new PBItemSellRequest { pid = OwnId, items = mItems });

    public void ItemUseRequest(int heroID, string itemBid, int itemNum, int sel) =>
        Send(new PBItemUseRequest { pid = OwnId, hid = heroID, iid = itemBid, num = itemNum, sel = sel });
}
