using Veloria.Client;
using Veloria.Rules;

namespace Veloria.Play;

// Lessons and hints that have to wait for something, or to give way to it.
partial class FirstStepsRoad
{
    /// <summary>The hint at the arena's shop is shown on one visit only, and leaves the buttons for fights free.</summary>
    [Leg(Start.Newcomer, Introduction = true)]
    void ArenaShop()
    {
        ReachThirdChapter(level: 17, guidePoint: 40);
        Follow(static () => Pointed?.Target.Name == "ConvertBtn");
        Wait(1);
        Picture("arena-shop");
        Check(Find("GuidePointer/speech").WorldPosition.Y < Find("FightBtn0").WorldPosition.Y, "the words are below the buttons for fights");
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
