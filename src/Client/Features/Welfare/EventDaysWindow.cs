using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// What the launch week and the half-month share: days on the left, four pages a day, of which the last sells one ware at
/// half price, and for a last day that hasn't come a preview of its heroes.
/// </summary>
public abstract class EventDaysWindow<TSelf> : WelfareWindow<TSelf> where TSelf : EventDaysWindow<TSelf>, new()
{
    protected const int HalfPricePage = 3;
    const int DayText = 1168, BarDepth = -500, SlideDepth = -1000;

    static readonly Vector3 otherCommonVec = new(0, 0, -470), previewCommonVec = new(0, 70, -470);

    [FromLayout] protected RadioButtonGroup leftRadioButtonGroup = null!, topRadioButtonGroup = null!;
    [FromLayout] SceneObject commonObjWithTimeAndTitle = null!, rewardPanel = null!;
    [FromLayout] protected SceneObject timeObj = null!, activePanel = null!, halfPricePanel = null!;
    [FromLayout] UILabel l_activityEndTime = null!, l_getRewardEndTime = null!;
    [FromLayout] protected UIDraggablePanel rewardDragPanel = null!;
    [FromLayout] protected UIGrid rewardGrid = null!;
    public VIPItemInfo halfPriceItem = null!;
    [FromLayout] protected HeroPreview previewPanel = null!;

    /// <summary>The player has left the preview for another window, and comes back to it.</summary>
    protected bool showPreviewPanel;

    private protected readonly ActivityClaim claim = new();

    /// <summary>The number on the first day's tab.</summary>
    protected abstract int FirstDay { get; }

    protected int LastDayIndex => leftRadioButtonGroup.amount - 1;

    protected static PressTable<TSelf> CommonPresses() => new PressTable<TSelf>()
        .WithActivityWays()
        .On("Hero1", static (ui, button) => ui.previewPanel.Tickle(button))
        .On("ExperienceBtn", static (ui, button) => ui.OpenHero(HeroPreview.HeroOf(button)));

    public override void InitUI()
    {
        base.InitUI();
        foreach (var (index, tab) in leftRadioButtonGroup.radioButtonGroup.Index())
            tab.Owner.SetText("label", Dialogs.Text(DayText, ("$", FirstDay + index)));
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
    }

    public override void SetPlayerInfo() => halfPriceItem.ShowWhetherPayable();

    public override Action Remember()
    {
        var preview = previewPanel.Owner.Active;
        return () => showPreviewPanel = preview;
    }

    protected static void SetDots(RadioButtonGroup tabs, Func<int, bool> isShown)
    {
        foreach (var (index, tab) in tabs.radioButtonGroup.Index()) tab.Owner.Show("redPoint", isShown(index));
    }

    protected void ShowPage(int page)
    {
        commonObjWithTimeAndTitle.Position = otherCommonVec;
        activePanel.Active = true;
        timeObj.Active = true;
        previewPanel.Owner.Active = false;
        topRadioButtonGroup.SelectIndex(page);
        (halfPricePanel.Active, rewardPanel.Active) = (page == HalfPricePage, page < HalfPricePage);
    }

    /// <param name="heroes">Each with the name of its place: a word, its index and its id, joined by '_'.</param>
    protected void ShowPreview(IEnumerable<(string Name, int Hero)> heroes)
    {
        commonObjWithTimeAndTitle.Position = previewCommonVec;
        activePanel.Active = false;
        timeObj.Active = false;
        previewPanel.Owner.Active = true;
        leftRadioButtonGroup.SelectIndex(LastDayIndex);
        previewPanel.Show(heroes);
    }

    protected void SetEndTime(long end, long claimsEnd) =>
        (l_activityEndTime.text, l_getRewardEndTime.text) = ActivityHeader.Times(end, claimsEnd);

    protected void AskForHalfPrice(ActiveTaskReward ware, Action buy)
    {
        var price = halfPriceItem.Price;
        if (price.IsShort)
        {
            Client.BuyDiamond(this);
            return;
        }
        var name = RewardCell.NameOf(ware);
        Dialogs.ConfirmPurchase(Texts.BuyFor, ware.mNum > 1 ? WithAmount(name, ware.mNum) : name, price, buy,
            type: MessageBoxType.MessageBox_SystemOkNO);
    }

    void OpenHero(int hero)
    {
        var owned = Client.HeroData.ContainsKey(hero);
        ActivityWays.Leave(this, owned ? UIName.ROLE_INFO_UI : UIName.PLAYER_GUIDE_INFO_UI, prepare: () =>
        {
            if (owned)
            {
                Client.SelRoleID = UIManager.Instance.GetIid(hero);
                RoleInfoUI.Instance.OpenType(HeroListType.OwnList);
            }
            else
            {
                PlayerGuideInfoUI.heroId = hero;
                PlayerGuideInfoUI.openType = PlayerGuideInfoUI.Preview;
            }
        });
    }
}
