using System.Numerics;

namespace Veloria.Client;

/// <summary>One jewel on the left, and a page that raises it on the right. Openers set <see cref="GameClient.jewelId"/>.</summary>
public sealed partial class JewelUI : UIBase<JewelUI>
{
    public const int StrengthenPage = 0, RefinePage = 1, UnlockPage = 2;

    const int BarDepth = -700;
    const int FullyGrown = 1586, SeenAtHero = 22009;

    [FromLayout] RadioButtonGroup pageTabs = null!;
    [FromLayout] SceneObject strthPanel = null!, refinePanel = null!, RefineAttrPanel = null!;
    [FromLayout] SceneObject changeBtn = null!, changeRedPoint = null!, RefineAttrDefaultBtn = null!;
    [FromLayout] MobUIClickButton suitBtn = null!;
    [FromLayout] JewelBase jewelBase = null!;
    [FromLayout] UILabel jewelNameLabel = null!, strthLvLabel = null!, strthAttrsLabel = null!, refineLvLabel = null!, refineAttrsLabel = null!;
    [FromLayout] UILabel suitRewardTypeLabel = null!;
    [FromLayout] PowerList redPowers = null!;
    [FromLayout] SceneObject successObj = null!, SuccessParent = null!, topSign = null!;

    /// <summary>What raises the jewel on each page, and the words in its place once the jewel can't be raised any further.</summary>
    [FromLayout] SceneObject strthTools = null!, strthTop = null!, refineTools = null!, refineTop = null!;

    /// <summary>Seconds that a result text moves, and that the page's buttons rest meanwhile.</summary>
    [FromLayout] float limitTime = 1.2f;

    /// <summary>The same for a new set bonus or power, which holds off no button.</summary>
    [FromLayout] float SuitDurationOfPos = 1.2f;
    [FromLayout] Vector3 StrongStartPosChange = new(0, 100, 0), SuitStartPosChange = new(0, 100, 0), RefineAttrStartPos = new(0, -100, 0);

    /// <summary>For trying out a layout: each plays its result panels once, without gains.</summary>
    public bool PlayStrongAnimation, PlaySuitAnimation;

    /// <summary>Set by openers: the window was reached through the hero who wears the jewel.</summary>
    [Fresh] public bool changeJewelShow = true;

    int jewelId, currentPage;

    /// <summary>The gold that the page asks for; null where it shows no next level.</summary>
    int? shownPrice;

    /// <summary>The jewel and its wearer's set bonus as they were when the last request went out.</summary>
    PBJewelInfo? orignalJewelInfo;
    Suit? orignalSuit;

    static readonly PressTable<JewelUI> releases = new PressTable<JewelUI>()
        .On("CloseBtn", static ui => ui.CloseAndBack())
        .On("strongAddBgGrid", static ui => JewelSelectUI.Open(SiftJewel.Strong, ui.jewelId, ui.selectList))
        .On("autoAddBtn", static ui => ui.AutoSelectStrongProp())
        .On("Intensify1Btn", static ui => ui.Strengthen())
        .On("refineBtn", static ui => ui.JewelRefineRequest())
        .On("changeBtn", static ui => ui.OpenPicker())
        .On("SuitBtn", static ui => ui.OpenSuitInfo())
        .OnPrefix("page", static (ui, page) => ui.OpenPage(page))
        .OnPrefix("refineProp", static (ui, id) => Client.GetItemWay(id, ui));

    /// <summary>The page that is shown, or that the next opening shows.</summary>
    public int CurrentPage { get => currentPage; set => currentPage = value; }

    static TextAnimationManager FloatingTexts => TextAnimationManager.Instance;

    static int Gold => Client.MoneyData.GetValueOrDefault(mMoneyType.MONEY_GOLD);

    // Looked up each time, since a push replaces the record.
    (PBJewelInfo Jewel, JewelInfo Row)? Shown =>
        Client.mJewelList.GetValueOrDefault(jewelId) is { } jewel && jewel.Row() is { } row ? (jewel, row) : null;

