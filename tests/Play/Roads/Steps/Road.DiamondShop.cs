using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

partial class Road
{
    /// <summary>
    /// Presses what the player lacks the diamonds for, accepts the offer and buys some. After that, the screen has to be what it was,
    /// and the same button within reach.
    /// </summary>
    /// <param name="leave">How the shop is left, if not by its close button.</param>
    protected void TapShortOfDiamonds(string button, Action? leave = null)
    {
        const string Shop = "RechargeUI", Pack = "Recharge_1006";
        (bool Bar, bool HomeButtons) Around() => (Sees("PlayerInfoUI"), Sees("MainBtnUI"));
        int Diamonds() => ReadPlayer(static player => player.Owns(mMoneyType.MONEY_DIAMOND));

        EditPlayer(static player => player.Money[mMoneyType.MONEY_DIAMOND] = 0);
        Wait(0.5f);
        var around = Around();
        Tap(button);
        Tap("MessageBoxUI/OKBtn");
        WaitFor(Shop + "/CloseBtn");
        Picture("diamond-shop");
        ScrollTo(Pack);
        Tap(Pack);
        WaitUntil(() => Diamonds() > 0);
        Wait(1);
        (leave ?? (() => Tap(Shop + "/CloseBtn")))();
        WaitUntil(() => !Sees(Shop));
        CheckEqual(around, Around());
        Check(Screen.Reachable(button) != null, $"the shop leads back to {button}");
        Picture("back-from-the-diamond-shop");
    }
}
