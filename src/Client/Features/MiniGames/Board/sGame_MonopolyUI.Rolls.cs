namespace Veloria.Client;

// A roll, from the press to the moment at which the next one is allowed.
partial class sGame_MonopolyUI
{
    const int RollAgain = 5952, RollTenAgain = 6118, SpinFrames = 3;
    const string DiceSpriteName = "Dice_";
    const float SpinTime = 1, FaceTime = 0.5f;
    const int HurriedPace = 5;

    static readonly string[] spinSprites = ["DiceRun_1", "DiceRun_2", "DiceRun_3"];

    /// <summary>The displays of one die and of ten.</summary>
    [FromLayout] List<SceneObject> PopupDiceList = [];

    /// <summary>Hidden while dice are in motion.</summary>
    [FromLayout] SceneObject diceButtons = null!;

    /// <summary>The board's own buttons for a roll.</summary>
    [FromLayout] SceneObject rolls = null!;
    [FromLayout] List<MobUIClickButton> rollButtons = [];
    public UISprite DiceOneSprite = null!;
    [FromLayout] UILabel AgainLabel = null!, LuckyDiceNumLabel = null!;

    /// <summary>What the last roll of one die has met, in the popups that come back after it.</summary>
    [FromLayout] List<UILabel> findings = [];
    [FromLayout] SceneObject luckyDieButton = null!, shopEntrance = null!;
    public BoxCollider MapBox = null!;
    [FromLayout] AudioSource OneDiceAS = null!, TenDiceAS = null!;

    [Fresh] public bool CanDice = true;
    [Fresh] public int ShopNum, LuckyDiceNum;

    int DiceNum = 1, DiceID;

    /// <summary>Takes all presses during a roll.</summary>
    [FromLayout] SceneObject hurry = null!;

    bool luck, IsDiceRun, awaitsRoll, isHurried;
    readonly DiamondSwitch paidRolls = new();

    /// <summary>The popup that shows when the roll is over.</summary>
    int HistoryInterface = HideAll;

    void UpdateLuckyDice() => (LuckyDiceNumLabel.text, luckyDieButton.Active) = (Digits(LuckyDiceNum), LuckyDiceNum > 0);

    void Lock(bool locked)
    {
        MapBox.Enabled = !locked;
        AllowRolls(!locked);
    }

    void AllowRolls(bool allowed)
    {
        CanDice = allowed;
        foreach (var button in rollButtons) button.clickEnabled = allowed;
    }

    void PressRoll(int dice)
    {
        if (!CanDice) return;
        luck = false;
        DiceNum = dice;
        ClosePopups();
        if (ShopNum != 0) PopupConrol(WarningPopup, true);
        else WhenDice(dice);
    }

    void PressLuckyDie()
    {
        luck = true;
        ClosePopups();
        if (ShopNum != 0) PopupConrol(WarningPopup, true);
        else if (LuckyDiceNum > 0) PopupConrol(LuckyPopup, false);
    }

    /// <summary>
    /// The player rolls although a shop is open. The shop closes only with the roll itself, so after a refused or cancelled roll the
    /// warning comes again.
    /// </summary>
    void LeaveShopBehind()
    {
        ClosePopups();
        if (!luck) WhenDice(DiceNum);
        else if (LuckyDiceNum > 0) PopupConrol(LuckyPopup, false);
    }

    void WhenDice(int Num)
    {
        AgainLabel.text = Dialogs.Text(Num == 1 ? RollAgain : RollTenAgain);
        paidRolls.Pay(Num, PriceOf(Num - TicketNum), () => SendRoll(Num, MiniGameRules.NormalRoll));
    }

    void RollLuckyDie(int face)
    {
        if (LuckyDiceNum < 1) Dialogs.Tip(Texts.TooFew);
        else if (CanDice)
        {
            luck = true;
            LuckyDiceNum--;
            UpdateLuckyDice();
            ClosePopups();
            SendRoll(face, MiniGameRules.LuckyRoll);
        }
    }

    void SendRoll(int num, int type)
    {
        ScrollBoardBack();
        Lock(true);
        awaitsRoll = true;
        AskedPrice = type == MiniGameRules.NormalRoll ? PriceOf(num - TicketNum) : 0;
        IsNotZero |= StepNumber > 1;
        Schedule(nameof(GiveUpRoll), ReplyPatience);
        HoldDiamonds();
        Server.RequestMonopolyDice(num, type);
    }

    /// <summary>The roll was refused.</summary>
    public void WillCanDice()
    {
        if (!awaitsRoll) return;
        CancelScheduled(nameof(GiveUpRoll));
        awaitsRoll = false;
        RevealDiamonds();
        if (luck) LuckyDiceNum++;
        UpdateLuckyDice();
        Lock(false);
    }

