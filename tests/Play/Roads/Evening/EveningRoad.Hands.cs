using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

// How the player presses: not too fast, past whatever pops up, and wherever a guide points.
partial class EveningRoad
{
    /// <summary>Seconds to find a button, and to read a page of a story or a guide.</summary>
    const float Glance = 1, Reading = 2.5f;

    /// <summary>They lie over other windows, and are closed as they come.</summary>
    static readonly string[] popups =
    [
        "UpgradeUI/WhiteBGClose", "GetRoleUI/CloseUIBtn", "LevelRoleUI/CloseUIBtn", "GetPetUI/CloseUIBtn", "LevelPetUI/CloseUIBtn",
        "MessageWorldBossUI/1NOBtn", "ShowRewardUI/CloseRewardPanel", "mRewardPanel/CloseRewardPanel", "CloseFirstRewardPanel", "OKBtnSpr",
        "GrabEffectUI/OKBtn", "RewardUI/OKBtn", "LeaveOKBtn",
    ];

    static readonly string[] exits =
    [
        "MessageBoxUI/1NOBtn", "MessageBoxUI/OKBtn", "FightResultUI/BackRoom", "CloseSweepBtn", "closePlunderBtn", "CloseBtn", "CloseUI",
        "CloseShopUI", "smallBtnGroupPanel",
    ];

    sealed class GuideInterruption : Exception;

    bool yieldsToGuides;

    static bool IsGuided => GuidManager.Instance.MainGuid != null;

    static bool IsInFight => Client.mGameState == GameState.GameState_Fight;

    /// <summary>False if a guide has taken over on the way.</summary>
    bool UnlessGuided(Action errand)
    {
        yieldsToGuides = true;
        try { errand(); }
        catch (GuideInterruption) { return false; }
        catch (RoadFailedException) when (IsGuided) { return false; }
        finally { yieldsToGuides = false; }
        return true;
    }

    public override void Tap(string name)
    {
        for (var end = Now + 30; Now < end;)
        {
            Look();
            if (Screen.Reachable(name) is { } at)
            {
                Tap(at);
                return;
            }
            if (!TurnPage() && !TapAny(popups) && Pointed != null) Interrupt();
        }
        throw new RoadFailedException($"{Screen.WhyNot(name)} It is {Watch}.");
    }

    void Look()
    {
        Wait(Glance);
        if (IsGuided) Interrupt();
    }

    void Interrupt()
    {
        if (yieldsToGuides) throw new GuideInterruption();
    }

    /// <summary>Looks at the window until its popups are gone.</summary>
    void Settle()
    {
        do Look();
        while (TurnPage() || TapAny(popups));
    }

    void ScrollAndTap(string name)
    {
        Settle();
        ScrollTo(name);
        Tap(name);
    }

    /// <summary>Presses a button for as long as that is of use.</summary>
    void TapWhile(string button, Func<Server.Player, bool> isOfUse, float answer = 0.3f)
    {
        const int MostPresses = 60;
        for (var presses = 0; isOfUse(Me); presses++)
        {
            Check(presses < MostPresses, $"'{button}' gets somewhere");
            Tap(button);
            Wait(answer);
        }
    }

    bool TapAny(string[] buttons)
    {
        foreach (var button in buttons)
        {
            if (Screen.Reachable(button) is not { } at) continue;
            Tap(at);
            return true;
        }
        return false;
    }

    bool TurnPage()
    {
        if (StoryUI.Opened is not { } story) return false;
        Wait(Reading);
        if (story.isOpen) PressKey(Key.Enter);
        return true;
    }

    void GoHome()
    {
        const int MostSteps = 40;
        for (var steps = 0; !IsHome; steps++)
        {
            Check(steps < MostSteps, $"there is a way home at {Watch}");
            Look();
            if (Pointed != null && !IsHome) Interrupt();
            if (!IsHome) StepBack();
        }
    }

    void StepBack()
    {
        if (TurnPage() || TapAny(popups)) return;
        if (Screen.Reachable("FightResultUI/cardObj1") != null) PickCard();
        else if (!TapAny(exits) && !IsInFight) PressKey(Key.Escape);
    }

    void PlayTutorial()
    {
        WaitUntil(() => GuidFight.Instance.GuidStep == 0);
        for (var end = Now + 5 * Minute; CreateNameUI.Opened == null; Wait(0.2f))
        {
            Check(Now < end, "the tutorial ends");
            if (GuidFight.Instance.GuidStep == 1 && Pointed != null) HoldKey(Key.D, 1);
            else FollowPointer();
        }
    }

    /// <summary>Until no guide, story or fight has the screen any longer.</summary>
    void ObeyGuides()
    {
        const float Idle = 4;
        for (double end = Now + 20 * Minute, busyAt = Now; IsGuided || Pointed != null || StoryUI.Opened != null || IsInFight; Wait(0.2f))
        {
            Check(Now < end && Now - busyAt < Minute, $"the guide at point {Client.PlayerInfo.guide_point} lets go");
            if (FollowPointer() || TurnPage()) busyAt = Now;
            else if (Fight.isFight() || Sees("RecordVedioControlUI"))
            {
                busyAt = Now;
                if (Sees("ControlUI") && !RoleControl.Instance.Auto) Steer();
            }
            else if (Now - busyAt > Idle)
            {
                StepBack();
                Wait(Glance);
            }
        }
    }

    bool FollowPointer()
    {
        if (Pointed is not { } pointed) return false;
        Wait(Reading);
        if (Pointed != pointed) return true;
        Obey(pointed);
        return true;
    }

    /// <summary>From the pre-battle window back to where the fight was chosen. True if it was won.</summary>
    bool StartAndFight()
    {
        Tap("SetRoleReadyUI/StartFight");
        return SeeFightThrough();
    }

    /// <summary>As who has won on auto before.</summary>
    void WatchAtBestSpeed()
    {
        var best = Gates.IsOpen(Tables.OpenUILevel.FIGHT_THREE_TIME) ? 2
            : Gates.IsOpen(Tables.OpenUILevel.FIGHT_DOUBLE_TIME) ? Global.DoulbeGameSpeed : Global.NorGameSpeed;
        if (RoleControl.Instance.RunSpeed < best) TapAny(["ControlUI/ChangeSpeed"]);
        Wait(Glance);
    }

    /// <summary>Real-time fights and replays alike.</summary>
    bool SeeFightThrough()
    {
        WaitUntil(() => IsInFight, what: "the fight to begin");
        fights++;
        for (var end = Now + 8 * Minute; !Fight.ShowsResult && !Sees("FightResultUI");)
        {
            Check(Now < end, "the fight ends");
            if (TurnPage() || FollowPointer()) continue;
            if (!Fight.isFight() || !Sees("ControlUI")) Wait(Glance);
            else if (RoleControl.Instance.Auto) WatchAtBestSpeed();
            else if (!Gates.IsOpen(Tables.OpenUILevel.AUTO_FIGHT) || !TapAny(["ControlUI/auto"])) Steer();
        }
        var won = Client.mRunFightType == RunFightType.RunFightType_Normal ? Fight.Win : QuickFightManager.Instance.Outcome!.Won;
        if (!won) defeats.Add($"{occupation} at {Watch}");
        Wait(Reading);
        for (var end = Now + Minute; IsInFight; Look())
        {
            Check(Now < end, "the result can be left");
            StepBack();
        }
        WaitForRoom();
        return won;
    }
}
