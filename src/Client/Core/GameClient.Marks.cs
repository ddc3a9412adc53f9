namespace Veloria.Client;

// Windows that have to fetch or build something anew when they open next.
partial class GameClient
{
    bool isShopRefresh;

    /// <summary>Whether the home screen shows the way to the mini-games and to the discounts.</summary>
    public bool IsSGIconShow, FavourableIsOpen;

    [On(SessionEvent.LoggedOut)]
    void ForgetMarks() => isShopRefresh = IsSGIconShow = FavourableIsOpen = false;

    public bool IsShopRefresh { get => isShopRefresh; set => isShopRefresh = value; }
}
