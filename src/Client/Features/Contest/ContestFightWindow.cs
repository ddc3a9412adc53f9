namespace Veloria.Client;

/// <summary>What the point matches and the war share: the player's standing, a row of rivals, and fights to buy.</summary>
public abstract class ContestFightWindow<TSelf> : ContestWindow<TSelf> where TSelf : ContestFightWindow<TSelf>, new()
{
    protected const int FightsLeft = 2613;
    const int FightsLast = 35000;

    [FromLayout] PlayerHead mineHead = null!;
    [FromLayout] SceneObject ememyPrefab = null!;
    [FromLayout] UIGrid playerGridList = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;
    [FromLayout] protected UILabel myPointScore = null!;
    [FromLayout] UILabel myPointRank = null!, fightCount = null!, timeCount = null!;
    public UILabel DiamondChange = null!;

    List<PBSpanTargetInfo> rivals = [];

    protected abstract NumUIType Purchase { get; }

    protected static PressTable<TSelf> FightPresses(HelpType help) => CommonPresses(help)
        .On("addNum", static ui => ui.OpenPurchase())
        .OnPrefix("fightBtn_", static (ui, index) => ui.Challenge(index));

    public override void OpenWindow()
    {
        base.OpenWindow();
        mineHead.SetHeadIcon(Client.PlayerInfo.icon, Client.PlayerInfo.frame, Client.PlayerInfo.level);
        // The rivals shown last may belong to another round.
        SetEnemyListInfo([]);
        PlayerInfoUI.Instance.ShowHeldCoins();
    }

    public void SetEnemyListInfo(List<PBSpanTargetInfo> enemyList)
    {
        var areNew = !enemyList.Select(static rival => rival.pid).SequenceEqual(rivals.Select(static rival => rival.pid));
        rivals = enemyList;
        playerGridList.Fill(ememyPrefab, enemyList.Index(), (cell, entry) => FillRival(cell.Get<COSPointPlayerItem>()!, entry.Item, entry.Index),
            static entry => "enemy_" + entry.Item.pid);
        if (areNew) dragPanel.ResetPosition();
    }

    protected abstract void FillRival(COSPointPlayerItem cell, PBSpanTargetInfo rival, int index);

    protected void ShowStanding(PBSpanHomeResponse home)
    {
        myPointRank.text = home.RankText();
        fightCount.text = Dialogs.Text(FightsLeft, ("$", home.fightCount));
        ShowTime(home);
    }

    protected override void ShowTime(PBSpanHomeResponse home, string left) => timeCount.text = left;

    protected override void PhaseEnded(PBSpanHomeResponse home)
    {
        UIManager.Instance.CloseUI(UIName.BUY_NUM_UI);
        UIManager.Instance.CloseUI(UIName.HELP_UI);
        COSRankUI.Opened?.CloseSelf();
        CloseAndBack();
    }

    void OpenPurchase()
    {
        if (Contest.Home is not { } home) return;
        BuyNumUI.Instance.OpenUIByType(Purchase, 1, home.buyCount);
        BuyNumUI.Instance.SetThirdTip(Dialogs.Text(FightsLast));
    }

    void Challenge(int index)
    {
        if (Contest.Home is not { } home || rivals.ElementAtOrDefault(index) is not { } rival) return;
        if (home.fightCount < 1)
        {
            OpenPurchase();
            return;
        }
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        Client.mReadyType = ReadyType.Ready_COS;
        Cache.mTargetPlayerInfo = rival;
        Cache.mTargetEnemyIndex = index;
        Dialogs.Ask(server => server.SpanStartFightRequest(rival.pid));
    }
}
