namespace Veloria.Client;

// The jewels that chips are collected for, and the chips of the selected one.
partial class JewelComponentUI
{
    const int ChipsMissing = 2420;
    const int ChipWidth = 100, ChipMargin = 20, LessonCrystal = 3100, MostAboveHint = 12;

    [FromLayout] SceneObject jewelParent = null!, componentGo = null!, combineGridBg = null!, contestHint = null!, meltHint = null!;
    [FromLayout] JewelBase jewelBase = null!;
    [FromLayout] UILabel nameLabel = null!;
    [FromLayout] UIGrid compoentGrid = null!;
    [FromLayout] ButtonEffect combineBtnEffect = null!;
    [FromLayout] MobUIClickButton compositionBtn = null!;

    /// <summary>The selected kind of jewel; 0 for none.</summary>
    int jewelId;

    /// <summary>The cells of its chips.</summary>
    readonly List<SceneObject> patchs = [];

    static readonly PressTable<JewelComponentUI> combining = new PressTable<JewelComponentUI>()
        .On("compositionBtn", static ui => ui.JewelCombineRequest())
        .On("wholeJewel", static ui => ui.SetJewelDeatilInfo(ui.SelectedJewel))
        .OnPrefix("jewel", static (ui, id) => ui.SetJewelInfo(id))
        .OnPrefix("component", static (_, chip) => AskForRivals(chip));

    JewelInfo? SelectedJewel => JewelTable.Instance.GetJewelInfo(jewelId);

    void ResetCombining()
    {
        combineBtnEffect.SetHideShow(false);
        compoentGrid.ClearActivedChild(setPool: false);
        patchs.Clear();
        contestHint.Active = meltHint.Active = false;
        nameLabel.text = "";
        jewelBase.Owner.Active = false;
    }

    /// <summary>
    /// Gives the player the tutorial's chips: in the lesson on grabbing all but the last, in the lesson on combining all of them.
    /// </summary>
    void ShowLesson()
    {
        if (JewelTable.Instance.GetJewelInfo(JewelChips.LessonJewel) is not { } jewel) return;
        foreach (var chip in jewel.mJewelComponentIds.SkipLast(Client.PlayerInfo.guide_point == JewelChips.GrabLesson ? 1 : 0))
            HeldChips.Counts[chip] = 1;
        SetJewelGrid([.. HeldChips.Collected().Where(static row => row.mID is JewelChips.LessonJewel or LessonCrystal)]);
        SetJewelInfo(jewel.mID);
    }

    void SiftCanCombineJewel()
    {
        List<JewelInfo> listed = [.. HeldChips.Collected().OrderByDescending(static jewel => jewel.mQuailty)];
        var isListed = listed.Exists(jewel => jewel.mID == jewelId);
        listStarts |= !isListed;
        SetJewelGrid(listed);
        SetJewelInfo(isListed ? jewelId : listed.FirstOrDefault()?.mID ?? 0);
    }

    void SetJewelGrid(List<JewelInfo> jewels)
    {
        selectItemSpr.Active = false;
        jewelGrid.Fill(jewelParent, jewels, static (cell, jewel) =>
        {
            cell.GetBelow<JewelBase>(inactive: true)!.InitBase(jewel, 0, needTips: false, needDrag: false);
            cell.Show("redPoint", HeldChips.CanCombine(jewel));
        }, static jewel => "jewel" + Digits(jewel.mID));
        moreJewelsHint.Active = jewels.Count <= MostAboveHint;
        PlaceList("jewel" + Digits(jewelId));
        Report("SetJewel");
    }

    void SetJewelInfo(int id)
    {
        jewelId = id;
        SetSelectItemSpr("jewel" + Digits(id));
        if (SelectedJewel is not { mJewelComponentIds: var chips } jewel) return;
        nameLabel.text = jewel.mName;
        jewelBase.Owner.Active = true;
        jewelBase.InitBase(jewel, 0, needTips: false, needDrag: false);
        combineGridBg.Scale = combineGridBg.Scale with { X = chips.Count * ChipWidth + ChipMargin };
        compoentGrid.maxPerLine = Math.Max(chips.Count, 1);
        patchs.Clear();
        compoentGrid.Fill(componentGo, chips.Select(ItemInfoTable.Instance.getItemData).OfType<ItemInfo>(), (cell, chip) =>
        {
            var icon = cell.GetBelow<ItemBase>(inactive: true)!;
            var count = HeldChips.GetJewelChipNum(chip.mID);
            icon.ItemBaseInit(chip, count, needTips: false, needDrag: false);
            if (count < 1) icon.SetGray();
            cell.Show("grabSign", count < 1 && JewelChips.Chance(chip.mID) > 0);
            patchs.Add(cell);
        }, static chip => "component" + Digits(chip.mID));
        var isComplete = HasAllChips(jewel);
        var isContested = chips.Any(static chip => JewelChips.Chance(chip) > 0);
        combineBtnEffect.SetHideShow(isComplete);
        compositionBtn.ShowObstacle(ObstacleTo(jewel));
        contestHint.Active = !isComplete && isContested;
        meltHint.Active = !isComplete && !isContested;
        Report("SetJewelInfo");
    }

    static bool HasAllChips(JewelInfo jewel) => jewel.mJewelComponentIds.All(static chip => HeldChips.GetJewelChipNum(chip) > 0);

    /// <summary>Why the jewel can't be combined now; empty if it can.</summary>
    /// <param name="chipsNeeded">False in the lesson on combining, whose chips the server adds.</param>
    static string ObstacleTo(JewelInfo? jewel, bool chipsNeeded = true) =>
        Client.IsReachJewelCountLimit() ? Dialogs.Text(Texts.JewelCaseFull)
        : chipsNeeded && jewel != null && !HasAllChips(jewel) ? Dialogs.Text(ChipsMissing)
        : "";

    void JewelCombineRequest()
    {
        var chipsNeeded = Client.PlayerInfo.guide_point != JewelChips.CombineLesson;
        if (ObstacleTo(SelectedJewel, chipsNeeded) is not "" and var reason) MessageBoxManager.Instance.AddShowTips(reason);
        else if (SelectedJewel is { } jewel) Dialogs.Ask(server => server.JewelCombineRequest(jewel.mID), delay: 0);
    }

    public void PlayGrabAnimation()
    {
        if (SelectedJewel is not { } jewel) return;
        GrabEffectUI.Instance.InitEffect(patchs, jewel);
        UIManager.Instance.OpenUI(UIName.GRAB_EFFECT_UI);
    }
}
