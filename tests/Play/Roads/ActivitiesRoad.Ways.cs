using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;

namespace Veloria.Play;

partial class ActivitiesRoad
{
    const int ArenaDouble = 103, ArenaWeek = 104, DrawBonus = 106, ArenaRace = 107, GoldenLantern = 8061;

    /// <summary>From the hub to the features that its activities are about, and from an item's drop path to the hub.</summary>
    [Leg]
    void Ways()
    {
        for (var day = 1; day < 4; day++) NextDay();
        OpenHub();
        FightInArena();
        ClaimGoal(ArenaWeek, "getReward_commonPVP_1");
        var top = ActiveUI3.Instance.button_grid.Owner.WorldPosition.Y;
        Tap("bottomTip");
        Check(ActiveUI3.Instance.button_grid.Owner.WorldPosition.Y > top);
        Tap("topTip");
        Tab(ArenaDouble);
        VisitAndReturn("GoToPVP", "PVPUI");
        Tab(ArenaRace);
        VisitAndReturn("powerRankBtn", "RankUI");

        Tab(DrawBonus);
        Tap("gotoHeroGet");
        var lanterns = Owned(GoldenLantern);
        Tap("LuxuryTenBtn");
        WaitFor("extraRewardTip");
        Check(Owned(GoldenLantern) >= lanterns - 9);
        for (var waits = 0; waits < 30 && (Sees("GetRoleUI") || !RewardUI.Instance.isPalyGainItemOver); waits++)
        {
            Wait(4);
            if (Sees("GetRoleUI")) PressKey(Key.Escape);
        }
        Picture("draw-bonus");
        Escape("GainObj");
        Tap("MarketUI/CloseUI");
        CloseHub();

        EditPlayer(static player => player.Items = new() { [GoldenLantern] = 1 });
        OpenHub("SpecialActiveBtn");
        var special = ActiveUI3.Instance.currentActivityInfo!.aid;
        Tap("SlideBtnUI/SwitchRightBtn");
        Tap("SlideBtnUI/3BagBtn");
        Tap($"ItemObj:{GoldenLantern}");
        ScrollTo("itemDropWay29/GoBtnObj");
        Tap("itemDropWay29/GoBtnObj");
        WaitFor("button_grid");
        Picture("from-the-bag");
        Tap($"{Hub}/CloseUI");
        Tap("PackUI/CloseUI");
        WaitFor("specialPanel");
        CheckEqual(special, ActiveUI3.Instance.currentActivityInfo!.aid);
        CloseHub();
    }

    void VisitAndReturn(string button, string window, Action? play = null)
    {
        var shown = ActiveUI3.Instance.currentActivityInfo!.aid;
        Tap(button);
        WaitFor(window);
        Check(!Sees(Hub));
        Settle();
        play?.Invoke();
        Escape(window);
        WaitFor(Hub);
        Settle();
        CheckEqual(shown, ActiveUI3.Instance.currentActivityInfo!.aid);
    }
}
