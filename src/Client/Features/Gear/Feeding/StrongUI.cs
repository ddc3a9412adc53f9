using System.Numerics;

namespace Veloria.Client;

/// <summary>Strengthens an equipment item that a hero wears by feeding it other items. The nth of a hero's items sits in slot n.</summary>
public sealed class StrongUI : UIBase<StrongUI>
{
    public const int Strengthened = 302;

    const int BarDepth = -1800, VipLevel = 7, Slots = 6, BarSteps = 6;
    const float CountingSeconds = 0.45f;
    const int TooPlain = 296, ChoosePiece = 297, LevelLine = 361, NoLevel = 363, AskGold = 378, AskDiamonds = 379;

    [FromLayout] RoleHeadBase HeroHeadObj = null!;
    [FromLayout] ChildUICtrl HeroListPanel = null!;
    [FromLayout] UIGrid HeroGrid = null!, ItemGrid = null!;
    public UIGrid slotGrid = null!;
    [FromLayout] SceneObject HeroObj = null!, slotObj = null!, ItemBaseObj = null!;
    [FromLayout] SceneObject EquipInfoObj = null!, NoEquipInfoObj = null!, RightPanelObj = null!, ItemGridTipsLabObj = null!;
    [FromLayout] SceneObject VIPStrongObj = null!, NoSelVIPStrongObj = null!, StrongOKObj = null!;
    public SceneObject UseItemPlayAniPatObj = null!;
    [FromLayout] UILabel EquipNameLab = null!, EquipStrongLevelLab = null!, EquipPropertyLab = null!, NowExpNumLab = null!, MaxExpNumLab = null!;
    [FromLayout] UILabel EquipStrongMoney = null!;
    [FromLayout] UIFilledSprite EquipExpFill = null!;
    [FromLayout] PackUseItem UseItemNumLabObj = null!;

    readonly List<StrongItem> HaveItemList = [];
    int mHeroID, EquipPos, mAllItemExp;

    /// <summary>Of the chosen piece; none until there is one that can be strengthened.</summary>
    FeedingCurve? curve;

    /// <summary>The bar in levels: where it stands, where it is going, and how far in a step.</summary>
    float bar, barTarget, mExpAniSpeed;

    static readonly PressTable<StrongUI> presses = new PressTable<StrongUI>()
        .On("HeadObj", static ui => ui.SetHeroList())
        .On("HeroBG", static ui => ui.HeroListPanel.Close(true))
        .On("CutNumBtn", static (_, pressed) => pressed.GetAbove<StrongItem>()!.Press(-1))
        .OnPrefix<int>("ItemObj:", static (_, _, pressed) => pressed.Get<StrongItem>()!.Press(1))
        .OnPrefix("EquipIcon:", static (ui, slot) => ui.SetStrongEquipInfo(slot));

    static readonly PressTable<StrongUI> releases = new PressTable<StrongUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("CloseHeroes", static ui => ui.HeroListPanel.Close(true))
        .On("StrongBtn", static ui => ui.UseMoneyStrong())
        .On("VIPStrongBtn", static ui => ui.UseGoldStrong())
        .On("CutNumBtn", static (_, pressed) => pressed.GetAbove<StrongItem>()!.Release(-1))
        .OnPrefix<int>("ItemObj:", static (_, _, pressed) => pressed.Get<StrongItem>()!.Release(1))
        .OnPrefix("HeroInfo:", static (ui, hero) => ui.ChooseHero(hero));

