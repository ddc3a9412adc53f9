namespace Veloria.Client;

// The daily page: a card for each challenge, its difficulties, and the purchase of attempts.
partial class DailyChallengeUI
{
    const int NoPurchasesLeft = 1570;
    const string DetailsPrefix = "DetailsItem";

    [FromLayout] UIGrid challengeGrid = null!, DetailsGrid = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;
    [FromLayout] SceneObject challengeObj = null!, ChallengeDetails = null!, DetailsItem = null!;
    public SceneObject buyNumObj = null!;
    [FromLayout] UILabel surplusNumLabel = null!, buySurplusNumLabel = null!, needMoneyLabel = null!, detailsTitle = null!;
    [FromLayout] AudioSource gainSound = null!;
    [FromLayout] TweenScale gainTween = null!;

    PBDailyDunHomeResponse? dailyDunHome;

    /// <summary>The challenge whose levels are listed.</summary>
    int listedChallenge;

    static readonly PressTable<DailyChallengeUI> dailyReleases = new PressTable<DailyChallengeUI>()
        .On("addNumBtn", static ui => ui.OpenBuyNum())
        .OnDeal("OKBtn", static ui => ui.BuyNumRequest())
        .On("1NOBtn", static ui => ui.buyNumObj.Active = false)
        .On("ComeBack", static ui => ui.ChallengeDetails.Active = false)
        .On("ChallengeBtn", static (ui, button) => ui.OpenChallengeDungeon(int.Parse(button.Parent!.Name[DetailsPrefix.Length..])))
        .OnPrefix("chanllenge", static (ui, id) => ui.ShowChallengeDetails(id));

    public override Action? RememberChoice()
    {
        if (buyNumObj.Active) return OpenBuyNum;
        if (!ChallengeDetails.Active) return null;
        var challenge = listedChallenge;
        return () => { if (DailyDungeons.IsOpenOn(challenge, UIManager.Instance.NowWeek())) ShowChallengeDetails(challenge); };
    }

    static void DailyDunHomeRequest() => Dialogs.Ask(static server => server.ReqDailyDunHome());

    public void DailyDunHomeResponse(PBDailyDunHomeResponse reply)
    {
        dailyDunHome = reply;
        SetChanllengeGrid();
    }

    /// <summary>Today's challenges first: those within the player's level, by attempts left, then by id. The others as they came.</summary>
    public static IEnumerable<PBIntIntEntry> InOrder(List<PBIntIntEntry> challenges, int weekday, int level)
    {
        var byOpen = challenges.ToLookup(entry => DailyDungeons.IsOpenOn(entry.key, weekday));
        return byOpen[true].OrderByDescending(entry => DailyDungeons.IsReached(entry.key, level))
            .ThenByDescending(static entry => entry.value).ThenBy(static entry => entry.key).Concat(byOpen[false]);
    }

    void SetChanllengeGrid()
    {
        var challenges = dailyDunHome == null ? [] : InOrder(dailyDunHome.dungeons, UIManager.Instance.NowWeek(), Client.PlayerInfo.level);
        challengeGrid.Fill(challengeObj, challenges, static (cell, entry) => cell.Get<DailyDeungeItem>()!.Init(entry.value, entry.key),
            static entry => $"chanllenge{entry.key}");
        dragPanel.ResetPosition();
        SetDungeonInfo();
    }

    void SetDungeonInfo()
    {
        surplusNumLabel.text = $"{dailyDunHome?.last}";
        buySurplusNumLabel.text = dailyDunHome is { } home ? $"{home.curbuy}/{home.maxbuy}" : "";
    }

    void ShowChallengeDetails(int CDInfoID)
    {
        listedChallenge = CDInfoID;
        ChallengeDetails.Active = true;
        detailsTitle.text = DailyDeungeItem.TitleOf(CDInfoID);
        var difficulties = ChallengeDetailInfoTable.Instance.GetChallengeDetailCount(CDInfoID);
        DetailsGrid.Fill(DetailsItem, difficulties, static (row, id) => row.Get<ChallengeDetailItem>()!.InitCDItem(id), static id => DetailsPrefix + id);
        if (!ComesBack) DetailsGrid.OpenAt(difficulties.FindLastIndex(ChallengeDetailItem.IsOpen));
        DungeonInfoUI.Existing?.parentUI = this;
    }

    void OpenChallengeDungeon(int CDInfoID)
    {
        if (ChallengeDetailInfoTable.Instance.GetChallengeDetailInfo(CDInfoID) is not { } row
            || DungeonInfoTable.Instance.getDungeonInfo(row.DungeonID) is not { } dungeon) return;
        if (Client.PlayerInfo.curPower < dungeon.mUseVitality)
        {
            Client.OpenQuickBuyPower(false);
            return;
        }
        (Client.DailyChallengeType, Client.DailyChallengeHard) = Math.DivRem(CDInfoID, DailyDungeons.Difficulties);
        Client.SelDungeonID = dungeon.mID;
        Client.mReadyType = ReadyType.Ready_Daily;
        Client.FightTarget.FirstClear = false;
        GoTo(UIName.SET_ROLE_READY_UI);
    }

    void OpenBuyNum()
    {
        buyNumObj.Active = true;
        needMoneyLabel.text = $"{Global.dailyDungeonPrice}";
    }

    void BuyNumRequest()
    {
        if (dailyDunHome is not { } home) return;
        if (home.curbuy < 1) Dialogs.OfferDiamondShop(static () => Client.CheckOrRechVIP(true), NoPurchasesLeft);
        else if (Client.MoneyData.GetValueOrDefault(mMoneyType.MONEY_DIAMOND) < Global.dailyDungeonPrice) Client.BuyDiamond(this);
        else Dialogs.Ask(static server => server.ReqBuyNum(DailyDungeons.PurchaseType, 1));
    }

    public void BuyNumReponse(PBBuyNumResponse reply)
    {
        if (dailyDunHome is not { } home) return;
        home.maxbuy = reply.buymax;
        home.curbuy = reply.buynum;
        home.last++;
        SetDungeonInfo();
        gainSound.Play();
        gainTween.Replay();
        // The box offers one attempt: the rest of some quick presses was meant for that.
        buyNumObj.FindDeep("OKBtn")!.Get<MobUIClickButton>()!.Renew();
    }
}
