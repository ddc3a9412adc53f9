using System.Globalization;
using static Veloria.Tables.ActivityType;

namespace Veloria.Client;

// The list of activities, its tabs, and their dots and marks.
partial class ActiveUI3
{
    /// <summary>The places in <see cref="GameSettingInfo.activeRedPointList"/>.</summary>
    public const int SignFlag = 0, VipWeekFlag = 1;

    const int ClaimBit = 1, NewBit = 2, GiftCodesBit = 2, TabScrollStep = 112;
    const int EventsTitle = 37001, SpecialsTitle = 37002;

    [FromLayout] SceneObject normalPanel = null!, specialPanel = null!, tabTemplate = null!, specialTabTemplate = null!, helpBtn = null!;
    [FromLayout] UILabel hubTitle = null!;
    public UIGrid button_grid = null!;
    [FromLayout] UIGrid specialTabGrid = null!;
    [FromLayout] UIDraggablePanel activityLabelPanel = null!;
    [FromLayout] RadioButtonGroup tabGroup = null!;

    /// <summary>The draw bonus has a dot until it is looked at, once a login.</summary>
    bool commonTextActive_labRedPoint = true;

    readonly List<(PBActivityEntity Activity, SceneObject Button)> m_activityButton = [];
    SceneObject? currentClickButton;

    /// <summary>Until the player chooses a tab.</summary>
    bool isFirstOpen;

    public SceneObject? CurrentClickButton => currentClickButton;

    public static List<PBActivityEntity> ActivityIDList => Cache.mActivityList ?? [];

    static GameSettingInfo Settings => Client.GameSetting;

    public static PBActivityEntity? GetActivityInfoByAid(int aid) => ActivityIDList.Find(activity => activity.aid == aid);

    public static bool CheckHeroGetActiveOpen() => ActivityIDList.Exists(static activity => activity.type == (int)TYPE_HEROGET);

    public static bool CheckLuckyChargeOpen() => ActivityIDList.Exists(static activity => activity.type == (int)TYPE_LUCKYCHARGE);

    public static bool CheckSpecialActiveIsOpen() => ActivityIDList.Exists(IsSpecial);

    /// <summary>By how much the running activities multiply a feature's rewards today.</summary>
    public static int Multiple(ActivityType type) => DoubleDays.Multiple(type, ActivityIDList.Select(static activity => (ActivityType)activity.type));

    public static bool IsSpecial(PBActivityEntity activity) => activity.aid is >= specialActiveId and < Global.halfMonthActiveId;

    public void SetActivityIdByType(List<PBActivityEntity> list)
    {
        int Last(ActivityType type, int known) => list.FindLast(activity => activity.type == (int)type)?.aid ?? known;

        Sign_aid = Last(TYPE_SIGN, Sign_aid);
        MonthCard_aid = Last(TYPE_MONTHCARD, MonthCard_aid);
        Welfare_aid = Last(TYPE_WELFARE, Welfare_aid);
        GiftNum_aid = Last(TYPE_GIFTNUMBER, GiftNum_aid);
        OnlineReward_aid = Last(TYPE_ONLINEREWARD, OnlineReward_aid);
        if (!isOpen) TcpSendBuf.Instance.ActivityTRequest(OnlineReward_aid);
    }

    /// <summary>A new list has come while the window is open.</summary>
    public void WhenOpenWindow()
    {
        var shownAt = PlaceOf(ShownAid);
        ShowActiveLabel();
        if (m_activityButton.Count == 0)
        {
            CloseActivity();
            return;
        }
        var place = PlaceOf(ShownAid);
        var goesOn = place >= 0;
        if (!goesOn) place = Math.Max(m_activityButton.FindIndex(static tab => HasGift(tab.Activity)), 0);
        SelectTab(place);
        if (isNormalActive && shownAt != place) button_grid.OpenAt(place);
        // An open page stays until its contents have come anew, and the second page of a panel outlasts a visit elsewhere.
        if (goesOn && (showsSecondPage || HasOpenPage)) AskForPages();
        else OpenPage();
    }

    /// <summary>Trades that can be paid have the same mark as gifts.</summary>
    static bool HasGift(PBActivityEntity activity) => (activity.point & ClaimBit) != 0 && activity.type != (int)TYPE_EXCHANGESHOP;

    int PlaceOf(int aid) => m_activityButton.FindIndex(tab => tab.Activity.aid == aid);

    void ChooseTab(int aid)
    {
        var place = PlaceOf(aid);
        if (place < 0 || aid == ShownAid) return;
        SelectTab(place);
        isFirstOpen = false;
        rowsOf.Clear();
        OpenPage();
    }

    void SelectTab(int place)
    {
        (currentActivityInfo, currentClickButton) = m_activityButton[place];
        tabGroup.SelectRadioByList(place);
    }

    void ScrollTabs(float by)
    {
        activityLabelPanel.MoveBy(new(0, by, 0));
        activityLabelPanel.PullBack();
    }

    void ShowNormalActivePanelOrNot(bool normal)
    {
        (normalPanel.Active, specialPanel.Active, helpBtn.Active) = (normal, !normal, helpId >= 1);
        hubTitle.text = Dialogs.Text(normal ? EventsTitle : SpecialsTitle);
        // The page behind the stall's window stays until that closes.
        if (!normal && currentclickexchangeId == 0) CloseAllActiveUI();
    }

    void ClearTabs()
    {
        m_activityButton.Clear();
        tabGroup.ClearRadioButtonList();
        currentClickButton = null;
        button_grid.ClearActivedChild(setPool: true);
        specialTabGrid.ClearActivedChild(setPool: true);
    }

