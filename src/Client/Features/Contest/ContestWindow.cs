using System.Numerics;

namespace Veloria.Client;

/// <summary>The contest's home record as the client has it.</summary>
public static class Contest
{
    /// <summary>Values of the record's <c>opentype</c>.</summary>
    public const int BothSections = 0, PointsOnly = 1, NoSection = 2;

    public static PBSpanHomeResponse? Home => TcpMessageManage.Instance.mSpanHomeResponse;

    public static ContestPhase Phase(this PBSpanHomeResponse home) => (ContestPhase)home.state;

    /// <summary>Negative once the phase has been over for a whole second.</summary>
    public static int SecondsLeft(this PBSpanHomeResponse home) => GameClient.Instance.SecondsUntil(home.nextTime);

    public static string RankText(this PBSpanHomeResponse home) => home.rank >= 1 ? Digits(home.rank) : Dialogs.Text(Texts.Unranked);
}

/// <summary>A whole screen of the contest: its two currencies, the ways to shop and help, and the clock of the phase.</summary>
public abstract class ContestWindow<TSelf> : UIBase<TSelf> where TSelf : ContestWindow<TSelf>, new()
{
    const int CoinsEnd = 52, DiamondsEnd = 47;

    [FromLayout] UILabel moneyLab = null!, diamondLab = null!;

    /// <summary>The size of the amounts' letters.</summary>
    [FromLayout] Vector3 amountScale = new(25, 32, 1);

    int shownSeconds;

    protected static TcpMessageManage Cache => TcpMessageManage.Instance;

    protected static PressTable<TSelf> CommonPresses(HelpType help) => new PressTable<TSelf>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("shopBtn", static ui => ShopUI.OpenFrom(ui, ShopType.combatServer_shop))
        .On("helpBtn", _ => HelpUI.Show(help))
        .On("AddDiamond", static ui =>
        {
            MarketUI.Instance.CurrentPage = MarketType.Recharge;
            ui.GoTo(UIName.MARKET_UI);
        });

    protected static void AskForHome() => Dialogs.Ask(static server => server.SpanHomeRequest());

    public override void InitUI()
    {
        base.InitUI();
        AmountLabels.MatchColours(moneyLab, diamondLab);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        UIManager.Instance.CloseUI(UIName.PLAYER_INFO_UI);
        moneyLab.text = diamondLab.text = "";
        SetPlayerInfo();
    }

    public override void SetPlayerInfo()
    {
        AmountLabels.Show(Owner, moneyLab, CoinsEnd, mMoneyType.MONEY_COMBAT_SERVER, amountScale);
        AmountLabels.Show(Owner, diamondLab, DiamondsEnd, mMoneyType.MONEY_DIAMOND, amountScale);
    }

    protected abstract void ShowTime(PBSpanHomeResponse home, string left);

    /// <summary>Told on every fixed step after the phase's end.</summary>
    protected abstract void PhaseEnded(PBSpanHomeResponse home);

    protected void ShowTime(PBSpanHomeResponse home)
    {
        shownSeconds = home.SecondsLeft();
        ShowTime(home, BuyNumUI.CaculateTimeCountDown(home.nextTime, false));
    }

    protected override void FixedStep()
    {
        if (Contest.Home is not { } home) return;
        var left = home.SecondsLeft();
        if (left < 0) PhaseEnded(home);
        else if (left != shownSeconds) ShowTime(home);
    }
}
