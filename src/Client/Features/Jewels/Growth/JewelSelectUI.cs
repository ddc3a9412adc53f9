namespace Veloria.Client;

/// <summary>What jewels are picked for: feeding, a hero's left or right slot, or rebirth.</summary>
public enum SiftJewel { Strong, AdornLeft, AdornRight, Relive }

/// <summary>Lists the player's jewels that suit a purpose, and hands the choice to whoever asked.</summary>
public sealed class JewelSelectUI : UIBase<JewelSelectUI>
{
    const int NothingToFeed = 22003, NothingToWear = 22001, NothingToReturn = 22002;
    const int OnlyPreciousLeft = 22005, OthersWearAll = 22006, RaisedAreWorn = 22007, FedAtOnce = 22008;

    [FromLayout] SceneObject selectJewelGo = null!, strongJewelPanel = null!, adornJewelPanel = null!, unloadBtn = null!, chooseHint = null!;

    /// <summary>The list, and what stands in its place when it is empty: why, and a way to some jewels.</summary>
    [FromLayout] SceneObject listBox = null!, emptyBox = null!, gotoJewelGrabUI = null!, findMarblesBtn = null!;
    [FromLayout] UILabel emptyHint = null!;
    [FromLayout] MobUIClickButton okBtn = null!;
    [FromLayout] UIGrid emptyButtons = null!;
    [FromLayout] VirtualGrid jewelGrid = null!, adornJewelGrid = null!;
    [FromLayout] JewelDetail jewelInfoPanel = null!;

    /// <summary>The jewel that was chosen when the window was filled: for a slot, the one that is worn.</summary>
    [Fresh] public PBJewelInfo? orignalJewelInfo;

    List<int> selectList = [];
    List<PBJewelInfo> jewelInfoList = [];

    static readonly PressTable<JewelSelectUI> releases = new PressTable<JewelSelectUI>()
        .On("boxBg", static ui => ui.CloseSelf())
        .On("cancelBtn", static ui => ui.CloseSelf())
        .On("backBtn", static ui => ui.CloseSelf())
        .On("okBtn", static ui => ui.SelectOK())
        .On("unloadBtn", static ui => TcpSendBuf.Instance.JewelEquipRequest(Client.heroId, 0, ui.Slot))
        .On("gotoJewelGrabUI", static ui => ui.GoToContest())
        .On("findMarblesBtn", static ui => ui.ShowSources())
        .OnPrefix("selectJewelItem", static (ui, index) => ui.Choose(index));

    public SiftJewel SiftType { get; private set; }

    bool IsForSlot => SiftType is SiftJewel.AdornLeft or SiftJewel.AdornRight;

    int Slot => SiftType - SiftJewel.AdornLeft;

    VirtualGrid Grid => SiftType == SiftJewel.Strong ? jewelGrid : adornJewelGrid;

    public static void Open(SiftJewel siftType, int jewelId, List<int>? selectList = null, bool canUnload = false)
    {
        var picker = Instance;
        UIManager.Instance.OpenUI(UIName.JEWEL_SELECT_UI);
        picker.UnloadBtnActive(canUnload);
        picker.SelectJewel(siftType, jewelId, selectList);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        orignalJewelInfo = null;
    }

    public void UnloadBtnActive(bool isActive) => unloadBtn.Active = isActive;

    /// <param name="jewelId">When feeding, the jewel that is left out; otherwise the one that is chosen at first.</param>
    /// <param name="selectList">When feeding, the choice so far.</param>
    public void SelectJewel(SiftJewel siftType, int jewelId, List<int>? selectList)
    {
        SiftType = siftType;
        var feeding = siftType == SiftJewel.Strong;
        orignalJewelInfo = feeding ? null : Client.mJewelList.GetValueOrDefault(jewelId);
        this.selectList = feeding ? [.. selectList ?? []] : orignalJewelInfo != null ? [jewelId] : [];
        strongJewelPanel.Active = feeding;
        adornJewelPanel.Active = !feeding;
        jewelInfoList = SortByQuailty(Client.mJewelList.Values.Where(jewel => IsListed(jewel, jewelId)), feeding ? 1 : -1);
        emptyBox.Active = jewelInfoList.Count == 0;
        listBox.Active = !emptyBox.Active;
        if (emptyBox.Active) ShowWayOut();
        SetJewelDeatilInfo(orignalJewelInfo);
        SetJewelGrid();
        if (jewelInfoList.FindIndex(jewel => this.selectList.Contains(jewel.uid)) is >= 0 and var chosen) Grid.OpenAt(chosen);
    }