    int Wearer => Client.mJewelRoleList.GetValueOrDefault(jewelId);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        successObj.Active = jewelGo.Active = refinePropGo.Active = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        // The way back may lead to a jewel that has been fed, melted or sold meanwhile.
        if (!Client.mJewelList.ContainsKey(Client.jewelId))
        {
            CloseAndBack();
            return;
        }
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        changeBtn.Active = changeJewelShow;
        suitBtn.Refuse(changeJewelShow ? "" : Dialogs.Text(SeenAtHero));
        ShowJewel(Client.jewelId);
        EquipIntensifyInfoUI.Instance.parentUI = this;
    }

    public override void CloseWindow()
    {
        if (isOpen) ClearResults();
        base.CloseWindow();
    }

    public override void Record(bool childState) => RecordSelf(childState ? GetStarSPUI.Instance : null);

    public override Action Remember()
    {
        var (jewel, page, isWorn) = (jewelId, currentPage, changeJewelShow);
        return () => (Client.jewelId, currentPage, changeJewelShow) = (jewel, page, isWorn && Client.mJewelRoleList.ContainsKey(jewel));
    }

    void ShowJewel(int uid)
    {
        Client.jewelId = jewelId = uid;
        SetHeader();
        RefineAttrDefaultBtn.Active = Shown is var (jewel, _) && JewelMath.Unlocks(jewel.bid).Count > 0;
        changeRedPoint.Active = changeJewelShow && Shown is var (_, row) && LeftMapInfo.ShowRedPoint(row.mType, uid);
        OpenPage(currentPage == UnlockPage && !RefineAttrDefaultBtn.Active ? StrengthenPage : currentPage);
    }

    /// <summary>The jewel may have grown, or been taken off, by a request whose reply was lost.</summary>
    public void RefreshAfterReconnect()
    {
        if (changeJewelShow && Wearer == 0) CloseAndBack();
        else ShowJewel(jewelId);
    }

    void SetHeader()
    {
        if (Shown is not var (jewel, row)) return;
        jewelBase.Init(jewel, row, needTips: false, needDrag: false);
        jewelNameLabel.text = WithPlus(row.mName, jewel.strth);
        ShowLevel(strthLvLabel, strthAttrsLabel, row.jewelStrongAttrs, jewel.strth);
        ShowLevel(refineLvLabel, refineAttrsLabel, row.jewelRefineAttrs, jewel.refine);
    }

    /// <param name="level">Null where there is no such level.</param>
    static void ShowLevel(UILabel number, UILabel lines, IReadOnlyList<IntKeyValue> perLevel, int? level) =>
        (number.text, lines.text) = level is { } known ? (Digits(known), JewelTexts.Attributes(perLevel, known)) : ("", "");

    public override void SetPlayerInfo() => ShowPrice(shownPrice);

    void ShowPrice(int? price)
    {
        shownPrice = price;
        topSign.Active = price == null && currentPage != UnlockPage;
        var colour = Client.GetLabelEnoughColor(price ?? 0, Gold);
        var (label, priceColour) = currentPage == RefinePage ? (refineExpendGoldLabel, colour) : (strthExpendGoldLabel, "");
        label.text = price is { } gold
            ? $"{colour}{Client.GetNumeral(Gold)}[-]/{priceColour}{Client.GetNumeral(gold)}"
            : Dialogs.Text(FullyGrown);
    }

    void OpenPage(int page)
    {
        ClearResults();
        currentPage = page;
        (strthPanel.Active, refinePanel.Active, RefineAttrPanel.Active) = (page == StrengthenPage, page == RefinePage, page == UnlockPage);
        suitRewardTypeLabel.text = Dialogs.Text(page == StrengthenPage ? Texts.StrengtheningBonus : Texts.RefiningBonus);
        pageTabs.SelectIndex(page);
        if (page == StrengthenPage) SetStrthInfo();
        else if (page == RefinePage) SetRefineInfo();
        else SetRefineAttrInfo();
    }

    void OpenPicker()
    {
        if (Shown is not var (_, row)) return;
        Client.heroId = Wearer;
        JewelSelectUI.Open(row.mType == JewelType.Book ? SiftJewel.AdornLeft : SiftJewel.AdornRight, jewelId, canUnload: true);
    }

    void OpenSuitInfo()
    {
        ClearResults();
        EquipIntensifyInfoUI.Open(Wearer, currentPage == StrengthenPage ? SuitIntensifyType.JewelStr : SuitIntensifyType.JewelRefine);
    }

    /// <param name="jewelId">What the slot holds now; below 1 when the jewel was taken off.</param>
    public void JewelEquipResponse(int jewelId)
    {
        UIManager.Instance.CloseUI(UIName.JEWEL_SELECT_UI);
        if (jewelId < 1)
        {
            CloseAndBack();
            return;
        }
        ShowJewel(jewelId);
        if (!RefineAttrDefaultBtn.Active) OpenPage(StrengthenPage);
    }

    // --- results ---

    Suit? SuitOfWearer(SuitMeasure measure) =>
        Client.HeroData.GetValueOrDefault(Wearer) is { } hero && SuitMeasure.Jewels(hero).All(static jewel => jewel != null)
            ? measure.ReachedBy(hero.hid) : null;

    void Remember(SuitMeasure measure) => (orignalJewelInfo, orignalSuit) = (Shown?.Jewel, SuitOfWearer(measure));

    /// <summary>Shows that a request has worked. Answers the jewel before and after, or null if another one is shown by now.</summary>
    (PBJewelInfo Before, PBJewelInfo After)? ShowSuccess()
    {
        if (Shown is not var (jewel, _) || orignalJewelInfo?.uid != jewel.uid) return null;
        SetHeader();
        GainEffects.Play(successObj, SuccessParent);
        return (orignalJewelInfo, jewel);
    }

    /// <summary>The buttons rest, and the page is filled anew when the next text has arrived at its label.</summary>
    void AimResult(List<SceneObject> buttons, Action fillPage, UILabel label)
    {
        FloatingTexts.RecordNeedControlObj(buttons, limitTime, fillPage.Invoke, fillPage.Invoke);
        FloatingTexts.Aim(StrongStartPosChange, label.Owner.WorldPosition, limitTime);
    }

    /// <summary>The set bonus that the request has reached, with the next text aimed at its button; none if it is the old one.</summary>
    Suit? NewSuit(SuitMeasure measure)
    {
        if (SuitOfWearer(measure) is not { } suit || suit.mLevel == orignalSuit?.mLevel) return null;
        FloatingTexts.Aim(SuitStartPosChange, suitBtn.Owner.WorldPosition, SuitDurationOfPos, told: suit.mSuitInfoList.Count);
        return suit;
    }

    protected override void FixedStep()
    {
        if (!(PlayStrongAnimation || PlaySuitAnimation) || Shown is not var (jewel, _)) return;
        FloatingTexts.Aim(StrongStartPosChange, curStrthLvLabel.Owner.WorldPosition, limitTime);
        FloatingTexts.PlayJewelStrengthTextAnimation(jewel, jewel, needRecord: false);
        if (PlaySuitAnimation && JewelStrongSuitTable.Instance.JewelStrongSuitByID(0) is { } suit)
        {
            FloatingTexts.Aim(SuitStartPosChange, suitBtn.Owner.WorldPosition, SuitDurationOfPos);
            FloatingTexts.PlayJewelStrenthSuitAnimation(suit, suit, heroID: 0);
        }
        PlayStrongAnimation = PlaySuitAnimation = false;
    }

    void ClearResults()
    {
        FloatingTexts.ClearCurrentUIAnimationInfo();
        foreach (var effect in SuccessParent.Children.ToArray()) effect.Destroy();
    }
}
