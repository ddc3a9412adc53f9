using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// What waits to be taken: mail, tasks, activities, draws, and the friends' energy.
partial class EveningRoad
{
    const int EnoughFriends = 5;

    /// <summary>Visits whose only yield may be to have looked.</summary>
    int looks;

    IEnumerable<Errand> Collecting() =>
    [
        new("mail", null, 10, static me => me.Mails.Exists(static mail => mail.HasGifts), CollectMails),
        new("tasks", OpenUILevel.DAILY_TASK, 10, static me => Done(me.Tasks()) != null || Done(me.DailyTasks()) != null, CollectTasks),
        new("activities", null, 20, static _ => ActivitiesWithDot().Any(), CollectActivities),
        new("launch week", null, 30, static _ => Client.LaunchRedPointDic.GetValueOrDefault(1)?.Contains(true) == true, CollectLaunchGifts),
        new("surprises", null, 10, static me => Surprise(me) != null, OpenSurprise),
        new("draws", null, 10, me => NextDraw(me) != null, Draw),
        new("friends", null, 30, static me => me.Friends.Count < EnoughFriends || CanTakeEnergy(me), VisitFriends),
    ];

    void CollectMails()
    {
        GoHome();
        TapAtHome("MailBtnObj");
        foreach (var mail in Me.Mails.FindAll(static mail => mail.HasGifts)) ScrollAndTap($"Item_{mail.Id}/GetBtn");
        Settle();
    }

    static ItemInfo? Surprise(Player me) =>
        me.Items.Keys.Select(ItemInfoTable.Instance.getItemData).FirstOrDefault(static item => item?.mItemType == ItemType.Item_BoxProp);

    void OpenSurprise()
    {
        GoHome();
        TapAtHome("4BagBtn");
        ScrollAndTap($"ItemObj:{Surprise(Me)!.mID}");
        Tap("PackUI/UseBtn");
        TapAny(["UseItemUI/okBtn"]);
        Settle();
    }

    static int? Done(IEnumerable<protobuf.PBTaskInfo> tasks) => tasks.FirstOrDefault(static task => task.stat == TaskState.Done)?.tid;

    void CollectTasks()
    {
        GoHome();
        TapAtHome("2ActivityBtn");
        while (ReadPlayer(static me => Done(me.DailyTasks())) is { } task) Take($"ActivityTaskUI/TaskItem_{task}");
        for (var box = 0; ActiveTaskIntegralTable.Instance.GetIntergralInfo(box + 1)?.mIntegral <= Me.DailyPoints(); box++)
        {
            if (Me.Day.Boxes.Contains(box)) continue;
            Tap($"ActivityTaskUI/box{box}");
            Tap("ActivityTaskUI/getBtn");
        }
        Tap("taskBtn");
        while (ReadPlayer(static me => Done(me.Tasks())) is { } task) Take($"TaskUI/TaskItem_{task}");

        void Take(string row)
        {
            ScrollTo(row);
            Tap(row);
            Tap("mRewardPanel/CloseRewardPanel");
            Look();
        }
    }

    static IEnumerable<int> ActivitiesWithDot() =>
        from activity in Client.TcpMessage.mActivityList ?? []
        where activity.point == 1 && activity.aid < Global.halfMonthActiveId
        select activity.aid;

    void CollectActivities()
    {
        const int SignIn = 1, Special = 10_000;
        looks++;
        foreach (var hub in ActivitiesWithDot().ToLookup(static aid => aid < Special ? "ActiveBtn" : "SpecialActiveBtn"))
        {
            GoHome();
            TapAtHome(hub.Key);
            Settle();
            foreach (var aid in hub.Where(static aid => aid < Special || Sees($"activity_{aid}")))
            {
                if (aid < Special) ScrollTo($"activity_{aid}");
                Tap($"activity_{aid}");
                if (aid == SignIn) SignInForToday();
                else TakeFreeGifts();
            }
        }
    }

    void SignInForToday()
    {
        Settle();
        Tap($"ItemObj_{SignUI.Instance.NowSginInfo!.mID}");
        Look();
        if (!TapAny(["SignOKBtn"])) TapAny(["MessageBoxUI/1NOBtn"]);
        Settle();
    }

    void CollectLaunchGifts()
    {
        const int Pages = 3;
        looks++;
        GoHome();
        TapAtHome("StartGameActiveBtn");
        for (var page = 1; page <= Pages; page++)
        {
            Tap($"StartGameActiveUI/Btn_{page}");
            TakeFreeGifts();
        }
    }

    /// <summary>Each claim button in sight that asks no price.</summary>
    void TakeFreeGifts()
    {
        HashSet<string> taken = [];
        for (Settle(); Control.All().Find(control => FreeGift().IsMatch(control.Thing.Name)
            && taken.Add(control.Thing.Name)) is { } gift; Settle())
        {
            Tap(gift.At);
            Look();
            if (Control.All().Find(static control => control.Thing.Name.StartsWith("reward_choose", StringComparison.Ordinal)) is { } choice) Tap(choice.At);
        }
    }

    [GeneratedRegex("^get(Special)?Reward_(?!exchange|VIPWeek)")]
    private static partial Regex FreeGift();

    string? NextDraw(Player me) =>
        ServerNow > me.Draws.LuxuryFreeAt || me.Owns(DrawOdds.Luxury.Lantern) > 0 ? "LuxurylOnceBtn"
        : ServerNow > me.Draws.NormalFreeAt && me.Day.FreeNormalDraws < DrawState.FreeNormalPerDay ? "NormalOnceBtn"
        : me.Owns(DrawOdds.Normal.Lantern) >= 10 ? "NormalTenBtn"
        : me.Holds(Currencies.Diamonds) >= DrawState.PriceOfTen + DiamondReserve ? "LuxuryTenBtn"
        : null;

    void Draw()
    {
        GoHome();
        TapAtHome("4_StoreObj");
        while (NextDraw(Me) is { } button)
        {
            Tap(button);
            Tap("RewardUI/OKBtn");
        }
    }

    static bool CanTakeEnergy(Player me) => me.EnergyGifts.Count > 0 && me.EnergyClaimsLeft() > 0 && me.Energy.Count < PlayerGrowth.MaxEnergy;

    void VisitFriends()
    {
        GoHome();
        OpenFriends();
        if (Me.Applicants.Count > 0) Tap("applyBtn");
        TapWhile("agreeBtn", static me => me.Applicants.Count > 0 && me.HasRoomForFriend());
        Tap("friendBtn");
        if (Me.Friends.Count < EnoughFriends)
        {
            Tap("recommendBtn");
            for (var asked = Me.Friends.Count; asked < EnoughFriends; asked++)
            {
                Look();
                TapAny(["addBtn"]);
            }
            Tap("CloseRecommendBtn");
        }
        foreach (var friend in Me.Friends.Except(Me.Day.EnergySentTo).ToList()) ScrollAndTap($"friendItem{friend}/giveVimBtn");
        Look();
        if (!CanTakeEnergy(Me)) return;
        Tap("getVimBtn");
        Tap("getAllVimBtn");
        Look();
    }
}
