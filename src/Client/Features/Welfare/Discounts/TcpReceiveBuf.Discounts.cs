using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_FavourableHomeResponse)]
    void ReceiveFavourableHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBFavourableHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        Cache.discountGiftWaits = reply.info.Exists(FuliItem.Waits);
        MainBtnUI.Existing?.CheckEventButtons();
        FavourableUI.Opened?.GoodsHomeResponse(reply);
    }

    [Receives(S2C_FavourableBuyResponse)]
    void ReceiveFavourableBuyResponse(byte[] content) => ShowSaleGain(Program.GetInfo<PBFavourableBuyResponse>(content).result);

    [Receives(S2C_FavourableGetRewardResponse)]
    void ReceiveFavourableGetRewardResponse(byte[] content) => ShowSaleGain(Program.GetInfo<PBFavourableGetRewardResponse>(content).result);

    [Receives(S2C_FavourableIsOpen)]
    void ReceiveFavourableIsOpenResponse(byte[] content)
    {
        Client.FavourableIsOpen = Program.GetInfo<PBFavourableIsOpen>(content).open == 1;
        MainBtnUI.Existing?.CheckEventButtons();
    }

    void ShowSaleGain(string result)
    {
        CloseWaiting();
        if (!IsRefused(result)) FavourableUI.Existing?.ShowSuccess();
    }
}