    public bool IsExpFull => curve?.IsStrongMaxLevel(mAllItemExp) == true;

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        HeroListPanel.Close(false);
        StrongOKObj.Active = HeroObj.Active = false;
        ShowHero(Client.SortHeroList(0).FirstOrDefault()?.hid ?? 0);
        ItemGrid.Owner.GetAbove<UIDraggablePanel>()?.CloseScrollBar();
        ReportOpened();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
    }

    public void RefreshStrong()
    {
        SetStrongEquipInfo(EquipPos);
        GainEffects.Play(StrongOKObj, UseItemPlayAniPatObj);
    }

    void SetHeroList()
    {
        HeroListPanel.Open(true);
        HeroGrid.Fill(HeroObj, Client.SortHeroList(0), static (cell, hero) => cell.GetBelow<RoleHeadBase>()!.SetHead(hero),
            static hero => "HeroInfo:" + Digits(hero.hid));
    }

    void ChooseHero(int hero)
    {
        ShowHero(hero);
        HeroListPanel.Close(true);
    }

    void ShowHero(int hid)
    {
        if (Client.HeroData.GetValueOrDefault(mHeroID = hid) is { } hero) HeroHeadObj.SetHead(hero);
        SetStrongEquipInfo(0);
    }

    ItemInfo? WornIn(int slot) =>
        Client.HeroData.GetValueOrDefault(mHeroID)?.equips.ElementAtOrDefault(slot - 1) is { } worn ? ItemInfoTable.Instance.getItemData(worn.bid) : null;

    /// <param name="slot">From 1; 0 chooses none.</param>
    void SetStrongEquipInfo(int slot)
    {
        EquipPos = slot;
        var piece = WornIn(slot);
        if (slot > 0 && piece is not { mItemQuality: > 0 }) Dialogs.Tip(piece == null ? ChoosePiece : TooPlain);
        curve = piece is { mItemQuality: > 0 } ? FeedingCurve.Of((ItemQualityType)piece.mItemQuality) : null;
        ShowSlots();
        var slidesIn = curve != null && !RightPanelObj.Active;
        EquipInfoObj.Active = RightPanelObj.Active = curve != null;
        NoEquipInfoObj.Active = curve == null;
        if (slidesIn) RightPanelObj.Get<TweenPosition>()!.Replay();
        VIPStrongObj.Active = Client.PlayerInfo.vip >= VipLevel;
        NoSelVIPStrongObj.Active = !VIPStrongObj.Active;
        if (piece != null)
        {
            EquipNameLab.text = piece.mItemName;
            EquipPropertyLab.text = string.Join("   ", Client.GetEqProperty(piece.mID));
        }
        SetStrongRightInfo();
        AddUseItemInfo();
    }

    void ShowSlots()
    {
        if (slotObj.Active) slotGrid.Fill(slotObj, Enumerable.Range(1, Slots), static (_, _) => { }, static slot => "EquipIcon:" + Digits(slot));
        for (var slot = 1; slot <= Slots; slot++)
        {
            var cell = slotGrid.Owner.Child("EquipIcon:" + Digits(slot))!.GetBelow<ItemBase>(inactive: true)!;
            cell.ItemBaseInit(WornIn(slot), 0, needTips: false, needDrag: false);
            cell.SetSpecialS(slot == EquipPos);
            cell.ItemSprite.alpha = EquipPos == 0 || slot == EquipPos ? 1 : 0.5f;
        }
    }

    void SetStrongRightInfo()
    {
        HaveItemList.Clear();
        var food =
            from held in Client.mItemList.Values
            let row = ItemInfoTable.Instance.getItemData(held.bid)
            where curve != null && held.num > 0 && row is { mItemType: ItemType.Item_StrongUse or ItemType.Item_Equip or ItemType.Item_EquipPatch }
            orderby row.mItemType != ItemType.Item_StrongUse
            select (Row: row, Held: held);
        ItemGrid.Fill(ItemBaseObj, food, (cell, item) =>
        {
            HaveItemList.Add(cell.Get<StrongItem>()!);
            HaveItemList[^1].SetItemInitInfo(item.Row, item.Held);
        }, static item => "ItemObj:" + Digits(item.Row.mID));
        ItemGridTipsLabObj.Active = HaveItemList.Count == 0;
    }

    /// <summary>Shows what the chosen items would bring and cost.</summary>
    public void AddUseItemInfo()
    {
        mAllItemExp = HaveItemList.Sum(static cell => cell.NowUseNum * cell.Item.mItemStrongExp);
        if (curve == null) return;
        var level = curve.EquipNowLevel(mAllItemExp);
        var done = curve.NowLevelExp(mAllItemExp, level);
        var need = curve.NowLevelMaxExp(level);
        Client.SetChangeLabAni1(Owner, NowExpNumLab, NowExpNumLab.Owner.Position.X, done);
        SetNowLevelMaxExpNumLab(need);
        EquipStrongLevelLab.text = level < 1 ? Dialogs.Text(NoLevel) : Dialogs.Text(LevelLine, ("_", level));
        EquipStrongMoney.text = Digits(curve.Price(mAllItemExp));
        barTarget = (float)done / Math.Max(need, 1) + Math.Max(level - 1, 0);
        mExpAniSpeed = MathF.Abs(barTarget - bar) / BarSteps;
    }

    // Shows the experience that the level needs. A greater value appears only when the number before it has finished counting.
    void SetNowLevelMaxExpNumLab(int max)
    {
        CancelScheduled();
        if (int.TryParse(MaxExpNumLab.text.TrimStart('/'), out var shown) && shown < max) Schedule(Show, CountingSeconds);
        else Show();

        void Show() => MaxExpNumLab.text = "/" + Digits(max);
    }

    public void ShowGain(int experience)
    {
        UseItemNumLabObj.Owner.Position = Vector3.Zero;
        UseItemNumLabObj.SetUseItemNumVal(experience, true);
    }

    protected override void FixedStep()
    {
        bar = Math.Clamp(barTarget, bar - mExpAniSpeed, bar + mExpAniSpeed);
        EquipExpFill.fillAmount = IsExpFull || bar >= FeedingCurve.Levels - 1 ? 1 : bar % 1;
    }

    void UseMoneyStrong()
    {
        List<PBStrengthen> food =
            [.. from cell in HaveItemList where cell.NowUseNum > 0 select new PBStrengthen { tid = Digits(cell.Item.mID), num = cell.NowUseNum }];
        if (curve == null || food.Count == 0) return;
        Dialogs.Confirm(Dialogs.Text(AskGold, ("_Money", curve.Price(mAllItemExp))), () => TcpSendBuf.Instance.EquipStrengthenRequest(mHeroID, EquipPos, food));
    }

    void UseGoldStrong() => Dialogs.Confirm(Dialogs.Text(AskDiamonds, ("_Gold", 0)), () => TcpSendBuf.Instance.BuyStrengthenRequest(0, EquipPos));
}