    void ShowActiveLabel()
    {
        ShowNormalActivePanelOrNot(isNormalActive);
        var order = m_activityButton.ConvertAll(static tab => tab.Activity.aid);
        ClearTabs();
        var listed = ActivityIDList.Where(IsOffered).ToList();
        if (isNormalActive)
        {
            // Tabs that are there keep their order, or a press after a claim would meet another one. New ones follow them.
            var tabs = SelectAndSortActivityLabel(listed.Where(static activity => activity.aid < specialActiveId))
                .OrderBy(activity => !order.Contains(activity.aid)).ThenBy(activity => order.IndexOf(activity.aid));
            button_grid.Fill(tabTemplate, tabs, AddNormalTab, TabName, pooled: true);
            activityLabelPanel.PullBack();
            return;
        }
        var special = listed.Where(IsSpecial).OrderBy(static activity => activity.aid).ToList();
        var stall = special.FindLast(static activity => activity is { type: (int)TYPE_EXCHANGESHOP, priority: 1 });
        specialActiveExchangeRed.Enabled = special.Exists(static activity => activity is { type: (int)TYPE_EXCHANGESHOP, point: 1 });
        specialActive_exchangeBtn.Name = $"exchange_activity_{stall?.aid}";
        if (stall != null) RecordExchangeActiveID(stall.aid);
        specialTabGrid.Fill(specialTabTemplate, special.Where(activity => activity != stall),
            (tab, activity) => AddTab(tab, activity, red: activity.point == 1), TabName, pooled: true);
    }

    bool IsOffered(PBActivityEntity activity) =>
        !(activity.aid == MonthCard_aid && Client.Platform is { IsRuko: true } or { IsSalb: true })
        && !(activity.aid == GiftNum_aid && !Global.GetIntValue(Client.mOpenCliendFunc, GiftCodesBit));

    static string TabName(PBActivityEntity activity) => $"activity_{activity.aid}";

    void AddNormalTab(SceneObject tab, PBActivityEntity activity)
    {
        AddTab(tab, activity, activity.type == (int)TYPE_HEROGET ? commonTextActive_labRedPoint : CheckCurrentActivityRedPointState(activity));
        tab.Show("newPoint", GetActivityLabelNewPointState(activity));
        if (activity.type == (int)TYPE_POWERGET) MainBtnUI.Existing?.needShowActiveSpr = activity.point != 0;
    }

    void AddTab(SceneObject tab, PBActivityEntity activity, bool red)
    {
        foreach (var label in tab.AllBelow<UILabel>(inactive: true)) label.text = activity.sign;
        if (activity.icon != "") tab.SetSprite("icon", activity.icon);
        SetActivityLabelRedPoint(tab, red);
        var radio = tab.Get<RadioButton>()!;
        radio.index = m_activityButton.Count;
        tabGroup.Add(radio);
        m_activityButton.Add((activity, tab));
    }

    /// <summary>New before old, then red before plain, then by priority.</summary>
    public static List<PBActivityEntity> SelectAndSortActivityLabel(IEnumerable<PBActivityEntity> list) =>
    [
        .. list.OrderByDescending(GetActivityLabelNewPointState).ThenByDescending(CheckCurrentActivityRedPointState)
            .ThenBy(static activity => activity.priority).ThenBy(static activity => activity.aid),
    ];

    // --- dots and marks ---

    public static bool CheckCurrentActivityRedPointState(PBActivityEntity activity)
    {
        var hasClaim = (activity.point & ClaimBit) != 0;
        return (ActivityType)activity.type switch
        {
            TYPE_HEROGET => hasClaim || Existing is not { commonTextActive_labRedPoint: false },
            TYPE_SIGN => hasClaim || Settings.activeRedPointList[SignFlag] != 0,
            TYPE_VIPDAILY => hasClaim || Settings.activeRedPointList[VipWeekFlag] != 0,
            TYPE_EXCHANGESHOP => !Settings.exchangeActiveIds.Contains(activity.aid),
            _ => hasClaim,
        };
    }

    static bool GetActivityLabelNewPointState(PBActivityEntity activity) =>
        (activity.point & NewBit) != 0 && !Settings.newOpenActIds.Contains(activity.aid);

    public static void SetActivityLabelRedPoint(SceneObject? tab, bool on) => tab?.Show("redPoint", on);

    public static void SetActivityRedPointState(int id, int state)
    {
        foreach (var activity in ActivityIDList.Where(activity => activity.aid == id)) activity.point = state;
    }

    /// <summary>The dot of the shown activity, on its tab and, when it goes out, in the list.</summary>
    public void SetShownRedPoint(bool on)
    {
        SetActivityLabelRedPoint(currentClickButton, on);
        if (!on) SetActivityRedPointState(ShownAid, 0);
    }

    void RetireNewMark()
    {
        currentClickButton?.Show("newPoint", false);
        SaveId(Settings.newOpenActIds, ShownAid);
    }

    public static void RecordExchangeActiveID(int aid) => SaveId(Settings.exchangeActiveIds, aid);

    static void SaveId(List<int> ids, int aid)
    {
        if (aid < 1 || ids.Contains(aid)) return;
        ids.Add(aid);
        Client.SaveData();
    }

    public static void ChangeRecordActiveRedPointState(int index, int value)
    {
        if (index >= 0 && index < Settings.activeRedPointList.Length) Settings.activeRedPointList[index] = value;
        Client.SaveData();
    }

    /// <summary>Once a day, forgets what the player has looked at.</summary>
    public static void ClearIds()
    {
        var today = Client.Clock.GetLocalNow().ToString("d", CultureInfo.InvariantCulture);
        if (Settings.lastLoginTime == today) return;
        Settings.newOpenActIds = [];
        Settings.exchangeActiveIds = [];
        Settings.activeRedPointList = [1, 1];
        Settings.lastLoginTime = today;
        Client.SaveData();
    }
}
