namespace Veloria.Server;

// Awakening, soul swap and rebirth.
partial class Session
{
    PBAwakeResponse Answer(PBAwakeRequest request)
    {
        Player.Awaken(request.hid);
        return new() { hid = request.hid };
    }

    PBSoulExchangeResponse Answer(PBSoulExchangeRequest request)
    {
        Player.ExchangeSouls(request.useId, request.targetId, request.num);
        return new();
    }

    PBReliveHomeResponse Answer(PBReliveHomeRequest request) => Player.BookedRefund(request.hid);

    PBReliveSaveResponse Answer(PBReliveSaveRequest request)
    {
        Player.BeReborn(request.hid);
        return new() { hid = request.hid };
    }
}
