namespace Veloria.Client;

// What the keeper says: the time until new goods come, or chatter.
partial class ShopUI
{
    const int mysticalPopoMsg = 600;

    static readonly Dictionary<ShopType, (int First, int Last)> shopPopoDic = new()
    {
        [ShopType.pvp_shop] = (820, 829),
        [ShopType.boss_shop] = (700, 713),
        [ShopType.tower_shop] = (640, 648),
        [ShopType.guild_shop] = (740, 750),
    };

    [FromLayout] SceneObject popoGo = null!;
    public UILabel popoLabel = null!;

    /// <summary>Steps before chatter, before the countdown, and for which chatter stays.</summary>
    [FromLayout] int popoPlayFrame = 100, mysticalShopPopoFrame = 40, popoHideFrame = 100;

    /// <summary>When the shown list is renewed, by the server's clock; 0 for never.</summary>
    long refreshTime;
    long shownSeconds;
    int startTime, popoId;

    bool CountsDown => ShopRules.Refreshes(m_ShopType) || currentPage == CurrentPage.Share;

    void HideBubble()
    {
        popoGo.Active = false;
        popoLabel.text = "";
        startTime = 0;
        shownSeconds = long.MinValue;
    }

    void StepBubble()
    {
        startTime++;
        if (CountsDown)
        {
            if (startTime >= mysticalShopPopoFrame) ShowCountdown();
        }
        else if (popoGo.Active)
        {
            if (startTime >= popoHideFrame) HideBubble();
        }
        else if (startTime >= popoPlayFrame && shopPopoDic.TryGetValue(m_ShopType, out var chatter))
        {
            var pick = World.Looks.Range(chatter.First, chatter.Last);
            popoId = pick == popoId ? pick + 1 : pick;
            (popoGo.Active, popoLabel.text, startTime) = (true, Dialogs.Text(popoId), 0);
        }
    }

    void ShowCountdown()
    {
        var seconds = refreshTime <= 0 ? -1 : Math.Max(refreshTime - Client.GetSynNowTime(), 0) / 1000;
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        var time = seconds < 0 ? "" : seconds == 0 ? "00:00" : UIManager.Instance.GetHourCountDownTime(int.CreateSaturating(seconds));
        // On a line of its own: digits of changing widths would move the words.
        (popoGo.Active, popoLabel.text) = (true, Dialogs.Text(mysticalPopoMsg, ("$", "\n" + time)));
    }
}