    /// <summary>No reply has come. Whether the roll was made, only the server knows.</summary>
    public void GiveUpRoll()
    {
        WillCanDice();
        RequestHome();
    }

    public void MonopolyDice(PBBigWealthRandomResponse reply)
    {
        AbortRoll();
        RevealDiamonds(unseen: reply.line.Where(static step => step.type == (int)RewardItemType.Diamond).Sum(static step => step.num));
        if (reply.line.Count == 0) return;
        var isTen = reply.flag != 0;
        if (!isTen && reply.line[0].guan - StepNumber is < 1 or > MiniGameRules.DieFaces)
        {
            // The first step isn't reachable from the piece's cell, so a new game has begun since the board was loaded.
            RequestHome();
            return;
        }
        Lock(true);
        hurry.Active = true;
        BuyPropNum = reply.num;
        RoundNum = reply.ring;
        IntegralNum = reply.mark;
        MyRank = reply.rank;
        ShopNum = 0;
        shopEntrance.Active = false;
        diceButtons.Active = false;
        PopupDiceList[0].Active = !isTen;
        PopupDiceList[1].Active = isTen;
        HistoryInterface = luck ? LuckyPopup : DicePopup;
        ShowRolling(DicePopup);
        UpdateTicketNum();
        if (isTen)
        {
            Dice10RewardShow(reply.line, reply.count);
            UpdateTitleInfo();
            TenDiceAS.Play();
        }
        else
        {
            RunLine = reply.line;
            RunNow = 0;
            IsDiceRun = true;
            Schedule(nameof(ShowFace), SpinTime);
            OneDiceAS.Play();
        }
        Server.RequestSGUpdateInfo();
    }

    /// <summary>The die lands at once, the piece runs, and ten dice show what they have found without pauses.</summary>
    void HurryRoll()
    {
        isHurried = true;
        if (!IsDiceRun) return;
        CancelScheduled(nameof(ShowFace));
        ShowFace();
    }

    public void ShowFace()
    {
        IsDiceRun = false;
        DiceOneSprite.spriteName = DiceSpriteName + Digits(RunLine[0].guan - StepNumber);
        Schedule(nameof(DiceRotate2), FaceTime);
    }

    public void DiceRotate2()
    {
        ShowRolling(HideAll);
        ShowFindings(string.Join(' ', RunLine.Select(FindingOf)));
        ReadyGo();
    }

    void ShowFindings(string text)
    {
        foreach (var label in findings) label.text = text;
    }

    /// <summary>A gift's name; of other cells, what they do.</summary>
    string FindingOf(PBBigWealthStep step) => (BoardEvent)step.guanType is BoardEvent.Reward or BoardEvent.PlainReward
        ? WithAmount(RewardCell.NameOf(new(step.iid, step.type, step.num)), step.num)
        : MonoMapTable.Instance.GetMonoMapInfo(MiniGameRules.WrapCell(step.guan, RingLength))?.Preview ?? "";

    /// <summary>The transparent shade blocks presses until the roll is over: another panel would hide what it brings.</summary>
    void ShowRolling(int popup)
    {
        PopupConrol(popup, true);
        BlackBG.alpha = 0;
    }

    void StepDice()
    {
        DiceID = (DiceID + 1) % SpinFrames;
        if (IsDiceRun) DiceOneSprite.spriteName = spinSprites[DiceID];
        if (!IsDicesRun) return;
        foreach (var die in tenDice) die.Sprite.spriteName = spinSprites[(DiceID + die.Phase) % SpinFrames];
    }

    /// <summary>Ends a roll.</summary>
    public void DiceCanDown()
    {
        if (HistoryInterface != HideAll) PopupConrol(HistoryInterface == LuckyPopup && LuckyDiceNum < 1 ? HideAll : HistoryInterface, false);
        HistoryInterface = HideAll;
        celebration.Active = false;
        diceButtons.Active = true;
        hurry.Active = isHurried = false;
        Lock(false);
    }

    /// <summary>Drops whatever is left of a roll, at any stage.</summary>
    void AbortRoll()
    {
        foreach (var call in (ReadOnlySpan<string>)
            [
                nameof(GiveUpRoll), nameof(ShowFace), nameof(DiceRotate2), nameof(DiceCanDown), nameof(CanRunMove), nameof(C_DirectMove),
                nameof(Dice10ShowPoint), nameof(LandShop),
            ])
            CancelScheduled(call);
        awaitsRoll = IsDiceRun = IsDicesRun = IsRewardShow = IsRunMove = hurry.Active = isHurried = false;
        HistoryInterface = HideAll;
        IsAdvance = 0;
        SurplusDiceLabel.text = "";
        flyingShop?.Destroy();
        PlayerDirectMove.PlayReverse();
        RunOrStand(false);
        AddRewardItemAfter();
        ClosePopups();
        DiceCanDown();
    }
}
