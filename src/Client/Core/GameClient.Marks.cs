namespace Veloria.Client;

partial class GameClient
{
    bool isShopRefresh;

    /// <summary>Whether the home screen shows the way to the mini-games and to the discounts.</summary>
    public bool IsSGIconShow, FavourableIsOpen;

    [On(SessionEvent.LoggedOut)]
    void ForgetMarks() => isShopRefresh = IsSGIconShow = FavourableIsOpen = false;

    /// <summary>The next list of the arena's or the island's shop opens no window: the server had it renewed, not the player.</summary>
    public bool IsShopRefresh { get => isShopRefresh; set => isShopRefresh = value; }
}
