using Veloria.Client;
using Veloria.Rules;

namespace Veloria.Play;

// Lessons and hints that have to wait for something, or to give way to it.
partial class FirstStepsRoad
{
    /// <summary>A lesson becomes due while a boss is met. It waits until the player has fought the boss and left its window.</summary>
    [Leg(Start.Newcomer, Introduction = true)]
    void BossFirst()
    {
        SkipAhead(level: 17, AllGuidesDone);
        EditPlayer(static player => (player.GuidePoint, player.Energy.Count) = (JewelChips.GrabLesson, 0));
        Restart();
        OpenStage(10301);
        Tap("DungeonInfoUI/StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        EditPlayer(static player => player.Energy.Count = PlayerGrowth.MaxEnergy);
        FightToResult();
        LeaveResult(meetsBoss: true);
        Tap("MessageWorldBossUI/OKBtn");
        WaitFor("BossUI/fightBtn1");
        Wait(2);
        Picture("boss");
        Tap("BossUI/fightBtn1");
        Tap("PlayingBtn");
        Tap("SetRoleReadyUI/StartFight");
        FightToResult();
        WaitFor(UIName.ATTACK_BOSS_WIN_UI);
        Tap("OKBtnSpr");
        LeaveResult();
        Wait(2);
        Picture("boss-to-share");
        Tap("CancelShareBtn");
        Tap("WorldBOSSInfoUI/CloseBtn");
        Tap("BossUI/CloseBtn");
        WaitUntil(static () => Pointed?.Target.Name == "2Daily", what: "the lesson at home");
        Picture("lesson-after-boss");
        EditPlayer(static player => player.GuidePoint = AllGuidesDone);
        LogInAgain();
    }

    /// <summary>After a defeat a hint leads to the tea. It gives way to a panel that opens over the tea's button.</summary>
    [Leg(Start.Newcomer, Introduction = true)]
    void StepBeforeTea()
    {
        SkipAhead(level: 13, AllGuidesDone, next: 10208);
        OpenStage(10208);
        Tap("DungeonInfoUI/StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        Lose();
        WaitUntil(static () => Pointed?.Target.Parent?.Name == "LoseInfo2");
        Tap(Pointed!.Spot);
        WaitUntil(static () => Pointed?.Target.Name == "equipBase_3");
        Tap("RoleInfoUI/equipBase_3");
        Tap("EquipIntensifyUI/CloseBtn");
        WaitUntil(static () => Pointed?.Target.Name == "upgradeBtn");
        Tap("RoleInfoUI/stepUpBtn");
        Picture("step");
        Check(!Sees("GuidePointer"), "the step panel is free");
        Tap("stepUpCancelBtn");
        WaitUntil(static () => Sees("GuidePointer"));
        Picture("tea");
        Tap("RoleInfoUI/CloseUI");
        LogInAgain();
    }

    /// <summary>The hint at the arena's shop is shown on one visit only, and leaves the buttons for fights free.</summary>
    [Leg(Start.Newcomer, Introduction = true)]
    void ArenaShop()
    {
        SkipAhead(level: 17, guidePoint: 40);
        Follow(static () => Pointed?.Target.Name == "ConvertBtn");
        Wait(1);
        Picture("arena-shop");
        Check(Find("GuidePointer/speech").WorldPosition.Y < Find("FightBtn0").WorldPosition.Y, "the words are below the buttons for fights");
        ScrollTo("FightBtn0");
        Tap("FightBtn0");
        WaitFor("RecordVedioControlUI");
        WaitUntil(static () => Sees("cardObj1") || Sees("FightResultUI/BackRoom"), seconds: 150);
        PickCard();
        LeaveResult();
        WaitFor("EnemyObj_0");
        Wait(2);
        Picture("arena-again");
        Check(Pointed == null, "the hint has been shown");
        EditPlayer(static player => player.GuidePoint = AllGuidesDone);
        LogInAgain();
    }
}
