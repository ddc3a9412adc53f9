namespace Veloria.Client;

public enum LeavePracticeType { Equip, TagChange, RoleLeftChange, RoleRightChange, ItemDrop, Close, EquipSuit, JewelSuit }

// The ways off a page. In the middle of a training level the player is asked first.
partial class RoleInfoUI
{
    [FromLayout] SceneObject leavePracticeObj = null!;

    /// <summary>The drop path that asked to leave with <see cref="LeavePracticeType.ItemDrop"/>.</summary>
    [Fresh] public ItemDropRoadUI? ItemDropRaadUI;

    LeavePracticeType leavePracticeType = LeavePracticeType.TagChange;
    TagPage tempTag;

    static readonly PressTable<RoleInfoUI> leaveReleases = new PressTable<RoleInfoUI>()
        .On("LeaveOKBtn", static ui => ui.LeavePracticeOk())
        .On("LeaveNOBtn", static ui => ui.leavePracticeObj.Active = false);

    public void LeavePracticeTag(LeavePracticeType type)
    {
        leavePracticeType = type;
        if (currentPage == TagPage.Practice && Gates.Pass(OpenUILevel.ROLE_PROCTICE) && Hero.levels[1].curExp > 0) leavePracticeObj.Active = true;
        else LeavePracticeOk();
        FloatingTexts.ClearRecordAnimation();
    }

    void LeaveFor(TagPage page)
    {
        tempTag = page;
        LeavePracticeTag(LeavePracticeType.TagChange);
    }

    void LeavePracticeOk()
    {
        leavePracticeObj.Active = IsFosterResponse = IsStepUpResponse = false;
        FloatingTexts.ClearCurrentUIAnimationInfo();
        switch (leavePracticeType)
        {
            case LeavePracticeType.Equip: GoTo(UIName.EQUIP_INTENSIFY_UI); break;
            case LeavePracticeType.TagChange: OpenLeftPage(tempTag); break;
            case LeavePracticeType.RoleLeftChange: Page(-1); break;
            case LeavePracticeType.RoleRightChange: Page(1); break;
            case LeavePracticeType.ItemDrop: ItemDropRaadUI?.GoToDropTarget(); break;
            case LeavePracticeType.Close: Close(); break;
            case LeavePracticeType.EquipSuit: LeaveWithSuitWindow(UIName.EQUIP_INTENSIFY_UI); break;
            case LeavePracticeType.JewelSuit: LeaveWithSuitWindow(UIName.JEWEL_UI); break;
        }
    }

    void LeaveWithSuitWindow(string next)
    {
        UIManager.Instance.GetUIBase(UIName.EQUIP_INTENSIFY_INFO_UI)?.Record(true);
        UIManager.Instance.CloseUI(UIName.EQUIP_INTENSIFY_INFO_UI);
        CloseSelf();
        UIManager.Instance.OpenUI(next);
    }

    void Close()
    {
        currentPage = oldPage = TagPage.Detail;
        CloseAndBack();
    }
}
