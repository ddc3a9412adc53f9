using System.Collections;

namespace Veloria.Client;

// The red chips, each of which is melted from a lesser jewel.
partial class JewelComponentUI
{
    const int ChooseToMelt = 2455, NothingToMelt = 2457;
    const int NoJewel = -1;

    static readonly Color coldFurnace = new(47 / 255f, 7 / 255f, 7 / 255f);

    [FromLayout] SceneObject jewelchipParent = null!;
    [FromLayout] JewelBase jewel_show_item = null!, jewel_chip_add_item = null!;
    [FromLayout] UILabel jewel_show_name = null!, jewel_show_attrs = null!, jewel_chip_combine_cost = null!, jewel_chip_combine_tip = null!;
    [FromLayout] ItemBase jewel_chip_result = null!;
    [FromLayout] SceneObject jewel_chip_add_default = null!;
    [FromLayout] MobUIClickButton JewelchipCombineBtn = null!;

    [FromLayout] SceneObject selectJewelPanel = null!, selectJewelPrefabsParent = null!;
    [FromLayout] VirtualGrid selectJewelGrid = null!;

    [FromLayout] PlayCutInRota wheel_1 = null!, wheel_2 = null!, wheel_3 = null!, wheel_4 = null!;
    [FromLayout] TweenColor circle_1 = null!;
    [FromLayout] TweenPosition? ani_fire;
    [FromLayout] AudioSource fireAudio = null!;
    [FromLayout] float jewelMeltingAnimationTime = 2;

    /// <summary>Holds off all touches from the start of a melting until its chip has arrived in the list.</summary>
    [FromLayout] SceneObject blank_box = null!;
    [FromLayout] SceneObject jewel_metling_panel = null!;
    [FromLayout] UILabel jewel_metling_name = null!;
    [FromLayout] ItemBase jewel_metling_item_obj = null!, fly_obj = null!;
    [FromLayout] TweenScale jewel_metling_scale_ani = null!;
    [FromLayout] TweenPosition fly_obj_parent = null!;
    [FromLayout] float fly_obj_z = -700;

    /// <summary>The selected row of red chips, and the jewel that is to be melted for it.</summary>
    int jewelchipId, currentSelectJewelID = NoJewel;
    Routine? meltingRoutine;

    static readonly PressTable<JewelComponentUI> melting = new PressTable<JewelComponentUI>()
        .On("JewelChipAddBtn", static ui => ui.SetSelectJewelGridList())
        .On("JewelIco", static ui => ui.SetJewelDeatilInfo(JewelChips.JewelOf(ui.Recipe?.mChipID ?? 0)))
        .On("JewelchipCombineBtn", static ui => ui.JewelMeltingRequest())
        .On("cancelBtn", static ui => ui.selectJewelPanel.Active = false)
        .On("JewelMetlingOKBtn", static ui => ui.AfterClickJewelMetlingOKBtn())
        .OnPrefix("JewelChip_", static (ui, id) => ui.SetRedJewelChipCombineInfo(id))
        .OnPrefix("SelectJewel_", static (ui, uid) => ui.ChooseJewelToMelt(uid));

    RedJewelChipCombineInfo? Recipe => RedJewelChipCombineTable.Instance.GetRedJewelChipCombineInfo(jewelchipId);

    ItemInfo? RedChip => ItemInfoTable.Instance.getItemData(Recipe?.mChipID ?? 0);

    void ResetMelting()
    {
        meltingRoutine?.Stop();
        StopJewelChipCombineAnimation();
        ShowJewelToMelt(null);
        blank_box.Active = fly_obj_parent.Owner.Active = jewel_metling_panel.Active = selectJewelPanel.Active = false;
    }

    void LoadRedJewelChipsList()
    {
        selectItemSpr.Active = false;
        jewelGrid.Fill(jewelchipParent, RedJewelChipCombineTable.Instance.mData.Values.OrderBy(static row => row.mID), static (cell, row) =>
        {
            var icon = cell.GetBelow<ItemBase>(inactive: true)!;
            var count = HeldChips.GetJewelChipNum(row.mChipID);
            icon.ItemBaseInit(ItemInfoTable.Instance.getItemData(row.mChipID), count, needTips: false, needDrag: false);
            icon.SetItemNumLabWithZero(count);
        }, static row => "JewelChip_" + Digits(row.mID));
        PlaceList("JewelChip_" + Digits(jewelchipId));
        var inFurnace = Client.mJewelList.GetValueOrDefault(currentSelectJewelID);
        SetRedJewelChipCombineInfo(Recipe != null ? jewelchipId : 1);
        if (inFurnace != null && Recipe is { } recipe && JewelChips.CanBeMelted(inFurnace, recipe)) PutIntoFurnace(inFurnace);
    }

    void SetRedJewelChipCombineInfo(int id)
    {
        jewelchipId = id;
        StopJewelChipCombineAnimation();
        ShowJewelToMelt(null);
        if (!SetSelectItemSpr("JewelChip_" + Digits(id)) || Recipe is not { } recipe) return;
        if (JewelChips.JewelOf(recipe.mChipID) is { } jewel)
        {
            jewel_show_item.InitBase(jewel, 0, needTips: false, needDrag: false);
            jewel_show_name.text = Dialogs.Text(Texts.Combine) + jewel.mName;
            jewel_show_attrs.text = JewelTexts.Attributes(jewel.jewelStrongAttrs, 1, between: "    ");
        }
        ShowMeltingPrice();
        jewel_chip_combine_tip.text = recipe.mTip;
        jewel_chip_result.ItemBaseInit(RedChip, 0, needTips: true, needDrag: false);
    }

