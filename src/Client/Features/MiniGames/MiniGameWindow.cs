using System.Numerics;

namespace Veloria.Client;

/// <summary>What the rest of the client asks of whichever game is open.</summary>
public interface IMiniGameWindow
{
    static IMiniGameWindow? Opened => sGame_KnockWallUI.Opened ?? sGame_MonopolyUI.Opened ?? (IMiniGameWindow?)sGame_DialLotteryUI.Opened;

    /// <summary>None while a change would give a prize away.</summary>
    UILabel? DiamondChangeLabel { get; }

    /// <summary>Asks for the game's state anew, after a reply was lost or the day's prices have changed.</summary>
    void Resynchronise();

    /// <summary>Whether a roll or purchase was refused. For want of diamonds the question about more of them says what the refusal would.</summary>
    bool IsRefused(string result);
}

/// <summary>The window of a mini-game: its music, diamonds, clock and end, and the way back to the entrance.</summary>
public abstract class MiniGameWindow<TSelf> : UIBase<TSelf>, IMiniGameWindow where TSelf : MiniGameWindow<TSelf>, new()
{
    protected const int HideAll = 99;

    /// <summary>Seconds after which a reply counts as lost.</summary>
    protected const float ReplyPatience = 5;

    const int GameOver = 5957;

    [FromLayout] UILabel DiamondLabel = null!, DiamondChange = null!;
    [FromLayout] AudioSource BGM = null!;

    /// <summary>The shade behind the popups.</summary>
    [FromLayout] protected UISprite BlackBG = null!;
    [FromLayout] protected List<SceneObject> PopupUIList = [];

    readonly RewardStrips strips = new();
    long shownSecond;
    bool endReported;
    double blockedUntil;

    protected static TcpSendBuf Server => TcpSendBuf.Instance;

    /// <summary>Null until the server has named it.</summary>
    public long? EndTime { get; protected set; }

    /// <summary>In diamonds, of the roll or purchase that was last asked for.</summary>
    protected int AskedPrice { private get; set; }

    /// <summary>Prizes stay out of the amount at the top until the player has seen them drawn.</summary>
    bool holdsDiamonds;
    int shownDiamonds;

    UILabel? IMiniGameWindow.DiamondChangeLabel => holdsDiamonds ? null : DiamondChange;

    protected bool IsRunning => Client.GetSynNowTime() < EndTime;

    protected abstract UILabel TimeLabel { get; }

    /// <summary>False during a spin or a roll: who left now would never see what it brings.</summary>
    protected virtual bool IsIdle => true;

    protected static PressTable<TSelf> CommonPresses(string helpButton, HelpType help) => new PressTable<TSelf>()
        .On("CloseUI", static ui => ui.WhenIdle(ui.Leave))
        .On("AddDiamond", static ui => ui.WhenIdle(static () => Client.CheckOrRechVIP(true)))
        .On(helpButton, _ => HelpUI.Show(help));

    public override void OpenWindow()
    {
        base.OpenWindow();
        MusicManager.Instance.StopPlay();
        BGM.clip ??= AssetStore.Find<SoundClip>("Music/Fair");
        BGM.Play();
        EndTime = null;
        shownSecond = 0;
        endReported = false;
        blockedUntil = 0;
        holdsDiamonds = false;
        TimeLabel.text = "";
        SetPlayerInfo();
    }

    public override void CloseWindow()
    {
        if (isOpen) MusicManager.Instance.PlayMusic(MusicType.Misic_Room, true);
        BGM.Stop();
        CancelScheduled();
        ClearMovePanel();
        base.CloseWindow();
    }

    public override void SetPlayerInfo()
    {
        if (!holdsDiamonds) ShowDiamonds(Client.Holds(Currencies.Diamonds));
    }

    void ShowDiamonds(int amount)
    {
        shownDiamonds = amount;
        sGame_EntranceUI.ShowDiamonds(Owner, DiamondLabel, amount);
    }

    protected void HoldDiamonds() => holdsDiamonds = true;

    /// <param name="unseen">Diamonds won, but not shown yet; with none the amount follows the player's again.</param>
    protected void RevealDiamonds(int unseen = 0)
    {
        if (!holdsDiamonds) return;
        var before = shownDiamonds;
        holdsDiamonds = unseen > 0;
        ShowDiamonds(Client.Holds(Currencies.Diamonds) - unseen);
        ChangeLabel.Show(DiamondChange, shownDiamonds - before);
    }

    public void Resynchronise()
    {
        EndRequest();
        if (EndTime == null || IsRunning) RequestHome();
    }

    public void ClearMovePanel() => strips.Clear();

    /// <summary>A purchase or claim has been answered.</summary>
    public void EndRequest() => blockedUntil = 0;

    /// <summary>False while the last purchase or claim waits for its answer.</summary>
    protected bool BeginRequest()
    {
        if (Time.Game < blockedUntil) return false;
        blockedUntil = Time.Game + ReplyPatience;
        return true;
    }

    /// <summary>Goes on with a purchase if the diamonds suffice; otherwise asks about more of them.</summary>
    protected bool BeginPurchase(int price)
    {
        if (Client.Holds(Currencies.Diamonds) < price)
        {
            Client.BuyDiamond();
            return false;
        }
        if (!BeginRequest()) return false;
        AskedPrice = price;
        return true;
    }

    public bool IsRefused(string result)
    {
        if (result == "" || !IsRunning || Client.Holds(Currencies.Diamonds) >= AskedPrice) return Dialogs.IsRefused(result);
        Client.BuyDiamond();
        return true;
    }

    protected void WhenIdle(Action action)
    {
        if (IsIdle) action();
    }

    protected abstract void RequestHome();

    /// <summary>Shows the final ranking in place of the game.</summary>
    protected abstract void ShowEnd();

    protected void PopupReward(ActiveTaskReward reward) => strips.Show(Owner, reward);

    protected void HidePopups()
    {
        foreach (var popup in PopupUIList) popup.Active = false;
    }

    /// <summary>The home screen is closed behind a game, so every way out leads to the entrance.</summary>
    protected void Leave()
    {
        CloseSelf();
        UIManager.Instance.OpenUI(UIName.sGAME_ENTRANCE_UI);
    }

    protected void ApplyEndRules(IEnumerable<PBActivityWall> ownRecords)
    {
        foreach (var status in ownRecords)
        {
            // The time of an upcoming game is its start, not a new end of the one on the screen.
            if (status.type == MiniGameRules.Upcoming || sGame_EntranceUI.IsLastDayOver(status.time))
            {
                Leave();
                return;
            }
            EndTime = status.time;
            if (!IsRunning) ShowEnd();
        }
    }

    /// <param name="caption">The text that stands before the time left; 0 for none.</param>
    protected void StepClock(int caption = 0)
    {
        var second = Client.GetSynNowTime() / 1000;
        if (EndTime is not { } end || second == shownSecond) return;
        shownSecond = second;
        if (IsRunning)
        {
            endReported = false;
            TimeLabel.text = (caption == 0 ? "" : Dialogs.Text(caption)) + UIManager.Instance.GetResidueTime(end);
        }
        else if (!endReported)
        {
            endReported = true;
            TimeLabel.text = Dialogs.Text(GameOver);
            Server.RequestSGUpdateInfo();
        }
        else if (sGame_EntranceUI.IsLastDayOver(end)) Leave();
    }

    protected static void SetActive(List<SceneObject> things, bool active)
    {
        foreach (var thing in things) thing.Active = active;
    }

    protected static Vector3 Flat(float scale) => new(scale, scale, 1);
}
