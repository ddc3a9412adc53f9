namespace Veloria.Client;

partial class TcpSendBuf
{
    public void FavourableHomeRequest() => Send<PBFavourableHomeRequest>();

    public void FavourableBuyRequest(int goodId, int gridId) => Buy(new PBFavourableBuyRequest { id = goodId, grid = gridId });

    public void FavourableGetRewardRequest(int itemId) => Buy(new PBFavourableGetRewardRequest { id = itemId });
}
