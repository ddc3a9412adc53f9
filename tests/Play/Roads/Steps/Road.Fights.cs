using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// For every road that leads through a real-time fight.
partial class Road
{
    /// <summary>Three waves of ninety seconds, and what lies between them.</summary>
    const float LongestFight = 360;

    protected static FightRender Fight => FightRender.Instance;

    /// <summary>From the press that starts a fight to the window that it returns to. True if it was won.</summary>
    public bool PlayFight()
    {
        var won = FightToResult();
        LeaveResult();
        return won;
    }

    public void WaitForFight() => WaitUntil(Fight.isFight, what: "the fight to begin");

    /// <summary>Fights on auto, or by the keys where the player is too young for that, until the result window is up. True if won.</summary>
    public bool FightToResult()
    {
        WaitUntil(() => Fight.isFight() || Fight.ShowsResult || Fight.FightState == FightState.FightState_SlowPlay, what: "the fight to begin");
        if (Fight.isFight() && !RoleControl.Instance.Auto && Gates.IsOpen(OpenUILevel.AUTO_FIGHT) && Sees("ControlUI/auto"))
            Tap("ControlUI/auto");
        for (var end = World.Current.Time.Real + LongestFight; !Fight.ShowsResult;)
        {
            Check(World.Current.Time.Real < end, "the fight ends");
            if (RoleControl.Instance.Auto || !Fight.isFight()) Wait(0.1f);
            else Steer();
        }
        return Fight.Win;
    }

    /// <summary>A moment of a plain player: toward the nearest enemy, strike, and use what skill is ready.</summary>
    protected void Steer()
    {
        const float Reach = 220, Moment = 0.15f;
        var hero = Fight.PlayerCtrl!;
        if (hero.isDie())
        {
            PressKey(Key.Tab);
            return;
        }
        var way = Fight.EnemyList.Where(static enemy => !enemy.isDie()).Select(enemy => enemy.Position.Z - hero.Position.Z)
            .OrderBy(Math.Abs).FirstOrDefault(float.MaxValue);
        if (Math.Abs(way) > Math.Max(Reach, hero.getKeepDis()) || way > 0 != hero.getLeft()) HoldKey(way > 0 ? Key.Right : Key.Left, Moment);
        else if (hero.SkillCDList.FindIndex(static skill => skill.mCDTime >= skill.mCDMaxTime) is >= 0 and var ready)
            HoldKey(Key.Space, Moment, () => PressKey(((Key[])[Key.J, Key.K, Key.L])[ready]));
        else HoldKey(Key.Space, 2 * Moment);
    }

    /// <summary>Until the counting is over and the window's buttons can be pressed. A level-up notice is closed on the way.</summary>
    public void WaitForResult()
    {
        WaitFor("FightResultUI/BackRoom");
        Wait(0.2f);
        if (Sees("UpgradeUI"))
        {
            // It doesn't let itself be tapped away at once.
            Wait(1.5f);
            Tap("UpgradeUI/WhiteBGClose");
        }
        WaitUntil(() => Screen.Reachable("FightResultUI/BackRoom") != null);
    }

    /// <param name="meetsBoss">The notice of a friend boss that the win has woken stays open; otherwise it is declined.</param>
    public void LeaveResult(string button = "BackRoom", bool meetsBoss = false)
    {
        WaitForResult();
        Tap("FightResultUI/" + button);
        WaitForRoom();
        if (!meetsBoss && Sees("MessageWorldBossUI")) Tap("MessageWorldBossUI/1NOBtn");
    }

    public void WaitForRoom() => WaitUntil(() => Client.mGameState == GameState.GameState_Room && !Sees("LoadingUI"), what: "the way back");

    protected void OpenMap()
    {
        TapAtHome("6PVE");
        WaitFor("DungeonMapUI");
        Wait(1.2f);
    }

    /// <summary>From the home screen to the details of a normal stage that the player has reached.</summary>
    protected void OpenStage(int stage)
    {
        OpenChapter(Rules.Campaign.ChapterOf(stage));
        Tap($"Dungeon_{stage}");
    }

    /// <param name="chapter">Its id.</param>
    protected void OpenChapter(int chapter)
    {
        OpenMap();
        for (var turns = DungeonMapUI.Instance.GetDungeonChapterId() - chapter; turns > 0; turns--)
        {
            Tap("DungeonMapUI/BtnLeft");
            Wait(1);
        }
    }
}