    void ShowMeltingPrice()
    {
        if (Recipe is { } recipe)
            jewel_chip_combine_cost.text = Client.GetLabelEnoughColor(recipe.mCost, Client.Holds(Currencies.Gold)) + Digits(recipe.mCost);
    }

    void SetSelectJewelGridList()
    {
        List<PBJewelInfo> candidates = Recipe is not { } recipe ? [] :
        [
            .. Client.mJewelList.Values.Where(jewel => jewel.Row() != null && JewelChips.CanBeMelted(jewel, recipe))
                .OrderByDescending(static jewel => (jewel.Row()!.mQuailty, jewel.bid)),
        ];
        if (candidates.Count == 0)
        {
            Dialogs.Tip(NothingToMelt);
            return;
        }
        selectJewelPanel.Active = true;
        selectJewelGrid.Fill(selectJewelPrefabsParent, candidates, static (cell, jewel) =>
        {
            cell.Name = "SelectJewel_" + Digits(jewel.uid);
            cell.GetBelow<JewelBase>(inactive: true)!.Init(jewel, jewel.Row()!, needTips: false, needDrag: false);
        });
    }

    void ChooseJewelToMelt(int uid)
    {
        PutIntoFurnace(Client.mJewelList.GetValueOrDefault(uid));
        selectJewelPanel.Active = false;
    }

    void PutIntoFurnace(PBJewelInfo? jewel)
    {
        ShowJewelToMelt(jewel);
        wheel_4.Play(forward: true);
    }

    void ShowJewelToMelt(PBJewelInfo? jewel)
    {
        var row = jewel?.Row();
        currentSelectJewelID = jewel?.uid ?? NoJewel;
        jewel_chip_add_default.Active = row == null;
        jewel_chip_add_item.Owner.Active = row != null;
        if (row != null) jewel_chip_add_item.InitBase(row, 0, needTips: false, needDrag: false);
        JewelchipCombineBtn.ShowObstacle(row == null ? Dialogs.Text(ChooseToMelt) : "");
    }

    void JewelMeltingRequest()
    {
        if (jewel_chip_add_default.Active) Dialogs.Tip(ChooseToMelt);
        else Dialogs.Ask(server => server.JewelMeltingRequest(currentSelectJewelID, jewelchipId));
    }

    /// <param name="num">How many of the red chip the player has now.</param>
    public void ReceiveJewelMeltingResponse(int num)
    {
        currentSelectJewelID = NoJewel;
        if (Recipe is not { } recipe) return;
        HeldChips.Counts[recipe.mChipID] = num;
        HeldChips.RefreshDot();
        if (isOpen && pageType == PageTypeOfGrab.RedJewelChipPage) meltingRoutine = StartRoutine(JewelMeltingAnimation());
    }

    IEnumerator JewelMeltingAnimation()
    {
        blank_box.Active = true;
        PlayJewelChipCombineAnimation();
        yield return Wait.Seconds(jewelMeltingAnimationTime);
        StopJewelChipCombineAnimation();
        ShowJewelToMelt(null);
        SetJewelMetlingOKPanel();
    }

    void PlayJewelChipCombineAnimation()
    {
        foreach (var wheel in (ReadOnlySpan<PlayCutInRota>)[wheel_1, wheel_2, wheel_3]) wheel.Play(forward: true);
        wheel_4.Stop();
        circle_1.Replay();
        ani_fire?.Replay();
        fireAudio.Play();
    }

    void StopJewelChipCombineAnimation()
    {
        foreach (var wheel in (ReadOnlySpan<PlayCutInRota>)[wheel_1, wheel_2, wheel_3, wheel_4]) wheel.Stop();
        circle_1.Reset();
        circle_1.Enabled = false;
        circle_1.Get<UISprite>()!.color = coldFurnace;
        ani_fire?.Reset();
        ani_fire?.Enabled = false;
    }

    void SetJewelMetlingOKPanel()
    {
        jewel_metling_panel.Active = true;
        jewel_metling_name.text = RedChip?.mItemName ?? "";
        jewel_metling_item_obj.ItemBaseInit(RedChip, 0, needTips: true, needDrag: false);
        jewel_metling_scale_ani.Replay();
    }

    void AfterClickJewelMetlingOKBtn()
    {
        jewel_metling_panel.Active = false;
        fly_obj_parent.Owner.Active = true;
        fly_obj.ItemBaseInit(RedChip, 0, needTips: false, needDrag: false);
        fly_obj_parent.from = jewel_metling_item_obj.Owner.WorldPosition with { Z = fly_obj_z };
        fly_obj_parent.to = selectItemSpr.WorldPosition with { Z = fly_obj_z };
        fly_obj_parent.Replay();
    }

    public void AfterFlyAni()
    {
        fly_obj_parent.Owner.Active = blank_box.Active = false;
        LoadRedJewelChipsList();
    }
}