    void ShowWayOut()
    {
        (gotoJewelGrabUI.Active, findMarblesBtn.Active) = (IsForSlot, SiftType == SiftJewel.Strong);
        emptyHint.text = Dialogs.Text(SiftType switch
        {
            SiftJewel.Strong => NothingToFeed,
            SiftJewel.Relive => Client.mJewelList.Values.Any(JewelMath.IsRaised) ? RaisedAreWorn : NothingToReturn,
            _ => Client.mJewelList.Values.Any(jewel => jewel.Row()?.mType == (JewelType)Slot) ? OthersWearAll : NothingToWear,
        });
        emptyButtons.maxPerLine = SiftType == SiftJewel.Relive ? 1 : 2;
        emptyButtons.Reposition();
    }

    /// <summary>Why the automatic choice has found no jewel to feed to another.</summary>
    internal static int NothingChosen(int fedJewel) =>
        Client.mJewelList.Values.Any(jewel => jewel.uid != fedJewel && jewel.CanBeFed()) ? OnlyPreciousLeft : NothingToFeed;

    bool IsListed(PBJewelInfo jewel, int fedJewel) => jewel.Row() is { } row && SiftType switch
    {
        SiftJewel.Strong => jewel.uid != fedJewel && jewel.CanBeFed(),
        SiftJewel.Relive => jewel.IsFree() && jewel.IsRaised(),
        _ => row.mType == (JewelType)Slot && (jewel.IsFree() || Client.mJewelRoleList.GetValueOrDefault(jewel.uid, Client.heroId) == Client.heroId),
    };

    /// <param name="direction">1 puts the weakest first, -1 the strongest.</param>
    static List<PBJewelInfo> SortByQuailty(IEnumerable<PBJewelInfo> jewels, int direction) =>
        [.. jewels.OrderBy(jewel => (direction * jewel.strth, direction * jewel.Row()!.mQuailty, -jewel.bid))];

    void SetJewelGrid()
    {
        Grid.Fill(selectJewelGo, [.. jewelInfoList.Index()], (SceneObject cell, (int Index, PBJewelInfo Item) entry) =>
        {
            cell.Name = "selectJewelItem" + Digits(entry.Index);
            cell.GetBelow<JewelBase>(inactive: true)!.Init(entry.Item, entry.Item.Row()!, needTips: false, needDrag: false);
            cell.Show("check", selectList.Contains(entry.Item.uid));
        });
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "SelectJewelOver");
    }

    void SetJewelDeatilInfo(PBJewelInfo? jewel)
    {
        var row = jewel?.Row();
        (jewelInfoPanel.Owner.Active, chooseHint.Active) = (row != null, row == null && jewelInfoList.Count > 0);
        if (row != null) jewelInfoPanel.Show(row, jewel);
        okBtn.ShowObstacle(IsForSlot && selectList.Count == 0 ? Dialogs.Text(Texts.ChooseFirst) : "");
    }

    void Choose(int index)
    {
        if (jewelInfoList.ElementAtOrDefault(index) is not { } jewel) return;
        if (SiftType != SiftJewel.Strong)
        {
            selectList = [jewel.uid];
            SetJewelDeatilInfo(jewel);
        }
        else if (!selectList.Remove(jewel.uid))
        {
            if (selectList.Count < JewelMath.MostFed) selectList.Add(jewel.uid);
            else Dialogs.Tip(FedAtOnce, ("_Number", JewelMath.MostFed));
        }
        Grid.Refresh();
    }

    void SelectOK()
    {
        if (IsForSlot)
        {
            if (selectList is [var worn]) Dialogs.Ask(server => server.JewelEquipRequest(Client.heroId, worn, Slot));
            else Dialogs.Tip(Texts.ChooseFirst);
            return;
        }
        if (SiftType == SiftJewel.Strong) JewelUI.Opened?.SetStrongProp(selectList);
        else if (selectList is [var reborn])
        {
            ReliveTagUI.Opened?.SelectReliveJewel(reborn);
            JewelReliveUI.Opened?.SelectReliveJewel(reborn);
        }
        CloseSelf();
    }

    /// <summary>Notes for the hero's attribute texts that the worn jewel has made way for another, or for none.</summary>
    public void RecordChange(int jewelId)
    {
        var texts = TextAnimationManager.Instance;
        if (orignalJewelInfo != null) texts.InitJewelDressOrReloadAnimation(true, orignalJewelInfo);
        if (Client.mJewelList.TryGetValue(jewelId, out var jewel)) texts.InitJewelDressOrReloadAnimation(false, jewel);
    }

    void ShowSources()
    {
        CloseSelf();
        Client.GetItemWay(JewelMath.PlainMarble, JewelUI.Opened);
    }

    void GoToContest()
    {
        if (!Gates.Pass(OpenUILevel.JEWEL_GRAB)) return;
        JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage, needSlideBtn: false);
        RoleInfoUI.Opened?.GoTo(UIName.JEWEL_COMBINE_UI);
        CloseSelf();
    }
}
