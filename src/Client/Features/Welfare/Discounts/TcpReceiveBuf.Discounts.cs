namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveFavourableHomeResponse(PBFavourableHomeResponse reply)
    {
        // The home screen asks, too, and hears of the sale's end only with the answer.
        if (reply.result != "" && FavourableUI.Opened == null || IsRefused(reply.result)) return;
        Cache.discountGiftWaits = reply.info.Exists(FuliItem.Waits);
        MainBtnUI.Existing?.CheckEventButtons();
        FavourableUI.Opened?.GoodsHomeResponse(reply);
    }

    [Receives]
    void ReceiveFavourableBuyResponse(PBFavourableBuyResponse reply) => ShowSaleGain(reply.result);

    [Receives]
    void ReceiveFavourableGetRewardResponse(PBFavourableGetRewardResponse reply) => ShowSaleGain(reply.result);

    [Receives]
    void ReceiveFavourableIsOpenResponse(PBFavourableIsOpen reply)
    {
        Client.FavourableIsOpen = reply.open == 1;
        MainBtnUI.Existing?.CheckEventButtons();
        if (Client.FavourableIsOpen) TcpSendBuf.Instance.FavourableHomeRequest();
    }

    void ShowSaleGain(string result)
    {
        CloseWaiting();
        if (!IsRefused(result)) FavourableUI.Existing?.ShowSuccess();
    }
}
